namespace Korvessa.Engine;

/// <summary>How text is written.</summary>
/// <param name="Face">A name in the bundle "fonts".</param>
/// <param name="Size">The em in units. On the screen it is never below 12 pixels.</param>
public sealed record TextStyle(string Face, float Size)
{
    /// <summary>Distance of the baselines in shares of the size.</summary>
    public float LineHeight { get; init; } = 1.36f;

    /// <summary>Extra room after each letter.</summary>
    public float Spacing { get; init; }

    /// <summary>Whether text is written in the paler ink of second lines.</summary>
    public bool IsSoft { get; init; }

    /// <summary>Whether text is never made smaller or cut, as for numbers, where a lost digit would lie.</summary>
    public bool KeepsSize { get; init; }
}

/// <summary>A surface, and the inks in which text and icons stand on it.</summary>
/// <param name="Sink">How far it lies below its place, as a pressed button does.</param>
public readonly record struct Coat(SurfaceStyle? Surface, Color Ink, Color Soft, float Sink = 0)
{
    internal static Coat Mix(in Coat from, in Coat to, float share) => new(
        from.Surface is { } old && to.Surface is { } next ? SurfaceStyle.Mix(old, next, share) : to.Surface,
        Color.Mix(from.Ink, to.Ink, share), Color.Mix(from.Soft, to.Soft, share), from.Sink + (to.Sink - from.Sink) * share);
}

/// <summary>A colour that texts call by name: one for light grounds, one for dark.</summary>
public readonly record struct NamedColor(Color OnLight, Color OnDark)
{
    /// <summary>The shade that can be read on the same ground as this ink.</summary>
    internal Color Beside(Color ink) => ink.g > 0.45f ? OnDark : OnLight;
}

/// <summary>Room left free inside the edges.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }
    public Edges(float sides, float ends) : this(sides, ends, sides, ends) { }

    public float Width => Left + Right;
    public float Height => Top + Bottom;

    public Rect Inside(Rect place) =>
        new(place.X + Left, place.Y + Top, Math.Max(0, place.Width - Width), Math.Max(0, place.Height - Height));

    public Rect Around(Rect place) => new(place.X - Left, place.Y - Top, place.Width + Width, place.Height + Height);
}

/// <summary>What a group of controls lies on.</summary>
public sealed record PanelStyle(Coat Coat, Edges Padding = default)
{
    /// <summary>Whether the pointer can't reach what lies behind.</summary>
    public bool IsSolid { get; init; } = true;
}

/// <summary>How something that can be pressed looks in each of its states.</summary>
public sealed record ButtonStyle
{
    public required Coat Normal { get; init; }
    public required Coat Hover { get; init; }
    public required Coat Pressed { get; init; }
    public required Coat Disabled { get; init; }

    /// <summary>The look of an open tab or a toggle that is on; null for the normal one.</summary>
    public Coat? Chosen { get; init; }

    /// <summary>Drawn around a chosen control while another one has the focus ring.</summary>
    public SurfaceStyle? Frame { get; init; }

    public TextStyle Text { get; init; } = new("strong", 19);
    public TextStyle Second { get; init; } = new("text", 14) { IsSoft = true };
    public Edges Padding { get; init; } = new(16, 8);
    public float Height { get; init; } = 52;
    public float Icon { get; init; } = 30;
    public float Gap { get; init; } = 12;

    /// <summary>Whether icon and text begin at the left, as in a list, instead of standing in the middle.</summary>
    public bool IsListed { get; init; }

    /// <summary>The focus ring's corners, and its distance.</summary>
    public float RingRadius { get; init; } = 5;
    public float RingGap { get; init; } = 3;

    /// <summary>The name of the sound of a press.</summary>
    public string Cue { get; init; } = "press";
}

/// <summary>
/// How controls look unless a screen says otherwise. This one is bare, for programs that never look; the game has
/// its own.
/// </summary>
public class InterfaceSkin
{
    static readonly Coat bare = new(null, Color.White, Color.White);

    public Coat Ground { get; init; } = bare;
    public TextStyle Text { get; init; } = new("text", 16);
    public ButtonStyle Button { get; init; } = new() { Normal = bare, Hover = bare, Pressed = bare, Disabled = bare };
    public ButtonStyle Toggle { get; init; } = new() { Normal = bare, Hover = bare, Pressed = bare, Disabled = bare };

    /// <summary>The square of a toggle, and the picture in that square while the toggle is on.</summary>
    public PanelStyle ToggleBox { get; init; } = new(bare);
    public string ToggleMark { get; init; } = "cancel";

    /// <summary>The look of a text field. While somebody writes in it, it is the chosen state's.</summary>
    public ButtonStyle Field { get; init; } = new() { Normal = bare, Hover = bare, Pressed = bare, Disabled = bare };

    /// <summary>For who writes with a gamepad: keys of the texts with all letters and with the name of the space, and what takes a letter back.</summary>
    public string Letters { get; init; } = "t.letters";
    public string Space { get; init; } = "t.letters.space";
    public string EraseMark { get; init; } = "back";

    /// <summary>The colour behind selected letters.</summary>
    public Color Selection { get; init; } = Color.White.Faded(0.3f);

    /// <summary>The look of a closed drop-down, and the picture on it that says there is more to choose from.</summary>
    public ButtonStyle DropDown { get; init; } = new() { Normal = bare, Hover = bare, Pressed = bare, Disabled = bare };
    public string DropDownMark { get; init; } = "next";

    /// <summary>The look of a drop-down's open sheet, and of one choice on it.</summary>
    public PanelStyle Options { get; init; } = new(bare);
    public ButtonStyle Option { get; init; } = new() { Normal = bare, Hover = bare, Pressed = bare, Disabled = bare };

    /// <summary>How keys and gamepad buttons look in a text.</summary>
    public string KeyFace { get; init; } = "text";
    public Color KeyInk { get; init; } = Color.Black;
    public Color ButtonPlate { get; init; } = Color.White;

    /// <summary>The part of a slider that is moved.</summary>
    public ButtonStyle Knob { get; init; } = new() { Normal = bare, Hover = bare, Pressed = bare, Disabled = bare };

    /// <summary>The paint of bars and sliders that have no colour of their own.</summary>
    public Color Bar { get; init; } = Color.White;

    /// <summary>The colour that dims everything below a dialog.</summary>
    public Color Dimming { get; init; } = Color.Black.Faded(0.68f);

    /// <summary>The face of slanted text.</summary>
    public string ItalicFace { get; init; } = "text";

    /// <summary>Colours that texts call by name.</summary>
    public IReadOnlyDictionary<string, NamedColor> Colors { get; init; } = new Dictionary<string, NamedColor>();
}
