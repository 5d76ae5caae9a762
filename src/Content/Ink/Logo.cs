/*
 * Paints the title into one picture and returns it as a PNG inside an engine image. Make cuts a
 * typeface, turns the name into a single path and passes that path to each painting step, so
 * shadow, brass, gouges and edges all line up. The canvas is painted from back to front: shadow
 * and outline, the glow of the crystal, the brass letters, then the crystal itself. Letters also
 * reports the middle of the V, which places the crystal.
 */
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>The game's name in brass, gouged like the icons, with a shard of quellite standing in the V.</summary>
static class Logo
{
    const string Name = "KORVESSA";
    const int Width = 2080, Height = 560;
    const float LetterSize = 400, Baseline = 410, Spacing = 22;

    static readonly SKColor light = new(0xFFFAE2A8), dark = new(0xFFB6823C), groove = new(0xFF70481F), outline = new(0xFF1E120A),
        glow = new(0xFFA48CFF);

    public static Engine.Image Make()
    {
        using var capitals = new TextFace("numbers");
        using var file = SKData.CreateCopy(TitleFace.Cut(capitals).file);
        using var face = SKTypeface.FromData(file);
        using var font = new SKFont(face, LetterSize) { LinearMetrics = true, Subpixel = true };
        using var letters = Letters(font, out float middleOfV);

        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        DrawShadow(canvas, letters);
        // 0.714 of the letter size is taken as the height of the capitals: 410 - 285.6 puts the
        // top of the V at 124.4. Change the typeface and this factor must be checked.
        var shard = new Shard(middleOfV, Baseline - 0.714f * LetterSize);
        shard.DrawGlow(canvas);
        DrawBrass(canvas, letters);
        shard.Draw(canvas);
        using var picture = surface.Snapshot();
        return new() { width = Width, height = Height, shrinks = true, png = Png.Encode(picture) };
    }

    static SKPath Letters(SKFont font, out float middleOfV)
    {
        // Spacing falls only between letters, so eight letters add 7 * 22 = 154 pixels, and half
        // of what remains of the width becomes the left margin.
        float width = font.MeasureText(Name) + Spacing * (Name.Length - 1), x = (Width - width) / 2;
        middleOfV = 0;
        using var line = new SKPathBuilder();
        foreach (char letter in Name)
        {
            using var outline = font.GetGlyphPath(font.GetGlyph(letter));
            line.AddPath(outline, x, Baseline);
            float advance = font.MeasureText(letter.ToString());
            // Remembers the last V; a name without one leaves 0, and the crystal would stand at
            // the left edge.
            if (letter == 'V') middleOfV = x + advance / 2;
            x += advance + Spacing;
        }
        return line.Detach();
    }

    static void DrawShadow(SKCanvas canvas, SKPath letters)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12);
        using var shadow = new SKPaint { Color = new(8, 4, 2, 225), IsAntialias = true, MaskFilter = soft };
        canvas.Save();
        canvas.Translate(3, 9);
        canvas.DrawPath(letters, shadow);
        canvas.Restore();
        // Half of the 9 pixels falls inside the letters, where the brass later covers it, leaving
        // a rim of 4.5.
        using var edge = new SKPaint { Color = outline, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9 };
        canvas.DrawPath(letters, edge);
    }

    static void DrawBrass(SKCanvas canvas, SKPath letters)
    {
        var bounds = letters.Bounds;
        using var sheen = SKShader.CreateLinearGradient(
            new(0, bounds.Top), new(0, bounds.Bottom), [light, dark], SKShaderTileMode.Clamp);
        using var brass = new SKPaint { Shader = sheen, IsAntialias = true };
        canvas.DrawPath(letters, brass);

        using var cuts = Gouges(letters);
        Fill(canvas, cuts, groove);
        // What sticks out when the letters are shifted is the edge that faces the light, or turns away from it.
        DrawEdge(canvas, letters, new(3, 4), new(0xB0FFF6DC));
        DrawEdge(canvas, letters, new(-3, -4), new(0x90502C10));
    }

    /// <summary>
    /// Cuts are planned in units and scaled up at the end, so the gouge's settings stay in the
    /// measure the icons use. The letters are first painted into a mask in pixels, and each point
    /// is multiplied by 7.2 to look it up: (100, 30) reads pixel (720, 216).
    /// </summary>
    static SKPath Gouges(SKPath letters)
    {
        const float unit = 7.2f; // pixels a unit of the woodcut icons
        using var mask = new SKBitmap(Width, Height, SKColorType.Alpha8, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(mask)) Fill(canvas, letters, SKColors.White);
        using var cuts = new Gouge(Spacing: 2.35f, Rim: 1, Width: 0.52f, Longest: 7).Cuts(
            new Vector2(Width, Height) / unit, point =>
            {
                int x = (int)(point.X * unit), y = (int)(point.Y * unit);
                // The bounds are tested before the span is read. The index relies on one byte a
                // pixel and rows of exactly Width bytes; above 127 means at least half covered.
                return x >= 0 && y >= 0 && x < Width && y < Height && mask.GetPixelSpan()[y * Width + x] > 127;
            });
        using var scaled = new SKPathBuilder();
        scaled.AddPath(cuts, SKMatrix.CreateScale(unit, unit));
        return scaled.Detach();
    }

    /// <summary>
    /// Subtracts the shifted copy from the letters: a shift of (3, 4) leaves slivers at the upper
    /// left, (-3, -4) at the lower right.
    /// </summary>
    static void DrawEdge(SKCanvas canvas, SKPath letters, SKPoint shift, SKColor color)
    {
        using var moved = new SKPathBuilder();
        moved.AddPath(letters, shift.X, shift.Y);
        using var others = moved.Detach();
        using var edge = letters.Op(others, SKPathOp.Difference);
        Fill(canvas, edge, color);
    }

    static void Fill(SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    /// <summary>A cut crystal; its points are measured from the top of the V.</summary>
    sealed class Shard(float x, float y)
    {
        /// <summary>
        /// All but the ridge run clockwise around the outline; the ridge lies inside, where the
        /// four facets meet.
        /// </summary>
        static readonly SKPoint tip = new(0, -70), shoulder = new(26, -18), waist = new(22, 70), foot = new(2, 150),
            leftWaist = new(-20, 66), leftShoulder = new(-25, -8), ridge = new(4, -4);

        public void DrawGlow(SKCanvas canvas)
        {
            // Drawn twice to thicken the halo: 235 of 255 covers 92 percent once, over 99 percent
            // twice.
            Glow(canvas, 34, 235, SKBlendMode.SrcOver);
            Glow(canvas, 34, 235, SKBlendMode.SrcOver);
        }

        public void Draw(SKCanvas canvas)
        {
            Glow(canvas, 20, 120, SKBlendMode.Plus); // on the brass beside it
            using var whole = Outline(tip, shoulder, waist, foot, leftWaist, leftShoulder);
            using var edge = new SKPaint { Color = new(0xFF2A204A), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 7 };
            canvas.DrawPath(whole, edge);
            // The whole shape is filled first, so the soft edges where facets meet show this
            // colour and not the dark outline.
            Facet(canvas, 0xFFC9BCFF, tip, shoulder, waist, foot, leftWaist, leftShoulder);
            Facet(canvas, 0xFFFFFFFF, tip, ridge, leftShoulder);
            Facet(canvas, 0xFFEDE8FF, leftShoulder, ridge, foot, leftWaist);
            Facet(canvas, 0xFF9C86EE, ridge, shoulder, waist, foot);
            Facet(canvas, 0xFFD9D0FF, tip, shoulder, ridge);
        }

        void Glow(SKCanvas canvas, float size, byte strength, SKBlendMode mode)
        {
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size);
            using var light = new SKPaint { Color = glow.WithAlpha(strength), IsAntialias = true, MaskFilter = soft, BlendMode = mode };
            using var whole = Outline(tip, shoulder, waist, foot, leftWaist, leftShoulder);
            canvas.DrawPath(whole, light);
        }

        void Facet(SKCanvas canvas, uint color, params SKPoint[] corners)
        {
            using var facet = Outline(corners);
            Fill(canvas, facet, new(color));
        }

        SKPath Outline(params SKPoint[] corners)
        {
            using var path = new SKPathBuilder();
            // Adds the shard's position to each corner and closes the shape, so the tip lands 70
            // pixels above the top of the V.
            path.AddPoly([.. corners.Select(corner => new SKPoint(x + corner.X, y + corner.Y))], true);
            return path.Detach();
        }
    }
}
