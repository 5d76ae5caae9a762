/*
 * Feeds keyboard strokes to the line being written. Take first edits the line, by a letter, a
 * clipboard command or a caret key, and reports a changed text through change. Only then do Enter,
 * Escape and Tab end the writing or pass it to another field.
 */
namespace Korvessa.Engine;

public sealed partial class TextField
{
    /// <summary>Whether a key writes, or moves in what is written. The others go on steering the menu.</summary>
    internal static bool Takes(Key key) =>
        key is not (Key.Up or Key.Down or Key.PageUp or Key.PageDown or Key.Insert or Key.Pause or (>= Key.F1 and <= Key.F12));

    internal void Take(in Stroke stroke)
    {
        if (Line is not { } line) return;
        var input = Ui.World.Part<Input>();
        string written = line.Text;
        shown.ShowCaret();
        if (stroke.Letter != '\0') line.Insert(stroke.Letter.ToString());
        else if (input.HoldsControl) Command(stroke.Key, line, Ui.World.Part<Clipboard>());
        if (stroke.Letter == '\0') line.Take(stroke.Key, input.HoldsShift, input.HoldsControl);
        // Compared by value, so strokes that only move the caret or the selection report nothing.
        if (line.Text != written) change(line.Text);
        switch (stroke.Key)
        {
            case Key.Enter or Key.PadEnter:
                Ui.Write(null);
                entered?.Invoke();
                break;
            case Key.Escape:
                change(before);
                Ui.Write(null);
                break;
            case Key.Tab:
                GoOn(backwards: input.HoldsShift);
                break;
        }
    }

    void Command(Key key, WrittenLine line, Clipboard clipboard)
    {
        if (key == Key.A) line.SelectAll();
        if (key is Key.C or Key.X && line.Selected != "" && kind != TextKind.Password)
        {
            clipboard.Text = line.Selected;
            // Inserting nothing still removes the selection.
            if (key == Key.X) line.Insert("");
        }
        // Insert tests letter by letter, so pasting 12a3 into an empty number field leaves 123.
        if (key == Key.V) line.Insert(clipboard.Text);
    }

    void GoOn(bool backwards)
    {
        if (Ui.FieldAfter(this, backwards) is { } next) next.Activate();
        else Ui.Write(null);
    }
}
