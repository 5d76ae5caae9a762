namespace Korvessa;

public enum AnimosityResult { Nothing, Sulking, Frenzy, Friend }

/// <summary>What a warrior has to go through before it may choose: wounds, courage, temper and poison.</summary>
public abstract partial class Player
{
    static readonly ChanceEntry[] animosity =
        [new(85, AnimosityResult.Nothing), new(5, AnimosityResult.Sulking), new(5, AnimosityResult.Frenzy), new(5, AnimosityResult.Friend)];

    /// <summary>Works out whether the side has lost so much that its leader has to hold it together.</summary>
    public void CheckRout() => CanRout = ruleset.hpBasedRout
        ? RemainingHP() <= Ruleset.hpThreshold * startingHP
        : GetSentient() is { Count: > 0 } warriors && warriors.Count(warrior => warrior.isOutOfAction()) >= (warriors.Count + 1) / 2;

    /// <summary>How much of the side still stands, 0 to 1, as its courage counts.</summary>
    public float StandingShare()
    {
        if (ruleset.hpBasedRout) return startingHP <= 0 ? 0 : RemainingHP() / startingHP;
        var warriors = GetSentient();
        return warriors.Count == 0 ? 0 : LiveCharacterCount() * ruleset.CourageLeft / warriors.Count;
    }

    float RemainingHP()
    {
        float sum = 0;
        foreach (var character in characters)
            if (character.LendsCourage) sum += character.HitPoints;
        return sum * ruleset.CourageLeft;
    }

    public void CheckSpellState()
    {
        for (int i = 0; i < activeCharacter.spells.Count; i++)
            if (activeCharacter.spells[i].ResolveSpellState(activeCharacter, i) is { } action) battleController.Perform(action, free: true);
    }

    protected virtual void RecoverKnockdownWounds()
    {
        if (activeCharacter.CanRecover && activeCharacter.HitPoints <= 0 || activeCharacter.ApplyAbilities(Question.Torment, false))
            battleController.Perform(ruleset.ResolveRecover(activeCharacter));
    }

    /// <summary>The leader holds the side together or not; without a leader nobody does.</summary>
    /// <returns>Whether there was a test.</returns>
    protected virtual bool ResolveRout()
    {
        if (!CanRout || Leader != null && Leader != activeCharacter) return false;
        battleController.Perform(ruleset.ResolveRout(activeCharacter, force: Leader == null));
        return true;
    }

    public bool CompulsoryFlee()
    {
        if (!activeCharacter.shouldFlee) return false;
        activeCharacter.shouldFlee = false;
        if (activeCharacter.isStunned()) return false;
        AddFleeAction(MentalState.Broken);
        return true;
    }

    public void AddFleeAction(MentalState state)
    {
        bool knowsWhere = Flee();
        battleController.Perform(new ActionData("flee", activeCharacter) { clearActions = true, mentalState = state });
        activeCharacter.ClearActions();
        if (!BreakFromCombatAttacks(activeCharacter) && knowsWhere) battleController.Perform(ruleset.ResolveMove(activeCharacter, null));
    }

    /// <summary>Looks for the place farthest from all opponents.</summary>
    bool Flee()
    {
        activeCharacter.fleeing = true;
        return moveGrid.GetFleePosition(opponents, out var refuge) && pathfinder != null
            && pathfinder.SearchPath(activeCharacter.NavAgent, refuge, 0.5f, out var path) && TakePath(path);
    }

    /// <summary>Makes a path the move of the active warrior, as far as it can run.</summary>
    /// <returns>False if nowhere in reach is room for it.</returns>
    protected bool TakePath(WalkPath path)
    {
        if (!moveGrid.HasRoom) return false;
        MoveTo(moveGrid.LimitPath(path.Corners, activeCharacter.GetRun())[^1]);
        return true;
    }

    /// <summary>What counts is the way to that place, however it was chosen: whoever has gone far is hard to hit.</summary>
    protected void MoveTo(Vector3 place) => (destination, travelledDistance) = (place, moveGrid.FindCell(place)?.length ?? 0);

    /// <returns>Whether the warrior's temper took its turn.</returns>
    public bool CheckMentalEffects()
    {
        var warrior = activeCharacter;
        if (warrior.isStunned()) return false;
        if (warrior.HasAbility("animosity") && !warrior.HasAbility("animositystop") && Quarrels()) return true;
        if (warrior.GetMentalState().HasFlag(MentalState.Stupid) && ruleset.ResolveStupidity(warrior) is { result: true } stupid)
        {
            battleController.Perform(stupid);
            return true;
        }
        if (warrior.GetMentalState().HasFlag(MentalState.Broken))
        {
            var broken = ruleset.ResolveBroken(warrior);
            battleController.Perform(broken);
            if (!broken.result)
            {
                AddFleeAction(MentalState.Broken);
                return true;
            }
        }
        return warrior.GetMentalState().HasFlag(MentalState.Frenzy) && Rages(opponents, "");
    }

    bool Quarrels()
    {
        switch ((AnimosityResult)ruleset.GetRNG().ChanceFromTable(animosity, 0))
        {
            case AnimosityResult.Sulking:
                battleController.Perform(new ActionData("stupid", activeCharacter) { result = true, clearActions = true });
                activeCharacter.ClearActions();
                return true;
            case AnimosityResult.Frenzy: return Rages(opponents, "t.battle.msg.frenzy.orc");
            case AnimosityResult.Friend: return Rages(characters.Where(friend => friend != activeCharacter), "");
            default: return false;
        }
    }

    /// <summary>Charges the nearest of these whom it can reach, unless it is fighting already.</summary>
    bool Rages(IEnumerable<Character> victims, string message)
    {
        if (activeCharacter.inCombat || FindClosest(activeCharacter, victims, out var position, out float length) is not { } victim) return false;
        CompulsoryCharge(victim, position, length);
        battleController.Perform(new ActionData("frenzy", activeCharacter));
        if (message != "") BattleView.Say(message, ("name", activeCharacter));
        StartMove();
        return true;
    }

    public Character? FindClosestChargeTarget(Character character, out Vector3 position, out float length) =>
        FindClosest(character, opponents, out position, out length);

    Character? FindClosest(Character character, IEnumerable<Character> victims, out Vector3 position, out float length)
    {
        (Character? closest, position, length) = (null, default, float.MaxValue);
        foreach (var victim in victims)
            if ((victim.player == this || victim.hiddenState == HiddenState.Visible) && !victim.isOutOfAction()
                && moveGrid.GetChargePosition(character, victim, out var cell, out float way) && way < length)
                (closest, position, length) = (victim, cell, way);
        return closest;
    }

    protected virtual void CompulsoryCharge(Character opponent, Vector3 position, float length)
    {
        (target, destination, travelledDistance) = (opponent, position, length);
        moveAttack = true;
    }

    protected virtual void CheckAllAlone()
    {
        var warrior = activeCharacter;
        if (warrior.isStunned() || !warrior.ApplyAbilities(Question.AloneTest, true) || !warrior.ApplyAbilities(Question.Psych, true)) return;
        bool pressed = warrior.GetCombatantCount() > 1 || warrior.lastDamage == DamageType.Ranged;
        if (pressed && ruleset.FindFriendlyInRange(warrior) == null && !ruleset.LeadershipTest(warrior, false)) AddFleeAction(MentalState.None);
    }

    protected virtual void PoisonDamage()
    {
        if (activeCharacter.HasEffect("poisoned") == true && !isRouted && !activeCharacter.isOutOfAction())
            battleController.Perform(ruleset.ResolvePoison(activeCharacter));
    }
}
