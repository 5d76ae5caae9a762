using System.Text.Json;
using Korvessa.Engine.Desktop;

namespace Korvessa;

/// <summary>Fights a recorded battle again, as fast as possible or to be watched, and compares it with the recording.</summary>
[Kind("replay")]
sealed class ReplayCommand : DataCommand
{
    const double SecondsAfterEnd = 3;

    [Option("FILE ...", "recordings, such as \"simulate --record\" keeps")]
    public string[] files = [];

    [Option("--show", "lets you watch them")]
    public bool isShown = false;

    public override string Help => "fights recorded battles again, and tells whether all went as recorded";

    protected override bool MayOpenWindow => isShown;

    protected override int Run(World world)
    {
        using var window = isShown ? BattleCommand.OpenWindow(world) : null;
        bool isWell = true;
        foreach (string file in files)
        {
            var recording = Read(file);
            var replay = new Simulation(recording);
            Console.WriteLine(Json.Write(window == null ? replay.Run(world) : Show(world, window, replay)));
            if (world.Part<Application>().wantsToQuit || !replay.Battle.Exists()) break; // whoever leaves it knows that the rest is missing
            foreach (string fault in Explain([.. replay.Faults], recording))
            {
                Console.Error.WriteLine($"{file}: {fault}");
                isWell = false;
            }
        }
        return isWell ? 0 : 1;
    }

    /// <summary>What differs by other rules is no fault of the recording.</summary>
    static string[] Explain(string[] faults, MatchRecord recording) => faults.Length == 0 || recording.rules == RulesVersion.Current
        ? faults : ["this battle was fought by other rules than those of today, so it can't go as recorded"];

    static BattleReport Show(World world, Window window, Simulation replay)
    {
        // Whoever closes the window while the battle loads has to wait for its first turn.
        replay.show = () => window.Frame(world) || BattleController.CurrentOrNull?.GetState() is not (GameState.Playing or GameState.GameOver);
        var report = replay.Run(world);
        for (double end = world.clock.RealTime + SecondsAfterEnd; world.clock.RealTime < end && window.Frame(world);) { }
        return report;
    }

    static MatchRecord Read(string file)
    {
        try
        {
            var record = Json.Read<MatchRecord>(File.ReadAllText(file));
            return record.FindFault() is { } fault ? throw new CommandException($"{file} can't be played: {fault}") : record;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            throw new CommandException($"{file} can't be read as a recording: {error.Message}");
        }
    }
}
