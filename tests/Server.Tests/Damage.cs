using System.Globalization;
using System.Text;

namespace Korvessa.Tests;

/// <summary>What bad lines and bad people make of a text, the same in each run.</summary>
sealed class Damage(int seed)
{
    /// <summary>So many damaged texts each test sends. "BAD_INPUT=100000 ./test" takes its time.</summary>
    internal static readonly int Times = int.Parse(Environment.GetEnvironmentVariable("BAD_INPUT") ?? "2000", CultureInfo.InvariantCulture);

    readonly GameRandom random = Dice(seed);

    static GameRandom Dice(int seed)
    {
        using var world = new World();
        return new GameRandom(seed);
    }

    /// <summary>A few letters are lost, doubled, or others, and numbers become huge.</summary>
    internal string To(string text)
    {
        var damaged = new StringBuilder(text);
        for (int i = random.Range(1, 4); i > 0; i--)
        {
            int place = random.Range(1, damaged.Length);
            switch (random.Range(0, 5))
            {
                case 0: damaged.Remove(place, Math.Min(damaged.Length - place, random.Range(1, 40))); break;
                case 1: damaged.Insert(place, damaged.ToString(place, Math.Min(damaged.Length - place, 30))); break;
                case 2: damaged[place] = "{}[]\",:0-\u0001eé/\\"[random.Range(0, 14)]; break;
                default:
                    while (place < damaged.Length && !char.IsAsciiDigit(damaged[place])) place++;
                    damaged.Insert(place, random.Range(0, 2) == 0 ? "99999999" : "-");
                    break;
            }
            if (damaged.Length < 2) damaged.Append("{}");
        }
        return damaged.ToString();
    }
}
