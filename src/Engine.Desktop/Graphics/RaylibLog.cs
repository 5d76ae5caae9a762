using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Brings what the graphics library has to say into our own log.</summary>
static unsafe class RaylibLog
{
    public static void Listen() => Raylib.SetTraceLogCallback(&Hear);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* format, sbyte* values)
    {
        string text = Logging.GetLogMessage((nint)format, (nint)values);
        if (level >= (int)TraceLogLevel.Error) Log.Error(text);
        else Log.Warning(text);
        if (text.StartsWith("GLFW: Failed to initialize", StringComparison.Ordinal) || IsLackOfDriver(text)) GiveUp();
    }

    // The numbers by which the window's maker says that there is no OpenGL, none so new, or none for such a window.
    static bool IsLackOfDriver(string text) => !Raylib.IsWindowReady()
        && (text.StartsWith("GLFW: Error: 65542") || text.StartsWith("GLFW: Error: 65543") || text.StartsWith("GLFW: Error: 65545"));

    // Without a window the library goes on all the same and crashes a moment later.
    static void GiveUp()
    {
        Log.Error("No window can be opened: the system has no screen to show it on, or no graphics driver with OpenGL 3.3.");
        Environment.Exit(1);
    }
}
