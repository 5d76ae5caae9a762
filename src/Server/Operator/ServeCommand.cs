using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using Microsoft.Extensions.Hosting;

namespace Korvessa.Server;

/// <summary>Opens the server, until it is told to close.</summary>
[Kind("")]
sealed class ServeCommand : OperatorCommand
{
    /// <summary>Without Redis it takes minutes to take leave of the other servers, and whoever closes this one doesn't wait so long.</summary>
    static readonly TimeSpan longestFarewell = TimeSpan.FromSeconds(15);

    readonly ServeOptions options = new();

    public override string Help => "opens a server on which people play each other:";

    internal override DataOptions Place => options;

    internal override async Task<string> Work()
    {
        Thrift.Begin();
        var server = GameServer.Build(options, TimeProvider.System);
        await server.StartAsync();
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => // the terminal was closed, or the line to it
        {
            signal.Cancel = true;
            Console.SetOut(TextWriter.Null);
            server.Lifetime.StopApplication();
        });
        Console.WriteLine($"The server is open at {GameServer.AddressOf(server)}. Ctrl+C closes it.");
        var doors = server.Services.GetRequiredService<Doors>();
        if (doors.FaultOfCertificate(TimeProvider.System.GetUtcNow()) is not "" and var fault) Console.Error.WriteLine(fault);
        InviteFriends(doors);
        var neighbours = server.Services.GetService<Neighbours>();
        await Task.Delay(Timeout.Infinite, server.Lifetime.ApplicationStopping).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        var farewell = server.StopAsync();
        if (await Task.WhenAny(farewell, Task.Delay(longestFarewell)) == farewell) await server.DisposeAsync();
        return neighbours is not { HaveForgottenUs: true } ? "The server is closed."
            : throw new IOException("The server is closed, for Redis has lost its data, and the other servers don't find this one any more. Open it again.");
    }

    /// <summary>The network may come after the server, and give this computer another address at any time.</summary>
    static void InviteFriends(Doors doors)
    {
        HashSet<string> told = [];
        NetworkChange.NetworkAddressChanged += (_, _) => Tell();
        NetworkChange.NetworkAvailabilityChanged += (_, _) => Tell(); // it may have had an address before anybody could reach it
        Tell();

        void Tell()
        {
            lock (told)
                foreach (string line in doors.Invitations().Where(told.Add)) Console.WriteLine($"Friends type: {line}");
        }
    }
}
