namespace Korvessa;

/// <summary>How likely a blow or shot hits, over the head of whom it is meant for.</summary>
sealed class HitChance(Func<LocalPlayer?> side) : Control
{
    /// <summary>Nobody is ever sure.</summary>
    const int MostShown = 90;

    const float Size = 34;

    public static int Shown(int chance) => Math.Min(chance, MostShown);

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        if (side()?.TargetInfo is not { HitChance: { } chance } aimed) return;
        if (Battleground.Place(Battleground.PlaceOf(aimed.Target) + Battleground.OverHead, Ui.Scale) is not { } place) return;
        string text = $"{Shown(chance)} %";
        var font = Ui.Font("numbers");
        float width = font.Width(text, Size);
        var line = new Rect(place.X - width / 2, place.Y - Size, width, Size);
        pen.Surface(SurfaceStyle.Pool(14, 0.8f), new(line.X - 8, line.Y, line.Width + 16, line.Height));
        pen.Text(text, font, Size, new(line.X, line.Centre.Y + font.capitals * Size / 2), width, Inks.Pale);
    }
}
