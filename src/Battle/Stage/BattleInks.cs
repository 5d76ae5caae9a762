namespace Korvessa;

/// <summary>The paints of what lies over the battlefield for the player alone.</summary>
public static class BattleInks
{
    public static readonly Color
        /// <summary>What is chosen, and where it leads.</summary>
        Own = Color.Hex("F4E3B4"),
        /// <summary>The same in haste.</summary>
        Run = Color.Hex("F2A93B"),
        Foe = Color.Hex("E2553A");
}
