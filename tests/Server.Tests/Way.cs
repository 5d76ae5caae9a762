using System.Net;
using System.Net.Sockets;
using Npgsql;

namespace Korvessa.Tests;

/// <summary>The way to PostgreSQL, which can be cut or fall silent as if that had.</summary>
sealed class Way : IDisposable
{
    static readonly string database = Environment.GetEnvironmentVariable("KORVESSA_DATABASE") ?? "";

    readonly List<Socket> ends = [];
    TcpListener door = new(IPAddress.Loopback, 0);
    Socket? keeper;
    int port;
    volatile TaskCompletionSource open = new();

    /// <summary>Whether the servers have a PostgreSQL, and no file.</summary>
    internal static bool Exists => database != "";

    /// <summary>Whether a server waits for it as long as a busy computer may need, and not only as long as usual.</summary>
    internal bool isPatient;

    internal bool IsCut { get; private set; } = true;

    internal Way()
    {
        if (!Exists) Assert.Ignore("this needs PostgreSQL: ./test runs it there");
        open.SetResult();
        Mend();
    }

    internal void Lead(ServeOptions options)
    {
        string? own = new NpgsqlConnectionStringBuilder(options.database).Database;
        string settings = isPatient ? options.database : database;
        options.database = new NpgsqlConnectionStringBuilder(settings) { Host = "127.0.0.1", Port = port, Database = own }.ToString();
    }

    internal void Cut()
    {
        if (IsCut) return;
        IsCut = true;
        door.Stop();
        keeper = new(SocketType.Stream, ProtocolType.Tcp);
        keeper.Bind(new IPEndPoint(IPAddress.Loopback, port)); // it lets nobody in, and nobody else takes the place
        lock (ends)
        {
            foreach (var end in ends) end.Dispose();
            ends.Clear();
        }
    }

    internal void Mend()
    {
        if (!IsCut) return;
        IsCut = false;
        keeper?.Dispose();
        door = new(IPAddress.Loopback, port);
        door.Start();
        port = ((IPEndPoint)door.LocalEndpoint).Port;
        _ = Receive(door);
    }

    internal bool IsSilent
    {
        set
        {
            if (value) open = new();
            else open.SetResult();
        }
    }

    async Task Receive(TcpListener door)
    {
        try
        {
            while (true)
            {
                var near = await door.AcceptSocketAsync();
                var far = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
                await far.ConnectAsync(new UnixDomainSocketEndPoint($"{new NpgsqlConnectionStringBuilder(database).Host}/.s.PGSQL.5432"));
                lock (ends) ends.AddRange([near, far]);
                _ = Carry(near, far);
                _ = Carry(far, near);
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException) { } // it was cut
    }

    async Task Carry(Socket from, Socket to)
    {
        var piece = new byte[1 << 14];
        try
        {
            for (int length; (length = await from.ReceiveAsync(piece)) > 0;)
            {
                await open.Task;
                await to.SendAsync(piece.AsMemory(0, length));
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException) { } // it was cut
        from.Dispose();
        to.Dispose();
    }

    public void Dispose()
    {
        Cut();
        keeper?.Dispose();
    }
}
