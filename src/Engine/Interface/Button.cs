namespace Korvessa.Engine;

/// <summary>
/// Does something when it is pressed. It bears an icon, a text and a second line, or whatever the screen puts on it.
/// </summary>
public sealed class Button : Pressable
{
    readonly Label? text;
    readonly Action press;

    /// <summary>The name of a picture.</summary>
    public string? icon;

    /// <summary>The name of a picture that changes, asked anew each frame.</summary>
    public Func<string>? liveIcon;

    /// <summary>How a button looks that changes with what it offers, asked anew each frame.</summary>
    public Func<ButtonStyle>? liveStyle;

    /// <summary>A line in smaller letters below the text.</summary>
    public Label? second;

    public Button(Words text, Action press) : this(press) => this.text = new Label(text);
    public Button(Func<LiveText> text, Action press) : this(press) => this.text = new Label(text);
    public Button(Action press) => this.press = press;

    protected internal override ButtonStyle Style => style ?? Ui.skin.Button;

    protected override void Press() => press();

    protected override void Refresh()
    {
        if (liveStyle != null) style = liveStyle();
        base.Refresh();
    }

    protected override Control Usual()
    {
        var row = new Row { gap = Style.Gap, at = Style.IsListed ? new(left: 0, top: 0, bottom: 0) : Anchor.Middle };
        if ((liveIcon ?? (icon == null ? null : () => icon)) is { } name) row.Add(new Picture(name) { width = Style.Icon, height = Style.Icon });
        var lines = new Column { gap = 0, align = Align.Middle };
        AddLine(text, Style.Text);
        AddLine(second, Style.Second);
        if (lines.children.Count > 0) row.Add(lines);
        return row;

        void AddLine(Label? label, TextStyle manner)
        {
            if (label == null) return;
            label.style ??= manner;
            label.lines = 1;
            lines.Add(label);
        }
    }
}
