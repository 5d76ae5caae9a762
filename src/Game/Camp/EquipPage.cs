namespace Korvessa;

/// <summary>One warrior: values at the left, the living figure in the middle, and at the right what it carries, could carry or could learn.</summary>
[Kind("equip")]
public sealed class EquipPage : CampPage
{
    const float PanelWidth = 396;

    /// <summary>The thing that could take a place, and why it can't.</summary>
    sealed record Choice(Ware Ware, ItemData Item, EquipReason Reason);

    readonly List<Choice> choices = [];
    SlotData? place;
    bool isLearning;
    RunningTask? listing, dressing;

    static CharacterData Warrior => MenuSystem.SelectedCharacter is { } chosen && Warband.characters.Contains(chosen) ? chosen : Warband.characters[0];

    static Outfit Outfit => new(Warband, Warrior);

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        yield return Wait.For(Warrior.RefreshAttributes());
        World.Find<DriftingEye>()?.GoTo("warrior");
        ShowFigure();
    }

    void ShowFigure()
    {
        dressing?.Stop();
        if (World.Find<Avatar>() is not { } avatar) return;
        avatar.Init(Warrior);
        dressing = avatar.Start(avatar.LoadModel(visible: true));
    }

    protected override IEnumerable<Control> Body() =>
    [
        new Repeat<CharacterData>(() => [Warrior], warrior => new Column
        {
            at = new(left: 24, top: Top), width = PanelWidth, gap = 12, children =
            {
                new Row
                {
                    ground = Look.Card, padding = new(18, 10), gap = 12, children =
                    {
                        new Column
                        {
                            gap = 0, grow = 1, children =
                            {
                                new Label(() => warrior.GetName()) { style = Letters.ScreenTitle, lines = 1 },
                                new Label(() => WarriorCard.KindOf(warrior)) { style = Letters.Second, lines = 1 },
                            },
                        },
                        new Label(() => new Words("t.equip.level", ("level", warrior.level))) { style = Letters.Strong, align = Align.Middle },
                    },
                },
                new ValuesPanel(warrior),
            },
        }),
        new Repeat<CharacterData>(() => place == null && !isLearning ? [Warrior] : [], warrior =>
            new BelongingsPanel(warrior, Open) { at = new(right: 24, top: Top), width = PanelWidth, entrance = Entrance.Dealt }),
        Sheet("t.equip.choose", () => place != null, new LongList<Choice>(() => choices, Line) { rowHeight = 60, gap = 6 }),
        Sheet("t.equip.learn", () => isLearning, new LongList<SkillData>(() => lessons, Lesson) { rowHeight = 78, gap = 6 }),
    ];

    static Column Sheet(string title, Func<bool> isOpen, Control list) => new()
    {
        at = new(right: 24, top: Top, bottom: 122), width = PanelWidth, ground = Look.Card, gap = 8, visible = isOpen, entrance = Entrance.Dealt, children =
        {
            new Label(title) { style = Letters.CardTitle, lines = 1 }, new Pile { ground = Look.InkRule, height = 1 },
            new Scroll { grow = 1, children = { list } },
        },
    };

    void Open(SlotData where)
    {
        if (!Outfit.IsFree(where))
        {
            World.Part<Interface>().Tell("refused");
            return;
        }
        place = where;
        listing?.Stop();
        listing = Start(ListChoices(where));
    }

    /// <summary>What is worn now comes first, then what could take its place, and what can't last.</summary>
    IEnumerator<Wait> ListChoices(SlotData where)
    {
        choices.Clear();
        foreach (var ware in Ware.All(Warband, where.slotType))
        {
            if (Equipment.GetItemDataAsync(ware.Name) is not { } request) continue;
            if (!request.IsDone) yield return Wait.For(request);
            if (request.Asset is not { } item || !Outfit.Fits(where, item)) continue;
            var reason = Outfit.WhyNot(item);
            if (reason == EquipReason.None || ware.Owned > 0) choices.Add(new(ware, item, reason));
        }
        var sorted = choices.OrderBy(choice => choice.Reason != EquipReason.None).ToList();
        choices.Clear();
        choices.AddRange(sorted);
    }

    Button Line(Choice choice) => new(() => Take(choice))
    {
        style = Look.Row, children =
        {
            new Row
            {
                gap = 12, at = Anchor.Fill, children =
                {
                    new Picture(choice.Item.icon) { width = 34, height = 34 },
                    new Label(new PlainText(choice.Item.GetLocalisedName())) { grow = 1, lines = 1 },
                    new Picture("locked") { width = 20, height = 20, visible = () => choice.Reason != EquipReason.None },
                    new Label(new PlainText(choice.Ware.Owned > 0 ? $"×{choice.Ware.Owned}" : $"{choice.Ware.Offer?.cost}G")) { style = Letters.Strong },
                },
            },
        },
    };

    void Take(Choice choice)
    {
        if (place is not { } where) return;
        if (choice.Reason != EquipReason.None)
            DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.info"),
                Localisation.GetString("t.item.locked." + choice.Reason.ToString().ToLowerInvariant()), DialogType.Close);
        else if (choice.Ware.Owned > 0) PutOn(where, choice);
        else if (choice.Ware.Offer is { cost: > 0 and var price })
            Payment.Gold(Warband, price, Localisation.GetString("t.loadout.dialog.buy", ("item", choice.Item.GetLocalisedName()), ("cost", price)), () =>
            {
                choice.Ware.Deliver(Warband);
                PutOn(where, choice);
            });
    }

    void PutOn(SlotData where, Choice choice)
    {
        Outfit.TakeFromStash(where, choice.Item, choice.Ware.Theme);
        EventManager.Trigger("item_equipped", Warrior, choice.Item.AssetName);
        Dress();
    }

    void PutDown()
    {
        if (place is { } where) Outfit.PutDown(where);
        Dress();
    }

    void Dress()
    {
        place = null;
        Start(Refresh());

        IEnumerator<Wait> Refresh()
        {
            yield return Wait.For(Warrior.RefreshAttributes());
            ShowFigure();
        }
    }

    // What can be learnt next.
    List<SkillData> lessons = [];

    void OpenSkills()
    {
        place = null;
        isLearning = !isLearning;
        ListLessons();
    }

    void ListLessons() => lessons =
    [
        .. from tree in Warrior.TreeTypes
           let page = Skills.LoadSkillTree(tree.type, tree.prefix)
           where page != null
           from skill in page.skills
           where skill.active && !ReleaseChannel.Excludes(skill.excludeChannels) && skill.GetState(Warrior) != SkillState.Locked
           orderby skill.GetState(Warrior) == SkillState.Unlocked
           select skill,
    ];

    Button Lesson(SkillData skill) => new(() => Learn(skill))
    {
        style = Look.Row, chosen = () => skill.GetState(Warrior) == SkillState.Unlocked, children =
        {
            new Row
            {
                gap = 12, at = Anchor.Fill, children =
                {
                    new Picture(skill.icon) { width = 34, height = 34 },
                    new Column
                    {
                        gap = 0, grow = 1, align = Align.Middle, children =
                        {
                            new Label("t.skills.name." + skill.id) { style = Letters.Strong, lines = 1 },
                            new Label("t.skills.desc." + skill.id) { style = Letters.Fine, lines = 2 },
                        },
                    },
                },
            },
        },
    };

    void Learn(SkillData skill)
    {
        if (!MayLearn(skill))
        {
            World.Part<Interface>().Tell("refused");
            return;
        }
        Payment.Ask(Localisation.GetString("t.equip.dialog.learn", ("skill", Localisation.GetString("t.skills.name." + skill.id)), ("cost", skill.cost)), () =>
        {
            if (!MayLearn(skill)) return;
            Warrior.points -= skill.cost;
            Skills.UnlockSkill(Warrior, skill);
            EventManager.Trigger("skill_unlock", Warrior, skill.id);
            ListLessons();
            Start(Warrior.RefreshAttributes());
        });
    }

    static bool MayLearn(SkillData skill) => skill.GetState(Warrior) == SkillState.Available && Warrior.points >= skill.cost;

    protected override IEnumerable<Control> Foot() =>
    [
        BackButton(),
        new Button("t.equip.putdown", PutDown) { icon = "cancel", visible = () => place is { IsEmpty: false } },
        new Pile { grow = 1 },
        new Button(() => new Words("t.equip.skills", ("points", Warrior.points)), OpenSkills) { icon = "skills", chosen = () => isLearning },
        new Button("t.equip.next", () => Step(1)) { icon = "next", action = "UINext" },
    ];

    void Step(int by)
    {
        (place, isLearning) = (null, false);
        int next = (Warband.characters.IndexOf(Warrior) + by + Warband.characters.Count) % Warband.characters.Count;
        MenuSystem.SelectedCharacter = Warband.characters[next];
        Dress();
    }

    protected override void Back()
    {
        if (place == null && !isLearning) base.Back();
        else (place, isLearning) = (null, false);
    }

    protected override void Closed()
    {
        if (World.Find<Avatar>() is { } avatar) avatar.Clear();
        World.Find<DriftingEye>()?.GoTo("title");
    }
}
