namespace Korvessa.Engine;

/// <summary>Writing: the keys of a field that somebody writes in belong to it before they are actions.</summary>
public sealed partial class Interface
{
    public bool IsWriting => written != null || screens.Exists(static screen => screen is LetterSheet { IsClosing: false });

    bool IsWritten(TextField field) => written == field && focused == field && IsOpen(field);

    bool IsOpen(Control control) => control.ScreenOrNull is { IsClosing: false } screen && screens.Contains(screen);

    /// <summary>Lets the player write in a field, or ends that.</summary>
    internal void Write(TextField? field)
    {
        if (written == field) return;
        var before = written;
        written = field;
        if (field != null) Focus(field);
        input.writes = field == null ? null : key => TextField.Takes(key) && IsWritten(field);
        input.ForgetActions(); // the key that ends a text must press nothing too
        before?.End(isOpen: IsOpen(before));
    }

    void PassStrokes()
    {
        foreach (var stroke in input.Strokes)
        {
            if (written == null) return;
            if (!IsWritten(written)) break;
            showsFocus = true;
            written.Take(stroke);
        }
        if (written != null && (!IsWritten(written) || IsPressedElsewhere())) Write(null);
    }

    bool IsPressedElsewhere()
    {
        foreach (var told in input.PointerEvents)
            if (told.Kind == PointerEventKind.Pressed && At(told.Place / Scale) != written) return true;
        return false;
    }

    /// <summary>With a gamepad one leaves a field by the buttons that press and go back.</summary>
    bool EndsWriting(in ActionEvent told)
    {
        if (written == null || told is not { Action: "UISubmit" or "UICancel", Down: true }) return false;
        Write(null);
        return true;
    }

    /// <summary>The text field that follows on the same screen; after the last comes the first.</summary>
    internal TextField? FieldAfter(TextField field, bool backwards)
    {
        ListStops(field.Screen);
        var fields = stops.OfType<TextField>().ToList();
        int next = fields.IndexOf(field) + (backwards ? fields.Count - 1 : 1);
        return fields.Count < 2 ? null : fields[next % fields.Count];
    }
}
