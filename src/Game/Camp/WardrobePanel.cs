namespace Korvessa;

/// <summary>The looks in which a warrior's gear can be had. Whatever is looked at is worn at once, and gone again unless it is taken.</summary>
sealed class WardrobePanel : Pile
{
    static readonly (ItemSlot slot, string icon)[] places =
        [(ItemSlot.Head, "head"), (ItemSlot.Armour, "armour"), (ItemSlot.RightHand, "hand"), (ItemSlot.LeftHand, "buckler")];

    readonly EquipPage page;
    readonly CharacterData warrior;
    readonly List<ThemeData> looks = [], selected = []; // one at most is selected
    SlotData? open;

    static WarbandData Warband => GameController.ActiveWarband;

    /// <param name="first">The place to begin with, if what is worn there has looks.</param>
    public WardrobePanel(EquipPage page, ItemSlot? first)
    {
        (this.page, warrior) = (page, page.Warrior);
        ground = Look.Card;
        var tabs = new Row { gap = 6 };
        foreach (var (slot, icon) in places)
            if (warrior.items.slots.Find(place => place.slotType == slot) is { } place && LooksAt(place, warrior).Count > 0)
            {
                tabs.Add(Tab(place, icon));
                if (open == null || slot == first) open = place;
            }
        if (open != null) Open(open);
        HintManager.ShowHint("gilding");
        Add(new Column
        {
            gap = 8, at = Anchor.Fill, children =
            {
                new Label("t.equip.looks") { style = Letters.CardTitle, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                tabs,
                new Scroll { grow = 1, children = { new Column { gap = 2, children = { new Repeat<ThemeData>(() => looks, Line) } } } },
                new Repeat<ThemeData>(() => selected, Offer),
            },
        });
    }

    ItemData? Worn(SlotData place) => warrior.FindItemInCache(place.item);

    /// <summary>Whether anything that is worn comes in another look.</summary>
    internal static bool IsOfUse(CharacterData warrior) => warrior.items.slots.Exists(place => LooksAt(place, warrior).Count > 0);

    /// <summary>The look that is worn, and those that the player could pay for.</summary>
    internal static List<ThemeData> LooksAt(SlotData place, CharacterData warrior) => warrior.FindItemInCache(place.item) is { } item
        ? Looks.Of(item, Warband, warrior).FindAll(look => look.price == 0 || look.name == place.themeName || FateApi.IsKnown) : [];

    Button Tab(SlotData place, string icon) => new(() => Open(place))
    {
        style = Look.Tab with { Padding = new(4, 4) }, grow = 1, chosen = () => open == place,
        children = { new Picture(icon) { width = 24, height = 24, at = Anchor.Middle } },
    };

    void Open(SlotData place)
    {
        page.Compare(null);
        open = place;
        looks.Clear();
        looks.AddRange(LooksAt(place, warrior));
        selected.Clear();
    }

    bool IsWorn(ThemeData look) => open?.themeName == look.name;

    Button Line(ThemeData look) => new(() => Press(look))
    {
        style = Look.Row, chosen = () => selected.Contains(look), reached = () => LookAt(look), children =
        {
            new Row
            {
                gap = 10, at = Anchor.Fill, children =
                {
                    ThingPicture.Of(Worn(open!)!, look.name, warrior, 30),
                    new Label(new PlainText(Looks.NameOf(look.name))) { grow = 1, lines = 1 },
                    new Picture("done") { width = 20, height = 20, visible = () => IsWorn(look) },
                    new Row { visible = () => !IsWorn(look), children = { PriceOf(look) } },
                },
            },
        },
    };

    static Control PriceOf(ThemeData look) =>
        look.price == 0 ? new Label("t.temple.donate.free") { style = Letters.Strong } : PriceTag.Fate(() => look.price);

    void LookAt(ThemeData look)
    {
        if (selected.Contains(look) || open == null) return;
        selected.Clear();
        selected.Add(look);
        page.Compare(IsWorn(look) ? null : Dressed(open, look));
    }

    CharacterData Dressed(SlotData place, ThemeData look)
    {
        var copy = warrior.Copy();
        copy.items.SetSlotItemTheme(place.slotType, look.name);
        return copy;
    }

    /// <summary>The first press looks, the second takes.</summary>
    void Press(ThemeData look)
    {
        if (!selected.Contains(look)) LookAt(look);
        else Take(look);
    }

    Button Offer(ThemeData look) => new(
        () => look.price > 0 ? new Words("t.shop.label.fate", ("cost", look.price)) : new Words("t.equip.puton"), () => Take(look))
    {
        icon = look.price > 0 ? "fate" : "hand", style = Look.Main, visible = () => !IsWorn(look),
        second = look.price > 0 ? Payment.FateNote(() => look.price) : null,
    };

    void Take(ThemeData look)
    {
        if (open is not { } place || Worn(place) is not { } item || IsWorn(look)) return;
        if (look.price == 0) WarnOfLoss(place, () => Wear(place, look));
        else Payment.Ask(new("t.loadout.dialog.fatebuy", ("item", Looks.NameOf(look.name)), ("cost", look.price)),
            () => WarnOfLoss(place, () => Payment.Fate(look.price, () => Wear(place, look),
                "Theme", ("fatePayload", look.name), ("itemName", item.AssetName))));
    }

    /// <summary>Nobody keeps the look that goes.</summary>
    static void WarnOfLoss(SlotData place, Action agreed)
    {
        if (place.themeName == SlotData.NoTheme) agreed();
        else DialogBox.Ask("t.dialog.title.warn", "t.loadout.dialog.override", agreed, isGrave: true);
    }

    void Wear(SlotData place, ThemeData look)
    {
        place.themeName = look.name;
        page.Renew();
    }
}
