namespace Korvessa;

/// <summary>Leads a new player through the first pages in a fixed order, and remembers where one has stopped.</summary>
public static class TutorialManager
{
    /// <summary>Each is a page of the menus.</summary>
    static readonly string[] sections = ["intro", "faction"];

    sealed class State
    {
        internal bool inTutorial;
    }

    static readonly WorldSlot<State> state = new(() => new());

    /// <summary>Whether a lesson is on its way or on screen, so that nobody else gives advice.</summary>
    public static bool inTutorial
    {
        get => state.Value.inTutorial;
        set => state.Value.inTutorial = value;
    }

    static PlayerData? Player => GameController.GetPlayerData();

    /// <summary>Begins the lessons, if the player wants any.</summary>
    public static void StartTutorial(bool clearProgress)
    {
        if (Player is not { } player) return;
        player.tutorialStarted = player.showTutorial;
        if (player.showTutorial && clearProgress) player.tutorialProgress.Clear();
    }

    public static void StopTutorial()
    {
        if (Player is not { } player) return;
        player.tutorialStarted = false;
        player.tutorialProgress.Clear();
    }

    /// <summary>Goes on to the next section.</summary>
    /// <returns>False if there is none: then the caller opens its own next page.</returns>
    public static bool Continue()
    {
        inTutorial = Player is { tutorialStarted: true } && GetNext(CurrentProgress()) != "";
        if (inTutorial) FadeToMenuScreen(MenuSystem.GetMenuScreen(GetNext(CurrentProgress()))!);
        return inTutorial;
    }

    public static void CompleteSection(string section)
    {
        if (Player is { tutorialStarted: true } player && !player.tutorialProgress.Contains(section)) player.tutorialProgress.Add(section);
    }

    public static bool Completed(string section) => Player?.tutorialProgress.Contains(section) == true;

    public static string CurrentProgress() => Player?.tutorialProgress.LastOrDefault() ?? "";

    static string GetNext(string current) => sections.ElementAtOrDefault(Array.IndexOf(sections, current) + 1) ?? "";

    /// <summary>Changes to a page in darkness, with no way back.</summary>
    public static void FadeToMenuScreen(MenuScreenSettings screen)
    {
        MenuSystem.ClearMenuStack();
        var cover = World.Current.Open(new FadeCover());
        Scheduler.StartRoutine(Change());

        IEnumerator<Wait> Change()
        {
            yield return Wait.RealSeconds(FadeCover.Seconds);
            MenuSystem.LoadMenuScreen(screen, record: false);
            yield return Wait.Until(() => !LevelManager.loading && World.Current.Find<Page>() is not { IsReady: false });
            cover.Close();
        }
    }
}
