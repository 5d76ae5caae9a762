namespace Korvessa.Server;

/// <summary>Something that the operator does with the server's data, also while it runs: <c>./play serve NAME ...</c>.</summary>
abstract class OperatorCommand
{
    /// <summary>What is typed behind the name, and what that does.</summary>
    internal abstract (string values, string help) Help { get; }

    /// <returns>One sentence about what was done.</returns>
    internal abstract Task<string> Run(ServeOptions options, string[] values);

    /// <exception cref="FormatException">There is no such command, or it needs other values.</exception>
    internal static async Task<string> Run(string[] args)
    {
        int count = Array.FindIndex(args, arg => arg.StartsWith("--", StringComparison.Ordinal)) is var first and >= 0 ? first : args.Length;
        if (Kinds.Make<OperatorCommand>(args[0]) is not { } command) return string.Join('\n', Kinds.Names<OperatorCommand>().Select(Describe));
        int needed = command.Help.values.Split(' ').Count(value => !value.StartsWith('['));
        if (count - 1 < needed || count - 1 > command.Help.values.Split(' ').Length) throw new FormatException($"Type it as{Describe(args[0])}");
        return await command.Run(ServeOptions.Read(args.AsSpan(count)), args[1..count]);
    }

    static string Describe(string name)
    {
        var (values, help) = Kinds.Make<OperatorCommand>(name)!.Help;
        return $"  {$"./play serve {name} {values}",-46} {help}";
    }
}
