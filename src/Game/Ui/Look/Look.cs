using static Korvessa.Inks;

namespace Korvessa;

/// <summary>
/// Ink on parchment, parchment on dark oak, thin brass lines. Parchment carries things to read, oak things to press or
/// that frame others; one command at a time is of red wood.
/// </summary>
public static class Look
{
    /// <summary>How far the pages of the camp stretch in wide windows, and the margin on both sides.</summary>
    public const float CampWidth = 1460, CampMargin = 24;

    public static readonly PanelStyle
        Card = new(OnParchment(SurfaceStyle.Parchment()), new(16)),
        Panel = new(OnOak(SurfaceStyle.Oak()), new(22, 16)),
        EmptyPlace = new(new(SurfaceStyle.Oak(shadow: 10, light: 0.9f, nails: false), PaleSoft, PaleFaint), new(16)),
        Well = new(new(SurfaceStyle.Well(), PaleFaint, PaleFaint), new(8)),
        DialogFrame = new(OnOak(SurfaceStyle.Oak(shadow: 26)), new(14)),
        DialogSheet = new(OnParchment(SurfaceStyle.Parchment(shadow: 8)), new(36, 26, 36, 26));

    /// <summary>One of several rows on parchment that is the player's own.</summary>
    public static readonly PanelStyle Marked = new(new(SurfaceStyle.Flat(Brass.Faded(0.45f), 3), Ink, InkSoft));

    /// <summary>A thin line between groups: dark on parchment, brass on oak and over the scene.</summary>
    public static readonly PanelStyle
        InkRule = new(new(SurfaceStyle.Flat(Ink.Faded(0.5f)), Ink, InkSoft)),
        BrassRule = new(new(SurfaceStyle.Flat(Brass.Faded(0.45f)), Pale, PaleSoft));

    /// <summary>Darkness that comes from an edge of the screen, for text that lies straight on the scene; the pointer reaches through it.</summary>
    public static readonly PanelStyle
        ShadeFromLeft = Shade(SurfaceStyle.Shade(Night.Faded(0.92f), right: 0)),
        ShadeFromAbove = Shade(SurfaceStyle.Shade(Night.Faded(0.7f), bottom: 0)),
        ShadeFromBelow = Shade(SurfaceStyle.Shade(Night.Faded(0.84f), top: 0));

    /// <summary>Darkness without an edge, for text that lies straight on the scene.</summary>
    public static readonly PanelStyle Pool = new(new(SurfaceStyle.Pool(), Pale, PaleSoft), new(28, 14)) { IsSolid = false };

    static PanelStyle Shade(SurfaceStyle surface) => new(new(surface, Pale, PaleSoft)) { IsSolid = false };

    static Coat OnParchment(SurfaceStyle surface) => new(surface, Ink, InkSoft);
    static Coat OnOak(SurfaceStyle surface) => new(surface, Pale, PaleSoft);

    static readonly Coat disabledButton =
        new(SurfaceStyle.Button(light: 0.75f, line: 0.12f, shadow: 0), PaleFaint.Faded(0.55f), PaleFaint.Faded(0.55f));

    public static readonly ButtonStyle Plain = Wooden(red: false);

    /// <summary>The one main command of a screen, or the grave answer of a dialog.</summary>
    public static readonly ButtonStyle Main = Wooden(red: true) with { Cue = "main" };

    /// <summary>The button that leads to the page before.</summary>
    public static readonly ButtonStyle Back = Plain with { Cue = "back" };

    /// <summary>One below the other, as in the main menu.</summary>
    public static readonly ButtonStyle
        Listed = Plain with { IsListed = true, Text = new("title", 23) { Spacing = 0.5f, LineHeight = 1.1f } },
        MainListed = Main with { IsListed = true, Height = 66, Text = new("title", 27) { Spacing = 0.5f, LineHeight = 1.05f } };

    /// <summary>One of several tabs; the open one is of parchment.</summary>
    public static readonly ButtonStyle Tab = Plain with
    {
        Height = 46, Icon = 26, Chosen = OnParchment(SurfaceStyle.Parchment(shadow: 7, line: 0)),
    };

    /// <summary>One of several orders in a list, which becomes parchment when it is chosen.</summary>
    public static readonly ButtonStyle Order = Tab with
    {
        IsListed = true, Height = 66, Icon = 36, Text = new("strong", 18), Second = new("text", 15) { IsSoft = true },
    };

    /// <summary>A sheet that is chosen as a whole.</summary>
    public static readonly ButtonStyle CardButton = new()
    {
        Normal = OnParchment(SurfaceStyle.Parchment(shadow: 9, darker: 0.03f)),
        Hover = OnParchment(SurfaceStyle.Parchment(shadow: 16)),
        Pressed = OnParchment(SurfaceStyle.Parchment(shadow: 3, darker: 0.2f)) with { Sink = 1 },
        Disabled = new(SurfaceStyle.Oak(shadow: 6, light: 0.75f, line: 0.3f, nails: false), PaleFaint, PaleFaint),
        Chosen = OnParchment(SurfaceStyle.Parchment(shadow: 12)),
        Frame = new(SurfaceKind.Ring, Brass, new(4, 0, 2.5f, 0)), Padding = new(16), RingRadius = 4, RingGap = 2, Cue = "card",
    };

    /// <summary>An empty place that can be filled.</summary>
    public static readonly ButtonStyle EmptyCardButton = CardButton with
    {
        Normal = EmptyPlace.Coat,
        Hover = new(SurfaceStyle.Oak(shadow: 14, light: 1.25f, line: 1, nails: false), Pale, PaleSoft),
        Pressed = new(SurfaceStyle.Oak(shadow: 3, light: 0.8f, nails: false), PaleSoft, PaleFaint, Sink: 1),
    };

    /// <summary>A button without a look of its own: only what stands on it can be seen.</summary>
    public static readonly ButtonStyle Invisible = Bare(Letters.Body);

    static readonly ButtonStyle Switch = Bare(new TextStyle("text", 17));

    /// <summary>A switch that lies on parchment.</summary>
    public static readonly ButtonStyle InkSwitch = Switch with
    {
        Normal = new(null, Ink, InkSoft), Hover = new(null, Ink, Ink), Pressed = new(null, InkSoft, InkSoft),
        Disabled = new(null, InkSoft.Faded(0.5f), InkSoft.Faded(0.5f)),
    };

    /// <summary>A strip of parchment let into the wood, to be written on.</summary>
    static readonly ButtonStyle Field = new()
    {
        Normal = OnParchment(SurfaceStyle.Parchment(shadow: 0, line: 0, darker: 0.16f)),
        Hover = OnParchment(SurfaceStyle.Parchment(shadow: 0, line: 0, darker: 0.05f)),
        Pressed = OnParchment(SurfaceStyle.Parchment(shadow: 0, line: 0)),
        Chosen = OnParchment(SurfaceStyle.Parchment(shadow: 0, line: 0)),
        Disabled = new(SurfaceStyle.Well(), PaleFaint, PaleFaint),
        Text = new("text", 18), Second = new("italic", 17) { IsSoft = true }, Height = 46, Padding = new(14, 4), RingRadius = 4, RingGap = 2,
    };

    static readonly ButtonStyle DropDown = Plain with { Text = new("text", 18), Height = 46, Padding = new(18, 4) };

    /// <summary>One of many on a sheet of parchment, as in a list or below a drop-down.</summary>
    public static readonly ButtonStyle Row = new()
    {
        Normal = new(SurfaceStyle.Flat(Ink.Faded(0), 3), Ink, InkSoft),
        Hover = new(SurfaceStyle.Flat(Ink.Faded(0.1f), 3), Ink, InkSoft),
        Pressed = new(SurfaceStyle.Flat(Ink.Faded(0.2f), 3), Ink, InkSoft),
        Chosen = new(SurfaceStyle.Flat(Brass.Faded(0.45f), 3), Ink, InkSoft),
        Disabled = new(null, InkSoft.Faded(0.5f), InkSoft.Faded(0.5f)),
        Text = new("text", 17), IsListed = true, Height = 44, Padding = new(12, 4), RingRadius = 4, RingGap = 0,
    };

    static readonly ButtonStyle Knob = new()
    {
        Normal = OnParchment(SurfaceStyle.Disc()),
        Hover = OnParchment(SurfaceStyle.Disc(light: 1.08f)),
        Pressed = OnParchment(SurfaceStyle.Disc(light: 0.85f, shadow: 2)) with { Sink = 1 },
        Disabled = new(SurfaceStyle.Disc(oak: true), PaleFaint, PaleFaint),
    };

    static ButtonStyle Wooden(bool red)
    {
        var soft = red ? Copper : PaleSoft;
        return new()
        {
            Normal = new(SurfaceStyle.Button(red: red), Pale, soft),
            Hover = new(SurfaceStyle.Button(light: 1.75f, line: 1, red: red), Color.White, soft),
            Pressed = new(SurfaceStyle.Button(light: 1, line: 1, shadow: 0, pressed: 1, red: red), Pale, soft, Sink: 1),
            Disabled = disabledButton,
        };
    }

    static ButtonStyle Bare(TextStyle text) => new()
    {
        Normal = new(null, Pale, PaleSoft), Hover = new(null, Color.White, Pale), Pressed = new(null, PaleSoft, PaleSoft),
        Disabled = new(null, PaleFaint, PaleFaint), Text = text, Height = 44, Padding = new(4, 4),
    };

    /// <summary>What controls look like where a screen names no style.</summary>
    public static readonly InterfaceSkin Skin = new()
    {
        Ground = new(null, Pale, PaleSoft),
        Text = Letters.Body,
        Button = Plain,
        Toggle = Switch,
        ToggleBox = new(new(SurfaceStyle.Button(light: 0.55f, line: 0.9f, shadow: 0, pressed: 1), BrassBright, Brass)),
        ToggleMark = "done",
        Field = Field,
        Selection = Ours.Faded(0.45f),
        DropDown = DropDown,
        DropDownMark = "more",
        Options = new(OnParchment(SurfaceStyle.Parchment(shadow: 16, line: 0)), new(8)),
        Option = Row,
        KeyFace = "strong",
        KeyInk = Ink,
        ButtonPlate = PaleSoft,
        Knob = Knob,
        Bar = Brass,
        Dimming = Night.Faded(0.68f),
        ItalicFace = "italic",
        Colors = new Dictionary<string, NamedColor>
        {
            ["green"] = new(Good, GoodBright), ["red"] = new(Bad, BadBright), ["yellow"] = new(BrassDark, BrassBright),
        },
    };
}
