namespace Korvessa.Engine;

/// <summary>A square with a mark in it while something is on, and the name of that thing.</summary>
public sealed class Toggle(Words text, Func<bool> isOn, Action<bool> turn) : Pressable
{
    readonly Group box = new();

    protected internal override ButtonStyle Style => style ?? Ui.skin.Toggle;

    protected override void Press() => turn(!isOn());

    protected override Control Usual()
    {
        (box.ground, box.width, box.height) = (Ui.skin.ToggleBox, Style.Icon, Style.Icon);
        box.Add(new Picture(Ui.skin.ToggleMark) { visible = isOn, height = Style.Icon * 0.8f, at = Anchor.Middle });
        return new Row { gap = Style.Gap, at = new(left: 0, top: 0, bottom: 0), children = { box, new Label(text) { style = Style.Text, lines = 1 } } };
    }

    protected override void Refresh()
    {
        box.opacity = IsEnabled ? 1 : 0.4f;
        base.Refresh();
    }
}
