namespace Korvessa;

/// <summary>How likely a blow or shot hits, as a player may read it.</summary>
static class HitChance
{
    /// <summary>The highest chance that is ever shown, for nobody is ever sure to hit.</summary>
    internal const int MostShown = GameRandom.Surest;

    public static int Shown(int chance) => Math.Min(chance, MostShown);
}
