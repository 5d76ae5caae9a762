/*
 * Gives the map its parchment and its finish. LayParchment paints the ground on the canvas it is
 * given; Finish adds ribbon, compass and edge through the cutter and then rubs paint away. Rubbing
 * erases what is on the cutter's canvas, so the paint must lie on a layer of its own for the
 * parchment below to show through. Wear comes last, since anything drawn after it would look new.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>What makes a sheet a map: a measured edge, a compass, an empty ribbon for its title, and the wear of many hands.</summary>
sealed class CitySheet(Cutter cutter)
{
    /// <summary>Where the land ends and the edge begins.</summary>
    public const float Frame = 16;

    /// <summary>
    /// The measured edge fills the 5 units between Outer, 11, and Inner, 16.
    /// </summary>
    const float Width = CityPlan.Width, Height = CityPlan.Height, Inner = Frame, Outer = Frame - 5;

    /// <summary>Blotches of age, darker towards the edges.</summary>
    public static void LayParchment(SKCanvas canvas)
    {
        // One pixel for every 4 units of the 1232 by 556 sheet; enlarging it with a cubic filter
        // softens the blotches.
        const int Columns = 308, Rows = 139;
        SKColor light = SKColor.Parse("EBDBBA"), dark = SKColor.Parse("D3BB8E");
        using var blotches = new SKBitmap(Columns, Rows);
        for (int y = 0; y < Rows; y++)
            for (int x = 0; x < Columns; x++)
            {
                // Distance to the nearest border in steps of 14 pixels. Ageing by it adds 0.5 at
                // the border and about 0.18 one step further in.
                float edge = Math.Min(Math.Min(x, Columns - 1 - x), Math.Min(y, Rows - 1 - y)) / 14f;
                float age = 0.5f * Noise.At(x / 34f, y / 34f) + 0.3f * Noise.At(x / 9f + 50, y / 9f) + 0.5f * MathF.Exp(-edge);
                blotches.SetPixel(x, y, Cutter.Mix(light, dark, Math.Clamp(age, 0, 1)));
            }
        using var sheet = SKImage.FromBitmap(blotches);
        canvas.DrawImage(sheet, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }

    public void Finish()
    {
        Ribbon(124, 58, 172);
        Compass(1130, 496, 34);
        Edge();
        Wear();
    }

    void Edge()
    {
        const int Across = 44, Down = 20;
        // About 27.3 by 26.2 units for each measure. Every second one is inked, which makes 22
        // blocks along the width and 10 along the height.
        float wide = (Width - 2 * Inner) / Across, high = (Height - 2 * Inner) / Down;
        // The 1 taken off the limit keeps rounding from starting another block at the corner.
        for (float x = Inner; x < Width - Inner - 1; x += 2 * wide)
            foreach (float y in (ReadOnlySpan<float>)[Outer, Height - Inner]) cutter.Fill(Cutter.Ink, x, y, x + wide, y, x + wide, y + 5, x, y + 5);
        for (float y = Inner; y < Height - Inner - 1; y += 2 * high)
            foreach (float x in (ReadOnlySpan<float>)[Outer, Width - Inner]) cutter.Fill(Cutter.Ink, x, y, x + 5, y, x + 5, y + high, x, y + high);
        foreach (float inset in (ReadOnlySpan<float>)[Inner, Outer])
        {
            using var box = Outline.Closed(inset, inset, Width - inset, inset, Width - inset, Height - inset, inset, Height - inset);
            cutter.Line(box, 1.3f, null, 0.15f);
        }
    }

    void Ribbon(float x, float y, float wide)
    {
        var back = Cutter.Mix(Cutter.Paper, SKColor.Parse("8A6A42"), 0.55f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Side mirrors the tail, so one set of numbers serves both ends. At x 124 and 172
            // wide, they lie at 38 and 210.
            float end = x + side * wide / 2;
            cutter.Shape(back, 1.2f, end - side * 18, y - 12, end + side * 12, y - 12, end + side * 4, y + 4, end + side * 12, y + 20, end - side * 18, y + 20);
            cutter.Fill(Cutter.Ink, end - side * 18, y + 20, end - side * 6, y + 14, end - side * 18, y + 12);
        }
        float left = x - wide / 2 + 6, right = x + wide / 2 - 6;
        // The front runs from 44 to 204 and covers 12 units of each tail, so it must be drawn
        // after them.
        cutter.Shape(Cutter.Paper, 1.6f, left, y - 20, right, y - 20, right, y + 14, left, y + 14);
        cutter.Fill(SKColor.Parse("D9C49A"), left + 1, y + 9, right - 1, y + 9, right - 1, y + 13.4f, left + 1, y + 13.4f);
    }

    void Compass(float x, float y, float radius)
    {
        using var ring = Outline.Circle(x, y, radius * 0.72f);
        cutter.Line(ring, 1.2f);
        for (int i = 0; i < 8; i++) // the four short points lie below the long ones
        {
            bool isShort = i < 4;
            // Quarter turns, with the short points set an eighth between. With i = 4 the turn is
            // 0, straight up, and that long point gets the red half.
            float turn = i % 4 * MathF.PI / 2 + (isShort ? MathF.PI / 4 : 0);
            var (tip, left, right) = (At(isShort ? radius * 0.62f : radius, turn), At(radius * 0.17f, turn - MathF.PI / 4),
                At(radius * 0.17f, turn + MathF.PI / 4));
            // Each point is split along its axis into a light and a dark half, which makes it look
            // raised.
            cutter.Shape(Cutter.Paper, 0.9f, x, y, left.X, left.Y, tip.X, tip.Y);
            cutter.Shape(i == 4 ? SKColor.Parse("A8382A") : Cutter.Ink, 0.9f, x, y, right.X, right.Y, tip.X, tip.Y);
        }

        // Turns count clockwise from the top: 0 lies above the middle, a quarter of a circle to
        // its right.
        SKPoint At(float distance, float turn) => new(x + distance * MathF.Sin(turn), y - distance * MathF.Cos(turn));
    }

    /// <summary>Paint has worn off where the sheet was folded, and a little everywhere; the parchment shows through.</summary>
    void Wear()
    {
        const int Size = 512;
        var worn = new byte[Size * Size * 4];
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                float blotch = Noise.At(x / 60f, y / 60f), speck = Noise.Speck(x, y) > 0.985f ? 0.5f : 0;
                // Sets alpha alone, as the erasing blend ignores colour. A speck adds 0.5, so at
                // least about half the paint goes there; elsewhere the floor is 0.02.
                worn[4 * (y * Size + x) + 3] = (byte)(255 * Math.Clamp(0.02f + 0.14f * blotch + speck, 0, 1));
            }
        using var tile = SKImage.FromPixelCopy(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul), worn);
        // The tile is smaller than the sheet; mirroring makes its edges meet without a seam.
        using var wear = tile.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Mirror, new SKSamplingOptions(SKFilterMode.Linear));
        Rub(wear, new SKRect(0, 0, Width, Height));
        foreach (float fold in (ReadOnlySpan<float>)[Width / 3, Width * 2 / 3])
        {
            // Ten units wide and strongest in the middle, where 64 of 255 takes off about a
            // quarter of the paint.
            using var crease = SKShader.CreateLinearGradient(new(fold - 5, 0), new(fold + 5, 0),
                [SKColors.Black.WithAlpha(0), SKColors.Black.WithAlpha(64), SKColors.Black.WithAlpha(0)], SKShaderTileMode.Clamp);
            Rub(crease, new SKRect(fold - 5, 0, fold + 5, Height));
        }
    }

    void Rub(SKShader strength, SKRect place)
    {
        // DstOut multiplies what is already there by one minus the alpha of the shader: 0 leaves
        // it whole, 1 removes it.
        using var rubber = new SKPaint { Shader = strength, BlendMode = SKBlendMode.DstOut };
        cutter.Canvas.DrawRect(place, rubber);
    }
}
