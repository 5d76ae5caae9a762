/*
 * Paints the resting items of the interface into a window-sized target and lays that over the
 * scene, then draws the restless items on top in every frame. Draw first lets Fit replace the
 * target if window, scale, drawing or grain changed, then calls Renew if the drawing's version
 * moved on or a camera made a new picture. Renew sorts the items, asks ChangedPlaces for the
 * rectangles that differ, and clears and repaints just those under a scissor. Items are measured
 * in units from the top, targets in pixels from below; PixelsOf converts between them.
 */
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>
/// Draws the interface over the scene. What rests is kept as one picture, of which only the places that changed are
/// drawn again; so a resting screen costs no more than a few rectangles.
/// </summary>
sealed class InterfacePainter(Textures textures, Shader copy) : IDisposable
{
    readonly QuadPainter quads = new();
    readonly Rectangles rectangles = new();
    readonly LetterSheet letters = new();
    readonly ChangedPlaces changes = new();
    /// <summary>
    /// Sorted keys with an item's index in their low 31 bits. They fit only the list that Sort saw
    /// last.
    /// </summary>
    readonly List<long> order = [];
    Target? fitted;
    Squares covered = new(1, 1);
    InterfaceDrawing? shown;
    Image? grain;
    float scale;
    int version = -1;

    /// <summary>Draws into the window, over what is there.</summary>
    public void Draw(InterfaceDrawing drawing, Vector2 window)
    {
        Fit(drawing, window);
        if (version != drawing.version || textures.Photographs.fresh.Count > 0) Renew(drawing);
        version = drawing.version;

        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, kept.Width, kept.Height);
        ShowKept();
        foreach (ref readonly var item in drawing.restless.AsSpan()) Add(item);
        quads.Draw(window, scale);
    }

    /// <summary>What rests, as large as the window.</summary>
    Target kept => fitted ?? throw new InvalidOperationException("no window was drawn into yet");

    Vector4 Whole => new(0, 0, kept.Width, kept.Height);

    void Fit(InterfaceDrawing drawing, Vector2 window)
    {
        bool fits = fitted != null && fitted.Whole == new Area(0, 0, (int)window.X, (int)window.Y) && scale == drawing.scale;
        // The kept picture stays valid only while size, scale, drawing and grain are all the same.
        if (fits && shown == drawing && grain == drawing.grain) return;
        fitted?.Dispose();
        fitted = new Target((int)window.X, (int)window.Y, colours: 1);
        Textures.Sharpen(fitted.Colours[0]); // it is only ever shown in its own size
        covered = new(kept.Width, kept.Height);
        kept.Begin();
        kept.Clear(0, 0, 0, 0);
        (shown, scale, grain, version) = (drawing, drawing.scale, drawing.grain, -1);
        // The new target is empty, so every item has to count as new; compared with the old list,
        // unchanged ones would be left out.
        changes.Forget();
    }

    void Renew(InterfaceDrawing drawing)
    {
        Sort(drawing.items);
        kept.Begin();
        // The scissor bounds clearing as well as drawing, so what lies outside a changed place
        // survives. It has to be off again before the window is drawn into.
        Rlgl.EnableScissorTest();
        foreach (var place in changes.Between(drawing.items, textures.Photographs.fresh)) Renew(drawing.items, place);
        textures.Photographs.fresh.Clear();
        Rlgl.DisableScissorTest();
        covered.Clear();
        // Counted anew from all resting items, not just the changed ones, since ShowKept copies
        // only the covered areas. Items with an opacity of 0 leave nothing to copy.
        foreach (ref readonly var item in drawing.items.AsSpan())
            if (item.color.a > 0) covered.Add(PixelsOf(Extent.Of(item)));
    }

    /// <summary>As they are counted in a target, from below.</summary>
    Area PixelsOf(Rect place)
    {
        // Rounds outwards to whole pixels and cuts at the target's edges. At scale 1.5 in a target
        // 600 high, a place from (10, 10) to (21, 21) spans pixels 15 to 32 both ways, which gives
        // the area (15, 568, 17, 17).
        int left = Math.Max(0, (int)MathF.Floor(place.X * scale)), top = Math.Max(0, (int)MathF.Floor(place.Y * scale));
        int right = Math.Min(kept.Width, (int)MathF.Ceiling(place.Right * scale)), bottom = Math.Min(kept.Height, (int)MathF.Ceiling(place.Bottom * scale));
        return right <= left || bottom <= top ? default : new(left, kept.Height - bottom, right - left, bottom - top);
    }

    void Renew(List<InterfaceItem> items, Rect place)
    {
        var area = PixelsOf(place);
        if (area.Size == 0) return;
        Rlgl.Scissor(area.X, area.Y, area.Width, area.Height);
        kept.Clear(0, 0, 0, 0);
        // The cleared area in units, from the top again. Rounding may have made it larger than the
        // place, and items that touch only its rim were cleared there too, so they must be
        // collected as well.
        var pixels = new Rect(area.X / scale, (kept.Height - area.Y - area.Height) / scale, area.Width / scale, area.Height / scale);
        int letterVersion = letters.Version;
        Collect(items, pixels);
        if (letterVersion != letters.Version) // the sheet was full and began anew, so some letters are no longer where we said
        {
            quads.Clear();
            Collect(items, pixels);
        }
        quads.Draw(kept.Size, scale);
    }

    void Collect(List<InterfaceItem> items, Rect place)
    {
        foreach (long key in order.AsSpan())
        {
            ref readonly var item = ref items.AsSpan()[(int)(key & int.MaxValue)];
            // An item that overlaps the place is added whole; the scissor cuts off the rest.
            var seen = Extent.Of(item).Within(place);
            if (seen.Width > 0 && seen.Height > 0) Add(item);
        }
    }

    /// <summary>By layers; in each first surfaces, then pictures, then text; and otherwise as they came.</summary>
    void Sort(List<InterfaceItem> items)
    {
        order.Clear();
        // The index fills bits 0 to 30, the kind 31 to 33 and the layer those above, so kinds must
        // stay below 8. Layer 1, kind 2, index 5 gives 21474836485. The index also makes each key
        // unique, so equal items keep their order although the sort is not stable.
        for (int i = 0; i < items.Count; i++) order.Add((long)items[i].layer << 34 | (long)items[i].kind << 31 | (long)i);
        order.Sort();
    }

    void Add(in InterfaceItem item)
    {
        var middle = item.place.Centre * scale;
        // Place is the middle and half the size in pixels: at scale 2, an item at (10, 20) of 40
        // by 10 units gives (60, 50, 40, 10). Clip holds left, top, right and bottom; one without
        // width means no clipping.
        var quad = new Quad
        {
            place = new(middle, item.place.Width / 2 * scale, item.place.Height / 2 * scale),
            clip = item.clip.Width > 0 ? new Vector4(item.clip.X, item.clip.Y, item.clip.Right, item.clip.Bottom) * scale : Whole,
            color = item.color, turn = float.DegreesToRadians(item.turn),
        };
        switch (item.kind)
        {
            case InterfaceItemKind.Surface:
                (quad.first, quad.second) = (item.first, item.second);
                (quad.kind, quad.reach, quad.grain) = (item.style, Extent.Reach(item) * scale, item.grain);
                quads.AddSurface(quad, grain == null ? Rlgl.GetTextureIdDefault() : textures.Of(grain).Id);
                break;
            case InterfaceItemKind.Picture when item.picture != null:
                quad.kind = (int)PrintKind.Picture;
                // Shares of the picture from 0 to 1; a part without width stands for all of it.
                quad.first = item.part.Width > 0 ? new(item.part.X, item.part.Y, item.part.Right, item.part.Bottom) : new(0, 0, 1, 1);
                quads.AddPrint(quad, textures.Of(item.picture).Id);
                break;
            case InterfaceItemKind.Text:
                quad.kind = (int)PrintKind.Letter;
                letters.Write(item, quad, scale, quads);
                break;
        }
    }

    /// <summary>Lays what is kept over the window, but leaves out where nothing is.</summary>
    void ShowKept()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        // Adds the kept colours as they are and dims the scene by their opacity, so the target
        // must hold colours already multiplied by it.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Studio.Lay(Slot.Picture, kept.Colours[0]);
        copy.Use();
        rectangles.Fill(covered.Areas(), kept.Size);
    }

    /// <summary>
    /// The textures and the copy shader were handed in, and are not released here.
    /// </summary>
    public void Dispose()
    {
        quads.Dispose();
        rectangles.Dispose();
        letters.Dispose();
        fitted?.Dispose();
    }
}
