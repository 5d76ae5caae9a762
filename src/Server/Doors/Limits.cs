using Microsoft.AspNetCore.Http;

namespace Korvessa.Server;

/// <summary>Nobody keeps the server so busy that others have to wait.</summary>
[Kind("limits")]
sealed class Limits : ServerPart
{
    /// <summary>So much of a reply costs as much as a question.</summary>
    internal const int Piece = 16 << 10;

    public override void Open(WebApplication server)
    {
        int most = server.Services.GetRequiredService<ServeOptions>().questionsASecond;
        Guard(server, Questions.Root, most, most);
    }

    /// <summary>Lets nobody ask without end for what lies below an address. A limit holds for one asker, and is higher for a whole network.</summary>
    internal static void Guard(WebApplication server, string root, double most, double aSecond)
    {
        var (tokens, time) = (server.Services.GetRequiredService<Tokens>(), server.Services.GetRequiredService<TimeProvider>());
        var credits = new Credit.Book<Origin>(asker => new(time, most * asker.Share, aSecond * asker.Share));
        server.Use(async (http, next) =>
        {
            var own = http.Request.Path.StartsWithSegments(root) ? Array.ConvertAll(Askers(http, tokens), credits.Of) : [];
            if (!Array.TrueForAll(own, credit => credit.Pay(1)))
            {
                http.Response.StatusCode = 429;
                return;
            }
            await next(http);
            foreach (var credit in own) credit.Owe((http.Response.ContentLength ?? 0) / Piece); // nobody knows before how long a reply is
        });
    }

    /// <summary>An account, on however many devices. Whoever only claims to have one is known by his place.</summary>
    static Origin[] Askers(HttpContext http, Tokens tokens)
    {
        try { return tokens.Find(http) is { } caller ? [new($"account {caller.Account}")] : Origin.Of(http); }
        catch (StoreException) { return Origin.Of(http); } // the question itself will find out
    }
}
