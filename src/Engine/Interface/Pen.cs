namespace Korvessa.Engine;

/// <summary>Writes down what controls want drawn.</summary>
public sealed class Pen
{
    readonly Interface ui;

    internal readonly List<InterfaceItem> items = [];
    internal Manner manner;

    /// <summary>The highest layer that was drawn in.</summary>
    internal int highest;

    /// <summary>How a control, and all that it holds, is drawn: opacity, inks, layer and clipping.</summary>
    internal struct Manner
    {
        internal int layer;
        internal float opacity, turn;
        internal Vector2 shift, pivot;
        internal Rect clip;
        internal Color ink, soft;
    }

    internal Pen(Interface ui) => this.ui = ui;

    /// <summary>The colour of strong text and icons on the surface that was laid last.</summary>
    public Color Ink => manner.ink;

    /// <summary>The colour of second lines on that surface.</summary>
    public Color Soft => manner.soft;

    internal void Begin()
    {
        items.Clear();
        highest = 0;
        manner = new Manner { opacity = 1 };
        Lay(ui.skin.Ground, default);
    }

    /// <summary>Draws a surface and takes up the inks that can be read on it.</summary>
    internal void Lay(in Coat coat, Rect place)
    {
        manner.shift.Y += coat.Sink;
        (manner.ink, manner.soft) = (coat.Ink, coat.Soft);
        if (coat.Surface is { } surface) Surface(surface, place);
    }

    public void Surface(in SurfaceStyle style, Rect place) => Add(new InterfaceItem
    {
        kind = InterfaceItemKind.Surface, place = place, color = style.Color,
        style = (int)style.Kind, first = style.First, second = style.Second, grain = 1.37f * place.X + 0.83f * place.Y,
    });

    /// <summary>Draws one of the interface's pictures, or a pale square if there is none of this name.</summary>
    /// <param name="turn">In degrees, with the clock.</param>
    public void Picture(string name, Rect place, Color color, float turn = 0)
    {
        if (ui.Picture(name, place.Height) is { } picture)
            Add(new InterfaceItem { kind = InterfaceItemKind.Picture, place = place, color = color, picture = picture, turn = turn });
        else Surface(SurfaceStyle.Flat(color.Faded(0.3f), 3), place);
    }

    /// <param name="part">The part of it that is shown, 0 to 1; otherwise all.</param>
    public void Picture(Image picture, Rect place, Color color, Rect part = default) =>
        Add(new InterfaceItem { kind = InterfaceItemKind.Picture, place = place, color = color, picture = picture, part = part });

    /// <summary>Draws one line of text.</summary>
    /// <param name="start">The left end of its baseline.</param>
    public void Text(string text, Font font, float size, Vector2 start, float width, Color color, float spacing = 0)
    {
        float height = font.capitals * size;
        if (text.Length > 0) Add(new InterfaceItem
        {
            kind = InterfaceItemKind.Text, place = new(start.X, start.Y - height, width, height), color = color,
            text = text, font = font, size = size, spacing = spacing,
        });
    }

    void Add(InterfaceItem item)
    {
        item.color = item.color.Faded(manner.opacity);
        if (item.color.a <= 0) return;
        item.layer = manner.layer;
        item.clip = manner.clip;
        item.place = Moved(item.place);
        item.turn += manner.turn;
        highest = Math.Max(highest, manner.layer);
        items.Add(item);
    }

    Rect Moved(Rect place)
    {
        place = place.Moved(manner.shift);
        if (manner.turn == 0) return ui.Snap(place);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(manner.turn));
        var way = place.Centre - manner.pivot - manner.shift;
        var turned = new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
        return place.Moved(turned - way);
    }
}
