using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>Gives memory back to the computer: what was needed only to load a scene, or for the one before.</summary>
sealed partial class Housekeeping(Textures textures)
{
    const double SecondsBetween = 10;

    // The C library's own numbers.
    const int LiesApartFrom = -3, GoesBackFrom = -1;

    /// <summary>After a scene has opened warriors still arrive, and the first turn begins.</summary>
    const int RoundsToSettle = 3;

    /// <summary>Pixels from which on a picture costs more than it is worth while nobody looks at it.</summary>
    const int Large = 1_000_000;

    Scene? scene;
    double nextAt;
    int round;

    public void AfterFrame(World world)
    {
        double now = world.clock.RealTime;
        if (scene != world.ActiveScene) (scene, round) = (world.ActiveScene, 0);
        else if (now < nextAt) return;
        // What the new scene needs it has asked for by the second time. Later a large picture that rests is a part of the kept interface.
        textures.DropUnused(round <= 1 ? 0 : Large);
        if (round <= RoundsToSettle) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive); // takes as long as a frame
        GiveBack();
        round++;
        nextAt = now + SecondsBetween;
    }

    /// <summary>
    /// Pictures and meshes go as soon as they are freed. Else Linux, once it has seen a large one go, lays the next among small
    /// things that stay. What a software driver needs for each frame is smaller, and quicker to have when it is kept.
    /// </summary>
    public static void Prepare()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            Set(LiesApartFrom, 512 << 10);
            Set(GoesBackFrom, 16 << 20);
        }
        catch (EntryPointNotFoundException) { } // some systems always do so
    }

    /// <summary>Linux keeps what was freed outside of .NET, unless somebody asks.</summary>
    static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { ReturnFreeMemory(keep: 0); }
        catch (EntryPointNotFoundException) { } // some systems keep nothing anyway
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Set(int what, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int ReturnFreeMemory(nuint keep);
}
