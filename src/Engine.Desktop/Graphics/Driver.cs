using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>What the graphics library underneath can do and Raylib-cs does not hand on.</summary>
static unsafe partial class Driver
{
    // The graphics library's own numbers.
    const int RendererName = 0x1F01, FlatTexture = 0x0DE1, UnsignedByte = 0x1401, UnsignedShort = 0x1403;
    const int DepthBuffer = 0x100, Depths = 0x1902, DepthsOf16Bits = 0x81A5, ColourBuffer = 0x4000, Colours = 0x1908, ColoursOfScreens = 0x80E1;
    const int Extensions = 0x1F03, OursToRead = 0x9160, NeverChanges = 0x88E4;
    const uint ReadFrom = 0x8CA8, DrawInto = 0x8CA9, AllDone = 0x9117, StartNow = 1;

    /// <summary>Its name on Windows; <see cref="Find"/> knows the others.</summary>
    const string Library = "opengl32";

    /// <summary>Corners of triangles after which the other cores may begin with their share.</summary>
    public const int Handful = 24_000;

    /// <summary>How much a software driver may have before it.</summary>
    const int MostHandfuls = 3;

    static readonly Queue<nint> handfuls = new();
    static int waiting;

    /// <summary>What draws; empty if it doesn't tell.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>Whether the processor draws, for want of a graphics card.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>Whether it draws from our own memory, so that corners needn't lie there twice.</summary>
    public static bool ReadsOurs { get; private set; }

    static Driver() => NativeLibrary.SetDllImportResolver(typeof(Driver).Assembly, (name, _, _) => name == Library ? Find() : 0);

    static nint Find() => OperatingSystem.IsWindows() ? 0
        : NativeLibrary.Load(OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    public static void Ask()
    {
        handfuls.Clear(); // they went with the last window
        try { Name = Marshal.PtrToStringUTF8(Text(RendererName)) ?? ""; }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Warning($"the graphics card does not tell its name: {error.Message}");
        }
        string[] software = ["llvmpipe", "softpipe", "SwiftShader", "Software Rasterizer", "GDI Generic"];
        IsSoftware = software.Any(name => Name.Contains(name, StringComparison.OrdinalIgnoreCase));
        ReadsOurs = IsSoftware && OperatingSystem.IsLinux() && Can("GL_AMD_pinned_memory");
    }

    static bool Can(string extension)
    {
        for (uint i = 0; Text(Extensions, i) is not 0 and var name; i++)
            if (Marshal.PtrToStringUTF8(name) == extension) return true;
        return false;
    }

    /// <summary>Gives back what was needed only to compile shaders. One that is compiled later needs it again, and a little longer.</summary>
    public static void EndCompiling()
    {
        if (IsSoftware && OperatingSystem.IsLinux()) ReleaseCompiler();
    }

    /// <summary>
    /// Software drivers start to fill pixels when they are told to. Told now and then, the other cores fill what was
    /// handed over while this one prepares the rest. It may not run far ahead of them: such a driver keeps for good the
    /// memory of all that ever lay before it. Small handfuls lie in few places of the picture, where only few cores find work.
    /// </summary>
    /// <param name="corners">Of the triangles that were just handed over.</param>
    public static void AfterDrawing(int corners)
    {
        if (!IsSoftware || !OperatingSystem.IsLinux() || (waiting += corners) < Handful) return;
        waiting = 0;
        handfuls.Enqueue(StartFilling(AllDone, 0));
        if (handfuls.Count <= MostHandfuls) return;
        nint oldest = handfuls.Dequeue();
        Await(oldest, StartNow, ulong.MaxValue);
        Forget(oldest);
    }

    /// <summary>A buffer of corners that lie in our own memory, where they have to stay as they are for as long as it is there.</summary>
    public static uint LoadOurs(void* corners, int size)
    {
        uint buffer = Rlgl.LoadVertexBuffer(null, 0, false);
        Lend(OursToRead, buffer);
        Fill(OursToRead, size, corners, NeverChanges);
        Lend(OursToRead, 0);
        return buffer;
    }

    /// <summary>Copies the depths of a rectangle to the same place of another target.</summary>
    public static void CopyDepth(Target from, Target to, Area area)
    {
        Rlgl.BindFramebuffer(ReadFrom, from.Id);
        Rlgl.BindFramebuffer(DrawInto, to.Id);
        Copy(area.X, area.Y, area.X + area.Width, area.Y + area.Height, area.X, area.Y, area.X + area.Width, area.Y + area.Height, DepthBuffer);
    }

    /// <summary>Shows a picture in the window. What lies in memory as the window's own is merely copied there.</summary>
    public static void Show(Target picture, Area place)
    {
        Rlgl.BindFramebuffer(ReadFrom, picture.Id);
        Rlgl.BindFramebuffer(DrawInto, 0);
        Copy(0, 0, picture.Width, picture.Height, place.X, place.Y + place.Height, place.X + place.Width, place.Y, ColourBuffer);
    }

    /// <summary>A texture whose colours lie in memory as those of a window mostly do.</summary>
    public static uint LoadAsScreen(int width, int height)
    {
        uint texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        if (Name == "") return texture; // the driver is out of our reach
        Rlgl.EnableTexture(texture);
        Lay(FlatTexture, 0, Colours, width, height, 0, ColoursOfScreens, UnsignedByte, null);
        Rlgl.DisableTexture();
        return texture;
    }

    /// <summary>Depths in 16 bits, half of what others take: enough for shadows.</summary>
    public static uint LoadShadowMap(int width, int height)
    {
        uint texture = Rlgl.LoadTextureDepth(width, height, false);
        if (Name == "") return texture; // the driver is out of our reach
        Rlgl.EnableTexture(texture);
        Lay(FlatTexture, 0, DepthsOf16Bits, width, height, 0, Depths, UnsignedShort, null);
        Rlgl.DisableTexture();
        return texture;
    }

    [LibraryImport(Library, EntryPoint = "glGetString")]
    private static partial nint Text(int name);

    [LibraryImport(Library, EntryPoint = "glTexImage2D")]
    private static partial void Lay(int kind, int level, int format, int width, int height, int border, int given, int type, void* pixels);

    // The next seven are known by this name on Linux only.

    [LibraryImport(Library, EntryPoint = "glGetStringi")]
    private static partial nint Text(int names, uint which);

    [LibraryImport(Library, EntryPoint = "glBindBuffer")]
    private static partial void Lend(int use, uint buffer);

    [LibraryImport(Library, EntryPoint = "glBufferData")]
    private static partial void Fill(int use, nint size, void* data, int change);

    [LibraryImport(Library, EntryPoint = "glReleaseShaderCompiler")]
    private static partial void ReleaseCompiler();

    [LibraryImport(Library, EntryPoint = "glFenceSync")]
    private static partial nint StartFilling(uint until, uint options);

    [LibraryImport(Library, EntryPoint = "glClientWaitSync")]
    private static partial uint Await(nint fence, uint options, ulong nanoseconds);

    [LibraryImport(Library, EntryPoint = "glDeleteSync")]
    private static partial void Forget(nint fence);

    // Raylib-cs knows this one without its nine numbers.
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void Copy(int fromX, int fromY, int fromRight, int fromTop, int toX, int toY, int toRight, int toTop, int what);
}
