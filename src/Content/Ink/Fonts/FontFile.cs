namespace Korvessa.Content;

/// <summary>A letter of straight outlines, in units of the font, y up.</summary>
sealed record Letter(Vector2[][] Contours, int Width);

/// <summary>Writes letters as an ordinary TrueType file.</summary>
static class FontFile
{
    public static byte[] Write(SortedDictionary<int, Letter> letters, int em)
    {
        // The first glyph of a file stands for letters that it lacks.
        Letter[] glyphs = [new([], em / 4), .. letters.Values];
        FontTable outlines = new("glyf"), places = new("loca"), widths = new("hmtx");
        foreach (var glyph in glyphs)
        {
            places.Long(outlines.Length);
            int left = WriteOutline(outlines, glyph);
            widths.Words(glyph.Width, left);
        }
        places.Long(outlines.Length);
        return FontTable.Join([
            LetterTable([.. letters.Keys]), outlines, Head(em), Lines(glyphs, em), widths, places, Limits(glyphs)]);
    }

    /// <returns>Where the letter begins, from the left.</returns>
    static int WriteOutline(FontTable table, Letter letter)
    {
        if (letter.Contours.Length == 0) return 0;
        (int x, int y)[] points = [.. letter.Contours.SelectMany(contour => contour)
            .Select(point => ((int)MathF.Round(point.X), (int)MathF.Round(point.Y)))];
        int left = points.Min(point => point.x);
        table.Words(letter.Contours.Length, left, points.Min(point => point.y), points.Max(point => point.x), points.Max(point => point.y));
        int last = -1;
        foreach (var contour in letter.Contours) table.Words(last += contour.Length);
        table.Words(0); // no instructions
        foreach (var _ in points) table.WriteByte(1); // each point lies on the outline
        Steps(points.Select(point => point.x));
        Steps(points.Select(point => point.y));
        table.Align();
        return left;

        void Steps(IEnumerable<int> values)
        {
            int before = 0;
            foreach (int value in values) { table.Words(value - before); before = value; }
        }
    }

    /// <summary>Which glyph draws which letter: runs of neighbouring codes, whose glyphs are neighbours too.</summary>
    static FontTable LetterTable(int[] codes)
    {
        var runs = new List<(int first, int last, int glyph)>();
        for (int i = 0; i < codes.Length; i++)
            if (runs.Count > 0 && runs[^1].last == codes[i] - 1) runs[^1] = runs[^1] with { last = codes[i] };
            else runs.Add((codes[i], codes[i], i + 1));
        runs.Add((0xFFFF, 0xFFFF, 0x10000)); // the format wants this end

        var table = new FontTable("cmap");
        table.Words(0, 1, 3, 1); // one table, for Unicode
        table.Long(12);
        int power = (int)Math.Log2(runs.Count), search = 2 << power;
        table.Words(4, 16 + 8 * runs.Count, 0, 2 * runs.Count, search, power, 2 * runs.Count - search);
        foreach (var run in runs) table.Words(run.last);
        table.Words(0);
        foreach (var run in runs) table.Words(run.first);
        foreach (var run in runs) table.Words(run.glyph - run.first);
        foreach (var _ in runs) table.Words(0);
        return table;
    }

    static FontTable Head(int em)
    {
        var table = new FontTable("head");
        table.Long(0x10000, 0x10000, 0, 0x5F0F3CF5);
        table.Words(11, em);
        table.Long(0, 0, 0, 0); // made and changed: never
        table.Words(-em, -em, 2 * em, 2 * em, 0, 8, 2, 1, 0); // 1: places are written as longs
        return table;
    }

    static FontTable Lines(Letter[] glyphs, int em)
    {
        var table = new FontTable("hhea");
        table.Long(0x10000);
        // An em from ascender to descender, as in the other faces: see TextFace.
        table.Words(em, 0, 0, glyphs.Max(glyph => glyph.Width), 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, glyphs.Length);
        return table;
    }

    static FontTable Limits(Letter[] glyphs)
    {
        var table = new FontTable("maxp");
        table.Long(0x10000);
        table.Words(glyphs.Length, glyphs.Max(glyph => glyph.Contours.Sum(contour => contour.Length)),
            glyphs.Max(glyph => glyph.Contours.Length), 0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0);
        return table;
    }
}

/// <summary>One table of a font file, which counts from the high byte to the low.</summary>
sealed class FontTable(string name) : MemoryStream
{
    public void Words(params ReadOnlySpan<int> values)
    {
        foreach (int value in values) { WriteByte((byte)(value >> 8)); WriteByte((byte)value); }
    }

    public void Long(params ReadOnlySpan<long> values)
    {
        foreach (long value in values) Words((int)(value >> 16), (int)value);
    }

    public void Align()
    {
        while (Length % 4 != 0) WriteByte(0);
    }

    public static byte[] Join(FontTable[] tables)
    {
        var file = new FontTable("");
        int power = (int)Math.Log2(tables.Length), search = 16 << power;
        file.Long(0x10000);
        file.Words(tables.Length, search, power, 16 * tables.Length - search);
        long place = 12 + 16 * tables.Length;
        foreach (var table in tables)
        {
            foreach (char letter in table.Name) file.WriteByte((byte)letter);
            file.Long(0, place, table.Length);
            table.Align();
            place += table.Length;
        }
        foreach (var table in tables) table.WriteTo(file);
        return file.ToArray();
    }

    string Name => name;
}
