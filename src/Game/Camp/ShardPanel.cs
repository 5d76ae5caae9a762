namespace Korvessa;

/// <summary>Sells the quellite of the last battle. Each further piece is worth less, and everybody wants a share.</summary>
public sealed class ShardPanel(WarbandData warband) : CampSheet("t.camp.shards.title", 460)
{
    int shards = warband.shards;

    int Gross => Shards.ToGold(shards);

    int Net => Shards.Worth(warband, shards);

    /// <summary>The buyer comes once after a battle, whether they agree or not.</summary>
    protected override void Opened()
    {
        warband.canSellShards = false;
        World.Part<Interface>().Tell("quellite_counted");
    }

    protected override IEnumerable<Control> Lines() =>
    [
        new Row
        {
            gap = 14, children =
            {
                Step("−", () => shards--, () => shards > 0),
                new Pile { grow = 1, children = { Amount() } },
                Step("+", () => shards++, () => shards < warband.shards),
            },
        },
        new Label(() => new Words("t.camp.shards.worth", ("gross", Gross), ("share", Gross - Net), ("gold", Net)))
        {
            style = Letters.BodyLarge, lean = Align.Middle,
        },
        new Label("t.camp.shards.first")
        {
            style = Letters.Second, lean = Align.Middle, lines = 3, visible = () => warband.shards > 1,
        },
        Choice(new Button(() => new Words("t.camp.shards.sell", ("gold", Net)), Sell) { icon = "gold", isFirst = true, enabled = () => shards > 0 }),
    ];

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
}
