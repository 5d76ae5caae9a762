namespace Korvessa.Server;

/// <summary>Tells each player what is new, once.</summary>
[Kind("news")]
sealed class NewsDesk : ServerPart
{
    const int MostAtOnce = 100;

    public override void Open(WebApplication server)
    {
        server.On("GET", "/news", Unread);
        server.On("PUT", "/news", MarkRead);
    }

    /// <summary>
    /// Whoever came in by a letter's password is asked for another until he has chosen one. No other page shows what a server says.
    /// </summary>
    static AnnounceList Unread(Call call) => new()
    {
        news = call.Ask(data => data.All($"""
            SELECT 0 AS id, 'A borrowed password' AS title,
                'Letters can fall into the wrong hands. Choose a password of your own in the options.' AS text,
                '' AS header_url, 't.news.password' AS text_key
            FROM accounts WHERE id = {call.Account} AND is_from_letter = 1
            UNION ALL SELECT id, title, text, header_url, text_key FROM news
            WHERE NOT EXISTS (SELECT 1 FROM news_read WHERE account = {call.Account} AND news = news.id) ORDER BY id
            """, row => new AnnounceData
            {
                id = row.GetInt32(0), title = row.GetString(1), text = row.GetString(2), headerUrl = row.GetString(3), key = row.GetString(4),
            })),
    };

    static Task<object> MarkRead(Call call)
    {
        var ids = call.Read<ClearList>().ids;
        if (ids.Count > MostAtOnce) throw new Refusal(400, $"No more than {MostAtOnce} news are read at once.");
        return call.Change(data =>
        {
            foreach (int id in ids)
                data.Run($"INSERT INTO news_read (account, news) SELECT {call.Account}, id FROM news WHERE id = {id} ON CONFLICT DO NOTHING");
            return Done.Reply;
        });
    }
}
