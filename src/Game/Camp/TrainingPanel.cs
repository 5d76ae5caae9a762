namespace Korvessa;

/// <summary>Turns gold into experience, point by point or level by level.</summary>
public sealed class TrainingPanel(WarbandData warband, CharacterData warrior) : CampSheet("t.equip.train", 520)
{
    /// <summary>What one point of experience costs.</summary>
    internal const int GoldPerPoint = 15;

    int points = Experience.For(warrior.level + 1) - warrior.xp; // up to the next level

    int Gold => GoldPerPoint * points;

    int Total => warrior.xp + points;

    int Level => Experience.Level(Total);

    /// <summary>Some learn nothing any more, and the dead rest.</summary>
    internal static bool Teaches(CharacterData warrior) => !warrior.dead && warrior.Kind?.GetTags().Contains("noxp") == false;

    protected override IEnumerable<Control> Lines() =>
    [
        new Label(() => new Words("t.training.gain", ("name", warrior.GetName()), ("level", Level), ("points", Level - warrior.level)))
        {
            style = Letters.BodyLarge, lean = Align.Middle, lines = 2,
        },
        new Bar(() => Experience.Progress(Total)) { color = () => Inks.Brass, height = 14 },
        new Row
        {
            gap = 8, align = Align.Middle, children =
            {
                new Picture("experience") { width = 28, height = 28 },
                new Label(() => $"{warrior.xp}") { style = Letters.Number },
                new Label(() => $"+{points}") { style = Letters.Number, color = Inks.Good },
            },
        },
        new Row
        {
            gap = 10, children =
            {
                Step("−−", () => points = Math.Max(0, Experience.For(Level - 1) - warrior.xp), () => points > 0),
                Step("−", () => points--, () => points > 0),
                new Row
                {
                    grow = 1, gap = 8, children =
                    {
                        new Pile { grow = 1 },
                        new Picture("gold") { width = 32, height = 32 }, new Label(() => $"{Gold}") { style = Letters.Number },
                        new Pile { grow = 1 },
                    },
                },
                Step("+", () => points++, () => true),
                Step("++", () => points = Experience.For(Level + 1) - warrior.xp, () => true),
            },
        },
        Choice(new Button("t.equip.train", Train) { icon = "experience", isFirst = true, enabled = () => points > 0 }),
    ];

    void Train()
    {
        if (IsClosing) return;
        int bought = points, from = warrior.xp;
        Payment.Gold(warband, Gold, new("t.training.text.convert", ("gold", Gold), ("xp", bought)), () =>
        {
            warrior.GainExperience(bought);
            Metrics.CustomEvent("training", ("goldType", "training"), ("goldAmount", GoldPerPoint * bought), ("startingXp", from), ("endXp", warrior.xp));
            Close();
        }, "xp");
    }
}
