namespace Korvessa;

/// <summary>Tells by a small sign why some of the player's people look faded, and by a large one who has just hidden.</summary>
sealed class HiddenSign(HiddenOverlayEffect effect, Func<LocalPlayer?> side) : Control
{
    const float Size = 34, Small = 20, Rim = 4;

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        foreach (var warrior in side()?.characters ?? [])
            if (IsHidden(warrior) && !warrior.isOutOfAction()
                && Battleground.Place(Battleground.PlaceOf(warrior) + Battleground.OverHead, Ui.Scale) is { } head)
            {
                pen.Surface(SurfaceStyle.Disc(oak: true, color: Inks.OursBright), Rect.Around(head, Small + 2 * Rim));
                Draw(pen, head, Small, 1);
            }
        if (effect.Share <= 0 || Battleground.Place(effect.Place, Ui.Scale) is not { } place) return;
        Draw(pen, place, Size * effect.Scale, effect.Share);
    }

    /// <summary>Whether a warrior is hidden. For the active one that is only decided when its turn ends.</summary>
    bool IsHidden(Character warrior) => side()?.Shown is { } shown && shown.Character == warrior ? shown.IsHidden : warrior.Hidden;

    static void Draw(Pen pen, Vector2 middle, float size, float share)
    {
        pen.Picture("hidden", Rect.Around(middle, size), Inks.Pale.Faded(share));
    }
}
