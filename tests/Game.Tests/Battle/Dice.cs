namespace Korvessa.Tests.Battle;

/// <summary>Loaded dice: finds the seeds whose streams begin as a test wants it.</summary>
static class Dice
{
    const int Sides = 101;

    /// <summary>A seed that first gives these numbers, each from 0 to 100. Three take a while to find, four too long.</summary>
    internal static int Seed(params int[] draws)
    {
        for (int seed = 1; ; seed++)
        {
            var stream = new GameRandom(seed);
            if (Array.TrueForAll(draws, draw => stream.Range(0, Sides) == draw)) return seed;
        }
    }

    internal static GameRandom Rolling(params int[] draws) => new(Seed(draws));
}
