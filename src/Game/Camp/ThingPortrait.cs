namespace Korvessa;

/// <summary>A thing as it was carved, in a dark well.</summary>
sealed class ThingPortrait(ThingRenderer film, Func<string> model) : Control
{
    protected override void Refresh() => film.Show(model());

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        if (film.Picture is { } picture) pen.Picture(picture, Place, Color.White, new Rect(0, 0, 1, 1));
    }
}
