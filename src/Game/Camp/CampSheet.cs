namespace Korvessa;

/// <summary>A sheet of parchment on which somebody in the camp does one thing for the warband.</summary>
public abstract class CampSheet(Words title, float width) : Sheet
{
    /// <summary>What stands below the title.</summary>
    protected abstract IEnumerable<Control> Lines();

    protected sealed override Control Layout()
    {
        var sheet = new Column
        {
            at = Anchor.Middle, width = width, ground = Look.Card, padding = new(32, 26), gap = 16, entrance = Entrance.Dropped, exit = Entrance.Dropped,
            children = { new Label(title) { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 } },
        };
        sheet.children.AddRange(Lines());
        return sheet;
    }

    /// <summary>A small button that makes an amount larger or smaller.</summary>
    protected static Button Step(string sign, Action step, Func<bool> isPossible) => new(step)
    {
        style = Look.Plain with { Padding = new(4, 4) }, width = 52, enabled = isPossible,
        children = { new Label(new PlainText(sign)) { style = Letters.Number, at = Anchor.Middle } },
    };

    /// <summary>To leave it, or to do it.</summary>
    protected Row Choice(Button command)
    {
        command.grow = 1;
        command.style = Look.Main;
        return new() { gap = 14, children = { new Button("t.button.cancel", Close) { grow = 1, isFirst = !command.isFirst }, command } };
    }
}
