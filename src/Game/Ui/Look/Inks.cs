namespace Korvessa;

/// <summary>The colours of the interface.</summary>
public static class Inks
{
    public static readonly Color
        Ink = Color.Hex("1B1613"), InkSoft = Color.Hex("5A4836"),
        Pale = Color.Hex("F0E6D0"), PaleSoft = Color.Hex("C9B998"), PaleFaint = Color.Hex("8E8069"),
        BrassDark = Color.Hex("664A1F"), Brass = Color.Hex("C9A14E"), BrassBright = Color.Hex("F5DB94"),
        Ours = Color.Hex("3E8E86"), OursBright = Color.Hex("7CC4B8"),
        Theirs = Color.Hex("B4472F"), TheirsBright = Color.Hex("E58A66"),
        Good = Color.Hex("456322"), GoodBright = Color.Hex("A9C26A"), Bad = Color.Hex("96281B"), BadBright = Color.Hex("E2705A"),
        Health = Color.Hex("8DA03F"),
        Night = Color.Hex("0B0705"), Copper = Color.Hex("EBC9A8");

    /// <summary>Belongs to the mineral alone: neither magic nor rarity may wear it.</summary>
    public static readonly Color Quellite = Color.Hex("E9E4FF"), QuelliteGlow = Color.Hex("A48CFF");
}
