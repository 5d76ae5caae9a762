namespace Korvessa;

/// <summary>The game's own dice, for whatever has none of its own.</summary>
public static class CommonDice
{
    static readonly WorldSlot<GameRandom> current = new(() => new());

    public static GameRandom Current { get => current.Value; set => current.Value = value; }
}
