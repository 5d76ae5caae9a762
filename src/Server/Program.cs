using Microsoft.Extensions.Hosting;
using Korvessa.Server;

try
{
    if (args is [not ['-', ..], ..])
    {
        Console.WriteLine(await OperatorCommand.Run(args));
        return 0;
    }
    var options = ServeOptions.Read(args);
    await using var server = GameServer.Build(options, TimeProvider.System);
    await server.StartAsync();
    Console.WriteLine($"The server is open at {GameServer.AddressOf(server)}. Ctrl+C closes it.");
    foreach (string line in server.Services.GetRequiredService<Doors>().Invitations()) Console.WriteLine($"Friends type: {line}");
    await server.WaitForShutdownAsync();
    return 0;
}
catch (Exception error) when (error is FormatException or StoreException or IOException)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
