namespace Korvessa;

/// <summary>The market: what the dealer has and what lies in the warband's own stash, in one list.</summary>
[Kind("shop")]
public sealed class ShopPage : CampPage
{
    const float CardWidth = 408, Gap = 16, FootSpace = 122, TileHeight = 128;
    const int MostNames = 3;

    static readonly (ItemSlot? slot, string icon, string name)[] filters =
    [
        (null, "all", "all"), (ItemSlot.Head, "head", "head"), (ItemSlot.Armour, "armour", "armour"),
        (ItemSlot.LeftHand, "buckler", "left"), (ItemSlot.RightHand, "hand", "right"), (ItemSlot.Pouch, "pouch", "pouch"),
    ];

    /// <summary>What lies on the card: the thing, and whom it would serve.</summary>
    sealed record Choice(Ware Ware, Fitting Fitting);

    readonly List<Choice> selected = []; // one at most
    readonly HashSet<string> useless = [];
    readonly ThingRenderer film = new();
    List<Ware> wares = [];
    Ware? first; // that somebody can use, and if possible one that can be paid
    Column? card;
    ItemSlot? filter;

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        Host.Add(film);
        yield return Wait.For(Ware.LoadAll(Warband));
        yield return Wait.For(Meet(Warband.characters));
        World.Find<DriftingEye>()?.GoTo("market");
        Show(null);
        HintManager.ShowHint("items");
    }

    /// <summary>Lists the wares anew. What is bought or sold later keeps its place, and with it the player's hand and eye.</summary>
    void Show(ItemSlot? slot)
    {
        filter = slot;
        wares = Ware.All(Warband, filter).FindAll(ware => ware.DefinitionOrNull != null && (ware.Owned > 0 || Payment.IsOffered(ware)));
        useless.Clear();
        bool ServesAnybody(Ware ware) => Warband.characters.Exists(warrior => !warrior.dead && Help.Serves(Warband, warrior, ware.Definition));
        useless.UnionWith(wares.Where(ware => !ServesAnybody(ware)).Select(ware => ware.Name));
        selected.Clear();
        first = wares.MinBy(ware => (useless.Contains(ware.Name), Payment.IsTooDear(ware)));
        if (first != null) LookAt(first);
    }

    bool IsSelected(Ware ware) => selected.Exists(choice => choice.Ware == ware);

    void LookAt(Ware ware)
    {
        if (IsSelected(ware)) return;
        var fitting = new Fitting();
        Start(fitting.Try(Warband, ware));
        selected.Clear();
        selected.Add(new(ware, fitting));
        Help.Explain(ware.Definition);
        if (ware.Offer is { fateCost: > 0 }) HintManager.ShowHint("fate");
    }

    protected override Words? Place => "t.camp.shop";

    protected override bool TakesFate => true;

    protected override IEnumerable<Control> Body()
    {
        var tabs = new Row { gap = 8 };
        foreach (var (slot, icon, name) in filters)
            tabs.Add(new Button("t.slots.label." + name, () => Show(slot)) { style = filterTab, icon = icon, grow = 1, chosen = () => filter == slot });
        return
        [
            new Column
            {
                at = new(left: 24, right: 24 + CardWidth + Gap, top: Top, bottom: FootSpace), gap = 12, children =
                {
                    tabs,
                    new Scroll
                    {
                        grow = 1, page = () => (int?)filter ?? -1,
                        children = { new LongList<Ware>(() => wares, Tile) { columns = 6, rowHeight = TileHeight, gap = 10 } },
                    },
                },
            },
            new Label("t.equip.nothing") { style = Letters.BodyLarge, at = new(left: 32, top: Top + 72), visible = () => wares.Count == 0 },
            new Repeat<Choice>(() => selected, Card),
        ];
    }

    static readonly ButtonStyle filterTab = Look.Tab with { Text = new("strong", 15), Padding = new(10, 4), Gap = 5, Icon = 22 };

    void Press(Ware ware)
    {
        if (!IsSelected(ware)) LookAt(ware);
        else World.Part<Interface>().Visit(card);
    }

    /// <summary>What nobody here can use is of dark oak.</summary>
    Button Tile(Ware ware)
    {
        bool isUseless = useless.Contains(ware.Name);
        return new(() => Press(ware))
        {
            style = (isUseless ? Look.EmptyCardButton : Look.CardButton) with { Padding = new(6, 7) }, isFirst = ware == first,
            chosen = () => IsSelected(ware), reached = () => LookAt(ware), children =
            {
                new Column
                {
                    gap = 0, at = Anchor.Fill, children =
                    {
                        new Row { align = Align.Middle, children = { ThingPicture.Of(ware.Definition, ware.Theme, null, 48) } },
                        new Label(new PlainText(ware.FullName))
                        {
                            style = Letters.Fine with { IsSoft = isUseless }, lines = 2, lean = Align.Middle, margin = 3, grow = 1,
                        },
                        new Row { align = Align.Middle, children = { PriceTag.Of(ware, isUseless) } },
                    },
                },
                new Label(() => $"×{ware.Owned}") { style = Letters.Strong, at = new(right: 2, top: 0), visible = () => ware.Owned > 0 },
                new Picture("locked") { width = 18, height = 18, at = new(left: 2, top: 2), visible = () => isUseless },
            },
        };
    }

    Column Card(Choice choice)
    {
        var (ware, fitting) = choice;
        var lines = new Column { gap = 2 };
        var keeper = ware.Definition is PetItemData ? Warband.characters.FirstOrDefault() : null; // each faction has pets of its own
        lines.children.AddRange(ThingLines.Of(ware.Definition, keeper, Letters.Body));
        return card = new Column
        {
            ground = Look.Card, width = CardWidth, at = new(right: 24, top: Top, bottom: FootSpace), padding = new(20, 18), gap = 8, children =
            {
                new Well
                {
                    ground = Look.Well, height = 168, children =
                    {
                        new ThingPortrait(film, Model) { at = Anchor.Fill },
                        new Picture(ware.Definition.icon) { width = 96, height = 96, at = Anchor.Middle, color = Inks.Brass, visible = () => Model() == "" },
                    },
                },
                new Label(new PlainText(ware.FullName)) { style = Letters.CardTitle, lines = 1 },
                new Label(new PlainText(ware.Definition.GetLocalisedDescription())) { style = Letters.Flavour },
                new Pile { ground = Look.InkRule, height = 1 },
                new Scroll { grow = 1, children = { new Column { gap = 8, children = { Users(ware, fitting), lines, Gains(fitting) } } } },
                Commands(ware, isOfUse: fitting.users.Count > 0),
            },
        };

        string Model() => Looks.Find(ware.Definition, ware.Theme, Warband, null)?.location ?? ware.Definition.shopModel;
    }

    /// <summary>Some things have more to be told of, and nobody reads half a line.</summary>
    sealed class Well : Pile
    {
        protected override bool KeepsHeight => false;
        protected override bool YieldsFirst => true;
    }

    /// <summary>Who could use it: nobody buys a crossbow for three marksmen who have never held one.</summary>
    static Control Users(Ware ware, Fitting fitting)
    {
        if (fitting.users.Count == 0)
            return new Label(new PlainText(Help.ToServeAnybody(Warband, ware.Definition))) { style = Letters.Strong, color = Inks.Bad };
        string names = string.Join(", ", fitting.users.Take(MostNames).Select(warrior => warrior.GetName()));
        int more = fitting.users.Count - MostNames;
        return new Label(more > 0 ? new Words("t.shop.users.more", ("names", names), ("count", more)) : new Words("t.shop.users", ("names", names)))
        {
            style = Letters.Strong,
        };
    }

    /// <summary>What it would change for whoever it serves best.</summary>
    static Column Gains(Fitting fitting)
    {
        var changes = new Row { gap = 14 };
        foreach (var (stat, change) in fitting.Changes)
            changes.Add(new Row
            {
                gap = 4, children =
                {
                    new Picture(ValuesPanel.IconOf(stat)) { width = 20, height = 20 },
                    new Label(new PlainText($"{change:+0;−0}")) { style = Letters.Strong, color = change > 0 ? Inks.Good : Inks.Bad },
                },
            });
        return new()
        {
            gap = 4, visible = () => fitting.Best != null,
            children = { new Label(new Words("t.shop.best", ("name", fitting.Best?.GetName() ?? ""))) { style = Letters.Second }, changes },
        };
    }

    /// <summary>What was sold out meanwhile keeps its button, or a second click would meet another.</summary>
    static Column Commands(Ware ware, bool isOfUse)
    {
        var offer = ware.Offer;
        var row = new Row { gap = 8 };
        var commands = new Column { gap = 8, children = { row } };
        if (offer is { cost: > 0 and var gold })
            row.Add(new Button(() => IsOffered() ? new Words("t.shop.label.buy", ("cost", gold)) : "t.shop.soldout", () => Buy(ware))
            {
                icon = "gold", grow = 1, enabled = IsOffered,
                liveStyle = () => isOfUse && !Payment.IsTooDear(ware) ? Look.Main : Look.Plain,
            });
        if (FateApi.IsKnown && offer is { fateCost: > 0 and var fate })
            commands.children.Insert(0, new Button(new Words("t.shop.label.fate", ("cost", fate)), () => BuyForFate(ware))
            {
                icon = "fate", enabled = IsOffered, second = Payment.FateNote(() => fate),
            });
        var sale = new Words(ware.SalePrice > 0 ? "t.shop.label.sell" : "t.shop.label.discard", ("cost", ware.SalePrice));
        row.Add(new Button(sale, () => Sell(ware)) { icon = "coin", grow = 1, isOnce = true, enabled = () => ware.Owned > 0 });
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
        new Button("t.shop.button.refresh", AskForOthers) { icon = "fate", second = Payment.FateNote(() => 1), visible = () => FateApi.IsKnown },
        new Pile { grow = 1 },
    ];

    void AskForOthers() => Payment.Ask("t.shop.refresh", () => Payment.Fate(1, () =>
    {
        ShopRoll.Restock(Warband, GameController.GetRNG());
        MenuSystem.LoadMenuScreen("shop", record: false);
    }, "Refresh", ("fatePayload", "store")));
}
