using System.Runtime.InteropServices;

namespace Korvessa.Server;

/// <summary>
/// Whatever the program no longer needs goes back to the computer at once. On Linux each thread may keep some megabytes for later, and
/// with many processors there are many threads.
/// </summary>
static class Thrift
{
    const int TrimThreshold = -1, MostKept = 128 << 10;

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int Set(int option, int value);

    internal static void Begin()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { Set(TrimThreshold, MostKept); }
        catch (EntryPointNotFoundException) { } // some systems keep nothing anyway
    }
}
