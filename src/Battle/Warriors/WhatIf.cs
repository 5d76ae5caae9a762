namespace Korvessa;

/// <summary>
/// Lets the rules be asked what would be if a warrior stood elsewhere, or came running. It is as before at the end of the <c>using</c>,
/// whatever happens there: <c>using (new WhatIf(warrior, place)) chance = rules.GetRangeToHit(warrior, foe);</c>
/// </summary>
readonly ref struct WhatIf
{
    readonly Character warrior;
    readonly (Vector3 place, MoveRate rate, int distance, bool charging) before;
    readonly Character[]? combatants;

    internal WhatIf(Character warrior, Vector3 place)
    {
        (this.warrior, before) = (warrior, (warrior.Position, warrior.lastMoveRate, warrior.lastMoveDistance, warrior.charging));
        warrior.Position = place;
    }

    /// <param name="rate">How it would have got there: whoever has moved shoots worse.</param>
    internal WhatIf(Character warrior, MoveCell cell, MoveRate rate) : this(warrior, cell.position) =>
        (warrior.lastMoveRate, warrior.lastMoveDistance) = (rate, (int)cell.length);

    /// <param name="charges">Some strike better at the end of a charge, and others worse.</param>
    internal WhatIf(Character warrior, bool charges) : this(warrior, warrior.Position) => warrior.charging |= charges;

    /// <summary>It has struck at a foe, who still stands: some strike more often while several fight them.</summary>
    internal WhatIf(Character warrior, Character foe, Vector3 place, bool charges) : this(warrior, place)
    {
        combatants = [.. warrior.GetCombatants()];
        warrior.charging |= charges;
        warrior.UpdateCombatants();
        if (!warrior.InCombatWith(foe)) warrior.GetCombatants().Add(foe);
    }

    public void Dispose()
    {
        (warrior.Position, warrior.lastMoveRate, warrior.lastMoveDistance, warrior.charging) = before;
        if (combatants == null) return;
        warrior.GetCombatants().Clear();
        warrior.GetCombatants().AddRange(combatants);
    }
}
