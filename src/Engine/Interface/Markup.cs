/*
 * Turns one translated text into a list of spans, each in a single manner, which Paragraph lays
 * out. Read goes through the text once and gathers letters in a buffer, while italic and color
 * hold the manner in force. A tag that is understood, or a picture, first closes the buffer into a
 * span; a plain value just joins it. What no helper recognises falls through to the buffer letter
 * by letter.
 */
using System.Globalization;
using System.Text;

namespace Korvessa.Engine;

/// <summary>A stretch of text in one manner, or something that stands in it like a word.</summary>
readonly record struct TextSpan(string Text, bool IsItalic, NamedColor? Color, Glyph? Glyph = null);

/// <summary>
/// Reads the mark-up of translated texts: &lt;i&gt;, &lt;color=green&gt; or &lt;color=#A0B0C0&gt;, &lt;sprite name="Click"&gt;,
/// and the places of values, __name__. Anything else that looks like mark-up is shown as it is written.
/// </summary>
static class Markup
{
    internal static List<TextSpan> Read(string text, (string name, object value)[] values, IReadOnlyDictionary<string, NamedColor> colors)
    {
        var spans = new List<TextSpan>();
        var written = new StringBuilder();
        bool italic = false;
        NamedColor? color = null;
        for (int i = 0; i < text.Length;)
        {
            if (text[i] == '<' && text.IndexOf('>', i) is > 0 and var end)
            {
                string tag = text[(i + 1)..end];
                // The letters gathered so far belong to the manner before the tag, and
                // ChangesManner overwrites both variables, so the old ones are kept for EndSpan.
                var (wasItalic, wasColor) = (italic, color);
                if (PictureOf(tag) is { } picture)
                {
                    EndSpan(wasItalic, wasColor);
                    spans.Add(new TextSpan("", false, color, new Glyph(GlyphKind.Icon, picture)));
                    i = end + 1;
                    continue;
                }
                if (ChangesManner(tag, colors, ref italic, ref color))
                {
                    EndSpan(wasItalic, wasColor);
                    i = end + 1;
                    continue;
                }
            }
            else if (ValueAt(text, i, values) is { } found)
            {
                // A glyph needs a span of its own. Other values go straight into the buffer and
                // are not read again, so "<i>" inside a value is shown as written.
                if (found.value is Glyph glyph)
                {
                    EndSpan(italic, color);
                    spans.Add(new TextSpan("", false, color, glyph));
                }
                else written.Append(Convert.ToString(found.value, CultureInfo.InvariantCulture));
                // The four are the underscores on both sides: "__gold__" takes 4 + 4 = 8 letters.
                i += found.name.Length + 4;
                continue;
            }
            written.Append(text[i++]);
        }
        EndSpan(italic, color);
        return spans;

        void EndSpan(bool italic, NamedColor? color)
        {
            // Tags side by side leave no empty span between them.
            if (written.Length > 0) spans.Add(new TextSpan(written.ToString(), italic, color));
            written.Clear();
        }
    }

    static bool ChangesManner(string tag, IReadOnlyDictionary<string, NamedColor> colors, ref bool italic, ref NamedColor? color)
    {
        // Manners don't nest: one "/i" or "/color" ends them however often they were begun. On
        // false neither variable has changed, so the tag can be shown as text.
        if (tag is "i" or "/i") italic = tag == "i";
        else if (tag == "/color") color = null;
        else if (!tag.StartsWith("color=")) return false;
        else if (colors.TryGetValue(tag[6..], out var named)) color = named;
        else if (tag[6..] is not ['#', ..] hex || hex.Length is not (7 or 9) || !hex.Skip(1).All(char.IsAsciiHexDigit)) return false;
        else color = new(Color.Hex(hex), Color.Hex(hex));
        return true;
    }

    static string? PictureOf(string tag) =>
        tag.StartsWith("sprite name=") && tag["sprite name=".Length..].Trim('"') is { Length: > 0 } name ? name : null;

    static (string name, object value)? ValueAt(string text, int place, (string name, object value)[] values)
    {
        if (text[place] != '_') return null;
        // The first value whose name fits wins. Near the end of the text the comparison just gets
        // fewer letters and fails, so it needs no check of the length.
        foreach (var named in values)
            if (string.CompareOrdinal(text, place, $"__{named.name}__", 0, named.name.Length + 4) == 0) return named;
        return null;
    }
}
