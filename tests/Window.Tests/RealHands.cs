using System.Runtime.InteropServices;

namespace Korvessa.Tests;

/// <summary>Sends real key and mouse events to a window of the X server, as a player's hands would.</summary>
sealed unsafe partial class RealHands : IDisposable
{
    const int KeyPress = 2, KeyRelease = 3, ButtonPress = 4, ButtonRelease = 5, MotionNotify = 6, ClientMessage = 33;

    // The event as the X library lays it out on machines of 64 bits; keys, buttons and motion share it.
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int type;
        [FieldOffset(16)] public int sentByOthers;
        [FieldOffset(24)] public nint display;
        [FieldOffset(32)] public nint window;
        [FieldOffset(40)] public nint root;
        // What a window manager has to say.
        [FieldOffset(40)] public nint topic;
        [FieldOffset(48)] public int format;
        [FieldOffset(56)] public nint message;
        [FieldOffset(64)] public int x;
        [FieldOffset(68)] public int y;
        [FieldOffset(84)] public uint button;
        [FieldOffset(88)] public int isSameScreen;
    }

    readonly nint display = XOpenDisplay(0), root, window;

    public RealHands(string title)
    {
        Assert.That(display, Is.Not.Zero, "there is no X server to type on");
        root = XDefaultRootWindow(display);
        window = Find(root, title);
        Assert.That(window, Is.Not.Zero, $"no window is called {title}");
    }

    nint Find(nint parent, string title)
    {
        if (XFetchName(display, parent, out nint name) != 0 && Marshal.PtrToStringUTF8(name) == title) return parent;
        if (XQueryTree(display, parent, out _, out _, out nint* children, out uint count) == 0) return 0;
        for (uint i = 0; i < count; i++)
            if (Find(children[i], title) is var found && found != 0) return found;
        return 0;
    }

    /// <param name="symbol">The X server's number for the key.</param>
    public void Strike(nuint symbol, Action meanwhile)
    {
        Hold(symbol, true);
        meanwhile();
        Hold(symbol, false);
        meanwhile();
    }

    public void Hold(nuint symbol, bool isDown) =>
        Send(isDown ? KeyPress : KeyRelease, isDown ? 1 : 2, 0, 0, XKeysymToKeycode(display, symbol));

    public void Click(int x, int y, Action meanwhile)
    {
        Send(MotionNotify, 1 << 6, x, y, 0);
        meanwhile();
        Send(ButtonPress, 1 << 2, x, y, 1);
        meanwhile();
        Send(ButtonRelease, 1 << 3, x, y, 1);
        meanwhile();
    }

    public void Move(int x, int y) => Send(MotionNotify, 1 << 6, x, y, 0);

    /// <summary>Holds the button down on the way to the right.</summary>
    public void Pull(int x, int y, int by, Action meanwhile)
    {
        const int Step = 10, Held = 1 << 8;
        Send(MotionNotify, 1 << 6, x, y, 0);
        meanwhile();
        Send(ButtonPress, 1 << 2, x, y, 1);
        meanwhile();
        for (int way = Step; way <= by; way += Step)
        {
            Send(MotionNotify, 1 << 6 | Held, x + way, y, 0);
            meanwhile();
        }
        Send(ButtonRelease, 1 << 3, x + by, y, 1);
        meanwhile();
    }

    /// <summary>Turns the wheel up by one notch, which the X server tells as a press of the fourth button.</summary>
    public void TurnWheel(int x, int y)
    {
        Send(ButtonPress, 1 << 2, x, y, 4);
        Send(ButtonRelease, 1 << 3, x, y, 4);
    }

    /// <summary>Presses the button in the window's frame that closes it.</summary>
    public void Close()
    {
        var sent = new Event
        {
            type = ClientMessage, display = display, window = window,
            topic = XInternAtom(display, "WM_PROTOCOLS", 0), format = 32, message = XInternAtom(display, "WM_DELETE_WINDOW", 0),
        };
        Assert.That(XSendEvent(display, window, 0, 0, &sent), Is.Not.Zero);
        XSync(display, 0);
    }

    void Send(int type, nint mask, int x, int y, uint button)
    {
        var sent = new Event { type = type, display = display, window = window, root = root, x = x, y = y, button = button, isSameScreen = 1 };
        Assert.That(XSendEvent(display, window, 1, mask, &sent), Is.Not.Zero);
        XSync(display, 0);
    }

    public void Dispose() => XCloseDisplay(display);

    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial int XCloseDisplay(nint display);
    [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport("libX11.so.6")] private static partial int XFetchName(nint display, nint window, out nint name);
    [LibraryImport("libX11.so.6")] private static partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out uint count);
    [LibraryImport("libX11.so.6")] private static partial uint XKeysymToKeycode(nint display, nuint symbol);
    [LibraryImport("libX11.so.6")] private static partial int XSendEvent(nint display, nint window, int propagate, nint mask, Event* sent);
    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)] private static partial nint XInternAtom(nint display, string name, int onlyIfThere);
    [LibraryImport("libX11.so.6")] private static partial int XSync(nint display, int discard);
}
