using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>The black window that Windows opens beside a program which wasn't started from one.</summary>
public static partial class OwnConsole
{
    /// <summary>Closes it, unless somebody else is in it: then it is the player's own, and he reads there.</summary>
    public static void Leave()
    {
        if (!OperatingSystem.IsWindows() || CountPrograms(out _, 1) != 1) return;
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        Free();
    }

    [LibraryImport("kernel32", EntryPoint = "GetConsoleProcessList")]
    private static partial uint CountPrograms(out uint first, uint room);

    [LibraryImport("kernel32", EntryPoint = "FreeConsole")]
    private static partial int Free();
}
