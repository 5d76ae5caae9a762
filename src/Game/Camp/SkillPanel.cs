namespace Korvessa;

/// <summary>What a warrior has learnt and could learn, a page for each subject.</summary>
sealed class SkillPanel : Pile
{
    const int Columns = 3;
    const float TileHeight = 82, // of which two rows have room
        TextHeight = 66, CommandHeight = 60; // always, or the skills above would move whenever one is learnt

    static readonly string[] icons = ["fight", "aim", "leadership", "strength", "move", "magic", "candle"]; // by SkillTreeType

    /// <param name="Sign">The picture before it, if it has one.</param>
    readonly record struct Note(string Text, string Sign = "");

    readonly EquipPage page;
    readonly CharacterData warrior;
    readonly List<Lesson>[] lessons = [[], [], []];
    readonly List<Lesson> selected = []; // one at most
    Column? card;
    SkillTreeType subject;

    public SkillPanel(EquipPage page)
    {
        (this.page, warrior) = (page, page.Warrior);
        ground = Look.Card;
        var open = () => warrior.TreeTypes.Where(tree => tree.prefix != "").Select(tree => tree.type); // a skill may open one
        var subjects = new Row { gap = 6, children = { new Repeat<SkillTreeType>(open, Tab) } };
        var grid = new Row { gap = 6, align = Align.Start };
        foreach (var column in lessons) grid.Add(new Column { gap = 6, grow = 1, align = Align.Start, children = { new Repeat<Lesson>(() => column, Tile) } });
        Add(new Column
        {
            gap = 8, at = Anchor.Fill, children =
            {
                new Row
                {
                    children =
                    {
                        new Label(() => new Words("t.skills.tree." + Skills.treeTypes[(int)subject])) { style = Letters.CardTitle, grow = 1, lines = 1 },
                        new Label(() => new Words("t.equip.points", ("points", warrior.points))) { style = Letters.Strong },
                    },
                },
                subjects,
                new Scroll { grow = 1, page = () => (int)subject, children = { grid } },
                new Repeat<Lesson>(() => selected, Card),
            },
        });
        Open(page.Subject is { } wanted && warrior.TreeTypes.Exists(tree => tree.type == wanted) ? wanted : open().FirstOrDefault());
    }

    Button Tab(SkillTreeType type) => new(() =>
    {
        page.Subject = type;
        Open(type);
    })
    {
        style = Look.Tab with { Padding = new(4, 4) }, mark = "subject", grow = 1, chosen = () => subject == type,
        children = { new Picture(icons[(int)type]) { width = 24, height = 24, at = Anchor.Middle } },
    };

    void Open(SkillTreeType type)
    {
        subject = type;
        selected.Clear();
        var taught = Skills.GetSkillTree(type, warrior.TreeTypes) is { } tree ? Lesson.Of(tree, Columns) : [[], [], []];
        for (int i = 0; i < Columns; i++)
        {
            lessons[i].Clear();
            lessons[i].AddRange(taught[i]);
        }
        if ((lessons.SelectMany(column => column).FirstOrDefault(MayLearn) ?? lessons[0].FirstOrDefault()) is { } first) LookAt(first);
    }

    bool MayLearn(Lesson lesson) => Skills.MayLearn(warrior, lesson.Next(warrior));

    void LookAt(Lesson lesson)
    {
        selected.Clear();
        selected.Add(lesson);
    }

    /// <summary>What is out of reach still is of dark oak, like an empty place.</summary>
    Button Tile(Lesson lesson)
    {
        bool Is(SkillState state) => lesson.Next(warrior).GetState(warrior) == state;
        return new(() => Press(lesson))
        {
            style = Look.CardButton with { Padding = default }, height = TileHeight, mark = "skill",
            chosen = () => selected.Contains(lesson), reached = () => LookAt(lesson), children =
            {
                Face(lesson, null, "done", () => Is(SkillState.Unlocked), () => !Is(SkillState.Locked)),
                Face(lesson, Look.EmptyPlace, "locked", () => true, () => Is(SkillState.Locked)),
            },
        };
    }

    Pile Face(Lesson lesson, PanelStyle? ground, string sign, Func<bool> isSigned, Func<bool> isShown) => new()
    {
        ground = ground, padding = new(4, 4), visible = isShown, children =
        {
            new Column
            {
                gap = 1, at = Anchor.Middle, children =
                {
                    new Picture(() => lesson.Next(warrior).icon) { width = 32, height = 32, align = Align.Middle },
                    new Label(() => new Words("t.skills.name." + lesson.Next(warrior).id)) { style = Letters.Fine, lines = 2, lean = Align.Middle, margin = 5 },
                },
            },
            new Picture(sign) { width = 18, height = 18, at = new(right: 9, top: 6), visible = isSigned },
            new Label(() => $"{lesson.Learnt(warrior)}/{lesson.Ranks}") { style = Letters.Fine, at = new(left: 10, top: 5), visible = () => lesson.Ranks > 1 },
        },
    };

    void Press(Lesson lesson)
    {
        if (!selected.Contains(lesson)) LookAt(lesson);
        else Ui.Visit(card);
    }

    Column Card(Lesson lesson) => card = new()
    {
        gap = 8, children =
        {
            new Pile { ground = Look.InkRule, height = 1 },
            new Scroll { height = TextHeight, children = { new Column { gap = 3, children = { new Repeat<Note>(() => Tell(lesson.Next(warrior)), Line) } } } },
            new Button(() => CommandFor(lesson.Next(warrior)), () => Learn(lesson.Next(warrior)))
            {
                icon = "skills", mark = "learn", style = Look.Main, height = CommandHeight, isOnce = true, enabled = () => MayLearn(lesson),
                second = new Label("t.skills.nopoints") { visible = () => LacksPoints(lesson.Next(warrior)) },
            },
        },
    };

    static Words CommandFor(SkillData skill) =>
        new(skill.type == SkillType.Possession ? "t.equip.attempt" : "t.equip.learn", ("cost", skill.cost));

    static Row Line(Note note) => new()
    {
        gap = 6, children =
        {
            new Picture(note.Sign) { width = 18, height = 18, align = Align.Start, visible = () => note.Sign != "" },
            new Label(new PlainText(note.Text)) { style = Letters.Body, grow = 1 },
        },
    };

    /// <summary>What the skill does, how well a spell would succeed, and what has to come first.</summary>
    IEnumerable<Note> Tell(SkillData skill)
    {
        yield return new(Localisation.GetString("t.skills.desc." + skill.id, skill.Numbers));
        if (skill.unlocks.Exists(unlock => unlock.type == SkillType.ItemLevelUnlock)) yield return new(Localisation.GetString("t.skills.mastery"));
        foreach (var unlock in skill.unlocks)
        {
            if (unlock.type == SkillType.SpellLevel) yield return new(Localisation.GetString("t.skills.castbonus", ("bonus", unlock.value)));
            if (unlock.type is SkillType.Spell or SkillType.SpellLevel && SpellData.GetAsset(unlock.data) is { IsInnate: false })
                yield return new(Localisation.GetString("t.skills.castchance", ("chance", warrior.GetCastChance(unlock.data))));
        }
        if (TeachesNothing(skill)) yield return new(Localisation.GetString("t.skills.known"));
        foreach (var (text, isMet) in Help.ToLearn(warrior, skill)) yield return new(text, isMet ? "done" : "locked");
    }

    bool TeachesNothing(SkillData skill) => skill.GetState(warrior) != SkillState.Unlocked
        && skill.unlocks is [_, ..] lessons && lessons.TrueForAll(unlock => unlock.type == SkillType.ItemUnlock && warrior.Unlocks.Contains(unlock.data));

    bool LacksPoints(SkillData skill) => skill.GetState(warrior) == SkillState.Available && warrior.points < skill.cost;

    void Learn(SkillData skill)
    {
        if (!Skills.Learn(GameController.ActiveWarband, warrior, skill, GameController.GetRNG())) return;
        SkillLesson.Complete();
        AchievementManager.UnlockAchievement("trainer");
        EventManager.Trigger("skill_unlock", warrior, skill.id);
        AchievementManager.CheckSkillAchievements(warrior, skill);
        Metrics.CustomEvent("advance", ("levelUpName", skill.id), ("userLevel", warrior.level), ("userXP", warrior.xp));
        if (skill.type == SkillType.Possession && Skills.GetSkillTree(subject, warrior.TreeTypes) is { } tree) page.Perform(skill, tree);
        else
        {
            page.Renew(isGlad: true);
            page.Start(LeadOn());
        }
    }

    /// <summary>To what is described next.</summary>
    IEnumerator<Wait> LeadOn()
    {
        var ui = Ui; // the page may have been left by then
        yield return Wait.Seconds(0.1f);
        ui.LeadTo("skill");
    }
}
