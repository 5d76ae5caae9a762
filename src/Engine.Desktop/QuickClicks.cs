using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>
/// Clicks that are over before the library looks at the mouse, as taps on a touchpad often are: it tells only what is
/// still held by then. On Linux they are found among the events that wait for it.
/// </summary>
static unsafe partial class QuickClicks
{
    const int ButtonPress = 4;

    // The two members that matter of an event of the X library, on machines of 64 bits.
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int type;
        [FieldOffset(84)] public int button;
    }

    /// <summary>A bit for each mouse button, by the X server's number, that was pressed since the library last looked.</summary>
    public static int Find()
    {
        int pressed = 0;
        if (!OperatingSystem.IsLinux() || CurrentDisplay() is var display && display == 0) return pressed;
        Event unused;
        CheckEvents(display, &unused, &Note, &pressed);
        return pressed;
    }

    // "No" to every event leaves them all where they are.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Note(nint display, Event* waiting, int* pressed)
    {
        if (waiting->type == ButtonPress) *pressed |= 1 << waiting->button;
        return 0;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint CurrentDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XCheckIfEvent")]
    private static partial int CheckEvents(nint display, Event* found, delegate* unmanaged[Cdecl]<nint, Event*, int*, int> wanted, int* argument);
}
