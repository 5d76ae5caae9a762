namespace Korvessa;

/// <summary>How likely a blow or shot hits, as a player may read it.</summary>
static class HitChance
{
    /// <summary>Nobody is ever sure.</summary>
    internal const int MostShown = GameRandom.Surest;

    public static int Shown(int chance) => Math.Min(chance, MostShown);
}
