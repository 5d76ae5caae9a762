using System.Security.Cryptography;
using QN.Platform;
using QN.Tech;

namespace Korvessa;

/// <summary>Company for live matches: a player led by the computer, who looks for opponents on a server and needs no window.</summary>
[Kind("live")]
sealed class LiveCommand : DataCommand
{
    const double Frame = 0.05, SignInSeconds = 30;
    const int FramesToPart = 40;

    public override string Help => "plays live matches: --seed 7 --count 100 --size 8 --server friends.example";

    protected override int Run(string[] args, World world)
    {
        int count = Number(args, "count", 1, least: 1), fought = 0;
        try { ServerSettings.Use(ServerAddress.Read(Option(args, "server") ?? "127.0.0.1")); }
        catch (FormatException error) { throw new CommandException(error.Message); }
        world.clock.calendar = TimeProvider.System;
        GameSettings.Instance.Load();
        Finish(world, GameController.Instance.Init());
        SignIn(world);
        var company = new LiveCompany(Number(args, "seed", 1))
        {
            size = Number(args, "size", WarbandData.MaxWarriors, least: 1, most: WarbandData.MaxWarriors),
            patience = RandomNumberGenerator.GetInt32(1, 8), // or two would wait for each other
            fought = (report, _) =>
            {
                Console.WriteLine(Json.Write(report));
                fought++;
            },
        };
        world.Add(company);
        GameSocket.Begin();
        while (fought < count) Pass(world, company.IsBusy);
        for (int i = 0; i < FramesToPart; i++) Pass(world, isAlone: false); // the last that was done still has to reach the server
        return 0;
    }

    /// <summary>An opponent and a server have the time of everybody; while nobody is needed, it flies.</summary>
    static void Pass(World world, bool isAlone)
    {
        if (!isAlone) Task.Delay(TimeSpan.FromSeconds(Frame)).Wait();
        world.Step(Frame);
    }

    /// <summary>Each time with a new account, for nobody keeps what was won.</summary>
    static void SignIn(World world)
    {
        string name = $"company-{Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(8))}@example.org";
        string? answer = null;
        PortalPlatform.Instance.Register(name, Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)),
            (err, status) => answer = err != null ? $"no server answers at {ServerSettings.Address}" : status <= 0 ? $"the server refuses an account ({status})" : "");
        if (!world.RunUntil(() => answer != null, SignInSeconds) || answer != "") throw new CommandException(answer ?? "the server says nothing");
    }
}
