using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>What every line to a game needs.</summary>
sealed class LiveServices(
    IGrainFactory grains, Store store, MatchArchive matches, GameWorlds worlds, Tokens tokens, Allowances allowances, Complaints complaints, TimeProvider time,
    IHostApplicationLifetime life)
{
    internal readonly IGrainFactory grains = grains;
    internal readonly Store store = store;
    internal readonly MatchArchive matches = matches;
    internal readonly GameWorlds worlds = worlds;
    internal readonly Tokens tokens = tokens;
    internal readonly Allowance questions = allowances.questions, answers = allowances.answers;
    internal readonly Credit.Book<int> credits = new(_ => new Credit(time));
    internal readonly TimeProvider time = time;
    internal readonly CancellationToken stopping = life.ApplicationStopping;
    internal readonly Complaints complaints = complaints;
}

/// <summary>
/// Live matches: each game has a socket here, and lobby and matches are grains, which several servers may share.
/// </summary>
[Kind("live")]
public sealed class LiveDesk : ServerPart
{
    static readonly TimeSpan pingInterval = TimeSpan.FromSeconds(15), pingPatience = TimeSpan.FromSeconds(30);

    public override void Prepare(IHostApplicationBuilder builder)
    {
        builder.Services.AddSingleton<LiveServices>().AddSingleton<MatchArchive>();
        foreach (string talker in new[] { "Orleans", "Polly" }) builder.Logging.AddFilter(talker, Microsoft.Extensions.Logging.LogLevel.Critical);
        var options = (ServeOptions)builder.Properties[typeof(ServeOptions)];
        builder.UseOrleans(silo => Cluster.Join(silo, options));
        if (options.redis != "") builder.Services.AddSingleton<Neighbours>().AddHostedService(services => services.GetRequiredService<Neighbours>());
    }

    public override void Open(WebApplication server)
    {
        server.UseWebSockets(new WebSocketOptions { KeepAliveInterval = pingInterval, KeepAliveTimeout = pingPatience });
        server.Use(async (http, next) =>
        {
            if (!http.WebSockets.IsWebSocketRequest)
            {
                await next();
                return;
            }
            using var socket = await http.WebSockets.AcceptWebSocketAsync();
            var end = new CancellationTokenSource(); // a match may still speak to a line that has just ended, so nothing disposes it
            await new PlayerLine(socket, Origin.PlaceOf(http), end, http.RequestServices.GetRequiredService<LiveServices>()).Serve();
        });
    }
}
