namespace Korvessa;

/// <summary>The market: what the dealer has and what lies in the warband's own stash, in one list.</summary>
[Kind("shop")]
public sealed class ShopPage : CampPage
{
    const float CardWidth = 408, Gap = 16;

    static readonly (ItemSlot? slot, string icon)[] filters =
    [
        (null, "all"), (ItemSlot.Head, "head"), (ItemSlot.Armour, "armour"),
        (ItemSlot.LeftHand, "buckler"), (ItemSlot.RightHand, "hand"), (ItemSlot.Pouch, "pouch"),
    ];

    readonly List<Ware> selected = []; // one at most
    readonly ThingRenderer film = new();
    List<Ware> wares = [];
    Column? card;
    ItemSlot? filter;

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        Host.Add(film);
        yield return Wait.For(Ware.LoadAll(Warband));
        World.Find<DriftingEye>()?.GoTo("market");
        Show(null);
        HintManager.ShowHint("items");
    }

    /// <summary>Below the card, beside the way back.</summary>
    internal override Anchor PlaceForHints => new(right: 24, bottom: 54);

    /// <summary>Lists the wares anew. What is bought or sold later keeps its place, and with it the player's hand and eye.</summary>
    void Show(ItemSlot? slot)
    {
        filter = slot;
        wares = Ware.All(Warband, filter).FindAll(ware => ware.DefinitionOrNull != null);
        LookAt(wares.FirstOrDefault());
    }

    void LookAt(Ware? ware)
    {
        selected.Clear();
        if (ware == null) return;
        selected.Add(ware);
        Help.Explain(ware.Definition);
    }

    protected override bool TakesFate => true;

    protected override IEnumerable<Control> Body()
    {
        var tabs = new Row { gap = 8 };
        foreach (var (slot, icon) in filters)
            tabs.Add(new Button(() => Show(slot))
            {
                style = Look.Tab, grow = 1, chosen = () => filter == slot,
                children = { new Picture(icon) { width = 26, height = 26, at = Anchor.Middle } },
            });
        return
        [
            new Column
            {
                at = new(left: 24, right: 24 + CardWidth + Gap, top: Top, bottom: 122), gap = 12,
                children = { tabs, new Scroll { grow = 1, children = { new LongList<Ware>(() => wares, Tile) { columns = 6, rowHeight = 116, gap = 10 } } } },
            },
            new Label("t.equip.nothing") { style = Letters.BodyLarge, at = new(left: 32, top: Top + 72), visible = () => wares.Count == 0 },
            new Repeat<Ware>(() => selected, Card),
        ];
    }

    void Press(Ware ware)
    {
        if (!selected.Contains(ware)) LookAt(ware);
        else World.Part<Interface>().Visit(card);
    }

    Button Tile(Ware ware) => new(() => Press(ware))
    {
        style = Look.CardButton with { Padding = new(6, 8) }, isFirst = ware == wares[0],
        chosen = () => selected.Contains(ware), reached = () => LookAt(ware), children =
        {
            new Pile { at = new(top: 2), children = { ThingPicture.Of(ware.Definition, ware.Theme, null, 66) } },
            new Label(() => PriceOf(ware)) { style = Letters.Strong, at = new(bottom: 0) },
            new Label(() => $"×{ware.Owned}") { style = Letters.Fine, at = new(right: 2, top: 0), visible = () => ware.Owned > 0 },
        },
    };

    internal static string PriceOf(Ware ware) => ware.Offer switch
    {
        null => "",
        { cost: > 0 and var gold } => $"{gold}G",
        { fateCost: var fate } => $"{fate}F",
    };

    Column Card(Ware ware)
    {
        var item = ware.Definition;
        card = new Column
        {
            ground = Look.Card, width = CardWidth, at = new(right: 24, top: Top), padding = new(20, 18), gap = 8, children =
            {
                new Pile { ground = Look.Well, height = 132, children = { new ThingPortrait(film, Model) { at = Anchor.Fill } } },
                new Label(new PlainText(ware.FullName)) { style = Letters.CardTitle, lines = 1 },
                new Label(new PlainText(item.GetLocalisedDescription())) { style = Letters.Flavour },
            },
        };
        var lines = new Column { gap = 2 };
        lines.children.AddRange(ThingLines.Of(item, null, Letters.Body));
        card.Add(new Scroll { maxHeight = 170, children = { lines } });
        card.Add(Commands(ware, ware.Offer));
        return card;

        string Model() => Looks.Find(item, ware.Theme, Warband, null)?.location ?? item.shopModel;
    }

    /// <summary>What was sold out meanwhile keeps its button, or a second click would meet the one below.</summary>
    static Column Commands(Ware ware, ShopItemData? offer)
    {
        var commands = new Column { gap = 8 };
        if (offer is { cost: > 0 and var gold })
            commands.Add(new Button(new Words("t.shop.label.buy", ("cost", gold)), () => Buy(ware)) { icon = "gold", style = Look.Main, enabled = IsOffered });
        if (offer is { fateCost: > 0 and var fate })
            commands.Add(new Button(new Words("t.shop.label.fate", ("cost", fate)), () => BuyForFate(ware))
            {
                icon = "fate", enabled = IsOffered, second = Payment.FateNote(() => fate),
            });
        var sale = new Words(ware.SalePrice > 0 ? "t.shop.label.sell" : "t.shop.label.discard", ("cost", ware.SalePrice));
        commands.Add(new Button(sale, () => Sell(ware)) { icon = "coin", visible = () => ware.Owned > 0 });
        return commands;

        bool IsOffered() => ware.Offer != null;
    }

    static void Sell(Ware ware)
    {
        if (ware.Sell()) World.Current.Part<Interface>().Tell("coins");
    }

    static void Buy(Ware ware)
    {
        if (ware.Offer is { cost: > 0 and var price }) Payment.Gold(Warband, price, question: null, () =>
        {
            ware.Deliver();
            Metrics.GoldSpent(price, ware.Definition);
        }, ware.Name);
    }

    static void BuyForFate(Ware ware)
    {
        if (ware.Offer is { fateCost: > 0 and var price }) Payment.Fate(price, ware.Deliver, "Item", ("fatePayload", ware.Name));
    }

    protected override IEnumerable<Control> Foot() =>
    [
        BackButton(),
        new Button("t.shop.button.refresh", AskForOthers) { icon = "fate", second = Payment.FateNote(() => 1) },
        new Pile { grow = 1 },
    ];

    void AskForOthers() => Payment.Ask(Localisation.GetString("t.shop.refresh"), () => Payment.Fate(1, () =>
    {
        GameController.RandomiseShopContents(Warband, false);
        MenuSystem.LoadMenuScreen("shop", record: false);
    }, "Refresh", ("fatePayload", "store")));
}
