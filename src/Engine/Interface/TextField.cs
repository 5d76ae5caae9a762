namespace Korvessa.Engine;

public enum TextKind : byte { Any, Number, Password }

/// <summary>
/// A line that the player writes, shown letter for letter: <c>new TextField(() => name, written => name = written)</c>.
/// Pressed, it gets the keyboard's letters, until Enter or a press elsewhere ends it; Escape brings back what was there. A gamepad gets a sheet of letters.
/// </summary>
public sealed partial class TextField : Pressable
{
    const double DoubleClickSeconds = 0.35;

    readonly Func<string> text;
    readonly Action<string> change;
    readonly TextLine shown;
    string before = "";
    double pressedAt = double.NegativeInfinity;
    bool isAwaited, isHeldWhole;

    /// <summary>How many letters the field takes at most, pasted ones too.</summary>
    public int most = 40;

    /// <summary>Numbers are whole and fit an int. Passwords show dots and can't be copied.</summary>
    public TextKind kind;

    /// <summary>Says what is to be written here, as long as the field is empty.</summary>
    public Label? hint;

    /// <summary>Whether the first press selects the whole text, so that the first letter replaces it.</summary>
    public bool isWrittenAnew;

    /// <summary>Called when the player has finished writing, in whatever way.</summary>
    public Action? ended;

    /// <summary>Called after <see cref="ended"/> if the player has confirmed the text with Enter.</summary>
    public Action? entered;

    public TextField(Func<string> text, Action<string> change)
    {
        (this.text, this.change) = (text, change);
        shown = new TextLine(this) { at = Anchor.Fill };
        chosen = () => Line != null;
    }

    /// <summary>The text in the player's hands; none while nobody writes.</summary>
    internal WrittenLine? Line { get; private set; }

    internal string Text => Line?.Text ?? text();

    protected internal override ButtonStyle Style => style ?? Ui.skin.Field;

    protected override Control Usual()
    {
        var pile = new Pile { at = Anchor.Fill };
        if (hint != null)
        {
            (hint.style, hint.lines, hint.at) = (hint.style ?? Style.Second, 1, new(left: 0, top: 0, bottom: 0));
            hint.visible = () => Text == "";
            pile.Add(hint);
        }
        pile.Add(shown);
        return pile;
    }

    protected override void Refresh()
    {
        base.Refresh();
        if (isAwaited) Activate();
        // Whoever keeps the text may keep another than was written, in capitals for example.
        if (Line == null || text() is var kept && kept == Line.Text) return;
        int behindCaret = Line.Text.Length - Line.Caret;
        Line = Taken(kept);
        Line.Move(kept.Length - behindCaret, selects: false);
    }

    internal override bool Says(string words) => kind != TextKind.Password && Text.Contains(words);

    /// <summary>Lets the player write at once, in place of all that is there; if it isn't shown yet, as soon as it is.</summary>
    public void Activate()
    {
        isAwaited = Ui == null || !IsShown;
        if (isAwaited || !IsEnabled) return;
        Begin().SelectAll();
    }

    protected override void Press()
    {
        if (Ui.World.Part<Input>().LastDevice == Device.Gamepad) ChooseLetters();
        else Activate();
    }

    void ChooseLetters()
    {
        before = text();
        Line = Taken(before);
        Line.SelectAll();
        Screen.Host.Add(new SceneObject("letters") { new LetterSheet(this) });
    }

    internal void Change(Action<WrittenLine> act)
    {
        if (Line == null) return;
        act(Line);
        shown.ShowCaret();
        change(Line.Text);
    }

    WrittenLine Begin()
    {
        if (Line != null) return Line;
        before = text();
        Line = Taken(before);
        Ui.Write(this);
        return Line;
    }

    /// <param name="isOpen">False if its screen went meanwhile, and with it whoever wants to know.</param>
    internal void End(bool isOpen)
    {
        if (Line == null) return;
        Line = null;
        if (isOpen) ended?.Invoke();
    }

    WrittenLine Taken(string text) => new(text, most, kind == TextKind.Number ? IsNumber : static _ => true);

    static bool IsNumber(string text) => text.All(char.IsAsciiDigit) && int.TryParse(text, out _);

    protected internal override void PointerPressed(Vector2 point)
    {
        if (!IsEnabled) return;
        bool isFirst = Line == null;
        var line = Begin();
        shown.ShowCaret();
        double now = Ui.World.clock.RealTime;
        isHeldWhole = isFirst && isWrittenAnew;
        if (isHeldWhole || now - pressedAt < DoubleClickSeconds) line.SelectAll();
        else line.Move(shown.LetterAt(point.X), selects: Ui.World.Part<Input>().HoldsShift);
        pressedAt = now;
    }

    protected internal override void PointerDragged(Vector2 point)
    {
        if (!isHeldWhole) Line?.Move(shown.LetterAt(point.X), selects: true);
    }

    // The pointer began as soon as it went down; keys begin when they go up.
    protected internal override void PointerReleased(bool isInside) => base.PointerReleased(isInside && Line == null);
}
