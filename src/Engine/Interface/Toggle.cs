namespace Korvessa.Engine;

/// <summary>A square with a mark in it while something is on, and the name of that thing.</summary>
public sealed class Toggle(Words text, Func<bool> isOn, Action<bool> turn) : Pressable
{
    protected internal override ButtonStyle Style => style ?? Ui.skin.Toggle;

    protected override void Press() => turn(!isOn());

    protected override Control Usual() => new Row
    {
        gap = Style.Gap, at = new(left: 0, top: 0, bottom: 0), children =
        {
            new Pile
            {
                ground = Ui.skin.ToggleBox, width = Style.Icon, height = Style.Icon, children =
                {
                    new Picture(Ui.skin.ToggleMark) { visible = isOn, height = Style.Icon * 0.8f, at = Anchor.Middle },
                },
            },
            new Label(text) { style = Style.Text, lines = 1 },
        },
    };
}
