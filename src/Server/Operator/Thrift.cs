using System.Runtime.InteropServices;

namespace Korvessa.Server;

/// <summary>
/// What native code frees is kept for later. On Linux each thread may keep some megabytes of its own, and with many processors there are
/// many threads: so they share a few stores, or a large computer would hold far more than a small one.
/// </summary>
static class Thrift
{
    const int MostStores = -8;

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int Set(int option, int value);

    internal static void Begin()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { Set(MostStores, 8); }
        catch (EntryPointNotFoundException) { } // some systems keep nothing anyway
    }
}
