namespace Korvessa;

/// <summary>Turns gold into experience, point by point or level by level.</summary>
public sealed class TrainingPanel(WarbandData warband, CharacterData warrior) : Screen
{
    /// <summary>What one point of experience costs.</summary>
    const int GoldPerPoint = 15;

    int points = Experience.For(warrior.level + 1) - warrior.xp; // up to the next level

    int Gold => GoldPerPoint * points;

    int Total => warrior.xp + points;

    int Level => Experience.Level(Total);

    /// <summary>How far it is from this level to the next.</summary>
    float Progress => (Total - Experience.For(Level)) / (float)(Experience.For(Level + 1) - Experience.For(Level));

    public override int Layer => ScreenLayer.Sheet;

    public override bool IsDialog => true;

    /// <summary>Some learn nothing any more, and the dead rest.</summary>
    internal static bool Teaches(CharacterData warrior) =>
        !warrior.dead
        && WarbandTemplate.Instance.GetWarbandTemplate(warrior.warband)?.GetWarriorTemplate(warrior.ActiveTemplate)?.GetTags().Contains("noxp") == false;

    protected override Control Layout() => new Column
    {
        at = Anchor.Middle, width = 520, ground = Look.Card, padding = new(32, 26), gap = 16, entrance = Entrance.Dropped, exit = Entrance.Dropped, children =
        {
            new Label("t.equip.train") { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
            new Label(() => new Words("t.training.gain", ("name", warrior.GetName()), ("level", Level), ("points", Level - warrior.level)))
            {
                style = Letters.BodyLarge, lean = Align.Middle, lines = 2,
            },
            new Bar(() => Progress) { color = () => Inks.Brass, height = 14 },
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
            new Row
            {
                gap = 14, children =
                {
                    new Button("t.button.cancel", Close) { grow = 1 },
                    new Button("t.equip.train", Train) { grow = 1, icon = "experience", style = Look.Main, isFirst = true, enabled = () => points > 0 },
                },
            },
        },
    };

    static Button Step(string sign, Action step, Func<bool> isPossible) => new(step)
    {
        style = Look.Plain with { Padding = new(4, 4) }, width = 52, enabled = isPossible,
        children = { new Label(new PlainText(sign)) { style = Letters.Number, at = Anchor.Middle } },
    };

    void Train()
    {
        if (IsClosing) return;
        int bought = points, from = warrior.xp;
        Payment.Gold(warband, Gold, Localisation.GetString("t.training.text.convert", ("gold", Gold), ("xp", bought)), () =>
        {
            warrior.GainExperience(bought);
            Metrics.CustomEvent("training", ("goldType", "training"), ("goldAmount", GoldPerPoint * bought), ("startingXp", from), ("endXp", warrior.xp));
            Close();
        }, "xp");
    }

    protected override bool Cancel()
    {
        Close();
        return true;
    }
}
