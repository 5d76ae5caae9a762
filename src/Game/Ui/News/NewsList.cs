namespace Korvessa;

/// <summary>All news from the server, for a page that has room for them.</summary>
public sealed class NewsList
{
    readonly Enquiry enquiry = new();
    List<AnnounceData> items = [];
    bool isAsked;

    public void Init() => NewsApi.FetchNews(enquiry.For<ApiError?, AnnounceList>((_, list) => (items, isAsked) = (list.news, true)));

    public Control Content() => new Column
    {
        ground = Look.Card, gap = 12, at = new(left: 0, right: 0, top: 0), children =
        {
            new Label("t.news.title") { style = Letters.DialogTitle, lines = 1 },
            new Pile { ground = Look.InkRule, height = 1 },
            new Label("t.news.none") { visible = () => isAsked && items.Count == 0 },
            new Scroll { maxHeight = 380, children = { Items(() => items) } },
        },
    };

    internal static Column Items(Func<IEnumerable<AnnounceData>> news) => new() { gap = 18, children = { new Repeat<AnnounceData>(news, Item) } };

    static Column Item(AnnounceData item) => new()
    {
        gap = 4, children = { new Label(Told(item.key, item.title)) { style = Letters.CardTitle }, new Label(Told(item.key + ".text", item.text)) },
    };

    /// <summary>The house's own news in the player's language. All others stay as somebody has written them.</summary>
    static Words Told(string key, string written) => Localisation.Knows(key) ? key : new PlainText(written);
}
