using System.Buffers.Binary;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Korvessa.Content;

/// <summary>One face of the text family as its package brings it: outlines, widths and kerning in units of the font.</summary>
sealed class TextFace : IDisposable
{
    /// <summary>Units to the em, and the height of capitals.</summary>
    public const int Em = 2048, Capitals = 1462;

    // Letters stand side by side only with their own kind and with signs.
    static readonly (int from, int to)[] signs = [(0x20, 0x40), (0xA0, 0xBF), (0x2010, 0x2030)],
        latin = [(0x41, 0x7F), (0xC0, 0x17F), (0x218, 0x21B)], cyrillic = [(0x400, 0x45F), (0x490, 0x491)];

    readonly byte[] file;
    readonly SKTypeface face;
    readonly SKFont outlines;
    readonly HarfBuzzSharp.Font shaper;

    public TextFace(string name)
    {
        using var resource = typeof(TextFace).Assembly.GetManifestResourceStream($"{name}.ttf")
            ?? throw new FileNotFoundException($"no face \"{name}\" was built into this program");
        file = GC.AllocateUninitializedArray<byte>((int)resource.Length, pinned: true); // the shaper reads from it as long as it lives
        resource.ReadExactly(file);
        using var data = SKData.CreateCopy(file);
        face = SKTypeface.FromData(data);
        outlines = new SKFont(face, Em) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };
        using var blob = new Blob(Marshal.UnsafeAddrOfPinnedArrayElement(file, 0), file.Length, MemoryMode.ReadOnly);
        using var shapes = new Face(blob, 0);
        shaper = new HarfBuzzSharp.Font(shapes);
        shaper.SetFunctionsOpenType();
        Letters = [.. Enumerable.Range(0x20, 0xFFFF - 0x20).Where(letter => outlines.GetGlyph(letter) != 0)];
    }

    /// <summary>Every code point that the face can draw.</summary>
    public IReadOnlyList<int> Letters { get; }

    public bool Has(int letter) => outlines.GetGlyph(letter) != 0;

    public float Width(int letter) => outlines.GetGlyphWidths([outlines.GetGlyph(letter)])[0];

    public SKPath Outline(int letter) => outlines.GetGlyphPath(outlines.GetGlyph(letter));

    /// <summary>How much closer or farther pairs of letters stand than their widths say.</summary>
    public Dictionary<(int first, int second), int> Kerning()
    {
        var found = new Dictionary<(int, int), int>();
        using var pair = new HarfBuzzSharp.Buffer();
        foreach (var script in new[] { latin, cyrillic })
        {
            int[] letters = [.. script.Concat(signs).SelectMany(part => Enumerable.Range(part.from, part.to - part.from + 1)).Where(Has)];
            foreach (int first in letters)
                foreach (int second in letters)
                    if (Kerning(pair, first, second) is var shift && shift != 0) found[(first, second)] = shift;
        }
        return found;
    }

    int Kerning(HarfBuzzSharp.Buffer pair, int first, int second)
    {
        pair.ClearContents();
        pair.AddCodepoints([first, second]);
        pair.GuessSegmentProperties();
        shaper.Shape(pair);
        var glyphs = pair.GetGlyphInfoSpan();
        if (glyphs.Length != 2) return 0; // became one joined letter, which we don't draw
        return pair.GetGlyphPositionSpan()[0].XAdvance - shaper.GetHorizontalGlyphAdvance(outlines.GetGlyph(first));
    }

    public Engine.Font Font()
    {
        var font = new Engine.Font { capitals = Capitals / (float)Em, file = WithEmAsHeight(file) };
        foreach (int letter in Letters) font.widths[letter] = Width(letter) / Em;
        foreach (var ((first, second), shift) in Kerning()) font.kerning[(long)first << 32 | (uint)second] = shift / (float)Em;
        return font;
    }

    // Who draws the letters asks for a height in whole pixels, from the ascender to the descender. With an em
    // between them he gets letters of exactly the size that text was laid out in.
    static byte[] WithEmAsHeight(byte[] file)
    {
        var changed = (byte[])file.Clone();
        int tables = BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(4));
        for (int entry = 12; entry < 12 + 16 * tables; entry += 16)
        {
            if (!file.AsSpan(entry, 4).SequenceEqual("hhea"u8)) continue;
            int table = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(entry + 8));
            BinaryPrimitives.WriteInt16BigEndian(changed.AsSpan(table + 4), Em);
            BinaryPrimitives.WriteInt16BigEndian(changed.AsSpan(table + 6), 0);
            return changed;
        }
        throw new InvalidDataException("the face has no table \"hhea\"");
    }

    public void Dispose()
    {
        shaper.Dispose();
        outlines.Dispose();
        face.Dispose();
    }
}
