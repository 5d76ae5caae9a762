namespace Korvessa;

/// <summary>
/// One reproducible stream of numbers. Replays and live matches depend on the exact sequence, so each stream is drawn
/// only by the code it belongs to, and every draw counts, even one whose result nobody uses.
/// </summary>
public class GameRandom
{
    /// <summary>Nobody is surer than this, of 100.</summary>
    public const int Surest = 90;

    static readonly WorldSlot<Action> rerolled = new();

    SubtractiveGenerator rand = null!;
    int seed, callCount;

    public GameRandom() : this(GetSeedFromTime()) { }

    public GameRandom(int seed) => Seed = seed;

    /// <summary>Setting it, even to the same value, starts the stream anew.</summary>
    public int Seed
    {
        get => seed;
        set
        {
            seed = value;
            CreateRandom(value);
        }
    }

    /// <summary>How many operations were drawn since the start.</summary>
    public int CallCount => callCount;

    /// <summary>Told when <see cref="ClampedChance"/> rolls a second time: the battle display shows it.</summary>
    public static Action? Rerolled
    {
        get => rerolled.ValueOrNull;
        set { if (value == null) rerolled.Clear(); else rerolled.Value = value; }
    }

    public void CreateRandom(int seed)
    {
        rand = new SubtractiveGenerator(seed);
        callCount = 0;
    }

    public static int GetSeedFromTime() => unchecked((int)World.Current.clock.Now.Ticks);

    /// <summary>A whole number from <paramref name="min"/> up to, but never, <paramref name="max"/>.</summary>
    public int Range(int min, int max)
    {
        callCount++;
        return Draw(min, max);
    }

    /// <summary>A number between both; <paramref name="max"/> itself can come up.</summary>
    public float Range(float min, float max)
    {
        callCount++;
        return (max - min) * (float)rand.Fraction() + min;
    }

    /// <summary>Passes on a draw from 0 to 100 that is not above <paramref name="percent"/>: even 0 passes now and then.</summary>
    public bool Chance(int percent)
    {
        callCount++;
        return Draw(0, 101) <= percent;
    }

    /// <summary>A chance of at most 90 percent, with a second try if <paramref name="reroll"/> is set. Counts as one call.</summary>
    public bool ClampedChance(int percent, bool reroll)
    {
        callCount++;
        percent = Math.Min(percent, Surest);
        int drawn = Draw(0, 101);
        if (drawn > percent && reroll)
        {
            drawn = Draw(0, 101);
            Rerolled?.Invoke();
        }
        return drawn <= percent;
    }

    /// <summary>The result of an entry, drawn by their weights.</summary>
    /// <param name="rollMod">Moves the draw along the table.</param>
    public object ChanceFromTable(ChanceEntry[] table, int rollMod)
    {
        int sum = table.Sum(entry => entry.chance);
        return ChanceEntry.At(table, Math.Clamp(Range(0, sum) + rollMod, 0, sum)).result;
    }

    /// <summary>A point of the cube from -1 to 1.</summary>
    public Vector3 PickCubePoints()
    {
        float x = Range(-1f, 1f), y = Range(-1f, 1f), z = Range(-1f, 1f);
        return new Vector3(x, y, z);
    }

    public Vector3 InsideUnitSphere()
    {
        Vector3 point;
        do point = PickCubePoints(); while (isNotInsideSphere(point.X, point.Y, point.Z));
        return point;
    }

    public static bool isNotInsideSphere(float x, float y, float z) => x * x + y * y + z * z > 1;

    int Draw(int min, int max)
    {
        if (min > max) throw new ArgumentOutOfRangeException(nameof(min), $"expected {min} to be at most {max}");
        return min + (int)(rand.Fraction() * ((long)max - min));
    }
}
