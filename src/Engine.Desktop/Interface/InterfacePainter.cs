using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>
/// Draws the interface over the scene. What rests is kept as one picture, of which only the places that changed are
/// drawn again; so a resting screen costs a single rectangle.
/// </summary>
sealed class InterfacePainter(Textures textures) : IDisposable
{
    readonly QuadPainter quads = new();
    readonly LetterSheet letters = new();
    readonly ChangedPlaces changes = new();
    readonly List<long> order = [];
    Target? fitted;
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
        if (drawing.items.Count > 0) AddKept();
        foreach (ref readonly var item in drawing.restless.AsSpan()) Add(item);
        quads.Draw(window, scale);
    }

    /// <summary>What rests, as large as the window.</summary>
    Target kept => fitted ?? throw new InvalidOperationException("no window was drawn into yet");

    Vector4 Whole => new(0, 0, kept.Width, kept.Height);

    void Fit(InterfaceDrawing drawing, Vector2 window)
    {
        bool fits = fitted != null && fitted.Whole == new Area(0, 0, (int)window.X, (int)window.Y) && scale == drawing.scale;
        if (fits && shown == drawing && grain == drawing.grain) return;
        fitted?.Dispose();
        fitted = new Target((int)window.X, (int)window.Y, colours: 1);
        kept.Begin();
        kept.Clear(0, 0, 0, 0);
        (shown, scale, grain, version) = (drawing, drawing.scale, drawing.grain, -1);
        changes.Forget();
    }

    void Renew(InterfaceDrawing drawing)
    {
        Sort(drawing.items);
        kept.Begin();
        Rlgl.EnableScissorTest();
        foreach (var place in changes.Between(drawing.items, textures.Photographs.fresh)) Renew(drawing.items, place);
        textures.Photographs.fresh.Clear();
        Rlgl.DisableScissorTest();
    }

    void Renew(List<InterfaceItem> items, Rect place)
    {
        int left = Math.Max(0, (int)MathF.Floor(place.X * scale)), top = Math.Max(0, (int)MathF.Floor(place.Y * scale));
        int right = Math.Min(kept.Width, (int)MathF.Ceiling(place.Right * scale)), bottom = Math.Min(kept.Height, (int)MathF.Ceiling(place.Bottom * scale));
        if (right <= left || bottom <= top) return;
        Rlgl.Scissor(left, kept.Height - bottom, right - left, bottom - top);
        kept.Clear(0, 0, 0, 0);
        var pixels = new Rect(left / scale, top / scale, (right - left) / scale, (bottom - top) / scale);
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
            var seen = Extent.Of(item).Within(place);
            if (seen.Width > 0 && seen.Height > 0) Add(item);
        }
    }

    /// <summary>By layers; in each first surfaces, then pictures, then text; and otherwise as they came.</summary>
    void Sort(List<InterfaceItem> items)
    {
        order.Clear();
        for (int i = 0; i < items.Count; i++) order.Add((long)items[i].layer << 34 | (long)items[i].kind << 31 | (long)i);
        order.Sort();
    }

    void Add(in InterfaceItem item)
    {
        var middle = item.place.Centre * scale;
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
                quad.first = item.part.Width > 0 ? new(item.part.X, item.part.Y, item.part.Right, item.part.Bottom) : new(0, 0, 1, 1);
                quads.AddPrint(quad, textures.Of(item.picture).Id);
                break;
            case InterfaceItemKind.Text:
                quad.kind = (int)PrintKind.Letter;
                letters.Write(item, quad, scale, quads);
                break;
        }
    }

    void AddKept() => quads.AddPrint(new Quad
    {
        place = new Vector4(kept.Width, kept.Height, kept.Width, kept.Height) / 2, clip = Whole, color = Color.White,
        first = new(0, 1, 1, 0), // targets have their first row below
        kind = (int)PrintKind.Kept,
    }, kept.Colours[0]);

    public void Dispose()
    {
        quads.Dispose();
        letters.Dispose();
        fitted?.Dispose();
    }
}
