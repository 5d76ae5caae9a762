namespace Korvessa.Content;

/// <summary>How a part is painted, and how wide its carved edges are.</summary>
/// <param name="Variation">How far the tone of one part may lie from that of the next.</param>
public record struct Paint(Color Color, Finish Finish = Finish.Paint, float Bevel = 0.02f, float Variation = 0.05f)
{
    public readonly Paint Toned(float tone) => this with { Color = Color.Toned(tone) };
}

public static class Tones
{
    /// <summary>The same colour, lighter or darker.</summary>
    public static Color Toned(this Color color, float tone) => new(color.r * tone, color.g * tone, color.b * tone, color.a);
}
