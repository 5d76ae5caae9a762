using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Letters as pixels on one texture. Each is drawn when a text first needs it in a size.</summary>
sealed unsafe class LetterSheet : IDisposable
{
    const int FirstSide = 1024, LastSide = 4096, Gap = 1;

    /// <summary>Below this size letters are drawn twice as large and shrunk: they keep their weight and can stand between two pixels.</summary>
    const int LastDoubled = 44;

    /// <param name="Part">Its place on the texture, 0 to 1: left, top, right, bottom.</param>
    /// <param name="Offset">From the pen on the baseline to the upper left corner, in pixels of the window.</param>
    readonly record struct Print(Vector4 Part, Vector2 Offset, Vector2 Size);

    readonly Dictionary<(Font font, int size, int letter), Print> prints = [];
    readonly HashSet<int> lacking = [];
    int side, x, y, rowHeight;

    public uint Texture { get; private set; }

    /// <summary>Grows when the sheet began anew: what was written before points to other letters now.</summary>
    public int Version { get; private set; }

    public LetterSheet() => Begin(FirstSide);

    void Begin(int newSide)
    {
        if (newSide != side)
        {
            Dispose();
            Texture = Rlgl.LoadTexture(null, newSide, newSide, PixelFormat.UncompressedGrayscale, 1);
            Textures.Smooth(Texture, repeats: false, shrinks: false);
            side = newSide;
        }
        prints.Clear();
        x = y = rowHeight = 0;
        Version++;
    }

    /// <summary>Adds the letters of a line, each exactly where the font's widths put it.</summary>
    /// <param name="line">What all of them share.</param>
    /// <param name="scale">Pixels a unit.</param>
    public void Write(in InterfaceItem item, Quad line, float scale, QuadPainter to)
    {
        if (item is not { font: { } font, text: { } text }) return;
        float em = item.size * scale, pen = item.place.X * scale, baseline = MathF.Round(item.place.Bottom * scale);
        int size = Math.Max(1, (int)MathF.Round(em)), finer = Finer(size);
        var middle = item.place.Centre * scale;
        var (sin, cos) = MathF.SinCos(line.turn);
        for (int i = 0; i < text.Length; i++)
        {
            char letter = text[i];
            if (letter != ' ' && letter != '\u00A0')
            {
                var print = Find(font, size, letter);
                float start = item.turn == 0 ? MathF.Round(pen * finer) / finer : pen;
                var centre = new Vector2(start, baseline) + print.Offset + print.Size / 2;
                var way = centre - middle;
                if (item.turn != 0) centre = middle + new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
                line.place = new(centre, print.Size.X / 2, print.Size.Y / 2);
                line.first = print.Part;
                if (print.Size.X > 0) to.AddPrint(line, Texture);
            }
            pen += font.Width(letter, i + 1 < text.Length ? text[i + 1] : 0) * em + item.spacing * scale;
        }
    }

    static int Finer(int size) => size <= LastDoubled ? 2 : 1;

    Print Find(Font font, int size, int letter)
    {
        if (prints.TryGetValue((font, size, letter), out var print)) return print;
        print = font.Has(letter) ? Draw(font, size, letter) : DrawStandIn(font, size, letter);
        return prints[(font, size, letter)] = print;
    }

    Print Draw(Font font, int size, int letter)
    {
        int height = size * Finer(size);
        GlyphInfo* glyph;
        Raylib.SetTraceLogLevel(TraceLogLevel.Error); // it warns of every letter that is higher than an em
        fixed (byte* file = font.file)
            glyph = Raylib.LoadFontData(file, font.file.Length, height, &letter, 1, FontType.Default);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (glyph == null) return default;
        // The font's ascender is an em above the baseline, so that is where the offset counts from.
        var picture = glyph->Image;
        var print = picture.Data == null ? default
            : Put((byte*)picture.Data, picture.Width, picture.Height, new(glyph->OffsetX, glyph->OffsetY - height), Finer(size));
        Raylib.UnloadFontData(glyph, 1);
        return print;
    }

    /// <summary>An empty frame as high as a capital.</summary>
    Print DrawStandIn(Font font, int size, int letter)
    {
        if (font.file.Length > 0 && lacking.Add(letter)) Log.Warning($"a text has the letter U+{letter:X4}, which its face lacks; a frame stands for it");
        int finer = Finer(size), rim = Math.Max(1, size * finer / 16);
        int height = (int)(font.capitals * size * finer), width = Math.Max(3 * rim, (int)(font.Width(letter) * size * finer) - 2 * rim);
        var pixels = new byte[width * height];
        for (int i = 0; i < pixels.Length; i++)
        {
            int column = i % width, row = i / width;
            if (Math.Min(Math.Min(column, width - 1 - column), Math.Min(row, height - 1 - row)) < rim) pixels[i] = byte.MaxValue;
        }
        fixed (byte* first = pixels) return Put(first, width, height, new(rim, -height), finer);
    }

    Print Put(byte* pixels, int width, int height, Vector2 offset, int finer)
    {
        if (x + width + Gap > side) (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (y + height + Gap > side || width + Gap > side)
        {
            if (width + Gap > LastSide || height + Gap > LastSide) return default; // no letter is as large as a wall
            Begin(Math.Min(2 * side, LastSide));
            return Put(pixels, width, height, offset, finer);
        }
        Rlgl.UpdateTexture(Texture, x, y, width, height, PixelFormat.UncompressedGrayscale, pixels);
        var part = new Vector4(x, y, x + width, y + height) / side;
        x += width + Gap;
        rowHeight = Math.Max(rowHeight, height + Gap);
        return new(part, offset / finer, new Vector2(width, height) / finer);
    }

    public void Dispose()
    {
        if (Texture != 0) Rlgl.UnloadTexture(Texture);
        Texture = 0;
    }
}
