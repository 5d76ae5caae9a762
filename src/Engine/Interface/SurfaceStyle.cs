namespace Korvessa.Engine;

/// <summary>What a surface is made of. The painter's shader knows the materials by these numbers.</summary>
public enum SurfaceKind { Parchment, Oak, Disc, Ring, Bar, Pool, Flat, Shade, Emblem, Keycap }

/// <summary>
/// How a surface looks: its material, a colour, and the eight numbers that the material asks for. The methods below
/// say what they mean; lengths are units. The colour's opacity fades the whole surface with its shadow.
/// </summary>
public readonly record struct SurfaceStyle(SurfaceKind Kind, Color Color, Vector4 First, Vector4 Second = default)
{
    /// <summary>A sheet to read from, with a torn edge.</summary>
    /// <param name="shadow">How far it lies above the ground: 6 tiles, 9 to 12 cards, 16 the chosen card, 26 a dialog.</param>
    /// <param name="line">Strength of the ink line that runs along the edge of large cards.</param>
    /// <param name="darker">0.1 for cards beside the chosen one, 0.2 while pressed.</param>
    /// <param name="burnt">How brown the edges are.</param>
    public static SurfaceStyle Parchment(float shadow = 12, float line = 0.55f, float darker = 0, float burnt = 0.55f) =>
        new(SurfaceKind.Parchment, Color.White, new(3, 1, burnt, shadow), new(6, line, darker, 0));

    /// <summary>A wooden panel that frames other things, with a brass line and four nails.</summary>
    public static SurfaceStyle Oak(float shadow = 12, float light = 1, float line = 0.9f, bool nails = true, float radius = 4) =>
        new(SurfaceKind.Oak, Color.White, new(radius, line, light, shadow), new(6, 8, nails ? 2.3f : 0, 0));

    /// <summary>A wooden button.</summary>
    /// <param name="light">1.35 at rest, 1.75 under the pointer or focused, 1 pressed, 0.75 disabled.</param>
    /// <param name="line">Strength of the brass line: 0.7 at rest, 1 under the pointer or focused, 0.12 disabled.</param>
    /// <param name="pressed">0 lit from above, 1 lit from below.</param>
    /// <param name="red">The one main command.</param>
    public static SurfaceStyle Button(float light = 1.35f, float line = 0.7f, float shadow = 7, float pressed = 0, bool red = false) =>
        new(SurfaceKind.Oak, red ? Madder : Color.White, new(4, line, red ? light * 1.45f : light, shadow), new(4, 6, 0, pressed));

    /// <summary>A hollow in the wood: an empty place, or the ground for a picture.</summary>
    public static SurfaceStyle Well() =>
        new(SurfaceKind.Oak, Color.White, new(3, 0.35f, 0.55f, 0), new(1, 0, 0, 1));

    /// <summary>A round plate of parchment or oak. The rim is brass unless it gets a colour.</summary>
    public static SurfaceStyle Disc(bool oak = false, float rim = 3, float light = 1, float shadow = 8, Color? color = null) =>
        new(SurfaceKind.Disc, color ?? Color.White, new(rim, light, shadow, oak ? 1 : 0), new(color == null ? 1 : 0, 0, 0, 0));

    /// <summary>The candle ring around what has the focus. A radius beyond half the height makes it round.</summary>
    public static SurfaceStyle Ring(float radius = 5, float gap = 3, float width = 3, float glow = 11) =>
        new(SurfaceKind.Ring, Candle, new(radius, gap, width, glow));

    /// <summary>A dark trough filled with paint from the left.</summary>
    /// <param name="fill">0 to 1.</param>
    /// <param name="ghost">What was just lost, as the share up to which it still shows pale.</param>
    /// <param name="parts">Divides the bar by small lines; 0 leaves it plain.</param>
    public static SurfaceStyle Bar(Color paint, float fill, float ghost = 0, float parts = 0) =>
        new(SurfaceKind.Bar, paint, new(fill, ghost, parts, 0));

    /// <summary>Darkness without an edge, for text that lies straight on the scene.</summary>
    public static SurfaceStyle Pool(float softness = 12, float strength = 0.8f) =>
        new(SurfaceKind.Pool, Night, new(softness, strength, 0, 0));

    /// <summary>One colour: rules, badges, plain fields. A radius beyond half the height makes the ends round.</summary>
    /// <param name="rough">How far a hand-cut edge wanders.</param>
    public static SurfaceStyle Flat(Color color, float radius = 0, float rough = 0) =>
        new(SurfaceKind.Flat, color, new(radius, rough, 0, 0));

    /// <summary>One colour that fades from side to side and from top to bottom; the numbers are its strength at each edge.</summary>
    public static SurfaceStyle Shade(Color color, float left = 1, float right = 1, float top = 1, float bottom = 1) =>
        new(SurfaceKind.Shade, color, new(left, right, top, bottom));

    /// <summary>A shield in a warband's colour with a brass rim; its sign is a picture on top.</summary>
    public static SurfaceStyle Emblem(Color field) => new(SurfaceKind.Emblem, field, default);

    /// <summary>A key of the keyboard; its letter is a text on top.</summary>
    public static SurfaceStyle Keycap() => new(SurfaceKind.Keycap, Color.White, default);

    /// <summary>On the way from one state of a surface to the next.</summary>
    public static SurfaceStyle Mix(SurfaceStyle from, SurfaceStyle to, float share) => from.Kind != to.Kind ? to : new(
        to.Kind, Color.Mix(from.Color, to.Color, share),
        from.First + (to.First - from.First) * share, from.Second + (to.Second - from.Second) * share);

    static readonly Color Candle = Color.Hex("FFD36B"), Night = Color.Hex("0B0705"), Madder = Color.Hex("FF8A66");
}
