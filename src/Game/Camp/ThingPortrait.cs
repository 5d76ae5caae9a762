namespace Korvessa;

/// <summary>A thing as it was carved, in a dark well.</summary>
sealed class ThingPortrait(ThingRenderer film, Func<string> model) : Control
{
    /// <summary>As the film shows what stands behind the thing.</summary>
    static readonly Color night = Color.Hex("170F0B");

    protected override void Refresh() => film.Show(model());

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        if (film.Picture is not { } picture) return;
        float scale = Math.Min(Place.Width / picture.width, Place.Height / picture.height), width = picture.width * scale, height = picture.height * scale;
        pen.Surface(SurfaceStyle.Flat(night, 0), Place);
        pen.Picture(picture, new(Place.Centre.X - width / 2, Place.Centre.Y - height / 2, width, height), Color.White, new Rect(0, 0, 1, 1));
    }
}
