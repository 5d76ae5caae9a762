namespace Korvessa;

/// <summary>Founds two warbands that are worth about the same in a fight, from one seed.</summary>
public sealed class EvenMatch(string faction, string opponents, int seed)
{
    const float MostDifference = 0.05f;
    const int MostLessons = 100;

    readonly GameRandom random = new(seed);

    public int size = WarbandData.MaxWarriors;

    /// <summary>About what each of them is worth; 0 takes two new warbands as they come.</summary>
    public int power;

    /// <summary>Whoever can cast anything knows all magic of his kind.</summary>
    public bool hasMasters;

    /// <summary>The two, in the order in which their factions were named.</summary>
    public WarbandData[] Warbands { get; private set; } = [];

    public IEnumerator<Wait> Run()
    {
        List<WarbandData> founded = [];
        foreach (string type in (string[])[faction, opponents])
        {
            var founding = new Founding(type, random.Range(0, int.MaxValue)) { size = size, power = power };
            yield return Wait.For(founding.Run());
            founded.Add(founding.Warband ?? throw new ArgumentException($"there is no faction \"{type}\""));
        }
        if (hasMasters)
            foreach (var warband in founded) yield return Wait.For(new Training(warband, random).InMagic());
        // What a lesson gives is uneven, so now one is ahead, now the other, until they are close enough.
        for (int lesson = 0; lesson < MostLessons; lesson++)
        {
            int one = founded[0].GetVolatilePowerLevel(), other = founded[1].GetVolatilePowerLevel();
            if (Math.Abs(one - other) <= MostDifference * Math.Min(one, other)) break;
            yield return Wait.For(new Training(founded[one < other ? 0 : 1], random).UpTo(Math.Max(one, other)));
        }
        Warbands = [.. founded];
    }
}
