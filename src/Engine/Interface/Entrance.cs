namespace Korvessa.Engine;

/// <summary>How a control comes when it is shown, or leaves: props are moved by hand, with a quick start and a soft stop.</summary>
/// <param name="From">Where it comes from, in units beside its place.</param>
/// <param name="Seconds">How long it takes.</param>
public sealed record Entrance(Vector2 From, float Seconds = 0.25f)
{
    /// <summary>Degrees by which the control is turned at first.</summary>
    public float Turn { get; init; }

    /// <summary>Seconds between two controls of a list, which come one after the other.</summary>
    public float Apart { get; init; }

    /// <summary>Whether the control goes a little too far at first, and then back.</summary>
    public bool Settles { get; init; }

    /// <summary>Whether the control unrolls from its upper edge down.</summary>
    public bool Unrolls { get; init; }

    public static readonly Entrance
        Faded = new(default(Vector2)),
        Unrolled = new(default(Vector2), 0.2f) { Unrolls = true },
        FromTop = new(new Vector2(0, -80)),
        FromBottom = new(new Vector2(0, 80)),
        FromLeft = new(new Vector2(-60, 0)),
        Dealt = new(new Vector2(0, 14), 0.22f) { Turn = 1.5f, Apart = 0.03f },
        Dropped = new(new Vector2(0, -12)) { Settles = true };

    internal void Move(Pen pen, Control control)
    {
        int before = Apart > 0 && control.Parent is Container row ? row.shown.IndexOf(control) : 0;
        float share = (float)(control.Ui.World.clock.RealTime - control.ShownSince - before * Apart) / Seconds;
        if (share >= 1) return;
        float left = 1 - (Settles ? Easing.OutBack(share) : Easing.OutCubic(share));
        pen.manner.opacity *= Math.Clamp(share * 2, 0, 1);
        pen.manner.shift += From * left;
        if (Unrolls) pen.manner.clip = new(0, 0, control.Ui.Size.X, control.Place.Y + control.Place.Height * (1 - left));
        if (Turn != 0) (pen.manner.turn, pen.manner.pivot) = (Turn * left, control.Place.Centre);
    }

    /// <summary>An item of a control of which this share has left: slowly at first, and then away.</summary>
    internal InterfaceItem Leave(InterfaceItem item, float share)
    {
        item.place = item.place.Moved(From * share * share);
        item.color = item.color.Faded(1 - share);
        return item;
    }
}
