namespace Korvessa.Server;

/// <summary>Something that the operator does with the server's data, also while it runs: <c>./play serve NAME ...</c>.</summary>
abstract class OperatorCommand : Command
{
    /// <summary>Where the data are.</summary>
    internal virtual DataOptions Place { get; } = new();

    protected override object[] OptionOwners => [this, Place];

    /// <returns>One sentence about what was done.</returns>
    /// <exception cref="CommandException">There was nothing to do it with.</exception>
    internal abstract Task<string> Work();

    protected sealed override int Run()
    {
        try { Console.WriteLine(Work().GetAwaiter().GetResult()); }
        catch (Exception error) when (error is FormatException or StoreException or IOException or UnauthorizedAccessException)
        {
            throw new CommandException(error.Message);
        }
        return 0;
    }
}
