using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Korvessa.Engine.Desktop;

/// <summary>
/// What mouse buttons did, each where the mouse was then. The library tells only which are held when it looks, and where the mouse
/// is by then: a tap on a touchpad is often over, and a quick hand on its way to the next button. On Linux all of it is found
/// among the events that wait for the library; elsewhere nothing is, and what it tells has to do.
/// </summary>
static unsafe partial class QuickClicks
{
    const int ButtonPress = 4, ButtonRelease = 5, Most = 32;

    /// <param name="Button">By the X server's number.</param>
    internal readonly record struct Turn(int Button, bool IsDown, Vector2 Place);

    // The members that matter of an event of the X library, on machines of 64 bits.
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int type;
        [FieldOffset(64)] public int x;
        [FieldOffset(68)] public int y;
        [FieldOffset(84)] public int button;
    }

    struct Notes
    {
        public Turn* turns;
        public int count;
    }

    /// <summary>Adds what has happened since the library last looked.</summary>
    public static void Find(List<Turn> found)
    {
        if (!OperatingSystem.IsLinux() || CurrentDisplay() is var display && display == 0) return;
        Event unused;
        var turns = stackalloc Turn[Most];
        var notes = new Notes { turns = turns };
        CheckEvents(display, &unused, &Note, &notes);
        found.AddRange(new ReadOnlySpan<Turn>(turns, notes.count));
    }

    // "No" to every event leaves them all where they are.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Note(nint display, Event* waiting, Notes* notes)
    {
        if (waiting->type is ButtonPress or ButtonRelease && notes->count < Most)
            notes->turns[notes->count++] = new(waiting->button, waiting->type == ButtonPress, new(waiting->x, waiting->y));
        return 0;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint CurrentDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XCheckIfEvent")]
    private static partial int CheckEvents(nint display, Event* found, delegate* unmanaged[Cdecl]<nint, Event*, Notes*, int> wanted, Notes* argument);
}
