using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>What the graphics library underneath can do and Raylib-cs does not hand on.</summary>
static unsafe partial class Driver
{
    const int RendererName = 0x1F01, DepthBuffer = 0x100;
    const uint ReadFrom = 0x8CA8, DrawInto = 0x8CA9;

    /// <summary>What draws; empty if it doesn't tell.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>Whether the processor draws, for want of a graphics card.</summary>
    public static bool IsSoftware { get; private set; }

    public static void Ask()
    {
        try { Name = Marshal.PtrToStringUTF8(NameOf(RendererName)) ?? ""; }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Warning($"the graphics card does not tell its name: {error.Message}");
        }
        string[] software = ["llvmpipe", "softpipe", "SwiftShader", "Software Rasterizer", "GDI Generic"];
        IsSoftware = software.Any(name => Name.Contains(name, StringComparison.OrdinalIgnoreCase));
    }

    static nint NameOf(int what) =>
        OperatingSystem.IsWindows() ? NameOnWindows(what) : OperatingSystem.IsMacOS() ? NameOnMac(what) : NameOnLinux(what);

    /// <summary>
    /// Software drivers start to fill pixels when they are told to. Told now and then, the other cores fill what was
    /// handed over while this one prepares the rest.
    /// </summary>
    public static void StartFilling()
    {
        if (IsSoftware && OperatingSystem.IsLinux()) Flush();
    }

    /// <summary>Copies the depths of a rectangle to the same place of another target.</summary>
    public static void CopyDepth(Target from, Target to, Area area)
    {
        Rlgl.BindFramebuffer(ReadFrom, from.Id);
        Rlgl.BindFramebuffer(DrawInto, to.Id);
        Copy(area.X, area.Y, area.X + area.Width, area.Y + area.Height, area.X, area.Y, area.X + area.Width, area.Y + area.Height, DepthBuffer);
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glFlush")]
    private static partial void Flush();

    [LibraryImport("libGL.so.1", EntryPoint = "glGetString")]
    private static partial nint NameOnLinux(int name);

    [LibraryImport("opengl32", EntryPoint = "glGetString")]
    private static partial nint NameOnWindows(int name);

    [LibraryImport("/System/Library/Frameworks/OpenGL.framework/OpenGL", EntryPoint = "glGetString")]
    private static partial nint NameOnMac(int name);

    // Raylib-cs knows this one without its nine numbers.
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void Copy(int fromX, int fromY, int fromRight, int fromTop, int toX, int toY, int toRight, int toTop, int what);
}
