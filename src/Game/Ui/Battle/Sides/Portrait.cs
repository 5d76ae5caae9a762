namespace Korvessa;

/// <summary>A warrior's face in its frame; an empty ground until it has been filmed.</summary>
sealed class Portrait(HeadRenderer head, Func<CharacterData?> sitter) : Control
{
    protected override void Refresh() => head.Show(sitter());

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        pen.Surface(SurfaceStyle.Flat(Inks.Night, 2), Place.Grown(2.5f));
        pen.Surface(SurfaceStyle.Flat(head.ours ? Inks.Ours : Inks.Theirs, 2), Place.Grown(1.5f));
        pen.Surface(SurfaceStyle.Flat(HeadRenderer.Backdrop(head.ours)), Place);
        if (head.Picture is { } picture) pen.Picture(picture, Place, Color.White, Cut());
    }

    /// <summary>The part of the square picture that fits into the frame: the rest is cut off below, or at both sides.</summary>
    Rect Cut()
    {
        float width = Math.Min(1, Place.Width / Place.Height), height = Math.Min(1, Place.Height / Place.Width);
        return new((1 - width) / 2, (1 - height) / 4, width, height);
    }
}
