namespace Korvessa.Engine;

public enum InterfaceItemKind : byte { Surface, Picture, Text }

/// <summary>
/// One thing that the interface wants drawn. Lengths are units, a pixel at 1280x720, from the upper left corner.
/// </summary>
public record struct InterfaceItem
{
    public InterfaceItemKind kind;
    /// <summary>Everything of a lower layer is drawn before. Within a layer surfaces come first, then pictures, then text.</summary>
    public int layer;
    /// <summary>The rectangle to fill. Text starts at its left edge, and its baseline is the bottom edge.</summary>
    public Rect place;
    /// <summary>Nothing is drawn outside; an empty one does not cut.</summary>
    public Rect clip;
    public Color color;
    /// <summary>Degrees clockwise about the middle.</summary>
    public float turn;

    /// <summary>A surface's look, and the eight numbers that the look asks for.</summary>
    public int style;
    public Vector4 first, second;
    /// <summary>Where a surface is cut from the grain, so that no two look the same. It stays while the surface moves.</summary>
    public float grain;

    public Image? picture;
    /// <summary>The part of the picture that is shown, 0 to 1; an empty one shows all.</summary>
    public Rect part;

    /// <summary>One line in one face, its letters already laid out by <see cref="font"/>.</summary>
    public string? text;
    public Font? font;
    public float size;
    /// <summary>Extra room after each letter.</summary>
    public float spacing;
}

/// <summary>All that the interface shows in one frame.</summary>
public sealed class InterfaceDrawing
{
    /// <summary>The items that need a new drawing only when <see cref="version"/> has grown.</summary>
    public readonly List<InterfaceItem> items = [];

    /// <summary>The items that are drawn anew each frame, over all others: the focus ring, whose glow breathes.</summary>
    public readonly List<InterfaceItem> restless = [];

    /// <summary>The tile that gives surfaces their grain; without it they are plain.</summary>
    public Image? grain;

    /// <summary>How many pixels a unit has.</summary>
    public float scale = 1;

    /// <summary>The window's size in units.</summary>
    public Vector2 size = new(1280, 720);

    /// <summary>Grows when <see cref="items"/> changed; a resting screen needs no new drawing.</summary>
    public int version;
}
