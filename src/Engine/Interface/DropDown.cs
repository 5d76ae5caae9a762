namespace Korvessa.Engine;

/// <summary>
/// Shows which of several things is chosen, and lets the player choose another from a sheet:
/// <c>new DropDown&lt;Map&gt;(() => maps, map => map.title, () => map, chosen => map = chosen)</c>.
/// </summary>
public sealed class DropDown<T>(Func<IReadOnlyList<T>> things, Func<T, Words> say, Func<T?> current, Action<T> choose) : Pressable
{
    protected internal override ButtonStyle Style => style ?? Ui.skin.DropDown;

    protected override Control Usual() => new Row
    {
        gap = Style.Gap, at = Anchor.Fill, children =
        {
            new Label(() => current() is { } thing ? say(thing) : new PlainText("")) { style = Style.Text, lines = 1, grow = 1 },
            new Picture(Ui.skin.DropDownMark) { height = 16 },
        },
    };

    protected override void Press()
    {
        var sheet = new ChoiceSheet(this);
        foreach (var thing in things())
        {
            bool isCurrent = EqualityComparer<T>.Default.Equals(thing, current());
            sheet.choices.Add(new Button(say(thing), () => sheet.Choose(() => choose(thing)))
            {
                style = Ui.skin.Option, chosen = () => isCurrent, isFirst = isCurrent,
            });
        }
        // Below the page's own object, for it goes with the page.
        if (sheet.choices.children.Count > 0) Screen.Host.Add(new SceneObject("choices") { sheet });
    }
}
