using System.Text.Json;

namespace Korvessa;

/// <summary>Fights a recorded battle again and compares it with the recording.</summary>
[Kind("replay")]
sealed class ReplayCommand : DataCommand
{
    public override string Help => "replays recordings: FILE ...";

    protected override int Run(string[] args, World world)
    {
        if (args.Length == 0) throw new CommandException("name the file of the recording: replay FILE");
        int differing = 0;
        foreach (string file in args)
        {
            var replay = new Simulation(Read(file));
            Console.WriteLine(Json.Write(replay.Run(world)));
            if (replay.Difference == "") continue;
            Console.WriteLine($"{file}: first difference: {replay.Difference}");
            differing++;
        }
        return differing == 0 ? 0 : 1;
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
