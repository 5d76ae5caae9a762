namespace Korvessa.Content;

/// <summary>What lies on a roof, in rows from the eaves up.</summary>
/// <param name="Width">Of one piece, in metres; a row is as high as <paramref name="Row"/>.</param>
/// <param name="Moss">How much of it has grown green, from 0 to 1.</param>
public sealed record Roofing(Color[] Colors, float Width, float Row, float Moss = 0.5f, Finish Finish = Finish.Stone)
{
    public static readonly Roofing
        Slates = new(Palette.Slates, 0.42f, 0.36f, 1),
        Tiles = new(Palette.Tiles, 0.34f, 0.36f, 0.4f),
        Shingles = new(Palette.Shingles, 0.3f, 0.46f, 0.9f, Finish.WoodAlongZ),
        Boards = new(Palette.Shingles, 0.36f, 1.5f, 0.3f, Finish.WoodAlongZ),
        Slabs = new(Palette.Stones, 0.66f, 0.5f, 0.8f),
        Lead = new(Palette.Lead, 0.52f, 0.8f, 0.15f);

    public Color Pick(ChanceSource chance, float damp)
    {
        var color = chance.Pick(Colors);
        float green = (damp - 1 + 0.34f * Moss) * 2;
        return green > 0 ? Color.Mix(color, Palette.Moss, Math.Min(green, 0.8f)) : color;
    }
}
