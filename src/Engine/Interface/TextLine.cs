namespace Korvessa.Engine;

/// <summary>The letters of a text field, and in them the caret and what is selected. A long text moves with the caret.</summary>
sealed class TextLine(TextField owner) : Control
{
    const float CaretWidth = 2;

    string letters = "";
    float moved;
    double blinksFrom;

    TextStyle Style => owner.Style.Text;
    Font Font => Ui.Font(Style.Face);
    float Size => Ui.TextSize(Style.Size);

    protected override void Refresh()
    {
        string text = owner.Text;
        if (owner.kind != TextKind.Password) letters = text;
        else if (letters.Length != text.Length) letters = new string('•', text.Length);
    }

    protected override Vector2 MeasureContent(float room) => new(float.IsInfinity(room) ? 200 : room, Size * Style.LineHeight);

    /// <summary>Lets the caret blink anew, so that it is always seen where it has just moved.</summary>
    internal void ShowCaret() => blinksFrom = Ui.World.clock.RealTime;

    /// <summary>How far from the start the letter with this number begins.</summary>
    float WayTo(int letter)
    {
        float way = 0;
        for (int i = 0; i < letter; i++) way += Font.Width(letters[i], i + 1 < letters.Length ? letters[i + 1] : 0);
        return way * Size;
    }

    /// <summary>The letter before which the caret stands if it is put here.</summary>
    internal int LetterAt(float x)
    {
        int letter = 0;
        while (letter < letters.Length && (WayTo(letter) + WayTo(letter + 1)) / 2 < x - Place.X + moved) letter++;
        return letter;
    }

    protected override void DrawContent(Pen pen)
    {
        var clip = new Rect(Place.X - CaretWidth, 0, Place.Width + 2 * CaretWidth, Ui.Size.Y);
        pen.manner.clip = pen.manner.clip.Width > 0 ? clip.Within(pen.manner.clip) : clip;
        float height = Font.capitals * Size, top = Place.Centre.Y - height / 2;
        if (owner.Line is { } line) DrawHand(pen, line, new(0, top - 0.35f * Size, CaretWidth, height + 0.7f * Size));
        else moved = 0;
        pen.Text(letters, Font, Size, new(Place.X - moved, top + height), WayTo(letters.Length), pen.Ink);
    }

    void DrawHand(Pen pen, WrittenLine line, Rect caret)
    {
        float at = WayTo(line.Caret);
        moved = Math.Clamp(moved, Math.Max(0, at - Place.Width), at);
        float start = WayTo(line.Start), end = WayTo(line.End);
        if (end > start) pen.Surface(SurfaceStyle.Flat(Ui.skin.Selection), new(Place.X + start - moved, caret.Y, end - start, caret.Height));
        else if ((Ui.World.clock.RealTime - blinksFrom) % 1 < 0.6) pen.Surface(SurfaceStyle.Flat(pen.Ink), caret.Moved(new(Place.X + at - moved - 1.5f, 0)));
    }
}
