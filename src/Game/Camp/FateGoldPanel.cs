namespace Korvessa;

/// <summary>Turns the account's fate into gold for the warband.</summary>
public sealed class FateGoldPanel(WarbandData warband) : CampSheet("t.fategold.title", 500)
{
    int fate = Math.Min(1, PlayerData.GetFate());

    int Gold => Payment.GoldPerFate * fate;

    protected override IEnumerable<Control> Lines() =>
    [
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
        Choice(new Button("t.fategold.button", Change) { icon = "gold", enabled = () => fate > 0 }),
    ];

    void Change()
    {
        if (IsClosing) return;
        int paid = fate;
        Payment.Ask(new("t.fategold.text.convert", ("fate", paid), ("gold", Gold)), () => Payment.Fate(paid, () =>
        {
            warband.gold += Payment.GoldPerFate * paid;
            Close();
        }, "FateToGold", ("fatePayload", "gold")));
    }
}
