namespace Korvessa;

/// <summary>Sells the quellite of the last battle. Each further piece is worth less, and everybody wants a share.</summary>
public sealed class ShardPanel(WarbandData warband) : Screen
{
    int shards = warband.shards;

    int Gross => Shards.ToGold(shards);

    int Net => Shards.Worth(warband, shards);

    public override int Layer => ScreenLayer.Sheet;

    public override bool IsDialog => true;

    /// <summary>The buyer comes once after a battle, whether they agree or not.</summary>
    protected override void Opened()
    {
        warband.canSellShards = false;
        World.Part<Interface>().Tell("quellite_counted");
    }

    protected override Control Layout() => new Column
    {
        at = Anchor.Middle, width = 460, ground = Look.Card, padding = new(32, 26), gap = 18, entrance = Entrance.Dropped, exit = Entrance.Dropped, children =
        {
            new Label("t.camp.shards.title") { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
            new Row
            {
                gap = 14, children =
                {
                    Step("−", () => shards--, () => shards > 0),
                    new Pile { grow = 1, children = { Amount() } },
                    Step("+", () => shards++, () => shards < warband.shards),
                },
            },
            new Label(() => new Words("t.camp.shards.worth", ("gold", Net))) { style = Letters.BodyLarge, lean = Align.Middle },
            new Label(() => new Words("t.camp.shards.last", ("gold", Net - Shards.Worth(warband, Math.Max(0, shards - 1)))))
            {
                style = Letters.Second, lean = Align.Middle, lines = 3,
            },
            new Row
            {
                gap = 14, children =
                {
                    new Button("t.button.cancel", Close) { grow = 1 },
                    new Button("t.camp.shards.sell", Sell) { grow = 1, icon = "gold", style = Look.Main, isFirst = true, enabled = () => shards > 0 },
                },
            },
        },
    };

    static Button Step(string sign, Action step, Func<bool> isPossible) => new(step)
    {
        style = Look.Plain, width = 56, enabled = isPossible, children = { new Label(new PlainText(sign)) { style = Letters.Number, at = Anchor.Middle } },
    };

    Row Amount() => new()
    {
        at = Anchor.Middle, children =
        {
            new Picture("quellite") { width = 36, height = 36, color = Inks.QuelliteGlow },
            new Label(() => $"{shards}") { style = Letters.Number },
        },
    };

    void Sell()
    {
        if (IsClosing) return;
        Metrics.CustomEvent("shardsToGold", ("shardCount", shards), ("warriorCount", warband.GetCharacterCount()), ("grossGold", Gross), ("netGold", Net));
        Shards.Sell(warband, shards);
        World.Part<Interface>().Tell("coins");
        Close();
    }

    protected override bool Cancel()
    {
        Close();
        return true;
    }
}
