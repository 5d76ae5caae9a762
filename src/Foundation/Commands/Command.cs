namespace Korvessa;

/// <summary>
/// Something that a program does: <c>./play simulate --seed 7</c>. A new one is one new class, marked with its name; what can
/// be typed behind that are its fields marked with <see cref="OptionAttribute"/>. The one marked "" runs if none is named.
/// </summary>
public abstract class Command
{
    const int Misunderstood = 2;

    /// <summary>One line for the list of commands.</summary>
    public abstract string Help { get; }

    /// <summary>Whose fields are set by what was typed.</summary>
    protected virtual object[] OptionOwners => [this];

    /// <returns>How the program ends: with 0 if all went well.</returns>
    /// <exception cref="CommandException">It can't be done.</exception>
    protected abstract int Run();

    /// <summary>The whole program: runs the command that was typed.</summary>
    public static int RunNamed(string[] args)
    {
        if (args is ["help", ..]) args = [.. args[1..], "--help"];
        string name = args is [[not '-', ..] word, ..] ? word : "";
        if (Kinds.Make<Command>(name) is { } command) return command.Run(name == "" ? args : args[1..]);
        return Refuse($"There is no command \"{name}\". \"help\" tells all there are.");
    }

    static IEnumerable<(string name, string help)> Named() =>
        Kinds.Names<Command>().Where(name => name != "").Select(name => (name, Kinds.Make<Command>(name)!.Help));

    /// <summary>Runs this one, and tells in one sentence what is wrong with what was typed.</summary>
    public int Run(string[] args)
    {
        var options = new Options(OptionOwners);
        if (args.Contains("-h") || args.Contains("--help")) return Describe(options);
        if (args.Contains("--version"))
        {
            Console.WriteLine($"Korvessa {VersionText.GetVersionString()}");
            return 0;
        }
        try { options.Read(args); }
        catch (FormatException error) { return Refuse(error.Message); }
        try { return Run(); }
        catch (CommandException error) { return Refuse(error.Message); }
    }

    int Describe(Options options)
    {
        Console.WriteLine(Help);
        Write(options.Help);
        if (Kinds.Find<Command>("") != GetType()) return 0;
        Console.WriteLine("Commands, each with a -h of its own:");
        Write(Named());
        return 0;
    }

    static void Write(IEnumerable<(string left, string right)> table)
    {
        int width = table.Select(row => row.left.Length).DefaultIfEmpty().Max();
        foreach (var (left, right) in table) Console.WriteLine($"  {left.PadRight(width)}  {right}");
    }

    static int Refuse(string why)
    {
        Console.Error.WriteLine(why);
        return Misunderstood;
    }
}

/// <summary>What was typed can't be understood or done; the message says why.</summary>
public sealed class CommandException(string message) : FormatException(message);
