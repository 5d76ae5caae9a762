using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using Microsoft.Extensions.Hosting;

namespace Korvessa.Server;

/// <summary>Opens the server, until it is told to close.</summary>
[Kind("")]
sealed class ServeCommand : OperatorCommand
{
    readonly ServeOptions options = new();

    public override string Help => "opens a server on which people play each other:";

    internal override DataOptions Place => options;

    internal override async Task<string> Work()
    {
        Thrift.Begin();
        await using var server = GameServer.Build(options, TimeProvider.System);
        await server.StartAsync();
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => // the terminal was closed, or the line to it
        {
            signal.Cancel = true;
            Console.SetOut(TextWriter.Null);
            server.Lifetime.StopApplication();
        });
        Console.WriteLine($"The server is open at {GameServer.AddressOf(server)}. Ctrl+C closes it.");
        HashSet<string> told = [];
        NetworkChange.NetworkAddressChanged += (_, _) => Invite();
        Invite();
        await server.WaitForShutdownAsync();
        return "The server is closed.";

        // The network may come after the server, and give this computer another address at any time.
        void Invite()
        {
            lock (told)
                foreach (string line in server.Services.GetRequiredService<Doors>().Invitations().Where(told.Add)) Console.WriteLine($"Friends type: {line}");
        }
    }
}
