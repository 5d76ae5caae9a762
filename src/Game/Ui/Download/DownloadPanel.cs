using System.Globalization;

namespace Korvessa;

/// <summary>
/// The warbands that the player's account has on the server: one can be fetched into a free place, or deleted there. Those that were put
/// aside on this device can come back, too.
/// </summary>
/// <param name="slot">The place to fill.</param>
/// <param name="isHere">Whether the warband with this address lies on this device already.</param>
/// <param name="refresh">Told when the place has been filled.</param>
public sealed class DownloadPanel(int slot, Func<string, bool> isHere, Action<int> refresh) : Sheet
{
    /// <summary>One of the two is there.</summary>
    sealed record Entry(WarbandSummary? Stored, AsideWarband? Aside);

    readonly Enquiry enquiry = new();
    List<Entry> entries = [];
    Entry? current;

    protected override Control Layout() => DialogSheet.With(new Label("t.download.title"),
        new Pile
        {
            height = 320, children =
            {
                new Scroll { new LongList<Entry>(() => entries, Item) { rowHeight = 52, gap = 2 } },
                new Label("t.download.empty") { lean = Align.Middle, at = new(left: 0, right: 0), visible = () => entries.Count == 0 },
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

    Button Item(Entry entry) => new(() => Select(entry))
    {
        style = Look.Row, chosen = () => current == entry, reached = () => Select(entry), isFirst = entry == entries[0], children =
        {
            entry.Aside is { Warband: var warband } ? Line(warband.name, "roster", warband.GetCharacterCount(), new("t.download.aside"))
                : Line(entry.Stored!.name.Replace("\"", ""), "rating", entry.Stored.power, new PlainText(TimeOf(entry.Stored))),
        },
    };

    static Row Line(string name, string sign, int number, Words note) => new()
    {
        at = Anchor.Fill, gap = 14, children =
        {
            new Label(new PlainText(name)) { style = Letters.BodyLarge, lines = 1, grow = 1 },
            new Picture(sign) { width = 20, height = 20 },
            new Label(new PlainText(number.ToString(CultureInfo.InvariantCulture))) { style = Letters.Strong },
            new Label(note) { style = Letters.Fine, width = 150, lean = Align.End },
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
        var aside = AsideWarband.Find().Select(aside => new Entry(null, aside)).ToList();
        (entries, current) = (aside, aside.FirstOrDefault());
        WarbandApi.GetWarbands(enquiry.For<List<WarbandSummary>>(stored =>
        {
            var elsewhere = stored.Where(summary => !isHere(summary.uri)).OrderByDescending(summary => summary.tick);
            entries = [.. elsewhere.Select(summary => new Entry(summary, null)), .. aside];
            current = entries.FirstOrDefault();
        }));
    }

    void Select(Entry entry) => current = entry;

    void Fetch()
    {
        if (IsClosing || current is not { } entry) return;
        if (entry.Aside is { } aside) End(aside.TakeBack(slot), "t.dialog.save.failed");
        else WarbandApi.GetWarband(entry.Stored!, enquiry.For<ApiError?, WarbandResponse>((err, response) =>
            End(err == null && WarbandFetch.Keep(slot, entry.Stored!.uri, response), err != null ? OnlineText.Of(err) : "t.download.failed")));
    }

    void End(bool isFetched, Words trouble)
    {
        Close();
        if (!isFetched) DialogBox.Tell("t.dialog.title.download.error", trouble);
        refresh(slot);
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
