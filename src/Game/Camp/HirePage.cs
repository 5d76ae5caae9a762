namespace Korvessa;

/// <summary>The tavern: who waits there stands in the middle, and beside it what he can do and what he asks.</summary>
[Kind("hire")]
public sealed class HirePage : CampPage
{
    const float PanelWidth = 396, FaceWidth = 93, FaceHeight = 92, CommandWidth = 296, CheerSeconds = 3;

    static readonly ButtonStyle craft = Look.Row with { Height = 32, Padding = new(4, 0) };

    CharacterData? selected;
    Button? hire;

    /// <summary>Somebody who has just joined shows how glad he is, before the next one is looked at.</summary>
    RunningTask? welcome;

    WarriorTemplateData Kind => Warband.GetTemplate()?.GetWarriorTemplate(selected?.ActiveTemplate ?? "")
        ?? throw new InvalidOperationException($"nobody knows what a {selected?.ActiveTemplate} asks");

    bool AsksForFate => Kind.type == WarriorType.HiredSword;

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        if (Warband.Hires.Count == 0) HirePool.GenerateCharacters(Warband, GameController.GetRNG());
        yield return Wait.For(LookRound());
    }

    /// <summary>One looks at whoever came first.</summary>
    IEnumerator<Wait> LookRound()
    {
        yield return Wait.For(Meet(Warband.Hires));
        Select(Warband.Hires.FirstOrDefault());
        if (Warband.Hires.Exists(candidate => candidate.type == WarriorType.HiredSword)) HintManager.ShowHint("hiredsword");
    }

    void Select(CharacterData? candidate)
    {
        welcome?.Stop();
        (welcome, selected) = (null, candidate);
        World.Find<Lineup>()?.Gather();
        if (candidate != null) World.Find<DriftingEye>()?.GoTo($"place {Warband.Hires.IndexOf(candidate) + 1}");
    }

    /// <summary>Who can be looked at and hired; nobody while a newcomer cheers.</summary>
    CharacterData? OnShow => welcome == null ? selected : null;

    IEnumerable<CharacterData> Described => OnShow is { } candidate ? [candidate] : [];

    protected override Words? Place => Warband.GetTemplate()?.tavernName ?? "";

    protected override bool TakesFate => true;

    protected override IEnumerable<Control> Body()
    {
        int place = 0;
        return
        [
            new Label("t.hire.empty") { style = Letters.BodyLarge, at = new(left: 32, top: Top + 20), visible = () => Warband.Hires.Count == 0 },
            new Repeat<CharacterData>(() => Described, candidate => new Column
            {
                at = new(left: 24, top: Top), width = PanelWidth, gap = 12, children = { Person(candidate), new ValuesPanel(candidate) },
            }),
            new Row
            {
                at = new(right: 24, top: Top), width = PanelWidth, gap = 8,
                children = { new Repeat<CharacterData>(() => Warband.Hires, candidate => Face(candidate, place++)) },
            },
            new Repeat<CharacterData>(() => Described, candidate => new BelongingsPanel(candidate)
            {
                at = new(right: 24, top: Top + FaceHeight + 10), width = PanelWidth, height = 404,
            }),
        ];
    }

    static Column Person(CharacterData candidate)
    {
        var person = new Column
        {
            ground = Look.Card, padding = new(18, 14), gap = 6, children =
            {
                new Label(new PlainText(candidate.GetName())) { style = Letters.CardTitle, lines = 1 },
                new Label(new Words("t.equip.rank", ("kind", WarriorCard.KindOf(candidate)), ("level", candidate.level))) { style = Letters.Second, lines = 1 },
                new Label("t.hire.sword") { style = Letters.Second, lines = 1, visible = () => candidate.type == WarriorType.HiredSword },
                new Pile { ground = Look.InkRule, height = 1 },
            },
        };
        person.children.AddRange(Traits.Of(candidate));
        person.children.Add(Learnt(candidate));
        return person;
    }

    /// <summary>The spells and crafts that somebody brings along: for them one hires a caster.</summary>
    static Row Learnt(CharacterData candidate)
    {
        var learnt = new Row { gap = 10, visible = () => candidate.skills.Count > 0 };
        foreach (var skill in Skills.Owned(candidate).Where(skill => skill.type != SkillType.Stat))
            learnt.Add(new Button(() => Help.Explain(skill))
            {
                style = craft, mark = "explained", explains = true, children =
                {
                    new Row
                    {
                        gap = 7, at = Anchor.Fill,
                        children = { new Picture(skill.icon) { width = 24, height = 24 }, new Label("t.skills.name." + skill.id) { lines = 1 } },
                    },
                },
            });
        return learnt;
    }

    /// <param name="place">Each face is filmed on a stage of its own.</param>
    Button Face(CharacterData candidate, int place) => new(() => Press(candidate))
    {
        style = Look.CardButton with { Padding = new(7) }, mark = "candidate", width = FaceWidth, height = FaceHeight,
        isFirst = place == 0, chosen = () => selected == candidate, reached = () => Select(candidate),
        children = { new Portrait(Host.Add(new HeadRenderer { place = place }), () => candidate) { at = Anchor.Fill } },
    };

    /// <summary>Whoever presses the one that he looks at already wants to hire him.</summary>
    void Press(CharacterData candidate)
    {
        if (candidate != OnShow) Select(candidate);
        else if (hire != null) World.Part<Interface>().Focus(hire);
    }

    protected override IEnumerable<Control> Foot() =>
    [
        BackButton(),
        new Button("t.hire.button.refresh", AskForOthers)
        {
            icon = "fate", second = Payment.FateNote(() => 1), visible = () => FateApi.IsKnown && !World.Part<Interface>().IsTeaching,
        },
        new Pile
        {
            grow = 1, children =
            {
                new Label(new Words("t.hire.train", ("gold", TrainingPanel.GoldPerPoint)))
                {
                    style = Letters.Body, at = new(left: 0, right: 0), lean = Align.End, visible = () => IsTrainingLeft,
                },
            },
        },
        new Button(() => new Words("t.hire.label.fate", ("cost", HirePool.CalculateFateCost(Warband, Kind))), () => Try(HireForFate))
        {
            icon = "fate", visible = () => OnShow != null && AsksForFate && FateApi.IsKnown,
            second = Payment.FateNote(() => HirePool.CalculateFateCost(Warband, Kind)),
        },
        hire = new Button(() => new Words("t.hire.label.gold", ("cost", HirePool.CalculateGoldCost(Warband, Kind))), () => Try(HireForGold))
        {
            icon = "gold", mark = "hire", minWidth = CommandWidth, visible = () => OnShow != null,
            liveStyle = () => selected != null && Warband.gold < Price ? Look.Plain : Look.Main,
            second = new Label(() => new Words("t.hire.share", ("each", GoldForEach))) { visible = () => GoldForEach > 0 },
        },
        new Button("t.equip.next", () => Select(selected))
        {
            icon = "next", mark = "hire", minWidth = CommandWidth, isOnce = true, visible = () => OnShow == null && selected != null,
        },
    ];

    /// <summary>Everybody who is there makes the next one dearer by so much. Whoever reads it at the first isn't surprised by the second.</summary>
    int GoldForEach => Kind.hasFixedPrice ? 0 : HirePool.CalculateGoldCost(Warband, Kind) / Math.Max(1, Warband.GetCharacterCount());

    /// <summary>
    /// The gold reaches for no newcomer, but for a lesson: nothing else makes a small warband stronger for so little. Beside both prices
    /// of a hired sword there is no room to say so.
    /// </summary>
    bool IsTrainingLeft => OnShow != null && !AsksForFate && Warband.gold < Price && Warband.gold >= TrainingPanel.GoldPerPoint;

    // What a dwarf asks for the company of elves is told in the question only.

    int Price => HirePool.WithSurcharge(Warband, Kind, HirePool.CalculateGoldCost(Warband, Kind));

    int FatePrice => HirePool.WithSurcharge(Warband, Kind, HirePool.CalculateFateCost(Warband, Kind));

    void Try(Action<CharacterData> hire)
    {
        if (selected is not { } candidate) return;
        if (HirePool.HasRoomFor(Warband, Kind)) hire(candidate);
        else DialogBox.Tell("t.dialog.title.info", "t.hire.dialog.nospace");
    }

    void HireForGold(CharacterData candidate)
    {
        if (AsksForFate && Warband.gold < Price)
            DialogBox.Tell("t.dialog.title.nogold", "t.hire.dialog.nogold");
        else
        {
            int price = Price;
            Payment.Gold(Warband, price, new("t.hire.dialog.hire", ("character", candidate.name), ("cost", price)), () =>
            {
                Join(candidate);
                Metrics.GoldSpent(price, "warrior", candidate.ActiveTemplate, candidate.name, "warrior");
            }, candidate.ActiveTemplate);
        }
    }

    void HireForFate(CharacterData candidate)
    {
        int price = FatePrice;
        Payment.Ask(new("t.hire.dialog.hirefate", ("character", candidate.name), ("cost", price)),
            () => Payment.Fate(price, () => Join(candidate), "HiredSword", ("fatePayload", candidate.ActiveTemplate)));
    }

    void AskForOthers()
    {
        string tavern = Localisation.GetString(Warband.GetTemplate()?.tavernName ?? "");
        Payment.Ask(new("t.hire.dialog.refresh", ("amount", 1), ("tavern", tavern)), () => Payment.Fate(1, () =>
        {
            HirePool.GenerateCharacters(Warband, GameController.GetRNG());
            Select(null); // who has left can't be hired, however quick a hand is
            Start(LookRound());
        }, "Refresh", ("fatePayload", "tavern")));
    }

    static void Advise(CharacterData newcomer)
    {
        if (Warband.GetCharacterCount() == 5) HintManager.ShowHint("warbandlimit", ("count", Warband.GetTemplate()?.warriorLimit ?? WarbandData.MaxWarriors));
        if (Warband.GetCharacterCount() == 4) HintManager.ShowHint("recruitcost");
        if (newcomer.type == WarriorType.HiredSword) HintManager.ShowHint("hiredswordfunction");
    }

    void Join(CharacterData candidate)
    {
        int place = Warband.Hires.IndexOf(candidate);
        var figure = World.Find<Lineup>()?.PlaceOf(candidate);
        HirePool.Hire(Warband, candidate);
        AchievementManager.IncrementAchievement("recruiter", 1);
        AchievementManager.CheckWarbandAchievements();
        World.Part<Interface>().Tell("main");
        EventManager.Trigger("volatile_rating_changed", Warband);
        Advise(candidate);
        if (Warband.Hires.Count == 0) HirePool.GenerateCharacters(Warband, GameController.GetRNG());
        selected = Warband.Hires.ElementAtOrDefault(Math.Min(place, Warband.Hires.Count - 1));
        welcome?.Stop();
        welcome = Start(Welcome(figure));
    }

    /// <summary>Whoever looks at somebody else meanwhile doesn't have to wait.</summary>
    IEnumerator<Wait> Welcome(Avatar? figure)
    {
        figure?.Victory();
        yield return Wait.For(Meet(Warband.Hires));
        yield return Wait.Seconds(CheerSeconds);
        Select(selected);
    }
}
