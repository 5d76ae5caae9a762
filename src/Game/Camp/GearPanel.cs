namespace Korvessa;

/// <summary>What could take one place of a warrior. Whatever is looked at shows at once what it would change.</summary>
sealed class GearPanel : Pile
{
    readonly EquipPage page;
    readonly SlotData place;
    readonly List<Ware> wares = [], selected = []; // one at most is selected
    Column? card;

    static WarbandData Warband => GameController.ActiveWarband;

    CharacterData Warrior => page.Warrior;

    Outfit Outfit => new(Warband, Warrior);

    public GearPanel(EquipPage page, SlotData place)
    {
        (this.page, this.place) = (page, place);
        ground = Look.Card;
        Refresh(Worn);
        Add(new Column
        {
            gap = 8, at = Anchor.Fill, children =
            {
                new Label(BelongingsPanel.NameOf(place.slotType)) { style = Letters.CardTitle, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                new Label("t.equip.nothing") { style = Letters.Flavour, visible = () => wares.Count == 0 },
                new Scroll { grow = 1, children = { new LongList<Ware>(() => wares, Line) { rowHeight = 44, gap = 2 } } },
                new Repeat<Ware>(() => selected, Card),
            },
        });
        HintManager.ShowHint("items");
        if (place.slotType == ItemSlot.Pouch) HintManager.ShowHint("equipitems");
        if (wares.Exists(ware => ware.Name == "human_healing_herb")) HintManager.ShowHint("pouch");
    }

    Ware? Worn => Equipment.GetItemManifest()?.GetEntry(place.item) is { } item ? new(Warband, item, place.themeName) : null;

    bool IsWorn(Ware ware) => (place.item, place.themeName) == (ware.Name, ware.Theme);

    /// <summary>Lists what has come to it. What is there already keeps its place, and with it the player's hand and eye.</summary>
    void Refresh(Ware? chosen)
    {
        var offered = Ware.All(Warband, place.slotType).Prepend(Worn).OfType<Ware>().Distinct().Except(wares).Where(MayShow);
        wares.AddRange(offered.OrderBy(ware => IsWorn(ware) ? 0 : WhyNot(ware) == EquipReason.None ? 1 : 2).ToList());
        selected.Clear();
        if (chosen != null) selected.Add(chosen);
    }

    /// <summary>What the dealer has and the warrior can't use would only be in the way.</summary>
    bool MayShow(Ware ware) => ware.DefinitionOrNull is { } item
        && (IsWorn(ware) || Outfit.Fits(place, item) && (ware.Owned > 0 || WhyNot(ware) == EquipReason.None));

    EquipReason WhyNot(Ware ware) => Outfit.WhyNot(ware.Definition);

    Button Line(Ware ware) => new(() => Press(ware))
    {
        style = Look.Row, mark = ware.Owned > 0 ? $"ware {ware.Name}" : null, chosen = () => selected.Contains(ware), reached = () => LookAt(ware), children =
        {
            new Row
            {
                gap = 10, at = Anchor.Fill, children =
                {
                    ThingPicture.Of(ware.Definition, ware.Theme, Warrior, 30),
                    new Label(new PlainText(ware.FullName)) { grow = 1, lines = 1 },
                    new Picture("locked") { width = 20, height = 20, visible = () => !IsWorn(ware) && WhyNot(ware) != EquipReason.None },
                    new Picture("done") { width = 20, height = 20, visible = () => IsWorn(ware) },
                    new Label(() => $"×{ware.Owned}") { style = Letters.Strong, visible = () => ware.Owned > 0 },
                    new Label(() => ShopPage.PriceOf(ware)) { style = Letters.Strong, visible = () => ware.Owned == 0 && !IsWorn(ware) },
                },
            },
        },
    };

    void LookAt(Ware ware)
    {
        if (selected.Contains(ware)) return;
        selected.Clear();
        selected.Add(ware);
        Help.Explain(ware.Definition);
        bool isChange = !IsWorn(ware) && WhyNot(ware) == EquipReason.None;
        page.Compare(isChange ? Outfit.With(place, ware.Definition, ware.Theme) : null);
    }

    /// <summary>The first press looks, the second takes. Where there is a choice still, keys and gamepad go on to it.</summary>
    void Press(Ware ware)
    {
        if (!selected.Contains(ware)) LookAt(ware);
        else if (IsWorn(ware)) Ui.Visit(card);
        else if (WhyNot(ware) != EquipReason.None) Ui.Tell("refused");
        else if (ware.Owned > 0) PutOn(ware);
        else if (ware.Offer is { cost: > 0, fateCost: > 0 } && Ui.Visit(card)) { }
        else if (ware.Offer is { cost: > 0 }) Buy(ware);
        else BuyForFate(ware);
    }

    Column Card(Ware ware)
    {
        var item = ware.Definition;
        var lines = new Column { gap = 0, children = { new Label(new PlainText(item.GetLocalisedDescription())) { style = Letters.Flavour } } };
        lines.children.AddRange(ThingLines.Of(item, Warrior, Letters.Fine));
        bool Can() => !IsWorn(ware) && WhyNot(ware) == EquipReason.None;
        return card = new()
        {
            gap = 8, children =
            {
                new Pile { ground = Look.InkRule, height = 1 },
                new Scroll { maxHeight = 100, children = { lines } },
                new Label(() => Help.ToUse(Warband, Warrior, item)) { style = Letters.Flavour, visible = () => !IsWorn(ware) && !Can() },
                new Row
                {
                    gap = 8, visible = () => IsWorn(ware), children =
                    {
                        new Button("t.equip.putdown", PutDown) { icon = "cancel", grow = 1, visible = () => Outfit.IsFree(place) },
                        new Button("t.equip.otherlook", () => page.OpenLooks(place))
                        {
                            icon = "brush", grow = 1, visible = () => Looks.Of(item, Warband, Warrior).Count > 0,
                        },
                    },
                },
                new Button("t.equip.puton", () => PutOn(ware)) { icon = "hand", mark = "puton", style = Look.Main, visible = () => Can() && ware.Owned > 0 },
                new Button(() => new Words("t.shop.label.buy", ("cost", ware.Offer?.cost ?? 0)), () => Buy(ware))
                {
                    icon = "gold", style = Look.Main, visible = () => Can() && ware is { Owned: 0, Offer.cost: > 0 },
                },
                new Button(() => new Words("t.shop.label.fate", ("cost", ware.Offer?.fateCost ?? 0)), () => BuyForFate(ware))
                {
                    icon = "fate", second = Payment.FateNote(() => ware.Offer?.fateCost ?? 0),
                    visible = () => Can() && ware is { Owned: 0, Offer.fateCost: > 0 },
                },
            },
        };
    }

    void Buy(Ware ware)
    {
        if (ware.Offer is not { cost: > 0 and var price }) return;
        string question = Localisation.GetString("t.loadout.dialog.buy", ("item", ware.Definition.GetLocalisedName()), ("cost", price));
        Payment.Gold(Warband, price, question, () =>
        {
            Receive(ware);
            Metrics.GoldSpent(price, ware.Definition);
        }, ware.Name);
    }

    void BuyForFate(Ware ware)
    {
        if (ware.Offer is not { fateCost: > 0 and var price }) return;
        Payment.Ask(Localisation.GetString("t.loadout.dialog.fatebuy", ("item", ware.Definition.GetLocalisedName()), ("cost", price)),
            () => Payment.Fate(price, () => Receive(ware), "Item", ("fatePayload", ware.Name)));
    }

    void Receive(Ware ware)
    {
        ware.Deliver();
        PutOn(ware);
    }

    void PutOn(Ware ware)
    {
        if (!Outfit.TakeFromStash(place, ware.Definition, ware.Theme)) return;
        EventManager.Trigger("item_equipped", Warrior, ware.Name);
        Ui.Tell("equip");
        int known = Warrior.skills.Count;
        string? done = MagicItems.Use(Warband, Warrior, ware.Name, GameController.GetRNG());
        if (done != null) DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.info"), done, DialogType.Close);
        AchievementManager.CheckEquipAchievements(Warrior, place.slotType, ware.Name);
        Changed(ware, isGlad: Warrior.skills.Count > known);
    }

    void PutDown()
    {
        var worn = Worn;
        Outfit.PutDown(place);
        Changed(worn);
    }

    void Changed(Ware? ware, bool isGlad = false)
    {
        page.Renew(isGlad);
        Refresh(ware);
    }
}
