using System.Diagnostics;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>A window through which a player sees a world, and acts in it.</summary>
public sealed unsafe class Window : IDisposable
{
    const int Width = 1280, Height = 720;
    const double LongestStep = 0.1, StepWhilePutAway = 0.1, BetweenLooks = 0.004;

    readonly Textures textures = new();
    readonly PicturePainter painter;
    readonly InterfacePainter interfacePainter;
    readonly Loudspeaker loudspeaker = new();
    readonly Devices devices = new();
    readonly Housekeeping housekeeping;
    readonly Stopwatch watch = Stopwatch.StartNew();

    Window(uint[] grain)
    {
        painter = new(textures, grain);
        (interfacePainter, housekeeping) = (new(textures, painter.Copy), new(textures));
        Driver.EndCompiling();
    }

    /// <summary>By its own name.</summary>
    public string GraphicsCard => Driver.Name;

    /// <summary>Opens the window. Where there can be none the log says why, and the program ends.</summary>
    public static Window Open(string title)
    {
        Housekeeping.Prepare();
        var grain = Task.Run(Grain.Make);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        RaylibLog.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(Width, Height, title);
        SuitScreen();
        Raylib.SetExitKey(KeyboardKey.Null); // Escape belongs to the game
        Driver.Ask();
        return new Window(grain.Result);
    }

    // Two thirds of a large screen. A small one it fills, and made smaller there it still has its title on the screen.
    static void SuitScreen()
    {
        const float MostFramed = 0.9f; // of a side; the frame and the system's own bars need the rest
        int monitor = Raylib.GetCurrentMonitor();
        Vector2 screen = new(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor)), usual = new(Width, Height);
        bool isVirtual = Environment.GetEnvironmentVariable("KORVESSA_SCREEN") is { Length: > 0 }; // where nobody puts frames round windows
        var room = isVirtual ? screen : screen * MostFramed;
        var least = Vector2.Min(room, Display.Smallest);
        Raylib.SetWindowMinSize((int)least.X, (int)least.Y);
        var size = Vector2.Min(room, usual * Math.Max(1, MathF.Min(screen.X / Width, screen.Y / Height) * 2 / 3));
        if (size == usual || screen.X < 1) return;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        var corner = Raylib.GetMonitorPosition(monitor) + (screen - size) / 2;
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        if (size.X < Width || size.Y < Height) Raylib.MaximizeWindow();
    }

    /// <summary>Shows the world until it, or the player, wants to quit.</summary>
    public void Show(World world)
    {
        watch.Restart();
        while (Frame(world)) { }
        world.Part<Application>().ReportQuit();
    }

    /// <summary>Lets the time since the last frame pass in the world and draws it. False once it is to end.</summary>
    public bool Frame(World world)
    {
        double seconds = Math.Min(watch.Elapsed.TotalSeconds, LongestStep);
        watch.Restart();
        bool goesOn = Frame(world, seconds);
        AwaitNextFrame(world);
        return goesOn;
    }

    // Looks at the devices all the while: a tap on a touchpad may begin and end between two frames.
    void AwaitNextFrame(World world)
    {
        int limit = world.Part<Display>().frameLimit;
        // The graphics card waits for the screen; the processor would draw as many frames as it can.
        if (limit == 0 && Driver.IsSoftware) limit = 60;
        while (limit != 0 && 1.0 / limit - watch.Elapsed.TotalSeconds is > 0 and var left)
        {
            Listen(world);
            Raylib.WaitTime(Math.Min(left, BetweenLooks));
            devices.Look();
        }
    }

    void Listen(World world)
    {
        if (Raylib.WindowShouldClose()) world.Part<Application>().ReportCloseAsked();
        devices.Report(world.Part<Input>());
    }

    /// <summary>The same with a step of a length of one's own, for tests.</summary>
    public bool Frame(World world, double seconds)
    {
        var application = world.Part<Application>();
        bool isPutAway = Raylib.IsWindowMinimized() || Raylib.GetRenderWidth() < 1 || Raylib.GetRenderHeight() < 1;
        application.ReportFocus(Raylib.IsWindowFocused());
        application.ReportPause(isPutAway);
        Listen(world);
        loudspeaker.PlayFor(world);
        world.Part<Display>().isShown = true;
        Share(world.Part<Clipboard>());
        application.browser ??= Browser.Open;
        world.Step(seconds);
        if (isPutAway) Rest();
        else Draw(world);
        housekeeping.AfterFrame(world);
        return !application.wantsToQuit;
    }

    static void Share(Clipboard clipboard) =>
        (clipboard.read, clipboard.write) = (Raylib.GetClipboardText_, Raylib.SetClipboardText);

    // The world goes on, a little slower, so that it still answers other players.
    void Rest()
    {
        Raylib.WaitTime(StepWhilePutAway);
        devices.Look();
    }

    static void Apply(Display display)
    {
        if (display.isFullScreen != Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode)) Raylib.ToggleBorderlessWindowed();
        display.ReportSize(new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()));
    }

    void Draw(World world)
    {
        var display = world.Part<Display>();
        Apply(display);
        Raylib.BeginDrawing();
        var shots = world.Part<Sight>().Take();
        if (shots.Count == 0) Raylib.ClearBackground(Raylib_cs.Color.Black);
        painter.Draw(shots, display);
        interfacePainter.Draw(world.Part<Interface>().Draw(display.Size), display.Size);
        if (display.pictureFile is { } file)
        {
            display.pictureFile = null;
            Save(file);
        }
        // All that the library's own end of a frame does, but with our look at the devices.
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        devices.Look();
    }

    static void Save(string file)
    {
        Rlgl.DrawRenderBatchActive();
        var picture = Raylib.LoadImageFromScreen();
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) Directory.CreateDirectory(folder);
        if (!Raylib.ExportImage(picture, file)) Log.Error($"the window's picture can't be saved as {file}");
        Raylib.UnloadImage(picture);
    }

    public void Dispose()
    {
        painter.Dispose();
        interfacePainter.Dispose();
        loudspeaker.Dispose();
        textures.Dispose();
        Raylib.CloseWindow();
    }
}
