using System.Globalization;

namespace Korvessa.Content;

/// <summary>The paint pots on the carver's table.</summary>
static class Paints
{
    public const string
        Ochre = "A67A34", Linen = "C6B998", Madder = "8C2F27", Umber = "4A3B30", Ink = "26323A", Moss = "8A7F45",
        Leather = "4A3626", DarkLeather = "3A2B20", PaleLeather = "8A6A48", Brass = "B08A45", Steel = "858C91", Iron = "5E666C",
        Skin = "D3A680", OrcSkin = "666B42", Fur = "7E6A56", PaleSkin = "B98C7A", OldBone = "D8CCA8", Ash = "6E4E33";

    static readonly Dictionary<string, string> colours = new()
    {
        ["ochre"] = Ochre, ["linen"] = Linen, ["madder"] = Madder, ["umber"] = Umber, ["ink"] = Ink, ["moss"] = Moss, ["brass"] = Brass,
    };

    /// <summary>A colour by its name, or what was written as it stands there.</summary>
    public static string Colour(string written) => colours.GetValueOrDefault(written, written);

    /// <summary>
    /// As content tells it: "8C2F27" or "madder" is painted, "steel:A9AFB2" metal, "first" what a warband dyes itself, and
    /// "first:0.8" a darker shade of that.
    /// </summary>
    public static Paint Named(string written)
    {
        string[] words = written.Split(':');
        if (words is ["steel", var metal]) return Metal(Colour(metal));
        Finish? dyed = words[0] switch
        {
            "team" => Finish.TeamColour, "first" => Finish.FirstColour, "second" => Finish.SecondColour, "third" => Finish.ThirdColour,
            "skin" => Finish.SkinColour, _ => null,
        };
        if (dyed is not { } finish) return Painted(Colour(written));
        float usual = finish switch { Finish.ThirdColour => 0.84f, Finish.SkinColour => 1, _ => 0.96f };
        return Shade(finish, words.Length > 1 ? float.Parse(words[1], CultureInfo.InvariantCulture) : usual);
    }

    /// <summary>Cloth, leather, skin or wood: all of it is painted wood.</summary>
    public static Paint Painted(string hex, float bevel = 0.013f) => new(Color.Hex(hex), Finish.Varnish, bevel, 0.04f);

    public static Paint Metal(string hex = Steel, float bevel = 0.012f) => new(Color.Hex(hex), Finish.Steel, bevel, 0.03f);

    /// <summary>Eyes and other small dark things that no knife has rounded.</summary>
    public static Paint Ground(string hex) => new(Color.Hex(hex), Finish.Paint, 0.004f, 0);

    public static Paint Team(float shade = 0.96f) => Shade(Finish.TeamColour, shade);

    public static Paint First(float shade = 0.96f) => Shade(Finish.FirstColour, shade);

    public static Paint Second(float shade = 0.96f) => Shade(Finish.SecondColour, shade);

    /// <summary>Hair, beards and fur.</summary>
    public static Paint Third(float shade = 0.84f) => Shade(Finish.ThirdColour, shade);

    /// <summary>Bare hands and legs, whoever's face is above them.</summary>
    public static Paint BareSkin(float shade = 1) => Shade(Finish.SkinColour, shade);

    static Paint Shade(Finish finish, float shade) => new(new Color(shade, shade, shade), finish, 0.013f, 0.04f);
}
