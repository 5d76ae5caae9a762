namespace Korvessa;

/// <summary>Leads a new player through the first hour, section by section, and remembers where one has stopped.</summary>
public static class TutorialManager
{
    /// <summary>The first two are pages of their own, "battle" is the scripted one, and the others are lessons of the camp.</summary>
    static readonly string[] sections = ["intro", "faction", "battle", "camp1", "hire", "camp2", "warband", "cryer"];

    sealed class State
    {
        internal bool inTutorial;
        internal RunningTask? lesson;
    }

    static readonly WorldSlot<State> state = new(() => new());

    /// <summary>Whether a lesson is on its way or on screen, so that nobody else gives advice.</summary>
    public static bool inTutorial
    {
        get => state.Value.inTutorial;
        set => state.Value.inTutorial = value;
    }

    static PlayerData? Player => GameController.GetPlayerData();

    /// <summary>Begins the lessons, if the player wants any. Whoever knows the story doesn't hear it again.</summary>
    public static void StartTutorial(bool clearProgress)
    {
        if (Player is not { } player) return;
        player.tutorialStarted = player.showTutorial;
        if (player.showTutorial && clearProgress) player.tutorialProgress = Completed("intro") ? ["intro"] : [];
        player.Save(); // the menu reads it again
    }

    /// <summary>How far one is belongs to the warband that has begun the lessons: whoever plays it again goes on with them.</summary>
    public static void TakeUp(WarbandData warband)
    {
        if (Player is not { } player) return;
        player.tutorialProgress.ForEach(player.CompleteTutorial); // he knows that, whomever he leads next
        player.tutorialProgress = [.. warband.lessons];
        player.tutorialStarted = warband.lessons.Count > 0 && GetNext(CurrentProgress()) != "";
    }

    /// <summary>
    /// An older game has told only the player's record how far he is with the warband that he played last, and only the others what he has learnt
    /// with them.
    /// </summary>
    internal static void NoteFor(WarbandData warband)
    {
        if (Player is not { } player) return;
        foreach (var known in SaveData.Warbands) known.lessons.ForEach(player.CompleteTutorial);
        if (player.tutorialProgress.Count <= warband.lessons.Count) return;
        warband.lessons = [.. player.tutorialProgress];
        SaveData.SaveWarbandData(player.activeSlot, warband);
    }

    /// <summary>Goes on to the next section.</summary>
    /// <returns>False if there is none: then the caller opens its own next page.</returns>
    public static bool Continue()
    {
        string next = GetNext(CurrentProgress());
        if (next is "intro" or "faction" && SaveData.CheckSavesExists()) next = ""; // he has taken back an old one instead
        if (next == "" && Player is { } player) player.tutorialStarted = false;
        return inTutorial = Player is { tutorialStarted: true, showTutorial: true } && Open(next);
    }

    static bool Open(string section)
    {
        if (section is "intro" or "faction") FadeToMenuScreen(section);
        else if (GameController.GetActiveWarband() == null) return false;
        else if (section == "battle") TutorialBattle.FadeTo();
        else Give(Kinds.Make<CampLesson>(section)!, section);
        return true;
    }

    /// <summary>What was learnt is safe at once, and the next start goes on behind it.</summary>
    public static void CompleteSection(string section)
    {
        if (Player is not { tutorialStarted: true } player || player.tutorialProgress.Contains(section)) return;
        player.tutorialProgress.Add(section);
        if (GameController.GetActiveWarband() is { } warband) warband.lessons = [.. player.tutorialProgress];
        if (section == sections[^1]) player.tutorialStarted = false;
        GameController.Instance.Save(false);
    }

    /// <summary>Whether the player has learnt that, with this warband or another.</summary>
    public static bool Completed(string section) =>
        Player is { } player && (player.tutorialProgress.Contains(section) || player.TutorialCompleted(section));

    /// <summary>Whether the player wants lessons, and has had none yet.</summary>
    internal static bool IsAwaited => Player is { showTutorial: true } && !Completed("battle");

    public static string CurrentProgress() => Player?.tutorialProgress.LastOrDefault() ?? "";

    /// <returns>Empty after the last section, and after one that nobody knows.</returns>
    public static string GetNext(string current) =>
        current == "" ? sections[0] : Array.IndexOf(sections, current) is var place and >= 0 ? sections.ElementAtOrDefault(place + 1) ?? "" : "";

    /// <summary>Gives a lesson on its page, which stays if it is open already.</summary>
    /// <param name="section">What is complete with it, if it belongs to the first hour.</param>
    public static void Give(CampLesson lesson, string section = "")
    {
        state.Value.lesson = Scheduler.StartRoutine(Teach());

        IEnumerator<Wait> Teach()
        {
            inTutorial = true;
            if (MenuSystem.GetActiveMenuScreenName() != lesson.Page) yield return Wait.For(FadeToMenuScreen(lesson.Page));
            yield return Tutor.Arrival(lesson.Page);
            try { yield return Wait.For(lesson.Give()); }
            finally // whatever happens, nobody stays before a page on which nothing can be pressed
            {
                Tutor.Leave();
                inTutorial = false;
            }
            World.Current.Part<Interface>().Tell("lesson_learnt");
            CompleteSection(section);
            lesson.GoOn();
        }
    }

    /// <summary>A page on the way can't be shown. The next start tries again.</summary>
    internal static void BreakOff()
    {
        inTutorial = false;
        state.Value.lesson?.Stop();
    }

    /// <summary>Leads to the main menu, and from there to other warbands. This one's lesson begins anew as soon as the player goes on with it.</summary>
    internal static void PutOff()
    {
        BreakOff();
        World.Current.Find<TutorialText>()?.Close();
        if (BattleController.CurrentOrNull is { } battle)
        {
            battle.BreakOff();
            GameController.MatchFinished();
        }
        MenuSystem.LeaveFor("menu");
    }

    /// <summary>Changes to a page in darkness, with no way back.</summary>
    /// <returns>Until the page can be seen.</returns>
    public static RunningTask FadeToMenuScreen(string name)
    {
        var screen = MenuSystem.GetMenuScreen(name) ?? throw new ArgumentException($"there is no menu screen \"{name}\"");
        MenuSystem.ClearMenuStack();
        var cover = World.Current.Open(new FadeCover());
        return Scheduler.StartRoutine(Change());

        IEnumerator<Wait> Change()
        {
            yield return Wait.RealSeconds(FadeCover.Seconds);
            yield return Wait.Until(() => !LevelManager.loading);
            MenuSystem.LoadMenuScreen(screen, record: false);
            yield return Wait.Until(() => !LevelManager.loading && World.Current.Find<Page>() is not { IsReady: false });
            cover.Close();
        }
    }

    /// <summary>Whom a new warband meets first: two who are easily beaten.</summary>
    /// <param name="callback">Not told if they can't be loaded.</param>
    public static IEnumerator<Wait> LoadOpponentData(string type, Action<WarbandData> callback)
    {
        string who = WarbandTemplate.Instance.GetWarbandTemplate(type)?.firstFoes ?? "", asset = who + "_enemy";
        var request = AssetLoader.LoadFromBundleAsync<TextAsset>("warbands", asset);
        yield return Wait.For(request);
        if (request.GetAsset<TextAsset>() is { } loaded)
        {
            var pair = Json.Read<WarbandData>(loaded.text);
            pair.name = Localisation.GetString("t.warband.first." + who);
            callback(pair);
        }
        else Log.Error($"failed to load {asset} asset");
    }

    /// <summary>The same as an opponent of a mission.</summary>
    internal static WarbandApiData AsOpponent(WarbandData warband) =>
        new() { name = warband.name, race = warband.race, type = warband.type, characters = warband.characters };

    /// <summary>The guide of a faction, who talks to the player in its camp.</summary>
    public static CharacterData GetNPCData(string warbandType)
    {
        var agent = WarbandTemplate.Instance.GetWarbandTemplate(warbandType)?.GetWarriorTemplate("agent")
            ?? throw new InvalidOperationException($"the faction \"{warbandType}\" has no guide");
        var guide = new CharacterData
        {
            warband = WarbandTemplate.GetWarbandTypeFromString(warbandType), template = "agent",
            race = agent.race, name = Localisation.GetString("t.guide.name." + warbandType), hair = agent.hair, head = agent.head,
        };
        guide.items.SetSlotItem(ItemSlot.Head, agent.equipment[0].GetSlotItem(ItemSlot.Head));
        agent.WearFirstColours(guide);
        return guide;
    }
}
