/*
 * Shows a dialog of keys that write into the owner's text field. Layout builds a grid of letters
 * and a row of commands, and their edits go through owner.Change, so the text stays with the field
 * and the sheet holds only isOther. The letter keys ask IsLarge anew for both their face and what
 * they write, so the two agree. Confirm and Cancel both close the sheet and end the owner's input,
 * but only Confirm calls entered.
 */
namespace Korvessa.Engine;

/// <summary>Letters to choose from below a field, for who writes with a gamepad.</summary>
sealed class LetterSheet(TextField owner) : Screen
{
    const int Columns = 11;
    const float KeySize = 44;
    const string Signs = "0123456789.-_@";

    /// <summary>Whether the next letter has the other case than usual: small at the start of a word, or large within it.</summary>
    bool isOther;

    public override int Layer => owner.Screen.Layer;
    public override bool IsDialog => true;
    protected internal override bool Dims => false;

    /// <summary>
    /// Large is usual at the start or after a blank, and also while the field has no line; isOther
    /// turns that round. Behind "Jo" the next letter is small, or large if isOther is set.
    /// </summary>
    bool IsLarge => isOther ^ (owner.Line is not { Start: > 0 and var start, Text: var written } || written[start - 1] == ' ');

    protected override Control Layout()
    {
        var keys = new Grid(Columns) { gap = 2 };
        // Without a text table the null adds nothing, which leaves the signs alone.
        foreach (char letter in owner.kind == TextKind.Number ? "0123456789" : owner.Ui.texts?.Invoke(owner.Ui.skin.Letters) + Signs) keys.Add(Letter(letter));
        var commands = new Row
        {
            gap = 2, children =
            {
                Key(() => isOther = !isOther, new Label(() => IsLarge ? "Aa" : "aA")),
                Key(() => Write(' '), new Label(owner.Ui.skin.Space)),
                Key(() => owner.Change(line => line.Take(Engine.Key.Backspace, selects: false, byWords: false)),
                    new Picture(owner.Ui.skin.EraseMark) { height = 22 }),
                Key(Confirm, new Picture(owner.Ui.skin.ToggleMark) { height = 22 }, isFirst: true),
            },
        };
        return new Hanging(owner, this)
        {
            new Column { ground = owner.Ui.skin.Options, entrance = Entrance.Unrolled, gap = 6, children = { keys, commands } },
        };
    }

    Button Letter(char letter)
    {
        var key = Key(() => Write(Now()), new Label(() => $"{Now()}"));
        (key.width, key.grow) = (KeySize, 0);
        return key;

        // Lowering is the only change made, so a letter has two cases only if it is listed as a
        // capital.
        char Now() => IsLarge ? letter : char.ToLowerInvariant(letter);
    }

    Button Key(Action press, Control face, bool isFirst = false)
    {
        face.at = Anchor.Middle;
        return new(press) { style = owner.Ui.skin.Option with { Height = KeySize, Padding = new(2) }, grow = 1, isFirst = isFirst, children = { face } };
    }

    void Write(char letter)
    {
        owner.Change(line => line.Insert($"{letter}"));
        // The other case holds for one character, a blank included; erasing leaves it set.
        isOther = false;
    }

    void Confirm()
    {
        if (IsClosing) return; // the second half of a double click
        Close();
        owner.End(isOpen: true);
        owner.entered?.Invoke();
    }

    protected override bool Cancel()
    {
        Ui.Tell("back");
        Close();
        owner.End(isOpen: true);
        return true;
    }

    protected override void Closed() => owner.End(isOpen: false); // its page has gone
}
