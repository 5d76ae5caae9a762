namespace Korvessa;

/// <summary>Asks for one line that the player writes.</summary>
public abstract class EntrySheet(Words title, Words help) : Sheet
{
    protected string written = "";
    TextField? field;

    protected abstract TextField Field();

    /// <summary>Uses what the player has written, and closes the sheet if it will do.</summary>
    protected abstract void Confirm();

    protected override Control Layout() => DialogSheet.With(new Label(title),
        new Label(help) { lean = Align.Middle },
        field = Field(),
        new Row
        {
            gap = 14, padding = new(0, 8, 0, 0), children =
            {
                new Button("t.button.ok", Confirm) { grow = 1, style = Look.Main },
                new Button("t.button.cancel", () => Cancel()) { grow = 1, isFirst = true },
            },
        });

    protected override void Opened()
    {
        base.Opened();
        field?.entered = Confirm;
        field?.Activate();
    }

    /// <summary>Whether the player has written anything. If not, the sheet stays open.</summary>
    protected bool IsWritten()
    {
        if (written == "") DialogBox.Tell("t.dialog.title.warn", "t.dialog.emptycode");
        return written != "";
    }
}
