namespace Korvessa;

/// <summary>The sheet in an oak frame on which the game asks and tells.</summary>
static class DialogSheet
{
    const float Width = 560;

    internal static Pile With(Label title, params ReadOnlySpan<Control> content)
    {
        (title.style, title.lean, title.lines) = (Letters.DialogTitle, Align.Middle, 1);
        var heading = new Column { gap = 10, children = { title, new Pile { ground = Look.InkRule, width = 120, height = 1, align = Align.Middle } } };
        var sheet = new Column { ground = Look.DialogSheet, gap = 18, children = { heading } };
        foreach (var control in content) sheet.Add(control);
        return new Pile
        {
            ground = Look.DialogFrame, at = Anchor.Middle, width = Width + Look.DialogFrame.Padding.Width, entrance = Entrance.Dropped, children = { sheet },
        };
    }
}
