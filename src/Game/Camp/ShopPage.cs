namespace Korvessa;

/// <summary>The market: what the dealer has and what lies in the warband's own stash, in one list.</summary>
[Kind("shop")]
public sealed class ShopPage : CampPage
{
    const float CardWidth = 408, Gap = 16;

    static readonly (ItemSlot? slot, string icon)[] filters =
    [
        (null, "all"), (ItemSlot.Head, "head"), (ItemSlot.Armour, "armour"), (ItemSlot.LeftHand, "buckler"), (ItemSlot.RightHand, "hand"), (ItemSlot.Pouch, "pouch"),
    ];

    readonly Dictionary<string, ItemData> items = [];
    List<Ware> wares = [];
    Ware? selected;
    ItemSlot? filter;

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        foreach (var ware in Ware.All(Warband))
        {
            if (Equipment.GetItemDataAsync(ware.Name) is not { } request) continue;
            if (!request.IsDone) yield return Wait.For(request);
            if (request.Asset is { } item) items[ware.Name] = item;
        }
        Show(null);
    }

    void Show(ItemSlot? slot)
    {
        filter = slot;
        Refresh();
        selected = wares.FirstOrDefault();
    }

    /// <summary>After a purchase or a sale the same thing stays chosen, even if nobody has one any more.</summary>
    void Refresh()
    {
        wares = Ware.All(Warband, filter).FindAll(ware => items.ContainsKey(ware.Name));
        if (selected != null) selected = Ware.Of(Warband, selected.Item, selected.Theme);
    }

    protected override IEnumerable<Control> Body()
    {
        var tabs = new Row { gap = 8 };
        foreach (var (slot, icon) in filters)
            tabs.Add(new Button(() => Show(slot)) { style = Look.Tab, grow = 1, chosen = () => filter == slot, children = { new Picture(icon) { width = 26, height = 26, at = Anchor.Middle } } });
        return
        [
            new Column
            {
                at = new(left: 24, right: 24 + CardWidth + Gap, top: Top, bottom: 122), gap = 12,
                children = { tabs, new Scroll { grow = 1, children = { new LongList<Ware>(() => wares, Tile) { columns = 6, rowHeight = 116, gap = 10 } } } },
            },
            new Repeat<Ware>(() => selected == null ? [] : [selected], Card) { at = new(right: 24, top: Top) },
        ];
    }

    Button Tile(Ware ware) => new(() => selected = ware)
    {
        style = Look.CardButton with { Padding = new(6, 8) }, chosen = () => IsSelected(ware), reached = () => selected = ware, children =
        {
            new Picture(items[ware.Name].icon) { width = 56, height = 56, at = new(top: 2), color = ware.IsThemed ? Inks.BrassDark : null },
            new Label(new PlainText(PriceOf(ware))) { style = Letters.Strong, at = new(bottom: 0) },
            new Label(new PlainText($"×{ware.Owned}")) { style = Letters.Fine, at = new(right: 2, top: 0), visible = () => ware.Owned > 0 },
        },
    };

    bool IsSelected(Ware ware) => selected is { } chosen && (chosen.Name, chosen.Theme) == (ware.Name, ware.Theme);

    static string PriceOf(Ware ware) => ware.Offer switch
    {
        null => "",
        { cost: > 0 and var gold } => $"{gold}G",
        { fateCost: var fate } => $"{fate}F",
    };

    Column Card(Ware ware)
    {
        var item = items[ware.Name];
        var card = new Column
        {
            ground = Look.Card, width = CardWidth, at = new(right: 24, top: Top), padding = new(20, 18), gap = 8, children =
            {
                new Pile { ground = Look.Well, height = 132, children = { new Picture(item.icon) { width = 96, height = 96, at = Anchor.Middle, color = Inks.Pale } } },
                new Label(new PlainText(item.GetLocalisedName())) { style = Letters.CardTitle, lines = 1 },
                new Label(new PlainText(item.GetLocalisedDescription())) { style = Letters.Flavour },
            },
        };
        foreach (string line in Equipment.GetItemAttributes(null, item).Take(7)) card.Add(new Label(new PlainText(line)) { style = Letters.Strong, lines = 1 });
        card.Add(new Column
        {
            gap = 8, children =
            {
                new Button(() => new Words("t.shop.label.buy", ("cost", ware.Offer?.cost ?? 0)), () => Buy(ware)) { icon = "gold", style = Look.Main, visible = () => ware.Offer is { cost: > 0 } },
                new Button(() => new Words("t.shop.label.fate", ("cost", ware.Offer?.fateCost ?? 0)), () => BuyForFate(ware)) { icon = "fate", visible = () => ware.Offer is { fateCost: > 0 } },
                new Button(() => new Words(ware.SalePrice > 0 ? "t.shop.label.sell" : "t.shop.label.discard", ("cost", ware.SalePrice)), () => Sell(ware)) { icon = "coin", visible = () => ware.Owned > 0 },
            },
        });
        return card;
    }

    void Buy(Ware ware)
    {
        if (ware.Offer is { cost: > 0 and var price }) Payment.Gold(Warband, price, question: null, () => Bought(ware));
    }

    void BuyForFate(Ware ware)
    {
        if (ware.Offer is { fateCost: > 0 and var price }) Payment.Fate(price, () => Bought(ware));
    }

    void Bought(Ware ware)
    {
        ware.Deliver(Warband);
        Refresh();
    }

    void Sell(Ware ware)
    {
        ware.Sell(Warband);
        Refresh();
    }

    protected override IEnumerable<Control> Foot() =>
    [
        BackButton(),
        new Button("t.shop.button.refresh", AskForOthers) { icon = "fate" },
        new Pile { grow = 1 },
    ];

    void AskForOthers() => Payment.Ask(Localisation.GetString("t.shop.refresh"), () => Payment.Fate(1, () =>
    {
        GameController.RandomiseShopContents(Warband, false);
        MenuSystem.LoadMenuScreen("shop", record: false);
    }));
}
