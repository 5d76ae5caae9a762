namespace Korvessa;

/// <summary>What came of blows, spells and draughts, rising from those whom it befell, but never over what stands at the top.</summary>
/// <param name="top">Whatever is written in the middle there, between the bars.</param>
sealed class InfoDisplayPanel(InfoDisplay display, Control top) : Control
{
    const float TextSize = 19, NumberSize = 32, Icon = 28, Gap = 5, Bars = 84;

    /// <summary>Where nothing else can stand.</summary>
    readonly List<Rect> taken = [];

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        double now = Ui.World.clock.Time;
        var up = CameraScript.Current?.Host.Up ?? Vector3.UnitY;
        taken.Clear();
        taken.AddRange([new(0, 0, Ui.Size.X, Bars), top.Place]);
        foreach (var item in display.Items)
            // What happens beyond the upper edge isn't told without whom it befell.
            if (Battleground.Place(item.Place, Ui.Scale) is { Y: > 0 } && Battleground.Place(item.Place + item.RiseAt(now) * up, Ui.Scale) is { } place)
                Draw(pen, item, place, item.ShareAt(now));
    }

    /// <summary>Moves words down that would rise too far; the next ones then find their room below them.</summary>
    Rect FindRoom(Rect wanted)
    {
        var room = wanted with { Y = Math.Max(0, wanted.Y) };
        foreach (var other in taken)
            if (room.Overlaps(other)) room = room with { Y = other.Bottom };
        if (room != wanted) taken.Add(room);
        return room;
    }

    void Draw(Pen pen, InfoDisplay.Item item, Vector2 place, float share)
    {
        Font words = Ui.Font("strong"), numbers = Ui.Font("numbers");
        string damage = item.Damage is { } points ? item.IsCritical ? $"{points}!" : $"{points}" : "";
        float iconWidth = item.Icon == null ? 0 : Icon + Gap, numberWidth = damage == "" ? 0 : numbers.Width(damage, NumberSize) + Gap;
        float poisonWidth = item.IsPoisoned ? Icon : 0, textWidth = item.Text == "" ? 0 : words.Width(item.Text, TextSize);
        float width = iconWidth + numberWidth + poisonWidth, height = width > 0 ? NumberSize : 0;

        float widest = Math.Max(width, textWidth), all = height + (textWidth > 0 ? TextSize * 1.3f : 0);
        var room = FindRoom(new(place.X - widest / 2 - 8, place.Y - all, widest + 16, all));
        place.Y = room.Bottom;
        pen.Surface(SurfaceStyle.Pool(12, 0.7f * share), room);
        float x = place.X - width / 2, middle = place.Y - all + height / 2;
        if (item.Icon != null) pen.Picture(item.Icon, new(x, middle - Icon / 2, Icon, Icon), Inks.Pale.Faded(share));
        var ink = item.IsCritical ? Inks.BrassBright : Inks.Pale;
        pen.Text(damage, numbers, NumberSize, new(x + iconWidth, middle + numbers.capitals * NumberSize / 2), numberWidth, ink.Faded(share));
        if (item.IsPoisoned) pen.Picture("poisoned", new(x + iconWidth + numberWidth, middle - Icon / 2, Icon, Icon), Inks.GoodBright.Faded(share));
        if (textWidth > 0) pen.Text(item.Text, words, TextSize, new(place.X - textWidth / 2, place.Y - TextSize * 0.35f), textWidth, Inks.Pale.Faded(share));
    }
}
