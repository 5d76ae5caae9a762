namespace Korvessa;

/// <summary>What only the screen of a battle is made of.</summary>
static class BattleLook
{
    /// <summary>One choice of the ring: a coin of parchment that shows its sign.</summary>
    public static readonly ButtonStyle Choice = new()
    {
        Normal = Parchment(SurfaceStyle.Disc()),
        Hover = Parchment(SurfaceStyle.Disc(light: 1.08f)),
        Pressed = Parchment(SurfaceStyle.Disc(light: 0.85f, shadow: 2)) with { Sink = 1 },
        Chosen = Parchment(SurfaceStyle.Disc(rim: 5, light: 1.08f)),
        Disabled = new(SurfaceStyle.Disc(oak: true), Inks.PaleFaint.Faded(0.65f), Inks.PaleFaint),
        Padding = new(12), Height = 56, RingRadius = 40, RingGap = 3,
    };

    /// <summary>A choice that can't be made now, but still be read about: of oak, as an empty place is.</summary>
    public static readonly ButtonStyle Resting = Choice with
    {
        Normal = Oak(1), Hover = Oak(1.25f), Pressed = Oak(0.8f),
        Chosen = new(SurfaceStyle.Disc(oak: true, rim: 5, light: 1.25f), Inks.PaleSoft, Inks.PaleFaint),
    };

    /// <summary>For what is pressed on the street itself, and draws its own sign.</summary>
    public static readonly ButtonStyle Bare = new() { Normal = Plain, Hover = Plain, Pressed = Plain, Disabled = Plain, Padding = default };

    /// <summary>Lies behind words that stand straight on the street.</summary>
    public static readonly PanelStyle Pool = new(new(SurfaceStyle.Pool(14, 0.72f), Inks.Pale, Inks.PaleSoft), new(12, 3)) { IsSolid = false };

    public static readonly PanelStyle
        Plate = new(new(SurfaceStyle.Oak(nails: false), Inks.Pale, Inks.PaleSoft), new(12, 8)),
        Slip = new(new(SurfaceStyle.Parchment(shadow: 9, line: 0.4f), Inks.Ink, Inks.InkSoft), new(16, 8)),
        Curtain = new(new(SurfaceStyle.Flat(Color.Black), Inks.Pale, Inks.PaleSoft));

    /// <summary>A state of a warrior, with its word.</summary>
    public static PanelStyle Chip(bool ours) =>
        new(new(SurfaceStyle.Flat((ours ? Inks.Ours : Inks.Theirs).Faded(0.5f), 3), Inks.Pale, Inks.PaleSoft), ChipPadding);

    public static readonly Edges ChipPadding = new(7, 3);

    public static readonly TextStyle
        Name = new("title", 23) { LineHeight = 1.1f },
        Chance = new("numbers", 34) { KeepsSize = true, LineHeight = 1.1f },
        Share = new("numbers", 20) { KeepsSize = true, LineHeight = 1.1f };

    static Coat Plain => new(null, Inks.Pale, Inks.PaleSoft);

    static Coat Oak(float light) => new(SurfaceStyle.Disc(oak: true, light: light), Inks.PaleFaint, Inks.PaleFaint);

    static Coat Parchment(SurfaceStyle surface) => new(surface, Inks.Ink, Inks.InkSoft);
}
