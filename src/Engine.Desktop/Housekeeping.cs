using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>Gives memory back to the computer: what was needed only to load a scene, or for the one before.</summary>
sealed partial class Housekeeping(Textures textures)
{
    const double SecondsBetween = 10;

    Scene? scene;
    double nextAt;

    /// <summary>Warriors and what they carry still arrive after their scene has opened, so it is tidied twice.</summary>
    bool isSettling;

    public void AfterFrame(World world)
    {
        double now = world.clock.RealTime;
        bool isNew = scene != world.ActiveScene;
        if (!isNew && now < nextAt) return;
        if (isNew || isSettling)
        {
            textures.DropUnused();
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive); // takes as long as a frame
        }
        GiveBack();
        (scene, isSettling, nextAt) = (world.ActiveScene, isNew, now + SecondsBetween);
    }

    /// <summary>Linux keeps what was freed outside of .NET, unless somebody asks.</summary>
    static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { ReturnFreeMemory(keep: 0); }
        catch (EntryPointNotFoundException) { } // some systems keep nothing anyway
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int ReturnFreeMemory(nuint keep);
}
