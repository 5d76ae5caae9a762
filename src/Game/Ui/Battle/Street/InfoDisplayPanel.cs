namespace Korvessa;

/// <summary>What came of blows, spells and draughts, rising from those whom it befell, but never over what stands at the top.</summary>
/// <param name="papers">Whatever is written below the bars, or between them.</param>
sealed class InfoDisplayPanel(InfoDisplay display, params Control[] papers) : Control
{
    const float TextSize = 19, NumberSize = 32, Icon = 28, Gap = 5, Bars = 84;

    /// <summary>How wide the parts of an item are: a sign, a number and perhaps a drop of poison, and the words below them.</summary>
    readonly record struct Widths(float Icon, float Number, float Poison, float Text)
    {
        internal float Row => Icon + Number + Poison;

        internal float RowHeight => Row > 0 ? NumberSize : 0;

        internal Rect Above(Vector2 place)
        {
            float widest = Math.Max(Row, Text), height = RowHeight + (Text > 0 ? TextSize * 1.3f : 0);
            return new(place.X - widest / 2 - 8, place.Y - height, widest + 16, height);
        }
    }

    /// <summary>Where nothing else can stand.</summary>
    readonly List<Rect> taken = [];

    /// <summary>Where words rise now.</summary>
    public IEnumerable<Rect> Places => from item in display.Items let place = PlaceOf(item) where place != null select Measure(item).Above(place.Value);

    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen)
    {
        double now = Ui.World.clock.Time;
        taken.Clear();
        taken.AddRange([new(0, 0, Ui.Size.X, Bars), .. papers.Select(paper => paper.Place)]);
        foreach (var item in display.Items)
            if (PlaceOf(item) is { } place) Draw(pen, item, place, item.ShareAt(now));
    }

    /// <summary>What happens beyond the upper edge isn't told without whom it befell.</summary>
    Vector2? PlaceOf(InfoDisplay.Item item)
    {
        var rise = item.RiseAt(Ui.World.clock.Time) * (CameraScript.Current?.Host.Up ?? Vector3.UnitY);
        return Battleground.Place(item.Place, Ui.Scale) is { Y: > 0 } ? Battleground.Place(item.Place + rise, Ui.Scale) : null;
    }

    Widths Measure(InfoDisplay.Item item) => new(
        item.Icon == null ? 0 : Icon + Gap,
        item.Damage == null ? 0 : Ui.Font("numbers").Width(Number(item), NumberSize) + Gap,
        item.IsPoisoned ? Icon : 0,
        item.Text == "" ? 0 : Ui.Font("strong").Width(item.Text, TextSize));

    static string Number(InfoDisplay.Item item) => item.IsCritical ? $"{item.Damage}!" : $"{item.Damage}";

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
        var widths = Measure(item);
        var room = FindRoom(widths.Above(place));
        pen.Surface(SurfaceStyle.Pool(12, 0.7f * share), room);
        float x = place.X - widths.Row / 2, middle = room.Y + widths.RowHeight / 2;
        if (item.Icon != null) pen.Picture(item.Icon, new(x, middle - Icon / 2, Icon, Icon), Inks.Pale.Faded(share));
        x += widths.Icon;
        Font words = Ui.Font("strong"), numbers = Ui.Font("numbers");
        var (ink, foot) = (item.IsCritical ? Inks.BrassBright : Inks.Pale, middle + numbers.capitals * NumberSize / 2);
        if (item.Damage != null) pen.Text(Number(item), numbers, NumberSize, new(x, foot), widths.Number, ink.Faded(share));
        x += widths.Number;
        if (item.IsPoisoned) pen.Picture("poisoned", new(x, middle - Icon / 2, Icon, Icon), Inks.GoodBright.Faded(share));
        foot = room.Bottom - TextSize * 0.35f;
        if (item.Text != "") pen.Text(item.Text, words, TextSize, new(place.X - widths.Text / 2, foot), widths.Text, Inks.Pale.Faded(share));
    }
}
