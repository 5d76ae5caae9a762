using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>Gives back to the computer what was needed only to load a scene, or for the one before. It takes as long as a frame.</summary>
sealed partial class Housekeeping(Textures textures)
{
    /// <summary>Warriors and what they carry still arrive after their scene has opened.</summary>
    const double SecondsToSettle = 10;

    Scene? scene;
    double settledAt;

    public void AfterFrame(World world)
    {
        double now = world.clock.RealTime;
        if (scene != world.ActiveScene) (scene, settledAt) = (world.ActiveScene, now + SecondsToSettle);
        else if (now >= settledAt) settledAt = double.PositiveInfinity;
        else return;
        textures.DropUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        GiveBack();
    }

    /// <summary>What was freed outside of .NET goes back too. Linux keeps it otherwise.</summary>
    public static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { ReturnFreeMemory(keep: 0); }
        catch (EntryPointNotFoundException) { } // some systems keep nothing anyway
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int ReturnFreeMemory(nuint keep);
}
