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
        bool isWell = true;
        foreach (string file in args)
        {
            var replay = new Simulation(Read(file));
            Console.WriteLine(Json.Write(replay.Run(world)));
            foreach (string fault in replay.Faults)
            {
                Console.WriteLine($"{file}: {fault}");
                isWell = false;
            }
        }
        return isWell ? 0 : 1;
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
