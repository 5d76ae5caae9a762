using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>
/// The whole server, ready to start. What it does lies in its parts, which find each other through its services. A test
/// starts one on a free port, with a clock of its own.
/// </summary>
public static class GameServer
{
    /// <exception cref="StoreException">The data can't be used; nothing was changed.</exception>
    /// <exception cref="IOException">Its port is taken, or Redis doesn't answer.</exception>
    /// <param name="bundles">The game's content; what was shipped unless somebody brings other.</param>
    public static WebApplication Build(ServeOptions options, TimeProvider time, BundleSource? bundles = null)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions
        {
            ApplicationName = typeof(GameServer).Assembly.GetName().Name, ContentRootPath = AppContext.BaseDirectory,
        });
        OwnFiles.Protect(options.data);
        var doors = new Doors(options);
        doors.CheckFree();
        builder.Logging.AddSimpleConsole(lines => (lines.SingleLine, lines.TimestampFormat) = (true, "yyyy-MM-dd HH:mm:ss "));
        builder.Logging.SetMinimumLevel(Microsoft.Extensions.Logging.LogLevel.Warning);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            // What lies between a line and who reads it, either way. Whoever has more to say waits until that was heard.
            (kestrel.Limits.MaxRequestBufferSize, kestrel.Limits.MaxResponseBufferSize) = (16 << 10, 8 << 10);
            kestrel.Limits.MaxRequestHeadersTotalSize = 16 << 10;
            doors.Open(kestrel);
        });
        // A full disc may stop the cleaning, but not the server.
        builder.Services.Configure<HostOptions>(host => host.BackgroundServiceExceptionBehavior = BackgroundServiceExceptionBehavior.Ignore);
        builder.Services.AddSingleton(options).AddSingleton(time).AddSingleton(doors)
            .AddSingleton(_ => ServerFolder.Take(options.data)).AddSingleton(_ => Store.Open(options))
            .AddSingleton(_ => new GameWorlds(bundles ?? BundleSource.Shipped(), most: Math.Max(1, Environment.ProcessorCount / 2)))
            .AddSingleton<IMemoryPoolFactory<byte>, Blocks>()
            .AddSingleton<Tokens>().AddSingleton<Reports>().AddSingleton<Allowances>().AddSingleton<Complaints>()
            .AddSingleton(services => Seals.Of(services.GetRequiredService<Store>(), time.GetUtcNow()));

        ((IHostApplicationBuilder)builder).Properties[typeof(ServeOptions)] = options;
        var parts = Kinds.Names<ServerPart>().Select(name => Kinds.Make<ServerPart>(name)!).ToList();
        foreach (var part in parts) part.Prepare(builder);
        var server = builder.Build();
        try
        {
            server.Services.GetRequiredService<ServerFolder>();
            server.Services.GetRequiredService<Store>();
            server.UseForwardedHeaders(new() { ForwardedHeaders = ForwardedHeaders.XForwardedFor }); // a proxy on this computer may say for whom it asks
            foreach (var part in parts) part.Open(server);
        }
        catch
        {
            ((IDisposable)server).Dispose();
            throw;
        }
        return server;
    }

    /// <summary>Where programs of this computer reach a server that runs, such as "http://127.0.0.1:8888".</summary>
    public static string AddressOf(WebApplication server) => $"http://{new IPEndPoint(IPAddress.Loopback, new Uri(AddressesOf(server).First()).Port)}";

    internal static IEnumerable<string> AddressesOf(WebApplication server) =>
        server.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses;
}
