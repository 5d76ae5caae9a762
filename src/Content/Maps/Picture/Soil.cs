/*
 * Looks up by name which two colours a ground changes between, what lies on it and how densely;
 * each call for a name hands out the same immutable record.
 */
namespace Korvessa.Content;

public enum Paving { None, Cobbles, Flagstones, Stones, Pebbles, Tufts }

/// <summary>How a kind of ground looks: two colours between which it changes, and what lies on it.</summary>
public sealed record Soil(Color Dark, Color Light, Paving Paving, float Density = 1)
{
    static readonly Dictionary<string, Soil> looks = new()
    {
        ["cobbles"] = new(Palette.Joints, Palette.Mud, Paving.Cobbles),
        ["mud"] = new(Palette.Mud, Palette.DryMud, Paving.Stones, 0.25f),
        ["ash"] = new(Color.Hex("3B3836"), Color.Hex("625B53"), Paving.Stones, 0.35f),
        ["rubble"] = new(Color.Hex("4A443D"), Color.Hex("71685B"), Paving.Stones, 2.6f),
        ["grass"] = new(Color.Hex("414A2E"), Color.Hex("6B6E42"), Paving.Tufts),
        ["earth"] = new(Color.Hex("4B3E31"), Color.Hex("746149"), Paving.Stones, 0.4f),
        ["ore"] = new(Color.Hex("42332D"), Color.Hex("6E4E3C"), Paving.Pebbles, 0.8f),
        ["gravel"] = new(Color.Hex("736A58"), Color.Hex("9A8F78"), Paving.Pebbles, 1.6f),
    };

    /// <summary>
    /// Must stay below the table: static fields are set in textual order, so Lawn would otherwise
    /// index a null dictionary.
    /// </summary>
    public static readonly Soil Flagstones = new(Palette.Joints, Palette.Mud, Paving.Flagstones), Lawn = looks["grass"];

    /// <summary>
    /// Names match exactly, case included; one that the table lacks, even "flagstones", throws a
    /// KeyNotFoundException.
    /// </summary>
    public static Soil Of(string look) => looks[look];

    public bool IsPaved => Paving is Paving.Cobbles or Paving.Flagstones;

    public Color At(float share) => Color.Mix(Dark, Light, share);
}
