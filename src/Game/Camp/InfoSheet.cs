namespace Korvessa;

/// <summary>Explains one thing of many on a page, which lies below it until it has been read.</summary>
public abstract class InfoSheet : Screen
{
    public override int Layer => ScreenLayer.Sheet;

    public override bool IsDialog => true;

    protected abstract Words Title { get; }

    protected abstract Words Story { get; }

    protected abstract IEnumerable<Control> Lines();

    protected override Control Layout()
    {
        var lines = new Column { gap = 6 };
        lines.children.AddRange(Lines());
        return new Column
        {
            at = Anchor.Middle, width = 480, ground = Look.Card, padding = new(32, 26), gap = 14,
            entrance = Entrance.Dropped, exit = Entrance.Dropped, children =
            {
                new Label(Title) { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
                new Label(Story) { style = Letters.Flavour, lean = Align.Middle },
                new Pile { ground = Look.InkRule, height = 1 },
                new Scroll { maxHeight = 260, children = { lines } },
                new Button("t.button.close", Close) { isFirst = true },
            },
        };
    }

    protected override bool Cancel()
    {
        Close();
        return true;
    }
}

/// <summary>A thing that somebody carries, and what it does for him.</summary>
public sealed class ThingSheet(CharacterData warrior, ItemData item) : InfoSheet
{
    protected override Words Title => new PlainText(item.GetLocalisedName());

    protected override Words Story => new PlainText(item.GetLocalisedDescription());

    protected override IEnumerable<Control> Lines() => ThingLines.Of(item, warrior, Letters.Body);
}
