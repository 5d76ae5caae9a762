namespace Korvessa;

public delegate void DataLoadedDelegate(object? data);

public partial class GameController
{
    /// <summary>Loads everything, once: who asks again, or meanwhile, only waits for it.</summary>
    public IEnumerator<Wait> Init(DataLoadedDelegate? callback = null)
    {
        yield return Wait.For(starting ??= Start(TakeFirstSteps()));
        callback?.Invoke(null);
    }

    IEnumerator<Wait> TakeFirstSteps()
    {
        foreach (var step in FirstSteps())
        {
            yield return Wait.For(step);
            yield return Wait.Frame;
        }
        initialised = true;
    }

    /// <summary>What the start consists of, one after another; each takes at least a frame. New managers are added here.</summary>
    IEnumerable<IEnumerator<Wait>> FirstSteps()
    {
        rand = new GameRandom();
        ListenToApplication();
        DataMigration.Migrate();
        yield return GameSettings.LoadSecrets();
        Localisation.Init();
        yield return Localisation.Load();
        yield return AchievementManager.LoadAchievements();
        yield return GameData.Load();
        yield return Ruleset.LoadData();
        yield return Scenario.Init();
        yield return HintManager.LoadHintManager();
        MatchesApi.LoadMatchRecords();
        ReadPictureSettings();
        EventManager.Register("warbandMoved");
        EventManager.Subscribe("warbandMoved", _ => WarbandMoved());
    }

    void ListenToApplication()
    {
        if (ApplicationEventManager.Instance is not { } application) return;
        application.pauseEvent += Pause;
        application.quitEvent += Quit;
    }

    void StopListeningToApplication()
    {
        if (!ApplicationEventManager.Instance.Exists()) return;
        ApplicationEventManager.Instance.pauseEvent -= Pause;
        ApplicationEventManager.Instance.quitEvent -= Quit;
    }

    void Pause(bool isPaused)
    {
        if (isPaused)
        {
            Quit();
            Notify.Send();
            return;
        }
        Notify.Cancel();
        AskForWarband();
    }

    void Quit()
    {
        if (WasForgotten()) return;
        MatchesApi.SaveMatchRecords();
        Save(pausing: true);
    }

    /// <summary>The game is open twice on this computer, and an evening was played in the other window. Nothing older is written over that.</summary>
    bool WasForgotten() => activeWarband is { saves: > 0 } warband && SaveData.LoadWarbandData(warband.Slot)?.saves > warband.saves;

    /// <summary>While the game was put away, another device may have gone on with the warband.</summary>
    internal void AskForWarband()
    {
        if (inMatch || !Client.Authenticated || activeWarband is not { uri: not "" and var uri } warband) return;
        WarbandApi.GetWarbands(stored =>
        {
            if (stored.Exists(known => known.uri == uri && known.saves > warband.saves)) LoseWarband(uri);
        });
    }

    /// <summary>The server says that another device plays this warband. A battle is fought to its end first.</summary>
    internal void LoseWarband(string uri)
    {
        Start(Lose());

        IEnumerator<Wait> Lose()
        {
            // A page that is being prepared needs the warband, and would say that it can't be shown.
            yield return Wait.Until(() => !LevelManager.loading && World.Find<Page>() is not { IsReady: false });
            if (!inMatch && activeWarband?.uri == uri) EventManager.Trigger("warbandMoved");
        }
    }

    /// <summary>Another device goes on with the warband: this one lets go of it.</summary>
    public void WarbandMoved()
    {
        activeWarband = null;
        DialogBox.Tell("t.dialog.title.info", "t.dialog.warband.moved", MenuSystem.ReturnToStart);
    }
}
