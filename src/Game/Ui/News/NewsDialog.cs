namespace Korvessa;

/// <summary>News from the server, each told once.</summary>
public sealed class NewsDialog : Sheet
{
    const float LeavingSeconds = 0.5f;

    readonly AnnounceList newsList;
    readonly Action? dismissCallback;

    NewsDialog(AnnounceList list, Action? callback) => (newsList, dismissCallback) = (list, callback);

    /// <summary>Shows what is new above the page that is open now. If the player has gone on meanwhile, it can wait.</summary>
    /// <param name="callback">Goes on once the news were read, or at once if there are none.</param>
    public static void Show(Action? callback)
    {
        string page = MenuSystem.GetActiveMenuScreenName();
        NewsApi.FetchNews((err, list) =>
        {
            if (MenuSystem.GetActiveMenuScreenName() != page) return;
            if (err != null || list.news.Count == 0) callback?.Invoke();
            else World.Current.Open(new NewsDialog(list, callback)).Host.KeepAcrossScenes();
        });
    }

    protected override Control Layout() => DialogSheet.With(new Label("t.news.title"),
        new Scroll { maxHeight = 430, children = { NewsList.Items(() => newsList.news) } },
        new Button("t.button.close", CloseRead) { isFirst = true, align = Align.Middle, minWidth = 220 });

    void CloseRead()
    {
        if (IsClosing) return;
        NewsApi.ClearNews(newsList);
        Close();
        Scheduler.StartRoutine(GoOn());

        IEnumerator<Wait> GoOn()
        {
            yield return Wait.RealSeconds(LeavingSeconds);
            dismissCallback?.Invoke();
        }
    }

    protected override bool Cancel()
    {
        CloseRead();
        return base.Cancel();
    }
}
