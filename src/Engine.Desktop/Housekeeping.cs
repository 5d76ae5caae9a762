using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>Gives back to the computer what was needed only to load a scene. It takes as long as a frame.</summary>
sealed partial class Housekeeping
{
    /// <summary>Warriors and what they carry still arrive after their scene has opened.</summary>
    const int FramesToSettle = 300;

    Scene? scene;
    int frames;

    public void AfterFrame(World world)
    {
        if (scene != world.ActiveScene) (scene, frames) = (world.ActiveScene, 0);
        if (frames++ is not (0 or FramesToSettle)) return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        if (!OperatingSystem.IsLinux()) return;
        try { ReturnFreeMemory(keep: 0); }
        catch (EntryPointNotFoundException) { } // some systems keep nothing anyway
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int ReturnFreeMemory(nuint keep);
}
