using QN.Util;

namespace Korvessa;

/// <summary>What a tap on the battlefield means.</summary>
public sealed partial class LocalPlayer
{
    /// <param name="collider">What was hit, if it was a warrior.</param>
    /// <param name="position">The warrior's place, or the middle of the cell.</param>
    public void Pick(Collider? collider, Vector3 position)
    {
        if (!MayChoose || CurrentActionState != ActionState.Base) return;
        target = null;
        moveAttack = false;
        (TargetInfo, Line) = (null, null);
        var picked = collider?.Get<Character>();
        if (picked == activeCharacter)
        {
            ReportTap("Self");
            Cancel();
            return;
        }
        Script?.HelpPick(ref picked, ref position);
        if (Script?.LimitPick(picked, position) == true)
        {
            OfferUsual(); // what the lesson asks for lies there still
            if (picked != null && CanShoot(picked)) SetRangedOpponent(picked);
            return;
        }
        activeCharacter.ResetSpells();
        if (!PickWarrior(picked, position)) ShowOffer();
    }

    static void ReportTap(string name) =>
        Metrics.CustomEvent("uiInteraction", ("UIAction", "Clicked"), ("UILocation", "Battle"), ("UIName", name), ("UIType", "TargetPicker"));

    /// <returns>Whether a way was looked for, which shows the buttons itself.</returns>
    bool PickWarrior(Character? picked, Vector3 position)
    {
        if (picked == null) return SearchPath(position, null, 0.5f);
        Log.Info($"Distance to {picked.Name}: {Vector3.Distance(activeCharacter.Position, picked.Position)}");
        if (picked.player == this)
        {
            if (!CanBewitch(picked)) return LookAtFriend(picked);
            Aim(picked, RadialActions.Magic);
            return false;
        }
        if (picked.hiddenState != HiddenState.Visible) return SearchPath(position, null, 2 * picked.GetRadius());
        ReportTap("Enemy");
        return PickEnemy(picked, position);
    }

    /// <summary>There is nothing to do with a friend, but one may want to know how he feels.</summary>
    bool LookAtFriend(Character friend)
    {
        RefreshActions();
        ShowTarget(friend);
        return true;
    }

    bool PickEnemy(Character enemy, Vector3 position)
    {
        bool strikes = CanStrike(enemy), blasts = CanBlast(enemy), bewitches = CanBewitch(enemy);
        if (strikes || blasts)
        {
            Aim(enemy);
            if (strikes) OfferAttack(enemy);
            if (blasts || bewitches) offer.Add(RadialActions.Magic);
            return false;
        }
        if (CanShoot(enemy))
        {
            currentRangedOpponent = enemy;
            if (!bewitches && !activeCharacter.HasAction("move"))
            {
                FocusRangeTarget(); // nothing else can be meant
                return true;
            }
            offer.Add(RadialActions.Target);
        }
        if (bewitches) Aim(enemy, RadialActions.Magic);
        else if (!enemy.isOutOfAction()) ShowTarget(enemy);
        return SearchPath(position, bewitches || !enemy.isOutOfAction() ? enemy : null, 2 * enemy.GetRadius());
    }

    bool CanStrike(Character enemy) => activeCharacter.HasAction("attack") && ruleset.OpponentInCombatRange(activeCharacter, enemy);

    bool CanBlast(Character enemy) => HasSpell(SpellType.Attack, _ => true) && ruleset.OpponentInCombatRange(activeCharacter, enemy);

    bool CanShoot(Character enemy) =>
        activeCharacter.HasAction("range") && !enemy.isOutOfAction() && RangedOpponents.Contains(enemy)
        && Script?.ValidRadialAction(RadialActions.Target) != false;

    /// <summary>Among whom keys choose: those to whom something can be done from here or by going there, or else whoever can be looked at.</summary>
    internal IEnumerable<Character> FoesToPick
    {
        get
        {
            if (activeCharacter.HasAction("move")) return FoesInSight;
            var foes = FoesInSight.Where(foe => CanStrike(foe) || CanShoot(foe) || CanBlast(foe) || CanBewitch(foe)).ToList();
            return foes.Count > 0 ? foes : FoesInSight;
        }
    }

    Hindrance? FindAimHindrance()
    {
        if (Script != null || activeRangedItem is not { } weapon
            || activeCharacter is { Ammo: 0 } or { lastAction: Actions.Attack or Actions.RangeAttack }) return null;
        var wanted = (TargetInfo is { } aimed ? [aimed.Target] : FoesInSight.ToList())
            .FindAll(foe => foe.player != this && !foe.isOutOfAction() && !activeCharacter.Reaches(foe));
        if (wanted.Count == 0 || wanted.Exists(CanShoot)) return null;
        if (activeCharacter.lastMoveRate != MoveRate.None && WhyNoShotAfter(activeCharacter.lastMoveRate) is { } why) return new(why);
        if (!weapon.closeCombat && activeCharacter.GetCombatants() is [var neighbour, ..]) return new("t.battle.why.close", neighbour);
        if (wanted is [var one]) return WhatShields(one);
        return new(wanted.TrueForAll(foe => WhatShields(foe).Who != null) ? "t.battle.why.crowd.all" : "t.battle.why.view");
    }

    /// <summary>Others who fight beside a foe, or else a wall.</summary>
    Hindrance WhatShields(Character foe) =>
        foe.inCombat && activeRangedItem is { closeCombat: false } ? new("t.battle.why.crowd", foe) : new("t.battle.why.view");

    /// <summary>Why somebody else than those who are offered can't be aimed at, while a target is chosen.</summary>
    internal Hindrance? WhyNoShotAt(Character foe) =>
        CurrentActionState != ActionState.Shoot || foe.player == this || foe.isOutOfAction() || RangedOpponents.Contains(foe) ? null : WhatShields(foe);

    bool CanBewitch(Character character) => HasSpell(SpellType.Target, spell => spell.CanTarget(activeCharacter, character));

    /// <summary>Whether a spell can be cast on a friend.</summary>
    internal bool MayHelp(Character friend) => friend != activeCharacter && CanBewitch(friend);

    void Aim(Character character, params ReadOnlySpan<RadialActions> offers)
    {
        ShowTarget(character);
        lastTarget = target = character;
        offer.AddRange(offers);
    }

    /// <summary>Nothing is told of a warrior that the player could not see.</summary>
    void ShowTarget(Character character, int? hitChance = null)
    {
        if (character.IsSeen) TargetInfo = new(character, hitChance);
    }

    /// <param name="radius">How far from there the way may end: nobody can stand where somebody stands.</param>
    bool SearchPath(Vector3 position, Character? goal, float radius)
    {
        if (goal == null && HasSpell(SpellType.Move, spell => spell.CanMove(position))) offer.Add(RadialActions.Magic);
        if (!activeCharacter.HasAction("move")) return false;
        target = goal;
        if (goal != null && moveGrid.GetChargePosition(activeCharacter, goal, out var cell, out _)) position = cell;
        bool found = pathfinder!.SearchPath(activeCharacter.NavAgent, position, radius, out var path);
        if (goal != null && !(found && path.Status == PathStatus.Complete)) found = SearchWayTowards(goal, out path);
        PathComplete(found, path);
        return true;
    }

    /// <summary>Where others stand all round somebody, one can still come closer to him: to whichever free place beside them a way leads.</summary>
    bool SearchWayTowards(Character goal, out WalkPath path)
    {
        const int Places = 8;
        const float OneCell = 2;
        if (TargetInfo is { } info) TargetInfo = info with { HasNoRoom = !FreeCells.All().Any(cell => ruleset.CanStrikeFrom(cell, activeCharacter, goal)) };
        float now = Vector3.Distance(activeCharacter.Position, goal.Position) - OneCell; // for less nobody gives up a turn
        var nearest = FreeCells.All().Select(cell => (cell, away: Vector3.Distance(cell, goal.Position))).Where(place => place.away < now)
            .OrderBy(place => place.away).Take(Places);
        path = new();
        foreach (var (cell, _) in nearest)
            if (pathfinder!.SearchPath(activeCharacter.NavAgent, cell, 0.5f, out path) && path.Status == PathStatus.Complete) return true;
        return false;
    }

    /// <summary>After one good tap, a later one without a way still offers the place that was found.</summary>
    void PathComplete(bool found, WalkPath path)
    {
        Vector3[] beyond = found && path.Status == PathStatus.Complete ? MoveLine.After(path.Corners, activeCharacter.GetRun()) : [];
        hasPath |= found && TakePath(path) && path.Status == PathStatus.Complete;
        if (hasPath)
        {
            OfferMove();
            DisplayPath(beyond);
        }
        ShowOffer();
        EventManager.Trigger("path_complete");
    }

    void OfferMove()
    {
        moveAttack = target is { } foe && !foe.isOutOfAction() && ruleset.CanStrikeFrom(destination, activeCharacter, foe);
        if (moveAttack)
        {
            lastTarget = target;
            OfferAttack(ChosenTarget);
            BattleController.ShowHint("charging");
        }
        else Offer(RadialActions.Move, "move");
    }

    /// <param name="beyond">What would be left to go in later turns.</param>
    void DisplayPath(Vector3[] beyond)
    {
        if (pathfinder?.SearchPath(activeCharacter.NavAgent, destination, 0.5f, out var path) != true || path.Status != PathStatus.Complete) return;
        var points = moveGrid.LimitPath(path.Corners, activeCharacter.GetRun());
        Line = new(points, IsRun: activeCharacter.GetMove() < (int)MoveLine.GetLength(points),
            EndsInCover: target == null && Map.PointInCover(points[^1]) != CoverType.None) { Beyond = beyond };
        if (Line.EndsInCover) BattleController.ShowHint("cover");
    }

    /// <summary>What the way that is offered leaves to do in this turn, if that is nothing, or only one thing; as the end of a text's key.</summary>
    public string? LeftAfterWay => Deed?.Action != RadialActions.Move || activeCharacter.HasAction("item") ? null
        : (MayShootAfterWay, MayCastLater) switch { (true, true) => null, (true, _) => "shot", (_, true) => "spell", _ => "last" };

    /// <summary>Who is too far away now may be near enough then.</summary>
    bool MayCastLater => activeCharacter.spells.Exists(spell => !spell.IsOver);

    bool MayShootAfterWay => activeCharacter.HasAction("range") && WhyNoShotAfterWay == null;

    /// <summary>Why a marksman with a shot left can't use it after the way that is offered.</summary>
    public string? WhyNoShotAfterWay => Line is { } way && Script == null && activeRangedItem != null && activeCharacter.Ammo != 0
        ? WhyNoShotAfter(way.IsRun ? MoveRate.Run : MoveRate.Move) : null;

    string? WhyNoShotAfter(MoveRate rate) =>
        beganInFight && activeRangedItem is { closeCombat: false } ? "t.battle.why.began"
        : rate <= activeCharacter.GetWeaponMoveRate() ? null
        : activeCharacter.GetWeaponMoveRate() == MoveRate.None ? "t.battle.why.still" : "t.battle.why.ran";

    /// <summary>What follows from whom or what was picked: pointing there once more does it.</summary>
    public RadialButton? Deed => Described is { Spell: not null, CanBeUsed: true } ? Described : followUp;

    /// <summary>What can be read about: whatever was pressed for that, or else the spell that pointing once more would cast.</summary>
    public RadialButton? Read => Described ?? (followUp is { Spell: not null } ? followUp : null);

    /// <summary>Whether the player has begun to choose, and so has something to take back.</summary>
    public bool HasPicked => MayChoose && (CurrentActionState != ActionState.Base || TargetInfo != null || followUp != null);

    static bool IsDeed(RadialButton button) => button.Action is RadialActions.Move or RadialActions.Attack or RadialActions.Shoot;

    /// <summary>Whether it is a spell for whom or what was picked.</summary>
    bool IsAimed(RadialButton button) => button.Spell is { } spell && (spell.Type == SpellType.Move || target != null);

    /// <summary>Goes back one step.</summary>
    /// <returns>False if nothing was chosen yet.</returns>
    public bool TakeBack()
    {
        var open = Described;
        ClosePanel();
        if (open != null && open != followUp) return true; // otherwise the same card would lie there still
        if (!HasPicked) return open != null;
        Cancel();
        return true;
    }

    /// <summary>Takes everything back that was tapped and opened, and offers the usual.</summary>
    void Cancel()
    {
        moveAttack = hasPath = false;
        target = lastTarget = null;
        (TargetInfo, Line) = (null, null);
        activeCharacter.ResetSpells();
        RefreshActions();
    }
}
