using System.Diagnostics.CodeAnalysis;

namespace Korvessa;

/// <summary>Whom the other sides see, and whom this one can shoot at.</summary>
public abstract partial class Player
{
    /// <returns>Whether somebody has just come into view; the last one is handed out.</returns>
    public bool UpdateHiddenStates([NotNullWhen(true)] out Character? revealed)
    {
        revealed = null;
        opponents = ruleset.GetOpponents(this, null);
        foreach (var character in ruleset.Characters)
        {
            if (character.player != this || character.isOutOfAction()) continue;
            var (before, wasHidden) = (character.hiddenState, character.Hidden);
            UpdateHiddenState(character);
            if (wasHidden && !character.Hidden && IsLocal && ruleset.ActivePlayer != this
                && FindWitness(character, opponents, character.Position) is { } finder)
                BattleView.Say("t.battle.tale.unearthed", ("name", finder), ("victim", character));
            if (before != HiddenState.Visible && character.hiddenState == HiddenState.Visible) revealed = character;
        }
        return revealed != null;
    }

    public void UpdateHiddenState(Character character)
    {
        CheckHidden(character, opponents);
        character.RefreshHiddenState();
    }

    public void CheckHidden(Character character, Character[] opponents)
    {
        if (!ruleset.CanHide || opponents.Length == 0) return;
        bool conceals = Conceals(character, opponents, character.InCover, character.Position);
        bool exposed = character.CarriesTreasure || character.isStunned();
        bool untargetable = character.HasAbility("untargetable");
        character.hiddenState = untargetable ? HiddenState.None : exposed ? HiddenState.Visible : SeenAs(character, opponents, character.Position, conceals);
        character.Hidden = untargetable || conceals && !character.CarriesTreasure;
    }

    /// <summary>How a warrior would be seen at the end of a move, and whether it would be hidden there.</summary>
    public bool WillHide(Character character, Vector3 destination, out HiddenState hiddenState)
    {
        hiddenState = HiddenState.Visible;
        if (!ruleset.CanHide || opponents.Length == 0) return false;
        bool conceals = Conceals(character, opponents, Map.PointInCover(destination) != CoverType.None, destination);
        if (!character.isStunned() && !character.CarriesTreasure) hiddenState = SeenAs(character, opponents, destination, conceals);
        return conceals;
    }

    static bool Conceals(Character character, Character[] opponents, bool inCover, Vector3 place) =>
        inCover && character.lastMoveRate != MoveRate.Run && !character.NoisyAction() && !character.HasUsedAction("spell")
        && !character.isStunned() && !character.fleeing && FindWitness(character, opponents, place) == null;

    static HiddenState SeenAs(Character character, Character[] opponents, Vector3 place, bool conceals)
    {
        var seen = HiddenState.None;
        foreach (var opponent in opponents)
        {
            float distance = Vector3.Distance(place, opponent.Position) - character.NavAgent.radius, sight = opponent.GetVisualRange();
            if (distance <= sight / 2) return conceals ? HiddenState.Hint : HiddenState.Visible;
            if (distance <= sight && !conceals) seen = HiddenState.Hint;
        }
        return seen;
    }

    /// <summary>Somebody so near that one can't hide from him.</summary>
    static Character? FindWitness(Character character, Character[] opponents, Vector3 place)
    {
        foreach (var opponent in opponents)
            if (character.ApplyAbilities(Question.Distance, Vector3.Distance(place, opponent.Position))
                <= character.NavAgent.radius + opponent.GetAwarenessRange()) return opponent;
        return null;
    }

    public void FindRangedOpponents(Character character)
    {
        rangedOpponents.Clear();
        foreach (var opponent in opponents)
            if (opponent.hiddenState == HiddenState.Visible && IsInSights(character, opponent)) rangedOpponents.Add(opponent);
        TurnSort.Sort(rangedOpponents, (a, b) =>
            Vector3.Distance(a.Position, character.Position).CompareTo(Vector3.Distance(b.Position, character.Position)));
        if (currentRangedOpponent == null || !rangedOpponents.Contains(currentRangedOpponent))
            currentRangedOpponent = rangedOpponents.Count == 0 ? null : rangedOpponents[0];
    }

    /// <summary>Whether nothing protects an opponent who can be seen from the active warrior's weapon.</summary>
    bool IsInSights(Character character, Character opponent) => !opponent.isOutOfAction()
        && Vector3.Distance(character.Position, opponent.Position) <= character.GetVisualRange()
        && (activeRangedItem is { closeCombat: true } || !opponent.inCombat)
        && ruleset.HasLineOfSight(character, opponent) && ruleset.GetRangeToHit(character, opponent) > 0;

    /// <summary>Whether the active warrior could shoot at somebody whom its side sees now, once it has gone elsewhere at this pace.</summary>
    public bool HasShotFrom(Vector3 place, MoveRate rate)
    {
        var warrior = activeCharacter;
        using var there = new WhatIf(warrior, place);
        warrior.lastMoveRate = rate;
        return opponents.Any(opponent => opponent.hiddenState == HiddenState.Visible && StaysInView(opponent) && IsInSights(warrior, opponent));
    }

    /// <summary>Whether there would be anybody there for one of the active warrior's spells.</summary>
    public bool HasSpellFrom(Vector3 place)
    {
        using var there = new WhatIf(activeCharacter, place);
        return activeCharacter.spells.Exists(spell => !spell.IsOver && spell.IsAvailable());
    }

    /// <summary>Whether an opponent can still be seen from where everybody stands now.</summary>
    static bool StaysInView(Character opponent)
    {
        opponent.player.WillHide(opponent, opponent.Position, out var seenAs);
        return seenAs == HiddenState.Visible;
    }

    public bool CanShootOpponent(Character character, Character opponent)
    {
        if (character.GetSlotRangeItem(ItemSlot.LeftHand) is not { } weapon || !character.HasAction("range")
            || opponent.isOutOfAction() || opponent.hiddenState != HiddenState.Visible) return false;
        if (!weapon.closeCombat && (opponent.inCombat || character.inCombat)) return false;
        float distance = Vector3.Distance(character.Position, opponent.Position);
        return distance <= character.GetVisualRange() && distance <= 2 * weapon.range && (distance >= 4 || weapon.closeCombat)
            && ruleset.HasLineOfSight(character, opponent);
    }
}
