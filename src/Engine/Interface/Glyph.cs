namespace Korvessa.Engine;

public enum GlyphKind : byte { Icon, Key, Button }

/// <summary>
/// What stands in a text like a word: an icon, a key of the keyboard, or the round button of a gamepad. Given as a
/// value: <c>new Words("t.start", ("button", glyph))</c>.
/// </summary>
/// <param name="Sign">The name of an icon, or what is written on the key. A button may bear a picture, as "bundle,name".</param>
public sealed record Glyph(GlyphKind Kind, string Sign)
{
    // In shares of the text's size.
    const float IconSize = 1.3f, PlateSize = 1.5f, LetterSize = 0.86f, Air = 0.42f, Foot = 0.1f, Beside = 0.14f;

    const float Rim = 1.5f;

    bool IsPicture => Kind == GlyphKind.Icon || Sign.Contains(',');

    /// <summary>The glyph's width in shares of the text's size.</summary>
    internal float Width(Interface ui) => Kind == GlyphKind.Icon ? IconSize : PlateWidth(ui) + 2 * Beside;

    float PlateWidth(Interface ui) => IsPicture ? PlateSize : Math.Max(PlateSize, LetterWidth(ui) + 2 * Air);

    float LetterWidth(Interface ui) => LetterSize * ui.Font(ui.skin.KeyFace).Width(Sign, 1);

    /// <param name="start">Its left end, at half its height.</param>
    internal void Draw(Pen pen, Interface ui, Vector2 start, float textSize, Color ink)
    {
        if (Kind == GlyphKind.Icon)
        {
            float side = IconSize * textSize;
            pen.Picture(Sign, new(start.X, start.Y - side / 2, side, side), ink);
            return;
        }
        float height = PlateSize * textSize;
        var plate = new Rect(start.X + Beside * textSize, start.Y - height / 2, PlateWidth(ui) * textSize, height);
        // On paper the plate alone would hardly be seen.
        if (Kind == GlyphKind.Button) pen.Surface(SurfaceStyle.Flat(ui.skin.KeyInk, radius: height / 2 + Rim), plate.Grown(Rim));
        pen.Surface(Kind == GlyphKind.Key ? SurfaceStyle.Keycap() : SurfaceStyle.Flat(ui.skin.ButtonPlate, radius: height / 2), plate);
        if (Kind == GlyphKind.Key) plate = plate.Moved(new(0, -Foot * textSize)); // it stands on a foot
        if (IsPicture) pen.Picture(Sign, plate, ui.skin.KeyInk);
        else Write(pen, ui, plate.Centre, textSize);
    }

    void Write(Pen pen, Interface ui, Vector2 middle, float textSize)
    {
        var font = ui.Font(ui.skin.KeyFace);
        float width = LetterWidth(ui) * textSize, size = LetterSize * textSize;
        pen.Text(Sign, font, size, new(middle.X - width / 2, middle.Y + font.capitals * size / 2), width, ui.skin.KeyInk);
    }
}
