namespace Korvessa.Engine;

/// <summary>
/// The open screens of a world: who has the focus, what the pointer touches, and how all that looks. Nothing is
/// laid out or drawn until somebody looks or presses, so a world without a window pays nothing for it.
/// </summary>
public sealed partial class Interface : WorldPart
{
    internal readonly List<Screen> screens = [];
    readonly InterfaceDrawing drawing = new();
    readonly Pen pen;
    internal readonly Departures departures;
    readonly Font noFont = new();
    readonly Dictionary<string, Font> fonts = [];
    readonly Dictionary<string, Image?> pictures = [], smallIcons = [];
    Input input = null!;
    Control? focused, hovered, held, heldByKey;

    // The pointer.
    int holdingFinger;
    Vector2 pressedAt, draggedTo;
    bool isPulling, isForNobody;
    (Vector2 place, double time, int number, bool isTaken, Screen? screen) lastPress = (default, double.NegativeInfinity, 0, false, null);

    // Keys and gamepads.
    readonly List<Control> stops = [];
    (Control part, Control from)? visit;
    bool showsFocus;
    string heldWith = "";
    float walksFrom;
    Glide ring;
    Screen? ringed;

    TextField? written;

    // Lessons.
    string[]? lesson;
    bool leads;
    string? leadsTo;

    /// <summary>The number of the current layout: it grows whenever all controls are asked anew.</summary>
    internal int look;

    public InterfaceSkin skin = new();

    /// <summary>Turns a key of the text table into its words. A key without words shows itself.</summary>
    public Func<string, string?>? texts;

    /// <summary>The type face to use in place of another, for languages that need letters of their own.</summary>
    public readonly Dictionary<string, string> facesInstead = [];

    /// <summary>Called instead of the control's own action when the player presses what a lesson asks for.</summary>
    public Action? insteadOfAsked;

    /// <summary>Names a sound that should be heard: "focus", "press", "refused" or the cue of the pressed control's style.</summary>
    public event Action<string>? Cued;

    public Interface() => (pen, departures) = (new Pen(this), new Departures(this));

    /// <summary>How many pixels a unit has.</summary>
    public float Scale => drawing.scale;

    /// <summary>The window's size in units.</summary>
    public Vector2 Size => drawing.size;

    /// <summary>Counts the calls of <see cref="TextsChanged"/>, so that a control knows when its words are old.</summary>
    internal int TextsVersion { get; private set; }

    /// <summary>Makes all controls look up their words again, as after a change of language.</summary>
    public void TextsChanged() => TextsVersion++;

    public void Tell(string cue) => Cued.Tell(cue);

    internal void Add(Screen screen)
    {
        int place = screens.FindIndex(other => other.Layer > screen.Layer || screen.WaitsItsTurn && other.Layer == screen.Layer);
        screens.Insert(place < 0 ? screens.Count : place, screen);
        // Or letting the key go would press a button below the dialog.
        if (screen.IsDialog && heldByKey?.ScreenOrNull is { } holding && screens.IndexOf(holding) < screens.IndexOf(screen)) heldByKey = null;
        ListDialogs();
    }

    internal void Remove(Screen screen)
    {
        screens.Remove(screen);
        ListDialogs();
    }

    /// <summary>A dialog is answered by the actions of menus, whatever goes on below it.</summary>
    internal void ListDialogs()
    {
        var uppermost = screens.FindLast(static screen => screen is { IsDialog: true, IsClosing: false });
        input.IsInDialog = uppermost != null;
        uppermost?.ComeUp();
    }

    protected internal override void Opened()
    {
        input = World.Part<Input>();
        input.Acted += Act;
        input.Forgot += () => heldByKey = null;
        Resize(new(1280, 720));
    }

    void Resize(Vector2 window)
    {
        if (window.X < 1 || window.Y < 1) return; // minimised
        drawing.scale = Math.Min(window.X / 1280, window.Y / 720);
        drawing.size = window / drawing.scale;
    }

    /// <summary>Lists everything that the window has to draw. If that fails, what was seen last stays, and the game goes on.</summary>
    /// <param name="window">Its size in pixels.</param>
    public InterfaceDrawing Draw(Vector2 window)
    {
        try { Renew(window); }
        catch (Exception error) { Log.Fault("the interface can't be drawn", error); }
        return drawing;
    }

    void Renew(Vector2 window)
    {
        Resize(window);
        Look();
        hovered = At(input.MousePlace / Scale); // a screen may have moved under a resting mouse
        pen.Begin();
        double now = World.clock.RealTime;
        foreach (var screen in screens)
        {
            var before = pen.manner;
            pen.manner.opacity = screen.Presence(now);
            if (screen.Dims) pen.Surface(SurfaceStyle.Flat(skin.Dimming), new(0, 0, Size.X, Size.Y));
            screen.root.Draw(pen);
            pen.manner = before;
            pen.manner.layer = pen.highest + 1;
        }
        departures.Draw(pen.items, now);
        if (!pen.items.AsSpan().SequenceEqual(drawing.items.AsSpan()))
        {
            drawing.items.Clear();
            drawing.items.AddRange(pen.items);
            drawing.version++;
        }
        drawing.grain = Picture("interface,grain");
        DrawRing(now);
    }

    void DrawRing(double now)
    {
        drawing.restless.Clear();
        pen.Begin();
        // They lie above all else, and would shine through a cover that is still on its way out.
        foreach (var screen in screens)
            if (screen is { IsDialog: true, IsClosing: true }) pen.manner.opacity *= 1 - screen.Presence(now);
        PointAtAsked(now);
        RingFocused(now);
        drawing.restless.AddRange(pen.items);
    }

    void RingFocused(double now)
    {
        if (Focused is not { } control || !IsInSight(control)) return;
        var style = (control as Pressable)?.Style ?? skin.Knob;
        var place = RingedPlace(control);
        if (ringed != control.Screen) (ringed, ring) = (control.Screen, default);
        var at = ring.Towards(new(place.X, place.Y, place.Width, place.Height), 0.09f, now);
        float breath = 1 + 0.15f * MathF.Sin((float)(now % 1.6 / 1.6) * MathF.Tau);
        Surround(control, SurfaceStyle.Ring(style.RingRadius, style.RingGap, glow: 11 * breath), new(at.X, at.Y, at.Z, at.W));
    }

    /// <summary>Draws a surface around a control, which fades and moves as the control does.</summary>
    void Surround(Control control, SurfaceStyle style, Rect place, float share = 1)
    {
        var before = pen.manner;
        (pen.manner.opacity, pen.manner.shift) = (before.opacity * share * control.Seen.opacity, control.Seen.shift);
        pen.Surface(style, place);
        pen.manner = before;
    }

    /// <summary>The rectangle around which a control's focus ring is drawn. At the window's border it is smaller, so that the whole ring is seen.</summary>
    Rect RingedPlace(Control control)
    {
        const float Border = 7;
        return control.Place.Within(new Rect(0, 0, Size.X, Size.Y).Grown(-Border));
    }

    /// <summary>Asks all screens what they show now, and lays it out.</summary>
    internal void Look()
    {
        look++;
        foreach (var screen in screens)
        {
            screen.shown.Clear();
            screen.root.Join(null, screen, screen.shown);
            screen.root.Arrange(new(0, 0, Size.X, Size.Y));
        }
        KeepFocus();
    }

    /// <summary>The size at which text is really written: whole pixels, and never under 12, or 11 where it would be cut otherwise.</summary>
    public float TextSize(float size, int least = 12) => Math.Max(least, MathF.Round(size * Scale)) / Scale;

    /// <summary>A type face of the bundle "fonts". For a missing one stands that of plain text or, without any, an empty frame for each letter.</summary>
    public Font Font(string face)
    {
        face = facesInstead.GetValueOrDefault(face, face);
        if (fonts.TryGetValue(face, out var font)) return font;
        fonts[face] = noFont; // what plain text gets if its own face is missing
        return fonts[face] = Read<Font>("fonts", face) ?? Font(skin.Text.Face);
    }

    /// <summary>An icon by its name, or a picture of another bundle as "bundle,name"; null if there is none.</summary>
    /// <param name="height">In units. Below 30 pixels icons have a bolder cut, "name.small".</param>
    public Image? Picture(string name, float height = float.PositiveInfinity)
    {
        int comma = name.IndexOf(',');
        var known = comma < 0 && height * Scale < 30 ? smallIcons : pictures;
        if (known.TryGetValue(name, out var picture)) return picture;
        return known[name] = comma >= 0 ? Read<Image>(name[..comma], name[(comma + 1)..])
            : Read<Image>("icons", known == smallIcons ? name + ".small" : name);
    }

    T? Read<T>(string bundle, string asset) where T : Asset
    {
        try
        {
            if (World.bundles.Read(bundle, asset) is T found) return found;
            Log.Warning($"the interface finds no \"{asset}\" in the bundle \"{bundle}\"");
        }
        catch (IOException error) { Log.Once(LogLevel.Warning, error.Message); }
        return null;
    }

    internal List<TextSpan> Read(in Words words)
    {
        if (words.kind == Words.Kind.Rich) return Markup.Read(words.text, words.values, skin.Colors);
        if (words.kind == Words.Kind.Glyph) return [new TextSpan("", false, null, (Glyph)words.values[0].value)];
        return words.kind == Words.Kind.Key && texts?.Invoke(words.text) is { } text
            ? Markup.Read(text, words.values, skin.Colors)
            : [new TextSpan(words.text, false, null)];
    }

    internal Rect Snap(Rect place)
    {
        float x = Pixel(place.X), y = Pixel(place.Y), right = Pixel(place.Right), bottom = Pixel(place.Bottom);
        // The thinnest line has a pixel in every window.
        if (right == x && place.Width > 0) right++;
        if (bottom == y && place.Height > 0) bottom++;
        return new(x / Scale, y / Scale, (right - x) / Scale, (bottom - y) / Scale);

        float Pixel(float units) => MathF.Round(units * Scale, MidpointRounding.AwayFromZero);
    }
}
