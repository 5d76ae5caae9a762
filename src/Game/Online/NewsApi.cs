namespace Korvessa;

/// <summary>What the makers of the game have to tell, until it was read.</summary>
public static class NewsApi
{
    public static void FetchNews(Action<ApiError?, AnnounceList> callback) => Api.Instance.Get("/news", Api.As<AnnounceList>((err, reply) =>
    {
        err?.ReportError();
        callback(err, reply);
    }));

    /// <summary>Marks these as read.</summary>
    public static void ClearNews(AnnounceList list) =>
        Api.Instance.Put("/news", new ClearList { ids = [.. list.news.Select(news => news.id)] }, (err, _) => err?.ReportError());
}
