using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>The program that puts a frame with a title round each window. On a virtual screen there is none.</summary>
static partial class WindowManager
{
    internal static bool Exists =>
        !OperatingSystem.IsLinux() || CurrentDisplay() is var display && display != 0 && OwnerOf(display, Find(display, "WM_S0", false)) != 0;

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint CurrentDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Find(nint display, string name, [MarshalAs(UnmanagedType.Bool)] bool onlyIfKnown);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetSelectionOwner")]
    private static partial nint OwnerOf(nint display, nint selection);
}
