namespace Korvessa.Tests.Battle;

/// <summary>Loaded dice: finds the seeds whose streams begin as a test wants it.</summary>
static class Dice
{
    /// <summary>Any draw that passes whatever has a chance of 20, or fails whatever has no more than 90.</summary>
    internal const int Low = -1, High = -2;

    /// <summary>A seed that first gives these numbers, each from 0 to 100. Two exact ones are found at once, three take a while.</summary>
    internal static int Seed(params int[] draws) => Seed(stream => Array.TrueForAll(draws, wish => Fits(stream.Range(0, 101), wish)));

    /// <summary>The first seed whose stream begins as wished.</summary>
    internal static int Seed(Predicate<GameRandom> begins)
    {
        for (int seed = 1; ; seed++)
            if (begins(new GameRandom(seed))) return seed;
    }

    static bool Fits(int draw, int wish) => wish switch { Low => draw <= 20, High => draw > 90, _ => draw == wish };

    internal static GameRandom Rolling(params int[] draws) => new(Seed(draws));
}
