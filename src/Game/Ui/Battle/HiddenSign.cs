namespace Korvessa;

/// <summary>Shows the sign of whoever has just hidden.</summary>
sealed class HiddenSign(HiddenOverlayEffect effect) : Control
{
    const float Size = 34;

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        if (effect.Share <= 0 || Battleground.Place(effect.Place, Ui.Scale) is not { } place) return;
        float size = Size * effect.Scale;
        pen.Picture("hidden", new(place.X - size / 2, place.Y - size / 2, size, size), Inks.Pale.Faded(effect.Share));
    }
}
