namespace Korvessa.Engine;

/// <summary>A line in the hands of somebody who writes: its text, where the caret stands, and what is selected.</summary>
sealed class WrittenLine(string text, int most, Func<string, bool> accepts)
{
    internal string Text { get; private set; } = text;
    internal int Caret { get; private set; } = text.Length;

    /// <summary>The end of the selection that lies opposite the caret.</summary>
    internal int Anchor { get; private set; } = text.Length;

    internal int Start => Math.Min(Caret, Anchor);
    internal int End => Math.Max(Caret, Anchor);
    internal string Selected => Text[Start..End];

    internal void Move(int to, bool selects)
    {
        Caret = Math.Clamp(to, 0, Text.Length);
        if (!selects) Anchor = Caret;
    }

    internal void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>Puts as much as the line takes in the place of what is selected.</summary>
    internal void Insert(string more)
    {
        Remove();
        foreach (char letter in more)
        {
            if (Text.Length >= most) break;
            if (char.IsControl(letter) || char.IsSurrogate(letter)) continue; // ends of lines, and signs that no face has
            string next = Text.Insert(Caret, letter.ToString());
            if (!accepts(next)) continue;
            Text = next;
            Move(Caret + 1, selects: false);
        }
    }

    /// <summary>Deletes the selection or, if there is none, the letter beside the caret.</summary>
    void Erase(bool after)
    {
        if (Start == End) Move(Caret + (after ? 1 : -1), selects: true);
        Remove();
    }

    void Remove()
    {
        int start = Start;
        Text = Text.Remove(start, End - start);
        Move(start, selects: false);
    }

    /// <summary>Does what a key does in every line of text.</summary>
    internal void Take(Key key, bool selects, bool byWords)
    {
        if (byWords && key is Key.Backspace or Key.Delete && Start == End) Move(Word(key == Key.Delete ? 1 : -1), selects: true);
        switch (key)
        {
            case Key.Backspace: Erase(after: false); break;
            case Key.Delete: Erase(after: true); break;
            case Key.Home: Move(0, selects); break;
            case Key.End: Move(Text.Length, selects); break;
            case Key.Left: Step(-1, Start); break;
            case Key.Right: Step(1, End); break;
        }

        // Without the shift key a step leaves what is selected at the side to which it goes.
        void Step(int direction, int side) =>
            Move(byWords ? Word(direction) : selects || Start == End ? Caret + direction : side, selects);
    }

    /// <summary>Where the word beside the caret ends or begins.</summary>
    int Word(int direction)
    {
        int place = Caret;
        while (Meets(isLetter: false)) place += direction;
        while (Meets(isLetter: true)) place += direction;
        return place;

        bool Meets(bool isLetter)
        {
            int next = direction > 0 ? place : place - 1;
            return next >= 0 && next < Text.Length && char.IsLetterOrDigit(Text[next]) == isLetter;
        }
    }
}
