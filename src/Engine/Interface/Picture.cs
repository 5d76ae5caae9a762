namespace Korvessa.Engine;

/// <summary>One of the interface's pictures by name. It keeps its shape; icons take the ink of what they lie on.</summary>
public sealed class Picture(Func<string> name) : Control
{
    string shown = "";

    /// <summary>The picture's tint; null for the ink of what it lies on, white to keep a picture's own colours.</summary>
    public Color? color;

    public Picture(string name) : this(() => name) { }

    protected internal override bool KeepsWidth => true;

    internal override bool Says(string text) => shown == text;

    protected override Vector2 MeasureContent(float room)
    {
        var picture = Ui.Picture(shown = name());
        float ratio = picture == null ? 1 : picture.width / (float)picture.height;
        float tall = height ?? (width != null ? width.Value / ratio : 30);
        return new(tall * ratio, tall);
    }

    protected override void DrawContent(Pen pen)
    {
        var size = MeasureContent(Place.Width);
        size *= Math.Min(1, Math.Min(Place.Width / size.X, Place.Height / size.Y));
        pen.Picture(name(), new(Place.Centre.X - size.X / 2, Place.Centre.Y - size.Y / 2, size.X, size.Y), color ?? pen.Ink);
    }
}
