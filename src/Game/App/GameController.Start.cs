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
        MatchesApi.SaveMatchRecords();
        Save(pausing: true);
    }

    /// <summary>While nobody could say so, another device may have gone on with the warband, or somebody else have signed in.</summary>
    internal void AskForWarband()
    {
        if (inMatch || !Client.Authenticated || activeWarband is not { } warband) return;
        if (warband.IsOthers) LoseWarband(warband);
        else if (warband.uri != "") WarbandApi.GetWarbands((_, stored) =>
        {
            if (stored.Find(known => known.uri == warband.uri) is { } known) Start(WarbandApi.FindOther(warband, known.saves, _ => LoseWarband(warband)));
        });
    }

    /// <summary>The warband that is being played goes on elsewhere. A battle is fought to its end first.</summary>
    internal void LoseWarband(WarbandData warband)
    {
        Start(Lose());

        IEnumerator<Wait> Lose()
        {
            // A page that is being prepared needs the warband, and would say that it can't be shown.
            yield return Wait.Until(() => !LevelManager.loading && World.Find<Page>() is not { IsReady: false });
            if (!inMatch && activeWarband is { } played && (played.Slot, played.uri) == (warband.Slot, warband.uri)) EventManager.Trigger("warbandMoved");
        }
    }

    /// <summary>This game lets go of the warband.</summary>
    public void WarbandMoved()
    {
        string why = Client.Authenticated && activeWarband is { IsOthers: true } ? "t.dialog.warband.others" : "t.dialog.warband.moved";
        activeWarband = null;
        DialogBox.Tell("t.dialog.title.info", why, MenuSystem.ReturnToStart);
    }
}
