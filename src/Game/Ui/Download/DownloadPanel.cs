using System.Globalization;

namespace Korvessa;

/// <summary>The warbands that the player's account has on the server: one can be fetched into a free place, or deleted there.</summary>
/// <param name="slot">The place to fill.</param>
/// <param name="isHere">Whether the warband with this address lies on this device already.</param>
/// <param name="refresh">Told when the place has been filled.</param>
public sealed class DownloadPanel(int slot, Func<string, bool> isHere, Action<int> refresh) : Sheet
{
    readonly Enquiry enquiry = new();
    List<WarbandSummary> summaries = [];
    WarbandSummary? currentSummary;

    protected override Control Layout() => DialogSheet.With(new Label("t.download.title"),
        new Pile
        {
            height = 320, children =
            {
                new Scroll { new LongList<WarbandSummary>(() => summaries, Item) { rowHeight = 52, gap = 2 } },
                new Label("t.download.empty") { lean = Align.Middle, at = new(left: 0, right: 0), visible = () => summaries.Count == 0 },
            },
        },
        new Row
        {
            gap = 10, children =
            {
                new Button("t.download.button.fetch", Download) { grow = 1, style = Look.Main, enabled = () => currentSummary != null },
                new Button("t.download.button.delete", Delete) { grow = 1, enabled = () => currentSummary != null },
                new Button("t.button.cancel", () => Cancel()) { grow = 1 },
            },
        });

    Button Item(WarbandSummary summary) => new(() => Select(summary))
    {
        style = Look.Row, chosen = () => currentSummary == summary, reached = () => Select(summary), isFirst = summary == summaries[0], children =
        {
            new Row
            {
                at = Anchor.Fill, gap = 14, children =
                {
                    new Label(new PlainText(summary.name.Replace("\"", ""))) { style = Letters.BodyLarge, lines = 1, grow = 1 },
                    new Picture("rating") { width = 20, height = 20 },
                    new Label(new PlainText(summary.power.ToString(CultureInfo.InvariantCulture))) { style = Letters.Strong },
                    new Label(new PlainText(TimeOf(summary))) { style = Letters.Fine, width = 150, lean = Align.End },
                },
            },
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
        summaries = [];
        currentSummary = null;
        WarbandApi.GetWarbands(enquiry.For<List<WarbandSummary>>(stored =>
        {
            summaries = [.. stored.Where(summary => !isHere(summary.uri)).OrderByDescending(summary => summary.tick)];
            currentSummary = summaries.FirstOrDefault();
        }));
    }

    void Select(WarbandSummary summary) => currentSummary = summary;

    void Download()
    {
        if (IsClosing || currentSummary is not { } summary) return;
        WarbandApi.GetWarband(summary, enquiry.For<ApiError?, WarbandResponse>((err, response) =>
        {
            Close();
            if (err != null) Refuse(OnlineText.Of(err));
            else if (!WarbandFetch.Keep(slot, summary.uri, response)) Refuse("t.download.failed");
            refresh(slot);
        }));
    }

    static void Refuse(Words text) => DialogBox.Tell("t.dialog.title.download.error", text);

    void Delete()
    {
        if (currentSummary is not { } summary) return;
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
