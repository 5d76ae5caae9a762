namespace Korvessa;

/// <summary>
/// Something that the program does instead of opening its first page: <c>./play NAME</c>. A new one is one new class,
/// marked with its name.
/// </summary>
public abstract class Command
{
    /// <summary>One line for the list of commands. Options that it doesn't show are refused.</summary>
    public abstract string Help { get; }

    /// <param name="args">What was written after the name.</param>
    /// <returns>0 if all went well.</returns>
    public abstract int Run(string[] args);

    /// <summary>The value written behind <c>--name</c>.</summary>
    protected static string? Option(string[] args, string name)
    {
        int place = Array.IndexOf(args, "--" + name);
        return place >= 0 && place + 1 < args.Length ? args[place + 1] : null;
    }

    /// <exception cref="CommandException">The value is no whole number within these bounds.</exception>
    protected static int Number(string[] args, string name, int otherwise, int least = int.MinValue, int most = int.MaxValue)
    {
        if (Option(args, name) is not { } text) return otherwise;
        return int.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out int number) && number >= least && number <= most
            ? number : throw new CommandException($"--{name} has to be a whole number from {least} to {most}, not \"{text}\"");
    }

    /// <summary>Runs the command of this name. Faults of whoever typed it are told in one sentence.</summary>
    public static int Run(string name, string[] args)
    {
        if (Kinds.Make<Command>(name) is not { } command)
        {
            if (name != "help") Console.Error.WriteLine($"There is no command \"{name}\".");
            foreach (string known in Kinds.Names<Command>()) Console.WriteLine($"  {known,-10} {Kinds.Make<Command>(known)!.Help}");
            return name == "help" ? 0 : 2;
        }
        if (Array.Find(args, arg => arg.StartsWith("--", StringComparison.Ordinal) && !command.Help.Contains(arg + " ")) is { } unknown)
        {
            Console.Error.WriteLine($"\"{name}\" knows no {unknown}. It {command.Help}");
            return 2;
        }
        try { return command.Run(args); }
        catch (CommandException error)
        {
            Console.Error.WriteLine(error.Message);
            return 2;
        }
    }
}

public sealed class CommandException(string message) : Exception(message);
