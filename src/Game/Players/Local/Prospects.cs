namespace Korvessa;

/// <summary>What the active warrior can do to whom, how it gets near him, and what hinders it. Nothing here changes anything.</summary>
public sealed class Prospects(LocalPlayer side)
{
    Character Warrior => side.ActiveCharacter;

    static Ruleset Rules => Ruleset.Current;

    static bool IsLesson => TutorialSequence.Instance != null;

    /// <summary>Whom the player could do something to, if he came near.</summary>
    public IEnumerable<Character> FoesInSight => side.GetOpponents().Where(foe => foe.StandsInSight);

    /// <summary>Among whom keys choose: those to whom something can be done from here or by going there, or else all in sight.</summary>
    public IEnumerable<Character> FoesToPick
    {
        get
        {
            if (Warrior.HasAction("move")) return FoesInSight;
            var foes = FoesInSight.Where(CanHarm).ToList();
            return foes.Count > 0 ? foes : FoesInSight;
        }
    }

    /// <summary>Whether a blow, a shot or a spell can reach him in this turn, perhaps after some steps.</summary>
    public bool CanHarm(Character foe) => foe.player != side && (CanStrike(foe) || CanShoot(foe) || CanBlast(foe) || CanBewitch(foe)
        || Warrior.HasAction("attack") && side.MoveGrid.GetChargePosition(Warrior, foe, out _, out _));

    public bool CanStrike(Character foe) => Warrior.HasAction("attack") && Rules.OpponentInCombatRange(Warrior, foe);

    public bool CanBlast(Character foe) => HasSpell(SpellType.Attack, _ => true) && Rules.OpponentInCombatRange(Warrior, foe);

    public bool CanBewitch(Character other) => HasSpell(SpellType.Target, spell => spell.CanTarget(Warrior, other));

    /// <summary>Whether who points at a friend may mean a spell for him.</summary>
    public bool MayHelp(Character friend) => friend != Warrior
        && HasSpell(SpellType.Target, spell => spell.CanTarget(Warrior, friend) && (spell.Suits(friend) || spell == side.Choice.Opened?.Spell));

    /// <summary>Whom else in sight a spell is for.</summary>
    public IEnumerable<Character> WhomSuits(Spell? spell) => spell is not { Type: SpellType.Target } ? []
        : Rules.Characters.Where(other => other != Warrior && other.IsSeen && spell.CanTarget(Warrior, other) && spell.Suits(other));

    public bool CanShoot(Character foe) =>
        Warrior.HasAction("range") && !foe.isOutOfAction() && side.RangedOpponents.Contains(foe)
        && TutorialSequence.Instance?.ValidRadialAction(RadialActions.Target) != false;

    /// <summary>Whether whomever the marksman has in his eye can be hit.</summary>
    public bool HasShot => side.GetRangedOpponent() is { } opponent && Rules.GetRangeToHit(Warrior, opponent) > 0;

    public bool HasSpell(SpellType type, Predicate<Spell> fits) =>
        Warrior.HasAction("spell") && Warrior.spells.Exists(spell => spell.Type == type && spell.IsAvailable() && fits(spell));

    /// <summary>Whoever has felled one foe turns to the next.</summary>
    public Character? NextInReach => side.GetOpponents().Where(foe => foe.IsSeen && Rules.OpponentInCombatRange(Warrior, foe))
        .MinBy(foe => Vector3.Distance(foe.Position, Warrior.Position));

    /// <summary>Whether there is any place from where it could strike him.</summary>
    public bool HasRoomBeside(Character foe) => FreeCells.All().Any(cell => Rules.CanStrikeFrom(cell, Warrior, foe));

    /// <summary>Where others stand all round somebody, one can still come closer to him: to a free place beside them.</summary>
    public bool FindWayTowards(Character goal, out WalkPath path)
    {
        const int Places = 8;
        float now = Vector3.Distance(Warrior.Position, goal.Position) - BattleGrid.Cell; // for less nobody gives up a turn
        var nearest = FreeCells.All().Select(cell => (cell, away: Vector3.Distance(cell, goal.Position))).Where(place => place.away < now)
            .OrderBy(place => place.away).Take(Places);
        path = new();
        foreach (var (cell, _) in nearest)
            if (side.Pathfinder!.SearchPath(Warrior.NavAgent, cell, 0.5f, out path) && path.Status == PathStatus.Complete) return true;
        return false;
    }

    /// <param name="aimed">Whom the player points at; null for any whom he sees.</param>
    public Hindrance? WhyNoShot(Character? aimed)
    {
        if (IsLesson || side.ActiveRangedItem is not { } weapon
            || Warrior is { Ammo: 0 } or { lastAction: Actions.Attack or Actions.RangeAttack }) return null;
        var wanted = (aimed != null ? [aimed] : FoesInSight.ToList()).FindAll(foe => foe.player != side && !foe.isOutOfAction());
        if (wanted.Exists(CanShoot) || wanted.TrueForAll(Warrior.Reaches)) return null;
        wanted.RemoveAll(Warrior.Reaches);
        if (Warrior.lastMoveRate != MoveRate.None && WhyNoShotAfter(Warrior.lastMoveRate) is { } why) return new(why);
        if (!weapon.closeCombat && Warrior.GetCombatants() is [var neighbour, ..]) return new("t.battle.why.close", neighbour);
        if (wanted is [var one]) return WhatShields(one);
        return new(wanted.TrueForAll(foe => WhatShields(foe).Who != null) ? "t.battle.why.crowd.all" : "t.battle.why.view");
    }

    /// <summary>Others who fight beside a foe, or else a wall.</summary>
    Hindrance WhatShields(Character foe) =>
        foe.inCombat && side.ActiveRangedItem is { closeCombat: false } ? new("t.battle.why.crowd", foe) : new("t.battle.why.view");

    /// <summary>Why somebody else than those who are offered can't be aimed at, while a target is chosen.</summary>
    public Hindrance? WhyNotAimedAt(Character foe) =>
        side.CurrentActionState != ActionState.Shoot || foe.player == side || foe.isOutOfAction() || side.RangedOpponents.Contains(foe)
            ? null : WhatShields(foe);

    /// <summary>Why a marksman with a shot left can't use it after the way that is offered; null if nobody is in sight anyway.</summary>
    string? WhyNoShotAfterWay => side.Choice.Way is { } way && !IsLesson && side.ActiveRangedItem != null && Warrior.Ammo != 0
        ? WhyNoShotAfter(RateOf(way)) ?? (FoesInSight.Any() && !HasShotAfter(way) ? "t.battle.why.view" : null) : null;

    static MoveRate RateOf(MoveLine way) => way.IsRun ? MoveRate.Run : MoveRate.Move;

    bool HasShotAfter(MoveLine way) => side.HasShotFrom(way.Points[^1], RateOf(way));

    /// <summary>Who may strike as the warrior turns to the way that is offered; null if it leaves no fight.</summary>
    public IReadOnlyList<Character>? ThreatsOnWay => side.Choice.Way != null && Warrior.inCombat && !IsLesson ? [.. side.ThreatsToLeaver(Warrior)] : null;

    string? WhyNoShotAfter(MoveRate rate) =>
        side.BeganInFight && side.ActiveRangedItem is { closeCombat: false } ? "t.battle.why.began"
        : rate <= Warrior.GetWeaponMoveRate() ? null
        : Warrior.GetWeaponMoveRate() == MoveRate.None ? "t.battle.why.still" : "t.battle.why.ran";

    /// <summary>What the deed that is offered leaves to do in this turn, as the end of a text's key: nothing, or only one thing.</summary>
    public string? LeftAfterDeed => Warrior.HasAction("item") ? null : side.Choice.Deed?.Action switch
    {
        RadialActions.Move => (MayShootAfterWay, MayCastAfter) switch { (true, true) => null, (true, _) => "shot", (_, true) => "spell", _ => "last" },
        RadialActions.Shoot or RadialActions.Attack when !IsLesson => MayFightOn ? null : MayCastAfter ? "spell" : "last",
        _ => null,
    };

    /// <summary>Why the way that is offered costs the marksman his shot; null if a spell is left to him in its place.</summary>
    public string? WhyWayCostsShot => side.Choice.Deed?.Action == RadialActions.Move
        && (LeftAfterDeed == "last" || Warrior.HasAction("item") && Warrior.HasAction("range")) ? WhyNoShotAfterWay : null;

    /// <summary>Whether the blow or shot that is offered may be followed by another. Only a pistol goes with a blade.</summary>
    bool MayFightOn => side.Choice.Deed?.Action == RadialActions.Shoot
        ? side.ShotsLeft > 1 && (Warrior.Ammo != 1 || Warrior.HasAbility("quickhands"))
            || HasPistol && Warrior.HasAction("attack") && Rules.FindOpponentInCombatRange(Warrior) != null
        : side.Choice.Whom is { } foe && side.HasBlowAfter(foe)
            || HasPistol && Warrior.HasAction("range") && (side.Choice.Way is not { } way || WhyNoShotAfter(RateOf(way)) == null);

    bool HasPistol => side.ActiveRangedItem is { closeCombat: true };

    /// <summary>Who is too far away now may be near enough then.</summary>
    bool MayCastAfter => side.HasSpellFrom(side.Choice.Way is { } way ? way.Points[^1] : Warrior.Position);

    bool MayShootAfterWay => Warrior.HasAction("range") && side.Choice.Way is { } way && WhyNoShotAfter(RateOf(way)) == null && HasShotAfter(way);
}
