namespace Korvessa;

/// <summary>What the last battle has brought the warband, and whom it has cost: a page for each who fought, the dead first.</summary>
[Kind("results")]
public sealed class ResultsPage : Page
{
    const float LineSeconds = 1, PageWidth = 440;

    static readonly PanelStyle mourning = new(new(SurfaceStyle.Flat(Inks.Night, 4), Inks.Ink, Inks.InkSoft), new(11));

    static readonly Light coldLight = Light.Lantern with { Colour = new Vector3(0.62f, 0.72f, 0.95f) * 0.85f, Around = new(0.8f, 0.92f, 1.2f) };

    /// <summary>A warrior's page. Healing opens it anew, for a page of mourning doesn't suit the living.</summary>
    /// <param name="Since">When its bar began to fill.</param>
    sealed record Sheet(BattleResult Result, double Since);

    readonly List<Sheet> open = []; // none once all were read
    readonly List<ResultLine> lines = [], told = [];
    int currentIndex;
    bool isLeaving;
    RunningTask? telling;

    static WarbandData Warband => GameController.ActiveWarband;

    static CharacterData WarriorOf(BattleResult result) => Aftermath.WarriorOf(Warband, result)!;

    internal override Anchor? HintStrip => new(left: 24, right: 480, bottom: 4);

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(GameController.Instance.NeedSave());
        Aftermath.SortBattleResults(Warband);
        Warband.battleResults.RemoveAll(result => Aftermath.WarriorOf(Warband, result) == null);
        AchievementManager.CheckDeathAchievements(Warband.battleResults);
        AchievementManager.CheckInjuryAchievements();
        if (Warband.battleResults.Exists(result => result.promoted)) AchievementManager.UnlockAchievement("phoenix");
        PassOver();
        SelectAvatar();
    }

    /// <summary>Nobody has to read pages on which nothing stands. If that are all of them, it is said once.</summary>
    static void PassOver()
    {
        int told = Warband.battleResults.RemoveAll(result => ResultLine.IsNothing(result, WarriorOf(result)));
        if (told > 0 && Warband.battleResults.Count == 0)
            DialogBox.Tell("t.results.nothing.title", "t.results.nothing");
    }

    protected override Control Content() => new Pile
    {
        new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 260 },
        new ResultTiles(this, [.. Warband.battleResults], () => currentIndex) { at = new(left: 24, bottom: 54), entrance = Entrance.FromBottom },
        new Repeat<Sheet>(() => open, Paper),
        new Repeat<bool>(() => [open.Count > 0 && open[0].Result.dead], isMourning => new Button("t.results.next", Skip)
        {
            at = new(right: 24, bottom: 54), width = PageWidth, icon = "continue", style = isMourning ? Look.Plain : Look.Main,
            isFirst = true, enabled = () => !isLeaving,
        }),
    };

    Control Paper(Sheet sheet)
    {
        var result = sheet.Result;
        var warrior = WarriorOf(result);
        var paper = new Pile { at = new(right: 24, top: 24), width = PageWidth, entrance = Entrance.Dealt };
        if (result.dead)
        {
            paper.Add(new Pile { ground = mourning, at = Anchor.Fill, children = { Obituary(result, warrior) } });
            return paper;
        }
        paper.Add(new Column
        {
            ground = Look.Card, padding = new(26, 22), gap = 12, children =
            {
                new Label(new PlainText(warrior.GetName())) { style = Letters.ScreenTitle with { Size = 36 }, lines = 1 },
                Experience(sheet),
                new Pile { ground = Look.InkRule, height = 1, visible = () => lines.Count > 0 },
                new Scroll
                {
                    maxHeight = 380,
                    children = { new Column { gap = 10, padding = new(0, 0, 0, 10), children = { new Repeat<ResultLine>(() => told, Line) } } },
                },
                HealButton(result, warrior),
            },
        });
        paper.Add(new Repeat<int>(() => [Show(sheet).Level], Seal));
        return paper;
    }

    /// <summary>Nothing but a name, a sentence, and what fate can do.</summary>
    Column Obituary(BattleResult result, CharacterData warrior) => new()
    {
        ground = Look.Card, padding = new(26, 34), gap = 18, children =
        {
            new Picture("fallen") { width = 92, height = 92, align = Align.Middle },
            new Label(new PlainText(warrior.GetName())) { style = Letters.ScreenTitle with { Size = 36 }, lean = Align.Middle, lines = 1 },
            new Pile { ground = Look.InkRule, width = 140, height = 1, align = Align.Middle },
            new Repeat<ResultLine>(() => told, line => new Label(new PlainText(line.Text)) { style = Letters.BodyLarge, lean = Align.Middle }),
            HealButton(result, warrior),
        },
    };

    Row Experience(Sheet sheet) => new()
    {
        gap = 12, children =
        {
            new Picture("experience") { width = 28, height = 28 },
            new Bar(() => Show(sheet).Fill) { height = 16, grow = 1 },
            new Label(() => $"{Show(sheet).Amount}") { style = Letters.Number },
            new Label(() => $"+{sheet.Result.xp}") { style = Letters.Strong with { Size = 18 }, color = Inks.Good, visible = () => sheet.Result.xp > 0 },
            new Pile { width = 44 }, // for the seal
        },
    };

    /// <summary>Red wax with the level, pressed on anew when it rises.</summary>
    static Pile Seal(int level) => new()
    {
        at = new(right: -18, top: -20), width = 112, height = 112, entrance = new Entrance(new Vector2(0, -40), 0.3f) { Settles = true, Turn = 14 }, children =
        {
            new Picture("city,seal") { width = 112, height = 112, color = Color.White },
            new Label(new PlainText($"{level}")) { style = Letters.Number with { Size = 40 }, color = Color.Hex("3F0D07"), at = Anchor.Middle },
        },
    };

    ExperienceShow Show(Sheet sheet) => ExperienceShow.At(sheet.Result.startingXP, sheet.Result.xp, (float)(World.clock.RealTime - sheet.Since));

    static Color? InkOf(ResultLine line) => line.IsGlad ? Inks.BrassDark : null;

    static Column Line(ResultLine line) => new()
    {
        gap = 8, entrance = Entrance.Dealt, children =
        {
            new Row
            {
                gap = 14, children =
                {
                    new Picture(line.Icon) { width = 30, height = 30, align = Align.Start, color = InkOf(line) },
                    new Label(new PlainText(line.Text))
                    {
                        style = line.IsGlad ? Letters.CardTitle : Letters.Body, color = InkOf(line), grow = 1, align = Align.Middle,
                    },
                    new Label(new PlainText(line.Amount)) { style = Letters.Number with { Size = 20 }, color = Inks.Good, align = Align.Middle },
                },
            },
            Finds(line.Finds ?? []),
        },
    };

    static Grid Finds(IReadOnlyList<string> finds)
    {
        var tiles = new Grid(3) { gap = 8, visible = () => finds.Count > 0 };
        foreach (string find in finds)
            tiles.Add(new Column
            {
                ground = findTile, gap = 2, children =
                {
                    new Picture(() => Equipment.GetItemDataAsync(find)?.Asset?.icon ?? "pouch") { width = 48, height = 48, align = Align.Middle },
                    new Label("t.item.name." + find) { style = Letters.Fine, lines = 2, lean = Align.Middle },
                },
            });
        return tiles;
    }

    static readonly PanelStyle findTile = Look.Card with { Padding = new(6, 8) };

    /// <summary>What fate can do here, beside how much there is of it.</summary>
    Row HealButton(BattleResult result, CharacterData warrior)
    {
        var button = Healing.Button(() => result.dead, () => Heal(result, warrior));
        (button.grow, button.enabled) = (1, () => !isLeaving);
        return new()
        {
            gap = 14, visible = () => IsHealable(result) && Payment.KnowsFate, children =
            {
                button,
                new Row
                {
                    gap = 8, align = Align.Middle, children =
                    {
                        new Picture("fate") { width = 30, height = 30, color = Inks.Ours }, new Counter(PlayerData.GetFate) { style = Letters.Number },
                    },
                },
            },
        };
    }

    /// <summary>Whoever will be back in a moment, for nothing.</summary>
    static bool IsBlessed(BattleResult result) => result is { dead: true, saved: false } && BlessingsApi.HasBlessing(BlessingsApi.DeathBlessing);

    /// <summary>Whether fate could do something here.</summary>
    static bool IsHealable(BattleResult result) => result.dead ? !IsBlessed(result) : result.missBattles > 0 || result.injuries.Count > 0;

    void BringBack(BattleResult result)
    {
        result.saved = true;
        Heal(result, WarriorOf(result), "open_door");
    }

    /// <summary>The page begins anew, with better news.</summary>
    /// <param name="effect">Shows who has helped.</param>
    void Heal(BattleResult result, CharacterData warrior, string effect = "thread_of_fate")
    {
        warrior.Heal();
        (result.dead, result.healed, result.missBattles) = (false, true, 0);
        result.injuries.Clear();
        World.Part<Interface>().Tell("thread_of_fate");
        SelectAvatar();
        if (World.Find<Lineup>()?.PlaceOf(warrior) is { } place) Effects.Play(effect, place.Host);
    }

    void SelectAvatar()
    {
        telling?.Stop();
        open.Clear();
        told.Clear();
        if (currentIndex >= Warband.battleResults.Count)
        {
            isLeaving = true;
            Start(Leave());
            return;
        }
        var result = Warband.battleResults[currentIndex];
        open.Add(new(result, World.clock.RealTime));
        lines.Clear();
        lines.AddRange(ResultLine.Of(result, WarriorOf(result)));
        if (IsHealable(result)) HintManager.ShowHint(result.dead ? "spendfateresurrect" : "spendfateheal");
        telling = Start(DisplayResult(result));
    }

    /// <summary>Line by line, with the warrior before our eyes.</summary>
    IEnumerator<Wait> DisplayResult(BattleResult result)
    {
        var warrior = WarriorOf(result);
        bool isBlessed = IsBlessed(result), lies = result.dead && !isBlessed;
        var avatar = World.Find<Lineup>()?.Present(warrior, lies ? AvatarState.Dead : result.missBattles > 0 ? AvatarState.Wounded : AvatarState.Normal);
        World.Find<DriftingEye>()?.GoTo(lies ? "fallen" : "home");
        if (World.Find<LightView>() is { } lamp) lamp.light = lies ? coldLight : Light.Lantern;
        for (int i = 0; i < lines.Count; i++)
        {
            if (i > 0) yield return Wait.RealSeconds(LineSeconds);
            told.Add(lines[i]);
            World.Part<Interface>().Tell(result.dead ? "one_is_missing" : lines[i].IsGlad ? "level_gained" : "line_written");
            if (lines[i].IsGlad) avatar?.Victory();
        }
        if (!isBlessed) yield break;
        yield return Wait.RealSeconds(2 * LineSeconds);
        BringBack(result);
    }

    /// <summary>Whoever leaves a fallen warrior behind is asked once more, and one key leads on if he can't do anything else.</summary>
    void Skip()
    {
        if (isLeaving || open.Count == 0) return;
        var result = open[0].Result;
        if (!result.dead) SelectNextCharacter();
        else if (IsBlessed(result)) BringBack(result);
        else
        {
            bool canHelp = PlayerData.GetFate() >= Healing.PriceFor(isDead: true);
            DialogBox.Ask("t.dialog.title.warn", new("t.results.dialog.deadconfirm", ("name", WarriorOf(result).GetName())), SelectNextCharacter,
                ok: "t.results.dialog.leave", isGrave: canHelp, isExpected: !canHelp);
        }
    }

    /// <summary>Whether this page comes later, and nobody lies between who needs a decision.</summary>
    public bool MayTurnTo(int place) => !isLeaving && place > currentIndex && !Warband.battleResults[currentIndex..place].Exists(result => result.dead);

    public void TurnTo(int place)
    {
        if (!MayTurnTo(place)) return;
        currentIndex = place;
        SelectAvatar();
    }

    void SelectNextCharacter()
    {
        if (open.Count == 0) return;
        Aftermath.ResolveDeadCharacter(Warband, open[0].Result);
        currentIndex++;
        SelectAvatar();
    }

    /// <summary>To the camp, or first to the map if a place was won.</summary>
    static IEnumerator<Wait> Leave()
    {
        yield return Wait.For(Aftermath.Settle(Warband));
        yield return Wait.Until(() => !LevelManager.loading);
        MenuSystem.SelectedCharacter = null; // keys begin with the next fight, not with whoever was visited before this one
        if (!CampaignPage.showMap) MenuSystem.LeaveFor("warband");
        else
        {
            MenuSystem.ClearMenuStack();
            MenuSystem.PushToMenuStack("warband");
            MenuSystem.LoadMenuScreen("campaign", record: false);
        }
    }

    protected override void Back() => Skip();

    protected override void Closed() => World.Find<Lineup>()?.Gather();
}
