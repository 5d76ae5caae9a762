namespace Korvessa;

/// <summary>Where a warband is founded: all factions, and a figure of the one that is looked at.</summary>
[Kind("faction")]
public sealed class FactionPage : Page
{
    const float FootHeight = 66;
    const int MostAbreast = 6;

    /// <summary>So low that it shines below the widest hat.</summary>
    static readonly Light lowLight = Light.Lantern with { ToLight = Vector3.Normalize(new(0.5f, 0.36f, 0.8f)) };

    readonly List<WarbandType> shown = []; // the one on show
    RunningTask? avatarRoutine;
    Button? selectButton;
    bool creating, inTutorial;

    internal override Anchor PlaceForHints => new(left: 24, top: 88);

    protected override bool IsWayOut => inTutorial;

    static WarbandTemplateData Template(WarbandType type) => WarbandTemplate.Instance.GetWarbandTemplate(type)!;

    protected override IEnumerator<Wait> Init()
    {
        inTutorial = World.Find<FadeCover>().Exists();
        if (inTutorial) Start(Teach());
        yield return Wait.For(GameController.Instance.NeedSave());
        World.Find<DriftingEye>()?.GoTo("figure");
        World.Find<CarriedLantern>()?.Become(lowLight);
        SelectWarband(WarbandTemplate.GetWarbands()[0]);
    }

    /// <summary>Once the darkness has gone in which the story ended.</summary>
    IEnumerator<Wait> Teach()
    {
        yield return Wait.Until(() => !World.Find<FadeCover>().Exists());
        Metrics.TutorialProgress("dismissFactionNarrative1");
        InstructionText.ShowInstruction("t.tutorial.text.faction.b");
    }

    protected override Control Content() => new Pile
    {
        new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 210 },
        new Pile { ground = Look.ShadeFromAbove, at = new(left: 0, right: 0, top: 0), height = 130 },
        new Label("t.faction.title") { style = Letters.ScreenTitle, at = new(left: 32, top: 24), entrance = Entrance.FromTop },
        new Column
        {
            at = new(right: 24, top: 24), width = 408, gap = 14, children =
            {
                new Repeat<WarbandType>(() => shown, Sheet),
                (selectButton = new Button("t.faction.button.found", CreateWarband)
                {
                    icon = "new", style = Look.Main, enabled = () => !creating,
                }),
            },
        },
        new Row
        {
            at = new(left: 24, right: 24, bottom: 54), gap = 28, maxWidth = Look.CampWidth, entrance = Entrance.FromBottom,
            children = { Way(), Factions() },
        },
    };

    /// <summary>Whoever has just heard the story has nowhere to go back to.</summary>
    Button Way()
    {
        var way = inTutorial ? new Button("t.menu.quit", QuitQuestion.Ask) { icon = "quit", style = Look.Back } : BackButton();
        (way.width, way.enabled) = (168, () => !creating);
        return way;
    }

    Grid Factions()
    {
        var types = WarbandTemplate.GetWarbands();
        var grid = new Grid(Math.Min(types.Length, MostAbreast)) { gap = 8, grow = 1 };
        foreach (var type in types) grid.Add(CreateFactionButton(type));
        return grid;
    }

    Button CreateFactionButton(WarbandType type) => new(() => Press(type))
    {
        style = Look.Tab, chosen = () => shown.Contains(type), isFirst = shown.Contains(type), reached = () => SelectWarband(type),
        enabled = () => !creating, height = FootHeight, children =
        {
            new Row
            {
                gap = 8, at = new(left: 0, right: 0, top: 0, bottom: 0), children =
                {
                    Emblem.Of(Template(type), 34),
                    new Label(LabelOf(type)) { style = Letters.Fine, lines = 3, grow = 1 },
                },
            },
        },
    };

    static Column Sheet(WarbandType type)
    {
        var faction = Template(type);
        var sheet = new Column
        {
            ground = Look.Card, padding = new(22, 20), gap = 12, entrance = Entrance.Dealt, children =
            {
                new Row { gap = 14, children = { Emblem.Of(faction, 52), new Label(LabelOf(type)) { style = Letters.CardTitle, grow = 1, lines = 1 } } },
                new Pile { ground = Look.InkRule, height = 1 },
                new Label(faction.description) { style = Letters.FlavourLarge },
            },
        };
        foreach (string line in faction.info) sheet.Add(new Label(line));
        if (!faction.hasTutorial && TutorialManager.IsAwaited) sheet.Add(new Label("t.faction.untaught") { style = Letters.Strong });
        return sheet;
    }

    static string LabelOf(WarbandType type) => $"t.warband.label.{WarbandTemplate.GetWarbandStringFromType(type)}";

    /// <summary>Whoever presses what is on show already wants to go on.</summary>
    void Press(WarbandType type)
    {
        if (shown.Contains(type) && selectButton != null) World.Part<Interface>().Focus(selectButton);
        SelectWarband(type);
    }

    void SelectWarband(WarbandType type)
    {
        if (shown.Contains(type)) return;
        shown.Clear();
        shown.Add(type);
        Metrics.TutorialProgress("selectWarband");
        InstructionText.HideAll();
        ShowFigure(Template(type));
    }

    void ShowFigure(WarbandTemplateData faction)
    {
        avatarRoutine?.Stop();
        if (World.Find<Avatar>() is not { } avatar) return;
        avatar.Clear();
        if (faction.GetWarriorTemplate("avatar") is { } kind) avatar.Init(Model(faction, kind));
        avatarRoutine = avatar.Start(avatar.LoadModel(visible: true));
    }

    static CharacterData Model(WarbandTemplateData faction, WarriorTemplateData kind)
    {
        var model = faction.GenerateCharacter(kind, new GameRandom());
        kind.WearFirstColours(model);
        return model;
    }

    void CreateWarband()
    {
        if (creating) return;
        creating = true;
        string type = WarbandTemplate.GetWarbandStringFromType(shown[0]);
        creating = GameController.Instance.CreateNewWarband(type);
        if (!creating) return;
        Metrics.TutorialProgress("confirmWarband");
        EventManager.Trigger("volatile_rating_changed", GameController.ActiveWarband);
        Metrics.CustomEvent("warbandCreated", ("warbandType", shown[0]));
        OrGiveUp(CreateWarbandRoutine(type));
    }

    static IEnumerator<Wait> CreateWarbandRoutine(string type)
    {
        var warband = GameController.ActiveWarband;
        yield return Wait.For(GameController.MakeReady(warband));
        BeginLessons(type, warband.GetTemplate()?.hasTutorial == true);
        if (!TutorialManager.Continue()) MenuSystem.LeaveFor("warband");
    }

    /// <summary>Each faction teaches once.</summary>
    static void BeginLessons(string type, bool hasTutorial)
    {
        var taught = GameController.ActivePlayer.warbandTutorialCompleted;
        TutorialManager.TakeUp(GameController.ActiveWarband); // what another one has learnt is for that one
        if (hasTutorial && !taught.Contains(type))
        {
            TutorialManager.StartTutorial(clearProgress: false);
            TutorialManager.CompleteSection("intro");
        }
        if (!taught.Contains(type)) taught.Add(type);
        TutorialManager.CompleteSection("faction");
        GameController.Instance.Save(false);
    }

    protected override void Back()
    {
        if (inTutorial) QuitQuestion.Ask();
        else if (!creating) base.Back();
    }

    protected override void Closed()
    {
        InstructionText.RemoveAll();
        if (World.Find<Avatar>() is { } avatar) avatar.Clear();
        World.Find<DriftingEye>()?.GoTo("title");
        World.Find<CarriedLantern>()?.Become(Light.Lantern);
    }
}
