using SkiaSharp;

namespace Korvessa.Content;

/// <summary>One of the ten parts of the city: where it lies, and what it is built of.</summary>
/// <param name="Middle">Borders run half-way between these.</param>
/// <param name="Name">Where its ribbon lies.</param>
/// <param name="Row">From one row of houses to the next.</param>
/// <param name="Built">The share of its plots with a house; the others hold what nobody else has.</param>
sealed record District(MapAreaType Type, SKPoint Middle, SKPoint Name, bool IsNorth, SKColor Ground, SKColor Roof, SKColor OtherRoof, float Row,
    float Wide, float High, float Built)
{
    /// <summary>In the order of <see cref="MapAreaType"/>.</summary>
    public static readonly District[] All =
    [
        new(MapAreaType.Gates, new(700, 452), new(690, 418), false, Of("DDB87C"), Of("BC6A3A"), Of("A85A33"), 16, 19, 6, 0.97f),
        new(MapAreaType.Markets, new(488, 405), new(486, 440), false, Of("EBCB93"), Of("A8382A"), Of("BC4A33"), 16.5f, 12, 7, 0.78f),
        new(MapAreaType.Harbour, new(925, 415), new(918, 452), false, Of("C8C6B0"), Of("4F6E84"), Of("66879A"), 17, 17, 7, 0.95f),
        new(MapAreaType.Workshops, new(850, 275), new(862, 322), true, Of("BFA27C"), Of("694735"), Of("7B5540"), 17, 14, 7, 0.93f),
        new(MapAreaType.PoorRows, new(300, 415), new(322, 404), false, Of("D6BC7E"), Of("C09A3E"), Of("A98434"), 12, 7.5f, 9, 0.98f),
        new(MapAreaType.Graves, new(325, 150), new(330, 196), true, Of("B4BC9A"), Of("8A8F86"), Of("777D76"), 14, 10, 6, 0.07f),
        new(MapAreaType.Temples, new(525, 128), new(530, 198), true, Of("F2E8CE"), Of("C9A14E"), Of("B88A3A"), 22, 16, 10, 0.8f),
        new(MapAreaType.Mines, new(775, 138), new(728, 212), true, Of("A69A88"), Of("5B5550"), Of("6A625A"), 20, 12, 7, 0.2f),
        new(MapAreaType.Gardens, new(228, 262), new(214, 272), true, Of("AEB872"), Of("A85A3C"), Of("93492F"), 15, 13, 7, 0.08f),
        new(MapAreaType.Wells, new(575, 252), new(662, 296), true, Of("25242D"), Of("34323E"), Of("2D2B35"), 16, 12, 8, 0.9f),
    ];

    /// <summary>The innermost district is printed white on black.</summary>
    public bool IsNight => Type == MapAreaType.Wells;

    static SKColor Of(string colour) => SKColor.Parse(colour);
}
