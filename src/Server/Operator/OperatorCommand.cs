using System.Data.Common;

namespace Korvessa.Server;

/// <summary>Something that the operator does with the server's data, also while it runs: <c>./play serve NAME ...</c>.</summary>
abstract class OperatorCommand : Command
{
    const int NoRoom = 28, NoRoomOnWindows = unchecked((int)0x80070070);

    /// <summary>Where the data are.</summary>
    internal virtual DataOptions Place { get; } = new();

    protected override object[] OptionOwners => [this, Place];

    /// <returns>One sentence about what was done.</returns>
    /// <exception cref="CommandException">There was nothing to do it with.</exception>
    internal abstract Task<string> Work();

    protected sealed override int Run()
    {
        try { Console.WriteLine(Work().GetAwaiter().GetResult()); }
        catch (Exception error) when (error is FormatException or StoreException or DbException or IOException or UnauthorizedAccessException)
        {
            throw new CommandException(AdviceFor(error) is not "" and var advice ? $"{error.Message.TrimEnd('.')}. {advice}" : error.Message);
        }
        return 0;
    }

    static string AdviceFor(Exception error) => error switch
    {
        UnauthorizedAccessException => "Type this as the user to whom it belongs.",
        IOException { HResult: NoRoom or NoRoomOnWindows } => "Make room there, and try again.",
        _ => "",
    };
}
