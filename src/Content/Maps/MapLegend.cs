namespace Korvessa.Content;

/// <summary>What the characters of a map mean.</summary>
public static class MapLegend
{
    public const string Zones = "1234", WaysUp = "^v<>";
    public const char Pickup = '*', Occupy = '@', OccupyAndDefend = '&', Ring = '!', Lamp = 'i', Corner = '.';

    public static readonly string[] Grounds = ["cobbles", "mud", "ash", "rubble", "grass", "earth", "ore", "gravel"];
    public static readonly string[] Walls = ["timber", "stone"];
    public static readonly string[] LowWalls = ["stone", "iron", "timber", "hedge"];
    public static readonly string[] Houses = ["townhouse", "warehouse", "manor", "crypt", "hut", "burnt"];

    /// <summary>How wide each thing is in its cell of 2 by 2, in units. Small letters are cover that one sees over.</summary>
    static readonly Dictionary<char, float> things = new()
    {
        ['b'] = 1.6f, ['c'] = 1.6f, ['f'] = 1.2f, ['g'] = 1.6f, ['h'] = 1.7f, ['k'] = 1.7f, ['o'] = 1.7f, ['s'] = 1.7f, ['t'] = 1.5f, ['w'] = 1.8f,
        ['A'] = 1.8f, ['C'] = 1.7f, ['G'] = 1.8f, ['M'] = 1.5f, ['P'] = 1.3f, ['R'] = 1.8f, ['S'] = 1.4f, ['T'] = 1.2f,
    };

    public static bool IsThing(char letter) => things.ContainsKey(letter);

    public static float WidthOf(char thing) => things[thing];

    public static float HeightOf(char thing) => Hides(thing) ? 5 : 2;

    /// <summary>Whether it is higher than a warrior.</summary>
    public static bool Hides(char thing) => char.IsUpper(thing);

    /// <summary>Whether equal ones side by side are one long piece.</summary>
    public static bool Joins(char thing) => thing is not ('P' or 'S' or 'T' or 'w');

    public static bool IsMark(char letter) => Zones.Contains(letter) || letter is Pickup or Occupy or OccupyAndDefend;

    public static bool IsWay(char letter) => WaysUp.Contains(letter) || letter == Ring;

    /// <summary>The neighbour to which a way up leads.</summary>
    public static (int x, int y) Direction(char way) => way switch { '^' => (0, -1), 'v' => (0, 1), '<' => (-1, 0), _ => (1, 0) };
}
