namespace Korvessa;

/// <summary>One warrior: its values, the living figure, and a sheet on what it carries, knows, looks like or suffers from.</summary>
[Kind("equip")]
public sealed class EquipPage : CampPage
{
    // What lies at both sides ends above the commands, whatever is on it.
    const float PanelWidth = 396, TabsHeight = 46, Gap = 10, SheetHeight = 450, WardrobeHeight = 378, PersonHeight = 102;

    sealed record Chapter(string Icon, bool IsForTheDead, Func<EquipPage, Control> Write);

    static readonly Chapter gear = new("armour", true, page => new BelongingsPanel(page.Warrior, page.Warrior.dead ? null : page.Choose)),
        skills = new("skills", false, page => new SkillPanel(page)),
        looks = new("brush", false, page => new LooksPanel(page.Warrior, page.Recolour));

    static readonly Chapter[] chapters = [gear, skills, looks, new("injured", true, page => new WoundsPanel(page))];

    readonly List<Control> sheet = [], beside = []; // the one on show, and what stands below the name
    /// <summary>The place whose gear was looked at before its looks.</summary>
    SlotData? cameFrom;
    /// <summary>What is tried on everybody, one after the other, and the number of its place.</summary>
    (int place, Ware? ware)? trying;
    Chapter chapter = gear, wanted = gear; // the dead have not all of them
    CharacterData? compared;
    RunningTask? comparing;
    bool hasDyed;

    CharacterData? warrior;

    /// <summary>Who is on show, until the page has gone: even somebody who has just left.</summary>
    internal CharacterData Warrior => warrior ??=
        MenuSystem.SelectedCharacter is { } chosen && Warband.characters.Contains(chosen) ? chosen : Warband.characters[0];

    /// <summary>The page of skills that was chosen last, for the next warrior too. Before that each begins with what suits him best.</summary>
    public SkillTreeType? Subject { get; set; }

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        yield return Wait.For(Ware.LoadAll(Warband));
        yield return Wait.For(Meet(Warband.characters));
        World.Find<DriftingEye>()?.GoTo(View);
        Open(chapter);
    }

    protected override bool TakesFate => true;

    string View => $"place {Warband.characters.IndexOf(Warrior) + 1}";

    Avatar? Figure => World.Find<Lineup>()?.PlaceOf(Warrior);

    void Recolour(int index, Color colour)
    {
        hasDyed = true;
        Figure?.Paint(index, colour);
    }

    /// <summary>Shows in values and figure what the warrior would be; null brings back what it is. The last wish counts.</summary>
    internal void Compare(CharacterData? other)
    {
        comparing?.Stop();
        if (other != null) comparing = Start(Try(other));
        else if (compared != null)
        {
            compared = null;
            Figure?.Show(Warrior);
        }

        IEnumerator<Wait> Try(CharacterData other)
        {
            yield return Wait.For(other.RefreshAtOnce());
            Figure?.Show(compared = other);
        }
    }

    /// <summary>Something about the warrior has changed for good.</summary>
    /// <param name="isGlad">It is something to show off with.</param>
    /// <param name="effect">What is seen of it.</param>
    internal void Renew(bool isGlad = false, string effect = "")
    {
        if (effect != "" && Figure is { } place) Effects.Play(effect, place.Host);
        comparing?.Stop();
        comparing = Start(Refresh());
        if (beside is [ValuesPanel, _]) beside[1] = Person();

        IEnumerator<Wait> Refresh()
        {
            yield return Wait.For(Warrior.RefreshAtOnce());
            compared = null;
            Figure?.Show(Warrior, then: isGlad ? Figure.Victory : null);
        }
    }

    /// <summary>Lets the warrior go through the ritual behind a skill, for good or ill.</summary>
    internal void Perform(SkillData skill, SkillTreeData tree)
    {
        var (warrior, place, isSaved) = (Warrior, Figure, BlessingsApi.HasBlessing(Blessing.DeathBlessing));
        var result = new Possession(Warband, warrior, tree, GameController.GetRNG()).Perform(skill, isSaved);
        GameController.Instance.Save(false);
        if (place == null) End();
        else World.Open(new RitualScreen(place, warrior, result, isSaved, End));

        void End()
        {
            if (result == PossessionResult.DarkSoul) TakeLeave();
            else
            {
                Open(chapter);
                Renew();
                if (result is PossessionResult.DarkGift or PossessionResult.Success) Help.Explain(Skills.Owned(warrior).Last());
            }
        }
    }

    void Open(Chapter next, SlotData? place = null)
    {
        (trying, wanted) = (null, next);
        chapter = next.IsForTheDead || !Warrior.dead ? next : gear;
        cameFrom = place;
        Show(chapter.Write(this));
        beside.Clear();
        if (chapter == looks && WardrobePanel.IsOfUse(Warrior)) beside.Add(new WardrobePanel(this, place?.slotType) { height = WardrobeHeight });
        else beside.AddRange([new ValuesPanel(Warrior, () => compared), Person()]);
    }

    /// <summary>What it has learnt, and what sort of person this is, in the room below the values.</summary>
    Pile Person()
    {
        const char Firm = '\u00A0'; // a blank at which no line ends
        var learnt = from skill in Skills.Owned(Warrior)
                     where skill.type != SkillType.Stat
                     select $"<sprite name=\"{skill.icon}\">{Firm}{Localisation.GetString("t.skills.name." + skill.id).Replace(' ', Firm)}";
        var lines = new Column { gap = 4 };
        if (string.Join("   ", learnt) is { Length: > 0 } skills) lines.Add(new Label(new RichText(skills)));
        lines.children.AddRange(Traits.Of(Warrior).Reverse()); // what has to be pulled up is no rule
        return new() { ground = Look.Card, padding = new(18, 9), height = PersonHeight, children = { new Scroll { at = Anchor.Fill, children = { lines } } } };
    }

    /// <summary>Shows in which other looks the thing in this place could be had; the way back leads to the place.</summary>
    internal void OpenLooks(SlotData place) => Open(looks, place);

    void Show(Control next)
    {
        Compare(null);
        (next.at, next.width, next.height, next.entrance) = (new(right: 24, top: Top + TabsHeight + Gap), PanelWidth, SheetHeight, Entrance.Dealt);
        sheet.Clear();
        sheet.Add(next);
    }

    bool IsFree(SlotData place) => new Outfit(Warband, Warrior).IsFree(place);

    /// <summary>What has grown on stays where it is, but can be read.</summary>
    void Choose(SlotData place)
    {
        if (place.IsEmpty && !IsFree(place)) World.Part<Interface>().Tell("refused");
        else Choose(place, null);
    }

    /// <param name="ware">What others have tried on just now.</param>
    void Choose(SlotData place, Ware? ware)
    {
        var panel = new GearPanel(this, place);
        Show(panel);
        if (ware != null) panel.LookAt(ware, isTaken: true);
        else World.Part<Interface>().FocusFirst(panel); // else it would stay on the tabs above
    }

    protected override IEnumerable<Control> Body()
    {
        var tabs = new Row { at = new(right: 24, top: Top), width = PanelWidth, gap = 8 };
        foreach (var one in chapters)
            tabs.Add(new Button(() => Open(one))
            {
                style = Look.Tab, grow = 1, mark = one.Icon, isFirst = one == chapter,
                chosen = () => chapter == one, enabled = () => one.IsForTheDead || !Warrior.dead,
                children = { Sign(one) },
            });
        return
        [
            new Repeat<CharacterData>(() => [Warrior], warrior => new Column
            {
                at = new(left: 24, top: Top), width = PanelWidth, gap = 12,
                children = { new NameCard(warrior, Train), new Repeat<Control>(() => beside, panel => panel) },
            }),
            tabs,
            new Repeat<Control>(() => sheet, shown => shown),
        ];
    }

    /// <summary>On its tab, whatever sheet is open, one sees how many points there are to spend on skills.</summary>
    Row Sign(Chapter one) => new()
    {
        gap = 5, at = Anchor.Middle, children =
        {
            new Label(() => $"{Warrior.points}")
            {
                style = Letters.Number with { Size = 20 }, visible = () => one == skills && Warrior is { dead: false, points: > 0 },
            },
            new Picture(one.Icon) { width = 26, height = 26 },
        },
    };

    void Train() => World.Open(new TrainingPanel(Warband, Warrior));

    protected override IEnumerable<Control> Foot() =>
    [
        BackButton(),
        new Button("t.equip.dismiss", AskToLeave) { icon = "quit", enabled = () => Farewell.IsAllowed(Warband, Warrior) },
        new Pile { grow = 1 },
        new Button("t.equip.previous", () => Step(-1))
        {
            icon = "back", action = "UINext", isPositive = false, mark = "neighbour", enabled = () => Warrior != Warband.characters.FirstOrDefault(),
        },
        new Button("t.equip.next", () => Step(1))
        {
            icon = "next", action = "UINext", mark = "neighbour", enabled = () => Warrior != Warband.characters.LastOrDefault(),
        },
    ];

    /// <summary>To the next one, who tries on at once what the last one did.</summary>
    void Step(int by)
    {
        if (TutorialManager.inTutorial)
        {
            Metrics.TutorialProgress("nextWarrior");
            World.Part<Interface>().LeadTo("back"); // that is asked for, or one goes to and fro for ever
        }
        var kept = sheet is [GearPanel panel] ? (Warrior.items.All().ToList().IndexOf(panel.place), panel.LookedAt) : trying;
        Compare(null); // nobody else may wear what this one tried on
        MenuSystem.SelectedCharacter = warrior = Warband.characters[Warband.characters.IndexOf(Warrior) + by];
        World.Find<DriftingEye>()?.GoTo(View);
        Open(wanted);
        trying = kept; // the dead stand between the living, and take nothing
        if (kept is var (number, ware) && !Warrior.dead && Warrior.items.All().ElementAt(number) is var place && IsFree(place))
            Choose(place, ware is { Owned: 0, Offer: null } ? null : ware);
    }

    void AskToLeave() => DialogBox.Ask("t.dialog.title.warn", new PlainText(Farewell.Warning(Warrior)), () =>
    {
        if (Farewell.IsAllowed(Warband, Warrior)) TakeLeave();
    }, ok: "t.equip.dismiss", isGrave: true);

    void TakeLeave()
    {
        var leader = Farewell.To(Warband, Warrior);
        MenuSystem.SelectedCharacter = null;
        Farewell.Tell(leader, Leave);
    }

    protected override void Back()
    {
        if (cameFrom is { } place)
        {
            Open(gear);
            Choose(place);
        }
        else if (sheet is [GearPanel panel])
        {
            Open(gear);
            if (sheet is [BelongingsPanel belongings]) belongings.Focus(panel.place);
        }
        else Leave();
    }

    /// <summary>Whoever was armed, taught or sent away, opponents hear how strong the warband is now.</summary>
    void Leave()
    {
        EventManager.Trigger("volatile_rating_changed", Warband);
        if (hasDyed) Metrics.CustomEvent("warbandUpdated", ("changeType", "Colour"));
        base.Back();
    }
}
