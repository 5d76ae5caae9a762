namespace Korvessa.Engine;

/// <summary>Text to read: of the table, <c>new Label("t.menu.quit")</c>, or alive, <c>new Label(() => warrior.name)</c>.</summary>
public class Label : Control
{
    readonly Func<LiveText>? live;
    readonly Paragraph paragraph = new();
    List<TextSpan> spans = [];
    Words words;
    int wordsOfTable = -1;
    (TextStyle?, float scale) measuredFor;
    Vector2 natural; // its size where there is room enough
    float laidFor = -1, keptMargin;

    /// <summary>How the text is written; null for the skin's usual style.</summary>
    public TextStyle? style;

    /// <summary>The text's colour; null for the ink of what the label lies on.</summary>
    public Color? color;

    /// <summary>Into how many lines the text may break, for which the label keeps room in every language; 0 for any number.</summary>
    public int lines;

    /// <summary>The room to leave free at both sides, if the text only has to break for that and not to shrink.</summary>
    public float margin;

    /// <summary>Where the lines stand if the label is wider than they are.</summary>
    public Align lean;

    public Label(Words words) => this.words = words;
    public Label(Func<LiveText> live) => this.live = live;

    /// <summary>Whether the text was cut for want of room, so that a card should show all of it.</summary>
    public bool IsCut => paragraph.IsCut;

    /// <summary>The label's words without pictures and mark-up.</summary>
    internal string Spoken { get; private set; } = "";

    TextStyle Style => style ?? Ui.skin.Text;

    protected internal override bool KeepsWidth => width != null || Style.KeepsSize;

    protected override void Refresh()
    {
        var now = live == null ? words : live().Read(words);
        if (wordsOfTable == Ui.TextsVersion && now.Equals(words)) return;
        words = now;
        wordsOfTable = Ui.TextsVersion;
        spans = Ui.Read(words);
        Spoken = string.Concat(spans.Select(span => span.Text));
        measuredFor = default;
    }

    internal override bool Says(string text) =>
        words.kind == Words.Kind.Key && words.text == text || Spoken.Contains(text);

    Vector2 Extent => new(paragraph.Extent.X + 2 * keptMargin, Math.Max(lines * paragraph.Size * Style.LineHeight, paragraph.Extent.Y));

    protected override Vector2 MeasureContent(float room)
    {
        if (measuredFor != (Style, Ui.Scale))
        {
            (measuredFor, natural, laidFor) = ((Style, Ui.Scale), default, -1);
            Lay(float.PositiveInfinity);
            natural = Extent;
        }
        if (IsEnough(room)) return natural;
        Lay(room);
        return Extent;
    }

    bool IsEnough(float room) => room + 0.01f >= natural.X;

    void Lay(float room)
    {
        // A row asks each time for the size without a limit too, which must not undo the lines.
        if (IsEnough(room)) room = float.PositiveInfinity;
        if (room == laidFor) return;
        keptMargin = margin;
        paragraph.Lay(spans, Style, Ui, room - 2 * margin, lines);
        if (margin > 0 && (paragraph.IsCut || paragraph.Size < Ui.TextSize(Style.Size)))
        {
            keptMargin = 0;
            paragraph.Lay(spans, Style, Ui, room, lines);
        }
        laidFor = room;
    }

    protected override void ArrangeContent(Rect place)
    {
        MeasureContent(place.Width);
        Lay(place.Width); // it may have had less room before
    }

    protected override void DrawContent(Pen pen)
    {
        var ink = color ?? (Style.IsSoft ? pen.Soft : pen.Ink);
        float top = Place.Y + (Place.Height - paragraph.Extent.Y) / 2;
        for (int i = 0; i < paragraph.runs.Count; i++)
        {
            var run = paragraph.runs[i];
            var inked = run.Color?.Beside(ink) ?? ink;
            var start = new Vector2(Place.X + LeanOf(run.Start.Y), top) + run.Start;
            if (run.Text != null) pen.Text(run.Text, run.Font, paragraph.Size, start, run.Width, inked, Style.Spacing);
            else run.Glyph?.Draw(pen, Ui, start - new Vector2(0, run.Font.capitals * paragraph.Size / 2), paragraph.Size, inked);
        }
    }

    /// <summary>How far the line with this baseline is moved to the right.</summary>
    float LeanOf(float baseline)
    {
        if (lean is Align.Fill or Align.Start) return keptMargin;
        float end = 0;
        foreach (ref readonly var run in paragraph.runs.AsSpan())
            if (run.Start.Y == baseline) end = run.Start.X + run.Width;
        float free = Place.Width - end;
        return lean == Align.End ? free - keptMargin : free / 2;
    }
}
