using System.Security.Cryptography;
using QN.Platform;
using QN.Tech;

namespace Korvessa;

/// <summary>Company for live battles: a player led by the computer, who looks for opponents on a server and needs no window.</summary>
[Kind("live")]
sealed class LiveCommand : DataCommand, IOptions
{
    const double Frame = 0.05, SignInSeconds = 60, SecondsToTell = 3;
    const int FramesToAskAgain = 20, FramesToPart = 40, FramesToTell = 200, FramesToTellAgain = 1200;

    [Option("--server friends.example", "where to look for opponents, else on this computer")]
    public string server = "127.0.0.1";

    [Option("--count 100", "how many matches", least: 1)]
    public int count = 1;

    [Option("--seed 7", "the first warband's number, which always gives the same people")]
    public int seed = 1;

    [Option("--size 8", "how many fight for it", least: 1, most: WarbandData.MaxWarriors)]
    public int size = WarbandData.MaxWarriors;

    public override string Help => "is company for live battles: a player led by the computer";

    public void Check()
    {
        OpenSsl.Check();
        ServerAddress.Read(server);
    }

    protected override int Run(World world)
    {
        ServerSettings.Use(ServerAddress.Read(server));
        world.clock.calendar = TimeProvider.System;
        GameSettings.Instance.Load();
        Finish(world, GameController.Instance.Init());
        world.waitsForOutside = false; // or it would stand still as long as the server is silent, and tell nobody
        SignIn(world);
        world.waitsForOutside = true;
        var reports = new Queue<BattleReport>();
        var company = new LiveCompany(seed)
        {
            size = size,
            patience = RandomNumberGenerator.GetInt32(1, 8), // or two would wait for each other
            fought = (report, _) => reports.Enqueue(report),
        };
        world.Add(company);
        GameSocket.Begin();
        for (int fought = 0, idle = 0; fought < count; idle = company.IsFighting ? 0 : idle + 1)
        {
            Pass(world, company.IsBusy);
            for (; reports.TryDequeue(out var report); fought++) Console.WriteLine(Json.Write(report));
            if (idle % FramesToTellAgain == FramesToTell) Console.Error.WriteLine($"Still looks for an opponent at {ServerSettings.Address}.");
        }
        for (int i = 0; i < FramesToPart; i++) Pass(world, isAlone: false); // the last that was done still has to reach the server
        return 0;
    }

    /// <summary>An opponent and a server have the time of everybody; while nobody is needed, it flies.</summary>
    static void Pass(World world, bool isAlone)
    {
        if (!isAlone) Task.Delay(TimeSpan.FromSeconds(Frame)).Wait();
        world.Step(Frame);
    }

    /// <summary>Each time with a new account, for nobody keeps what was won. The server may only just be opening, or have much to do.</summary>
    static void SignIn(World world)
    {
        string name = $"company-{Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(8))}@example.org";
        string password = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        double start = world.clock.RealTime;
        bool isTold = false;
        while (true)
        {
            (ApiError? err, int status)? answer = null;
            PortalPlatform.Instance.Register(name, password, (err, status) => answer = (err, status));
            while (answer == null) Wait();
            var (err, status) = answer.Value;
            if (err == null && status > 0) return;
            if (err is not { code: ApiError.NoConnection or >= 500 })
                throw new CommandException($"the server refuses an account ({err?.message ?? $"{status}"})");
            if (world.clock.RealTime > start + SignInSeconds) throw new CommandException($"no server answers at {ServerSettings.Address}");
            for (int i = 0; i < FramesToAskAgain; i++) Wait();
        }

        void Wait()
        {
            Pass(world, isAlone: false);
            if (isTold || world.clock.RealTime < start + SecondsToTell) return;
            isTold = true;
            Console.Error.WriteLine($"Waits for the server at {ServerSettings.Address}.");
        }
    }
}
