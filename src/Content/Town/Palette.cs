namespace Korvessa.Content;

/// <summary>The paints of the town, as they look in full light. Only quellite is violet.</summary>
public static class Palette
{
    public static readonly Color[]
        Cobbles = Hex("5C6168 565C64 636463 5A5A5B 66615A 50565E"),
        Slates = Hex("4B5A6B 566678 43505F 5E6B78 4E5560 5C6658"),
        Stones = Hex("8D887C 7C7A72 99917F 6F7175 857B6C"),
        Timber = Hex("4E3828 5A412E 46332A"),
        Planks = Hex("7A5E42 6B523B 866A4B 5F4A38"),
        Tiles = Hex("834A38 8E5741 74412F 936050 7D4E40"),
        Shingles = Hex("6E6555 7C7260 5E574A 756650 675B49"),
        Lead = Hex("6C7A74 7A8880 5F6D6A"),
        Bricks = Hex("84503F 8F5A44 74483A 96664F 7B5546");

    public static readonly Color
        Joints = Color.Hex("302B27"), Mud = Color.Hex("51473B"), DryMud = Color.Hex("6A5D4B"), Moss = Color.Hex("66704F"),
        Brick = Color.Hex("8F5A44"), Plaster = Color.Hex("C8BA9A"), StainedPlaster = Color.Hex("A08E72"), PlasterFoot = Color.Hex("6E6152"),
        Iron = Color.Hex("43474E"), Brass = Color.Hex("B08A45"), Shutters = Color.Hex("4C5F5E"), Door = Color.Hex("50686A"),
        Ladder = Color.Hex("9A7C55"), Rope = Color.Hex("B9A27A"), Glass = Color.Hex("39434C"), LitGlass = Color.Hex("FFB45A"),
        Water = Color.Hex("24383C"), WaterLight = Color.Hex("30484A"), Table = Color.Hex("35241A"), Tray = Color.Hex("4A3123"),
        QuelliteFoot = Color.Hex("3F2A94"), Quellite = Color.Hex("7A5FDC"), QuelliteTip = Color.Hex("D8CCFF");

    public static Color WaterAt(Vector3 place) => Color.Mix(Water, WaterLight, Noise.At(place.X * 0.7f, place.Z * 0.7f));

    static Color[] Hex(string colors) => [.. colors.Split(' ').Select(Color.Hex)];
}
