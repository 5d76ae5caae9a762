namespace Korvessa;

/// <summary>What came of blows, spells and draughts, rising from those whom it befell.</summary>
sealed class InfoDisplayPanel(InfoDisplay display) : Control
{
    const float TextSize = 19, NumberSize = 32, Icon = 28, Gap = 5;

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        double now = Ui.World.clock.Time;
        var up = CameraScript.Current?.Host.Up ?? Vector3.UnitY;
        foreach (var item in display.Items)
            if (Battleground.Place(item.Place + item.RiseAt(now) * up, Ui.Scale) is { } place) Draw(pen, item, place, item.ShareAt(now));
    }

    void Draw(Pen pen, InfoDisplay.Item item, Vector2 place, float share)
    {
        Font words = Ui.Font("strong"), numbers = Ui.Font("numbers");
        string damage = item.Damage is { } points ? item.IsCritical ? $"{points}!" : $"{points}" : "";
        float iconWidth = item.Icon == null ? 0 : Icon + Gap, numberWidth = damage == "" ? 0 : numbers.Width(damage, NumberSize) + Gap;
        float poisonWidth = item.IsPoisoned ? Icon : 0, textWidth = item.Text == "" ? 0 : words.Width(item.Text, TextSize);
        float width = iconWidth + numberWidth + poisonWidth, height = width > 0 ? NumberSize : 0;

        float widest = Math.Max(width, textWidth), all = height + (textWidth > 0 ? TextSize * 1.3f : 0);
        pen.Surface(SurfaceStyle.Pool(12, 0.7f * share), new(place.X - widest / 2 - 8, place.Y - all, widest + 16, all));
        float x = place.X - width / 2, middle = place.Y - all + height / 2;
        if (item.Icon != null) pen.Picture(item.Icon, new(x, middle - Icon / 2, Icon, Icon), Inks.Pale.Faded(share));
        var ink = item.IsCritical ? Inks.BrassBright : Inks.Pale;
        pen.Text(damage, numbers, NumberSize, new(x + iconWidth, middle + numbers.capitals * NumberSize / 2), numberWidth, ink.Faded(share));
        if (item.IsPoisoned) pen.Picture("poisoned", new(x + iconWidth + numberWidth, middle - Icon / 2, Icon, Icon), Inks.GoodBright.Faded(share));
        if (textWidth > 0) pen.Text(item.Text, words, TextSize, new(place.X - textWidth / 2, place.Y - TextSize * 0.35f), textWidth, Inks.Pale.Faded(share));
    }
}
