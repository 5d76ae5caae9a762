namespace Korvessa.Engine;

/// <summary>
/// Text laid out in lines. Where it has too little room it breaks, and leaves no word alone in the last line if it can; then
/// it shrinks to four fifths at most, then ends in an ellipsis.
/// </summary>
sealed class Paragraph
{
    const float Smallest = 0.8f;

    /// <summary>A piece of one line, drawn in one go.</summary>
    /// <param name="Start">The left end of its baseline, from the upper left corner.</param>
    internal readonly record struct Run(string? Text, Glyph? Glyph, Font Font, NamedColor? Color, Vector2 Start, float Width);

    // A word, or the part of one that is written in one manner; Space is the blank before it.
    readonly record struct Piece(int Span, int Start, int Length, Font Font, float Ems, float Space, bool BeginsWord, bool BeginsLine);

    readonly record struct Line(int First, int End, float Width);

    readonly List<Piece> pieces = [];
    readonly List<Line> lines = [];

    internal readonly List<Run> runs = [];
    internal float Size { get; private set; }
    internal Vector2 Extent { get; private set; }
    internal bool IsCut { get; private set; }

    /// <param name="mostLines">0 for as many as it takes.</param>
    internal void Lay(List<TextSpan> spans, TextStyle style, Interface ui, float room, int mostLines)
    {
        runs.Clear();
        Cut(spans, ui, style);
        IsCut = false;
        for (float share = 1; ; share -= 0.05f)
        {
            Size = ui.TextSize(style.Size * share, least: share == 1 ? 12 : 11);
            bool fits = Break(style, room) && (mostLines == 0 || lines.Count <= mostLines);
            if (fits) Comfort(style, room);
            if (fits || style.KeepsSize) break;
            if (share > Smallest + 0.01f) continue;
            IsCut = true;
            break;
        }
        Place(spans, style, room, mostLines == 0 ? lines.Count : Math.Min(mostLines, lines.Count));
    }

    void Cut(List<TextSpan> spans, Interface ui, TextStyle style)
    {
        pieces.Clear();
        bool beginsWord = true, beginsLine = false;
        float space = 0;
        for (int i = 0; i < spans.Count; i++)
        {
            string text = spans[i].Text;
            var font = ui.Font(spans[i].IsItalic ? ui.skin.ItalicFace : style.Face);
            if (spans[i].Glyph is { } glyph)
            {
                pieces.Add(new Piece(i, 0, 0, font, glyph.Width(ui), space, beginsWord, beginsLine));
                (beginsWord, beginsLine, space) = (false, false, 0);
            }
            for (int start = 0, end; start < text.Length; start = end)
            {
                end = start + 1;
                if (text[start] is ' ' or '\n')
                {
                    // An empty line is kept by a piece without letters.
                    if (text[start] == '\n' && beginsLine) pieces.Add(new Piece(i, start, 0, font, 0, 0, true, true));
                    beginsLine |= text[start] == '\n';
                    space = beginsLine ? 0 : space + font.Width(' ');
                    beginsWord = true;
                    continue;
                }
                while (end < text.Length && text[end] is not (' ' or '\n')) end++;
                float ems = 0;
                for (int k = start; k < end; k++) ems += font.Width(text[k], k + 1 < end ? text[k + 1] : 0);
                pieces.Add(new Piece(i, start, end - start, font, ems, space, beginsWord, beginsLine));
                (beginsWord, beginsLine, space) = (false, false, 0);
            }
        }
    }

    float WidthOf(in Piece piece, TextStyle style) => piece.Ems * Size + piece.Length * style.Spacing;

    float BlankBefore(in Piece piece, TextStyle style) => piece.Space == 0 ? 0 : piece.Space * Size + style.Spacing;

    /// <returns>Whether every line fits into the room.</returns>
    bool Break(TextStyle style, float room)
    {
        lines.Clear();
        bool fits = true;
        for (int first = 0, end; first < pieces.Count; first = end)
        {
            float width = 0;
            for (end = first; end < pieces.Count; )
            {
                if (end > first && pieces[end].BeginsLine) break;
                // A word is taken whole, in however many manners it is written.
                float word = end == first ? 0 : BlankBefore(pieces[end], style);
                int next = end;
                do word += WidthOf(pieces[next++], style);
                while (next < pieces.Count && !pieces[next].BeginsWord);
                if (end > first && width + word > room + 0.01f) break;
                width += word;
                end = next;
            }
            fits &= width <= room + 0.01f;
            lines.Add(new Line(first, end, width));
        }
        return fits;
    }

    /// <summary>Gives a word that is alone in the last line some company, if that takes no more lines.</summary>
    void Comfort(TextStyle style, float room)
    {
        int count = lines.Count;
        while (count > 1 && !pieces[lines[^1].First].BeginsLine && IsWord(lines[^1]))
        {
            float longest = 0;
            foreach (var line in lines) longest = Math.Max(longest, line.Width);
            if (Break(style, longest - 0.1f) && lines.Count == count) continue; // its last word went down
            Break(style, room);
            return;
        }
    }

    bool IsWord(Line line)
    {
        for (int i = line.First + 1; i < line.End; i++)
            if (pieces[i].BeginsWord) return false;
        return true;
    }

    void Place(List<TextSpan> spans, TextStyle style, float room, int count)
    {
        float height = Size * style.LineHeight, widest = 0;
        for (int i = 0; i < count; i++)
        {
            var line = lines[i];
            float capitals = pieces[line.First].Font.capitals * Size;
            float x = 0, baseline = i * height + (height + capitals) / 2;
            int firstRun = runs.Count;
            for (int k = line.First; k < line.End; k++)
            {
                var piece = pieces[k];
                float space = k == line.First ? 0 : BlankBefore(piece, style), width = WidthOf(piece, style);
                // What stands in one manner side by side is drawn as one run, its blanks included.
                int end = k + 1;
                for (; end < line.End && pieces[end].Span == piece.Span; end++)
                    width += BlankBefore(pieces[end], style) + WidthOf(pieces[end], style);
                var last = pieces[end - 1];
                var span = spans[piece.Span];
                runs.Add(new Run(span.Glyph == null ? span.Text[piece.Start..(last.Start + last.Length)] : null,
                    span.Glyph, piece.Font, span.Color, new(x + space, baseline), width));
                x += space + width;
                k = end - 1;
            }
            bool more = i == count - 1 && count < lines.Count;
            if (IsCut && (more || line.Width > room)) x = Shorten(firstRun, style, room);
            widest = Math.Max(widest, x);
        }
        Extent = new(widest, count * height);
    }

    /// <summary>Takes letters off the end of a line until it fits with an ellipsis.</summary>
    float Shorten(int firstRun, TextStyle style, float room)
    {
        while (true)
        {
            var run = runs[^1];
            string text = (run.Text ?? "").TrimEnd(' ', '…', ',', '.');
            float width = run.Font.Width(text + "…", Size) + (text.Length + 1) * style.Spacing;
            if (run.Text != null && (run.Start.X + width <= room || (text.Length <= 1 && runs.Count == firstRun + 1)))
            {
                runs[^1] = run with { Text = text + "…", Width = width };
                return run.Start.X + width;
            }
            if (text.Length > 1) runs[^1] = run with { Text = text[..^1] };
            else if (runs.Count > firstRun + 1) runs.RemoveAt(runs.Count - 1);
            else return run.Start.X + run.Width;
        }
    }
}
