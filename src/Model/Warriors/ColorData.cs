/*
 * Holds a colour as four whole numbers, turns it into a Color of fractions and back, and clamps
 * the parts on request.
 */
namespace Korvessa;

/// <summary>A colour as saves keep it: four parts from 0 to 255.</summary>
public class ColorData
{
    public int r = 255, g = 255, b = 255, a = 255;

    public ColorData() { }

    public ColorData(int r, int g, int b, int a) => (this.r, this.g, this.b, this.a) = (r, g, b, a);

    internal ColorData InBounds() => new(Math.Clamp(r, 0, 255), Math.Clamp(g, 0, 255), Math.Clamp(b, 0, 255), Math.Clamp(a, 0, 255));

    public Color ToColor() => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>
    /// The cast cuts the fraction off, so 0.5 becomes 127, and nothing is clamped: a part of 2
    /// gives 510.
    /// </summary>
    public static ColorData FromColor(Color color) =>
        new((int)(color.r * 255), (int)(color.g * 255), (int)(color.b * 255), (int)(color.a * 255));
}
