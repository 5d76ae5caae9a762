using QN.Util;

namespace Korvessa;

/// <summary>What could take one place of a warrior. Whatever is looked at shows at once what it would change.</summary>
sealed class GearPanel : Pile
{
    const float LeastText = 80, LineHeight = 44, Gap = 2,
        Room = 227; // for the list and the text together, above as many commands as there can be

    readonly EquipPage page;
    readonly LongList<Ware> list;
    readonly List<Ware> wares = [], selected = []; // one at most is selected
    Column? card;
    Scroll? text;

    internal readonly SlotData place;

    /// <summary>What a short list leaves of the room. It is the same for all that lies here, or the list would move.</summary>
    float TextHeight => Math.Max(LeastText, Room - (LineHeight + Gap) * wares.Count);

    static WarbandData Warband => GameController.ActiveWarband;

    CharacterData Warrior => page.Warrior;

    Outfit Outfit => new(Warband, Warrior);

    internal Ware? LookedAt => selected.FirstOrDefault();

    public GearPanel(EquipPage page, SlotData place)
    {
        (this.page, this.place) = (page, place);
        ground = Look.Card;
        list = new(() => wares, Line) { rowHeight = LineHeight, gap = Gap };
        Refresh(Worn);
        Add(new Column
        {
            gap = 8, at = Anchor.Fill, children =
            {
                new Label(BelongingsPanel.NameOf(place.slotType)) { style = Letters.CardTitle, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                new Label("t.equip.nothing") { style = Letters.Flavour, visible = () => wares.Count == 0 },
                new Scroll { grow = 1, children = { list } },
                new Repeat<Ware>(() => selected, Card),
            },
        });
        HintManager.ShowHint("items");
        if (place.slotType == ItemSlot.Pouch) HintManager.ShowHint("equipitems");
        if (wares.Exists(ware => ware.Name == "human_healing_herb")) HintManager.ShowHint("pouch");
    }

    Ware? Worn => Equipment.GetItemManifest()?.GetEntry(place.item) is { } item ? new(Warband, item, place.themeName) : null;

    bool IsWorn(Ware ware) => (place.item, place.themeName) == (ware.Name, ware.Theme);

    /// <summary>Whether the warrior could take it now.</summary>
    bool Serves(Ware ware) => !IsWorn(ware) && Help.Serves(Warband, Warrior, ware.Definition);

    /// <summary>Lists what has come to it. What is there already keeps its place, and with it the player's hand and eye.</summary>
    void Refresh(Ware? chosen)
    {
        var offered = Ware.All(Warband, place.slotType).Prepend(Worn).OfType<Ware>().Distinct().Except(wares).Where(MayShow);
        wares.AddRange(offered.OrderBy(ware => IsWorn(ware) ? 0 : Serves(ware) ? 1 : 2).ToList());
        if (text != null) text.height = TextHeight;
        selected.Clear();
        if (chosen != null) selected.Add(chosen);
    }

    /// <summary>What the dealer has and the warrior can't use would only be in the way.</summary>
    bool MayShow(Ware ware) => ware.DefinitionOrNull is { } item
        && (IsWorn(ware) || Outfit.Fits(place, item) && (ware.Owned > 0 || Payment.IsOffered(ware) && Serves(ware)));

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
                    new Picture("locked") { width = 20, height = 20, visible = () => !IsWorn(ware) && !Serves(ware) },
                    new Picture("done") { width = 20, height = 20, visible = () => IsWorn(ware) },
                    new Label(() => $"×{ware.Owned}") { style = Letters.Strong, visible = () => ware.Owned > 0 },
                    new Row { isRigid = true, visible = () => ware.Owned == 0 && !IsWorn(ware), children = { PriceTag.Of(ware) } },
                },
            },
        },
    };

    /// <summary>Shows what a thing would change. The others of the warband try on even what they will have to leave.</summary>
    /// <param name="isTaken">Keys and gamepad go on from it.</param>
    internal void LookAt(Ware ware, bool isTaken = false)
    {
        if (!wares.Contains(ware)) wares.Add(ware);
        if (isTaken) list.FocusAt(wares.IndexOf(ware));
        if (selected.Contains(ware)) return;
        selected.Clear();
        selected.Add(ware);
        Help.Explain(ware.Definition);
        page.Compare(Serves(ware) && Outfit.Fits(place, ware.Definition) ? Outfit.With(place, ware.Definition, ware.Theme) : null);
    }

    /// <summary>The first press looks, the second takes. Where there is a choice still, keys and gamepad go on to it.</summary>
    void Press(Ware ware)
    {
        if (!selected.Contains(ware)) LookAt(ware);
        else if (IsWorn(ware)) Ui.Visit(card);
        else if (!Serves(ware)) Ui.Tell("refused");
        else if (ware.Owned > 0) PutOn(ware);
        else if (!HasChoice(ware) || !Ui.Visit(card)) BuyForWhatItCosts(ware);
    }

    /// <summary>Whether it can be had for gold or for fate.</summary>
    static bool HasChoice(Ware ware) => FateApi.IsKnown && ware.Offer is { cost: > 0, fateCost: > 0 };

    void BuyForWhatItCosts(Ware ware)
    {
        if (ware.Offer is { cost: > 0 }) Buy(ware);
        else BuyForFate(ware);
    }

    Column Card(Ware ware)
    {
        var item = ware.Definition;
        var lines = new Column
        {
            gap = 0, children =
            {
                new Label(() => Help.ToUse(Warband, Warrior, item))
                {
                    style = Letters.Strong, color = Inks.Bad, visible = () => !IsWorn(ware) && !Serves(ware),
                },
                new Label(new PlainText(item.GetLocalisedDescription())) { style = Letters.Flavour },
            },
        };
        lines.children.AddRange(ThingLines.Of(item, Warrior, Letters.Fine));
        text = new Scroll { height = TextHeight, children = { lines } };
        return card = new()
        {
            gap = 8, children =
            {
                new Pile { ground = Look.InkRule, height = 1 },
                text,
                Changes(ware),
                Command(ware),
                new Button(() => new Words("t.shop.label.fate", ("cost", ware.Offer?.fateCost ?? 0)), () => BuyForFate(ware))
                {
                    icon = "fate", second = Payment.FateNote(() => ware.Offer?.fateCost ?? 0),
                    visible = () => FateApi.IsKnown && Serves(ware) && ware is { Owned: 0, Offer.fateCost: > 0 },
                },
            },
        };
    }

    /// <summary>What can be done with the thing that is worn. It stands above the main command, which stays where it is.</summary>
    Row Changes(Ware ware) => new()
    {
        gap = 8, visible = () => IsWorn(ware), children =
        {
            new Button("t.equip.putdown", PutDown) { style = Look.Tab, icon = "cancel", grow = 1, enabled = () => Outfit.IsFree(place) },
            new Button("t.equip.otherlook", () => page.OpenLooks(place))
            {
                style = Look.Tab, icon = "brush", grow = 1, enabled = () => WardrobePanel.LooksAt(place, Warrior).Count > 0,
            },
        },
    };

    /// <summary>Takes what the warband has, and buys what it hasn't.</summary>
    Pile Command(Ware ware) => new()
    {
        new Button(MagicItems.IsRead(ware.Name) ? "t.equip.read" : MagicItems.IsCandle(ware.Name) ? "t.equip.light" : "t.equip.puton", () => PutOn(ware))
        {
            at = Anchor.Fill, icon = "hand", mark = "puton", style = Look.Main,
            enabled = () => ware.Owned > 0 && Serves(ware), visible = () => ware.Owned > 0 || ware.Offer == null || IsWorn(ware),
        },
        new Button(() => new Words("t.shop.label.buy", ("cost", ware.Offer?.cost ?? 0)), () => Buy(ware))
        {
            at = Anchor.Fill, icon = "gold", liveStyle = () => Payment.IsTooDear(ware) ? Look.Plain : Look.Main,
            enabled = () => Serves(ware), visible = () => !IsWorn(ware) && ware is { Owned: 0, Offer.cost: > 0 },
        },
    };

    void Buy(Ware ware)
    {
        if (ware.Offer is not { cost: > 0 and var price }) return;
        var question = new Words("t.loadout.dialog.buy", ("item", ware.Definition.GetLocalisedName()), ("cost", price));
        Payment.Gold(Warband, price, question, () =>
        {
            Receive(ware);
            Metrics.GoldSpent(price, ware.Definition);
        }, ware.Name);
    }

    void BuyForFate(Ware ware)
    {
        if (ware.Offer is not { fateCost: > 0 and var price }) return;
        Payment.Ask(new("t.loadout.dialog.fatebuy", ("item", ware.Definition.GetLocalisedName()), ("cost", price)),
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
        if (done != null) DialogBox.Tell("t.dialog.title.info", new PlainText(done));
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
        Ui.RevealChosen(this); // more can be done with what is worn
    }
}
