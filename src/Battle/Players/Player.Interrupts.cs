namespace Korvessa;

/// <summary>What strikes a warrior on its way: those it turns its back on, those who lie in wait, and a quicker victim.</summary>
public abstract partial class Player
{
    /// <returns>Whether the warrior went down.</returns>
    public bool BreakFromCombatAttacks(Character character)
    {
        if (!character.inCombat) return false;
        Log.Info(character.Name + " breaking from combat!");
        foreach (var opponent in opponents)
            if (!opponent.isOutOfAction() && !opponent.isStunned() && opponent.ApplyAbilities(Question.CombatBreak, false)
                && ruleset.OpponentInCombatRange(opponent, character)
                && GoesDown(character, ruleset.ResolveAttack(opponent, character))) return true;
        return false;
    }

    /// <summary>Who may strike at a warrior's back when it leaves its fight. Whether he does, only the dice say.</summary>
    public IEnumerable<Character> ThreatsToLeaver(Character character) => !character.inCombat ? [] : opponents.Where(opponent =>
        !opponent.isOutOfAction() && !opponent.isStunned() && opponent.MayAnswer(Question.CombatBreak) && ruleset.OpponentInCombatRange(opponent, character));

    /// <summary>Hidden marksmen shoot at whoever arrives, each once a round.</summary>
    public bool CheckAmbush(Character character)
    {
        using var there = new WhatIf(character, destination);
        foreach (var opponent in opponents)
        {
            if (!LiesInWait(opponent) || !CanShootFromAmbush(opponent, character)) continue;
            opponent.lastAmbushTurn = ruleset.Round;
            if (GoesDown(character, ruleset.ResolveRangeAttack(opponent, character))) return true;
        }
        return false;
    }

    bool LiesInWait(Character opponent) =>
        !opponent.isOutOfAction() && !opponent.isStunned() && opponent.Hidden && opponent.ApplyAbilities(Question.Ambush, false)
        && opponent.lastAmbushTurn < ruleset.Round && opponent.GetSlotRangeItem(ItemSlot.LeftHand) != null && opponent.Ammo != 0;

    bool CanShootFromAmbush(Character opponent, Character character)
    {
        opponent.AddAction("range");
        bool can = CanShootOpponent(opponent, character);
        opponent.ClearAction("range");
        return can;
    }

    /// <summary>A quicker victim strikes the charger first, once a round.</summary>
    public bool ReactionAttack(Character character, Character? target)
    {
        if (!character.charging || target == null || target.isStunned() || !target.ApplyAbilities(Question.Reaction, false)
            || target.lastReflexTurn >= ruleset.Round || !ReachesAtDestination(target, character)
            || character.GetInitiative() >= target.GetInitiative()) return false;
        target.lastReflexTurn = ruleset.Round;
        return GoesDown(character, ruleset.ResolveAttack(target, character));
    }

    bool ReachesAtDestination(Character target, Character character)
    {
        using var there = new WhatIf(character, destination);
        return ruleset.OpponentInCombatRange(target, character);
    }

    bool GoesDown(Character character, ActionData strike)
    {
        battleController.Perform(strike);
        if (!character.isOutOfAction() && !character.isStunned()) return false;
        character.ClearActions();
        return true;
    }
}
