namespace Korvessa;

/// <summary>What the last battle has brought the warband, and whom it has cost: a page for each who fought, the dead first.</summary>
[Kind("results")]
public sealed class ResultsPage : Page
{
    const float LineSeconds = 1, PageWidth = 440;

    /// <summary>A warrior's page. Healing opens it anew, for a page of mourning doesn't suit the living.</summary>
    /// <param name="Since">When its bar began to fill.</param>
    sealed record Sheet(BattleResult Result, double Since);

    readonly List<Sheet> open = []; // none once all were read
    readonly List<ResultLine> told = []; // what of it can be read already
    /// <summary>Who came home as they went, and have no page.</summary>
    readonly List<BattleResult> unchanged = [];
    int currentIndex;
    bool isLeaving;
    RunningTask? telling;

    static WarbandData Warband => GameController.ActiveWarband;

    static CharacterData WarriorOf(BattleResult result) => Aftermath.WarriorOf(Warband, result)!;

    internal override Anchor? HintStrip => new(left: 24, right: 480, bottom: 4);

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(GameController.Instance.NeedSave());
        GameController.Instance.Save(false); // whoever closes the game here may go on elsewhere
        Aftermath.SortBattleResults(Warband);
        Warband.battleResults.RemoveAll(result => Aftermath.WarriorOf(Warband, result) == null);
        AchievementManager.CheckDeathAchievements(Warband.battleResults);
        AchievementManager.CheckInjuryAchievements();
        if (Warband.battleResults.Exists(result => result.promoted)) AchievementManager.UnlockAchievement("phoenix");
        PassOver();
        SelectAvatar();
    }

    /// <summary>Nobody has to read pages on which nothing stands. If that are all of them, it is said once.</summary>
    void PassOver()
    {
        unchanged.AddRange(Warband.battleResults.Where(result => ResultLine.IsNothing(result, WarriorOf(result))));
        Warband.battleResults.RemoveAll(unchanged.Contains);
        if (unchanged.Count == 0) return;
        if (Warband.battleResults.Count == 0) DialogBox.Tell("t.results.nothing.title", "t.results.nothing");
        else HintManager.ShowHint("experience");
    }

    protected override Control Content() => new Pile
    {
        new Pile { ground = Look.ShadeFromAbove, at = new(left: 0, top: 0, right: 0), height = 130 },
        new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 260 },
        new ResultTiles(this, [.. Warband.battleResults, .. unchanged], () => isLeaving ? -1 : currentIndex)
        {
            at = new(left: 24, bottom: 54), entrance = Entrance.FromBottom,
        },
        new Repeat<Sheet>(() => open, Paper),
        new Repeat<bool>(() => [open.Count > 0 && open[0].Result.dead], isMourning => new Button("t.results.next", Skip)
        {
            at = new(right: 24, bottom: 54), width = PageWidth, icon = "continue", style = isMourning ? Look.Plain : Look.Main,
            isFirst = true, isOnce = true, enabled = () => !isLeaving,
        }),
    };

    ResultPaper Paper(Sheet sheet)
    {
        var (result, warrior) = (sheet.Result, WarriorOf(sheet.Result));
        return new(result, warrior.GetName(), told, sheet.Since, HealButton(result, warrior)) { at = new(right: 24, top: 24), width = PageWidth };
    }

    /// <summary>What fate can do here, beside how much there is of it.</summary>
    Row HealButton(BattleResult result, CharacterData warrior)
    {
        var button = Healing.Button(() => result.dead, () => Heal(result, warrior));
        (button.grow, button.enabled, button.visible) = (1, () => !isLeaving, () => FateApi.IsKnown);
        return new()
        {
            gap = 14, visible = () => IsHealable(result) && (FateApi.IsKnown || Advertising.HasFilm), children =
            {
                button,
                Healing.AdButton(() => !result.dead, () => Heal(result, warrior)),
                new Row
                {
                    gap = 8, visible = () => FateApi.IsKnown, align = Align.Middle, children =
                    {
                        new Picture("fate") { width = 30, height = 30, color = Inks.Ours }, new Counter(PlayerData.GetFate) { style = Letters.Number },
                    },
                },
            },
        };
    }

    /// <summary>Whether fate could do something here.</summary>
    static bool IsHealable(BattleResult result) => result.dead ? !Aftermath.IsBlessed(result) : result.missBattles > 0 || result.injuries.Count > 0;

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
        if (World.Find<RollCall>()?.Called is { } place) Effects.Play(effect, place.Host);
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
        if (result is { promoted: true, dead: false }) HintManager.ShowHint("promotion");
        if (IsHealable(result)) HintManager.ShowHint(result.dead ? "spendfateresurrect" : "spendfateheal");
        telling = Start(DisplayResult(result));
    }

    /// <summary>Line by line, with the warrior before our eyes.</summary>
    IEnumerator<Wait> DisplayResult(BattleResult result)
    {
        var warrior = WarriorOf(result);
        var lines = ResultLine.Of(result, warrior);
        bool isBlessed = Aftermath.IsBlessed(result), lies = result.dead && !isBlessed;
        var avatar = World.Find<RollCall>()?.Call(warrior, lies ? AvatarState.Dead : result.missBattles > 0 ? AvatarState.Wounded : AvatarState.Normal);
        yield return Wait.Until(() => avatar is not { loaded: false });
        if (result.dead) World.Part<Interface>().Tell("one_is_missing");
        for (int i = 0; i < lines.Count; i++)
        {
            if (i > 0 || result.dead) yield return Wait.RealSeconds(LineSeconds);
            told.Add(lines[i]);
            World.Part<Interface>().Tell(lines[i].IsGlad ? "level_gained" : "line_written");
            if (lines[i].IsGlad) Cheer(avatar);
        }
        if (!isBlessed) yield break;
        yield return Wait.RealSeconds(2 * LineSeconds);
        BringBack(result);
    }

    static void Cheer(Avatar? avatar)
    {
        if (avatar == null) return;
        avatar.Triumph();
        Effects.Play("triumph", avatar.Host);
    }

    /// <summary>Whoever leaves a fallen warrior behind is asked once more, and one key leads on if he can't do anything else.</summary>
    void Skip()
    {
        if (isLeaving || open.Count == 0) return;
        var result = open[0].Result;
        if (!result.dead) SelectNextCharacter();
        else if (Aftermath.IsBlessed(result)) BringBack(result);
        else
        {
            bool canHelp = PlayerData.GetFate() >= Healing.PriceFor(isDead: true);
            string question = "t.results.dialog." + (FateApi.IsKnown ? "deadconfirm" : "farewell"); // no temple helps without fate
            DialogBox.Ask("t.dialog.title.warn", new(question, ("name", WarriorOf(result).GetName())), SelectNextCharacter,
                ok: "t.results.dialog.leave", isGrave: canHelp);
        }
    }

    /// <summary>Whether this page comes later, and nobody lies between who needs a decision.</summary>
    public bool MayTurnTo(int place) =>
        !isLeaving && place > currentIndex && place < Warband.battleResults.Count && !Warband.battleResults[currentIndex..place].Exists(result => result.dead);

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

    /// <summary>What was read is done: the dead are mourned, and their things put away.</summary>
    protected override bool HasWayBack => false;
}
