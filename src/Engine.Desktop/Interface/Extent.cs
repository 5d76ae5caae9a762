namespace Korvessa.Engine.Desktop;

/// <summary>How far an item of the interface shows beyond its place.</summary>
static class Extent
{
    /// <summary>The rectangle that holds everything of the item, in units.</summary>
    public static Rect Of(in InterfaceItem item)
    {
        float beyond = item.kind switch
        {
            InterfaceItemKind.Surface => Reach(item),
            InterfaceItemKind.Text => 0.6f * item.size, // accents, tails, and slanted ends
            _ => 0,
        };
        var whole = item.place.Grown(beyond + 1);
        if (item.turn != 0)
        {
            float half = whole.Size.Length() / 2;
            whole = new(whole.Centre.X - half, whole.Centre.Y - half, 2 * half, 2 * half);
        }
        return item.clip.Width > 0 ? whole.Within(item.clip) : whole;
    }

    /// <summary>The room that a surface's shadow and glow need, in units.</summary>
    public static float Reach(in InterfaceItem item)
    {
        var first = item.first;
        return (SurfaceKind)item.style switch
        {
            SurfaceKind.Parchment => 2.05f * first.W + 3,
            SurfaceKind.Oak => 2.1f * first.W + 1,
            SurfaceKind.Disc => 2 * first.Z + 2,
            SurfaceKind.Ring => first.Y + first.Z + 2.3f * first.W + 2,
            SurfaceKind.Pool => first.X,
            SurfaceKind.Shade => 0,
            SurfaceKind.Flat => first.Y + 1,
            SurfaceKind.Emblem => 0.1f * item.place.Height + 2,
            _ => 3,
        };
    }
}
