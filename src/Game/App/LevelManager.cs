namespace Korvessa;

/// <summary>Changes scenes, one change at a time; what is asked for meanwhile is dropped.</summary>
public class LevelManager : Component
{
    /// <summary>The page that is shown while the next scene is built.</summary>
    const string Loading = "loading";

    sealed class State
    {
        internal float progress;
        internal LevelManager? running;
        internal double startTime;
    }

    static readonly WorldSlot<State> state = new(() => new());

    bool opensBattle, hasFailed;
    OpponentSearch? search;

    /// <summary>How far the change has come, 0 to 1.</summary>
    public static float progress
    {
        get => state.Value.progress;
        private set => state.Value.progress = value;
    }

    /// <summary>What there is to tell of the opponent in a live match while the battle loads.</summary>
    public static string onlineText => state.Value.running?.search?.Text ?? "";

    public static bool loading => state.Value.running != null;

    /// <summary>Opens a page of the menus over its backdrop, which stays if it is there already.</summary>
    public static void LoadMenu(string name, string diorama)
    {
        if (CreateInstance() is { } manager) manager.Run(manager.ChangeMenu(name, diorama));
    }

    /// <summary>Replaces everything by one scene.</summary>
    public static void Load(string name)
    {
        if (CreateInstance() is { } manager) manager.Run(manager.Change(name));
    }

    /// <summary>Replaces everything by a battle map. The loading page stays until the battle can be seen.</summary>
    public static void LoadMap(string map)
    {
        if (CreateInstance() is not { } manager) return;
        manager.opensBattle = true;
        state.Value.startTime = World.Current.clock.RealTime;
        manager.Run(manager.ChangeToBattle(map));
    }

    /// <summary>The battle has taken the place of the loading page.</summary>
    public static void LoadFinished()
    {
        Log.Info($"loadTime: {(World.Current.clock.RealTime - state.Value.startTime) * 1000:0}");
        RemoveLoadScreen();
    }

    /// <summary>Shows the loading page at once, over what is still there: nobody looks into plain darkness.</summary>
    public static void ShowLoadScreen()
    {
        progress = 0;
        if (!World.Current.Find<LoadingScreen>().Exists()) World.Current.Open(new LoadingScreen());
    }

    public static void RemoveLoadScreen() => World.Current.Find<LoadingScreen>()?.Close();

    static LevelManager? CreateInstance()
    {
        if (loading) return null;
        var manager = state.Value.running = new LevelManager();
        World.Current.Add(new SceneObject("LevelManager") { manager }).KeepAcrossScenes();
        return manager;
    }

    void Run(IEnumerator<Wait> change)
    {
        Start(Whole());

        IEnumerator<Wait> Whole()
        {
            try { yield return Wait.For(change); }
            finally { Cleanup(); } // a change that fails must not forbid all others
        }
    }

    IEnumerator<Wait> ChangeMenu(string name, string diorama)
    {
        if (Kinds.Find<Scene>(diorama) == null) diorama = MenuSystem.Road; // whatever isn't built yet
        foreach (var scene in World.Scenes.Where(scene => MenuSystem.IsMenuScreen(scene.Name)).ToList())
            yield return Wait.For(World.UnloadScene(scene));
        if (World.ActiveScene.Name != diorama) yield return Wait.For(Change(diorama));
        hasFailed = false; // a page is of use without its backdrop too
        yield return Wait.For(Open(name, over: true));
        if (hasFailed) MenuSystem.GiveUp(name);
    }

    IEnumerator<Wait> Change(string name)
    {
        yield return Wait.For(OpenLoading());
        yield return Wait.For(Open(name, over: false));
    }

    IEnumerator<Wait> OpenLoading()
    {
        progress = 0;
        yield return Wait.For(Open(Loading, over: false));
        yield return Wait.Frame;
    }

    IEnumerator<Wait> ChangeToBattle(string map)
    {
        yield return Wait.For(OpenLoading());
        if (Scenario.IsLive)
        {
            search = Host.Add(new OpponentSearch());
            yield return Wait.For(search.Run());
            if (search.HasFailed) yield break;
        }
        yield return Wait.For(Open(map, over: false));
    }

    IEnumerator<Wait> Open(string name, bool over)
    {
        var work = World.LoadScene(name, over);
        while (work is { IsDone: false })
        {
            if (name != Loading) progress = work.Progress;
            yield return Wait.Frame;
        }
        if (name != Loading) progress = 1;
        if (work is { HasFailed: false }) yield break;
        Log.Error("failed to load : " + name);
        hasFailed = true;
    }

    void Cleanup()
    {
        state.Value.running = null;
        if (!opensBattle && World.Scenes.Any(ShowsSomething)) RemoveLoadScreen();
        Host.Destroy();
        if (hasFailed && opensBattle) NoBattle.LeadBack(); // instead of a bar that stays full for ever
        if (search is { HasFailed: true }) MenuSystem.LoadMenuScreen("campaign", record: false);
    }

    static bool ShowsSomething(Scene scene) =>
        scene.Name != Loading && scene.Roots.Any(thing => thing.GetBelow<Screen>() != null || thing.GetBelow<Camera>() != null);
}
