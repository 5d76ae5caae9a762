namespace Korvessa;

/// <summary>The tavern: who waits there, what they can do, and what they ask.</summary>
[Kind("hire")]
public sealed class HirePage : CampPage
{
    CharacterData? selected;

    WarriorTemplateData Kind => Warband.GetTemplate()?.GetWarriorTemplate(selected?.ActiveTemplate ?? "")
        ?? throw new InvalidOperationException($"nobody knows what a {selected?.ActiveTemplate} asks");

    /// <summary>Some newcomers are no hired swords, whatever their kind says.</summary>
    bool AsksForFate => Kind is { type: WarriorType.HiredSword, id: not "possessed_prem" };

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        if (Warband.Hires.Count == 0) HirePool.GenerateCharacters(Warband, GameController.GetRNG());
        yield return Wait.For(Meet());
        World.Find<DriftingEye>()?.GoTo("tavern");
    }

    /// <summary>Everybody who waits shows what he has and can.</summary>
    IEnumerator<Wait> Meet()
    {
        foreach (var candidate in Warband.Hires.ToArray()) yield return Wait.For(candidate.RefreshAttributes());
        selected = Warband.Hires.FirstOrDefault();
    }

    protected override IEnumerable<Control> Body()
    {
        int place = 0;
        return
        [
            new Row
            {
                at = new(left: 24, top: Top), gap = 10,
                children = { new Repeat<CharacterData>(() => Warband.Hires, candidate => Card(candidate, place++)) },
            },
            new Label("t.hire.empty") { style = Letters.BodyLarge, at = new(left: 32, top: Top + 20), visible = () => Warband.Hires.Count == 0 },
            new Repeat<CharacterData>(() => Warband.Hires.Where(candidate => candidate == selected), candidate => new Row
            {
                at = new(left: 24, top: Top + WarriorCard.Height + 14), gap = 14,
                children = { Person(candidate), new ValuesPanel(candidate) { width = 492 }, new BelongingsPanel(candidate) { width = 426 } },
            }),
        ];
    }

    Column Person(CharacterData candidate)
    {
        var kind = Kind;
        var person = new Column
        {
            width = 286, ground = Look.Card, padding = new(18, 16), gap = 8, children =
            {
                new Label(new PlainText(candidate.GetName())) { style = Letters.CardTitle, lines = 1 },
                new Label(new Words("t.equip.rank", ("kind", WarriorCard.KindOf(candidate)), ("level", candidate.level))) { style = Letters.Second, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                new Label(new PlainText(kind.GetDescription())) { style = Letters.Flavour },
            },
        };
        foreach (string line in kind.attributes) person.Add(new Label(line) { style = Letters.Strong });
        return person;
    }

    Button Card(CharacterData candidate, int place)
    {
        var card = WarriorCard.Of(candidate, Host.Add(new HeadRenderer { place = place }), () => selected = candidate);
        card.chosen = () => selected == candidate;
        card.reached = () => selected = candidate;
        return card;
    }

    protected override IEnumerable<Control> Foot() =>
    [
        BackButton(),
        new Pile { grow = 1 },
        new Button(() => new Words("t.hire.label.fate", ("cost", FatePrice)), () => Try(HireForFate)) { icon = "fate", visible = () => selected != null && AsksForFate },
        new Button(() => new Words("t.hire.label.gold", ("cost", Price)), () => Try(HireForGold)) { icon = "gold", style = Look.Main, minWidth = 296, visible = () => selected != null },
    ];

    int Price => HirePool.WithSurcharge(Warband, Kind, HirePool.CalculateGoldCost(Warband, Kind));

    int FatePrice => HirePool.WithSurcharge(Warband, Kind, HirePool.CalculateFateCost(Warband, Kind));

    void Try(Action<CharacterData> hire)
    {
        if (selected is not { } candidate) return;
        if (HirePool.HasRoomFor(Warband, Kind)) hire(candidate);
        else DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.error"), Localisation.GetString("t.hire.dialog.nospace"), DialogType.Close);
    }

    void HireForGold(CharacterData candidate)
    {
        if (AsksForFate && Warband.gold < Price)
            DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.error"), Localisation.GetString("t.hire.dialog.nogold"), DialogType.Close);
        else
        {
            int price = Price;
            Payment.Gold(Warband, price, Localisation.GetString("t.hire.dialog.hire", ("character", candidate.name), ("cost", price)), () =>
            {
                Join(candidate);
                Metrics.GoldSpent(price, "warrior", candidate.ActiveTemplate, candidate.name, "warrior");
            });
        }
    }

    void HireForFate(CharacterData candidate)
    {
        int price = FatePrice;
        Payment.Ask(Localisation.GetString("t.hire.dialog.hirefate", ("character", candidate.name), ("cost", price)), () => Payment.Fate(price, () => Join(candidate)));
    }

    void Join(CharacterData candidate)
    {
        int place = Warband.Hires.IndexOf(candidate);
        HirePool.Hire(Warband, candidate);
        AchievementManager.IncrementAchievement("recruiter", 1);
        AchievementManager.CheckWarbandAchievements();
        World.Part<Interface>().Tell("main");
        EventManager.Trigger("volatile_rating_changed", Warband);
        if (Warband.Hires.Count > 0) selected = Warband.Hires[Math.Min(place, Warband.Hires.Count - 1)];
        else
        {
            HirePool.GenerateCharacters(Warband, GameController.GetRNG());
            Start(Meet());
        }
    }
}
