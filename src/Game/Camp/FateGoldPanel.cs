namespace Korvessa;

/// <summary>Turns the account's fate into gold for the warband.</summary>
public sealed class FateGoldPanel(WarbandData warband) : Screen
{
    int fate = Math.Min(1, PlayerData.GetFate());

    int Gold => Payment.GoldPerFate * fate;

    public override int Layer => ScreenLayer.Sheet;

    public override bool IsDialog => true;

    protected override Control Layout() => new Column
    {
        at = Anchor.Middle, width = 500, ground = Look.Card, padding = new(32, 26), gap = 16, entrance = Entrance.Dropped, exit = Entrance.Dropped, children =
        {
            new Label("t.fategold.title") { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
            new Row
            {
                gap = 10, children =
                {
                    Step("−−", () => fate = 0, () => fate > 0),
                    Step("−", () => fate--, () => fate > 0),
                    new Row
                    {
                        grow = 1, gap = 8, children =
                        {
                            new Pile { grow = 1 },
                            new Picture("fate") { width = 32, height = 32 }, new Label(() => $"{fate}") { style = Letters.Number },
                            new Picture("next") { width = 20, height = 20, align = Align.Middle },
                            new Picture("gold") { width = 32, height = 32 }, new Label(() => $"{Gold}") { style = Letters.Number },
                            new Pile { grow = 1 },
                        },
                    },
                    Step("+", () => fate++, () => fate < PlayerData.GetFate()),
                    Step("++", () => fate = PlayerData.GetFate(), () => fate < PlayerData.GetFate()),
                },
            },
            new Label("t.fategold.none") { style = Letters.Flavour, lean = Align.Middle, lines = 2, visible = () => PlayerData.GetFate() == 0 },
            new Row
            {
                gap = 14, children =
                {
                    new Button("t.button.cancel", Close) { grow = 1, isFirst = true },
                    new Button("t.fategold.button", Change) { grow = 1, icon = "gold", style = Look.Main, enabled = () => fate > 0 },
                },
            },
        },
    };

    static Button Step(string sign, Action step, Func<bool> isPossible) => new(step)
    {
        style = Look.Plain with { Padding = new(4, 4) }, width = 52, enabled = isPossible,
        children = { new Label(new PlainText(sign)) { style = Letters.Number, at = Anchor.Middle } },
    };

    void Change()
    {
        if (IsClosing) return;
        int paid = fate;
        Payment.Ask(Localisation.GetString("t.fategold.text.convert", ("fate", paid), ("gold", Gold)), () => Payment.Fate(paid, () =>
        {
            warband.gold += Payment.GoldPerFate * paid;
            Close();
        }, "FateToGold", ("fatePayload", "gold")));
    }

    protected override bool Cancel()
    {
        Close();
        return true;
    }
}
