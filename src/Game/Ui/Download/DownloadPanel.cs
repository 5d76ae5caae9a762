using System.Globalization;

namespace Korvessa;

/// <summary>
/// The warbands that the player's account has on the server: one can be fetched into a free place, or deleted there. Those that were put
/// aside on this device can come back, too.
/// </summary>
/// <param name="slot">The place to fill.</param>
/// <param name="refresh">Told when the place has been filled.</param>
public sealed class DownloadPanel(int slot, Action<int> refresh) : Sheet
{
    readonly Enquiry enquiry = new();
    List<WaitingWarband> entries = [];
    WaitingWarband? current;
    /// <summary>What is said in place of a list.</summary>
    Words? note;

    protected override Control Layout() => DialogSheet.With(
        new Label(() => new Words(entries is [{ Aside.IsForPlayer: false }, ..] ? "t.load.title" : "t.download.title")),
        new Pile
        {
            height = 320, children =
            {
                new Scroll { new LongList<WaitingWarband>(() => entries, Item) { rowHeight = 52, gap = 2 } },
                new Label(() => note ?? "") { lean = Align.Middle, at = new(left: 0, right: 0), visible = () => note != null },
            },
        },
        new Row
        {
            gap = 10, children =
            {
                new Button("t.download.button.fetch", Fetch) { grow = 1, style = Look.Main, enabled = () => current != null },
                new Button("t.download.button.delete", Delete) { grow = 1, enabled = () => current?.Stored != null },
                new Button("t.button.cancel", () => Cancel()) { grow = 1 },
            },
        });

    Button Item(WaitingWarband entry) => new(() => Select(entry))
    {
        style = Look.Row, chosen = () => current == entry, reached = () => Select(entry), isFirst = entry == entries[0], children =
        {
            entry.Aside is { Warband: var warband } ? Line(warband.name, "roster", warband.GetCharacterCount(), "t.download.aside",
                    warband.IsOthers ? warband.owner : "")
                : Line(entry.Stored!.name.Replace("\"", ""), "rating", entry.Stored.power, new PlainText(TimeOf(entry.Stored))),
        },
    };

    /// <param name="owner">If somebody else has played it on this computer.</param>
    static Row Line(string name, string sign, int number, Words note, string owner = "") => new()
    {
        at = Anchor.Fill, gap = 14, children =
        {
            new Column
            {
                grow = 1, gap = 0, align = Align.Middle, children =
                {
                    new Label(new PlainText(name)) { style = Letters.BodyLarge, lines = 1 },
                    new Label(new PlainText(owner)) { style = Letters.Fine, lines = 1, visible = () => owner != "" },
                },
            },
            new Picture(sign) { width = 20, height = 20 },
            new Label(new PlainText(number.ToString(CultureInfo.InvariantCulture))) { style = Letters.Strong },
            new Label(note) { style = Letters.Fine, width = 150, lean = Align.End, visible = () => owner == "" }, // an address needs the room
        },
    };

    static string TimeOf(WarbandSummary summary) =>
        summary.tick == 0 ? summary.timestamp : new DateTime(summary.tick, DateTimeKind.Utc).ToLocalTime().ToString("g", Localisation.Culture);

    protected override void Opened()
    {
        base.Opened();
        SetupEntries();
    }

    protected override void Closed() => enquiry.Drop();

    void SetupEntries()
    {
        (entries, current, note) = ([], null, null);
        Start(WaitingWarband.Find(enquiry.For<ApiError?, List<WaitingWarband>>((trouble, found) =>
        {
            (entries, current) = (found, found.FirstOrDefault());
            if (current == null) note = trouble == null ? "t.download.empty" : OnlineText.Of(trouble);
        })));
    }

    void Select(WaitingWarband entry) => current = entry;

    void Fetch()
    {
        if (IsClosing || current is not { } entry) return;
        entry.Take(slot, enquiry.For<Words?>(trouble =>
        {
            Close();
            if (trouble is { } why) DialogBox.Tell("t.dialog.title.download.error", why);
            refresh(slot);
        }));
    }

    void Delete()
    {
        if (current?.Stored is not { } summary) return;
        DialogBox.Ask("t.dialog.title.warn", new("t.download.dialog.delete", ("warband", summary.name)), () =>
        {
            if (!IsClosing) WarbandApi.DeleteWarband(summary.uri, enquiry.For<ApiError?>(Deleted));
        }, isGrave: true);
    }

    void Deleted(ApiError? err)
    {
        if (err == null) SetupEntries();
        else DialogBox.Tell("t.dialog.title.error", OnlineText.Of(err));
    }
}
