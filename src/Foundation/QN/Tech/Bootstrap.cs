using Korvessa;
using QN.Platform;

namespace QN.Tech;

/// <summary>The first thing that runs: brings files, settings and lasting objects, then goes on to the entry scene.</summary>
public class Bootstrap : Component
{
    static readonly WorldSlot<Bootstrap> instance = new();

    /// <summary>The scene to go on with; none if empty.</summary>
    public string entryScene = "";

    /// <summary>Objects that the whole game needs, made one a frame.</summary>
    public Template[] systemTemplates = [];

    ApplicationEventManager? applicationEventManager;
    bool hasFinished;

    /// <summary>Whether files and settings can be used.</summary>
    public static bool Finished => instance.ValueOrNull?.hasFinished == true;

    /// <summary>Lets a task wait until they can.</summary>
    public static IEnumerator<Wait> Wait()
    {
        while (!Finished) yield return Korvessa.Engine.Wait.Frame;
    }

    protected override void Created()
    {
        if (instance.ValueOrNull == null) instance.Value = this;
        else Host.Destroy();
    }

    protected override void Started()
    {
        if (instance.ValueOrNull == this) Start(SetUp());
    }

    IEnumerator<Wait> SetUp()
    {
        Host.KeepAcrossScenes();
        Scheduler.Init();
        applicationEventManager = Host.Add(new ApplicationEventManager());
        applicationEventManager.pauseEvent += SaveOnPause;
        applicationEventManager.quitEvent += SaveOnQuit;
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        Scheduler.StartRoutine(GameSettings.LoadSecrets()); // may take a while, and is not needed before the first menu
        yield return Korvessa.Engine.Wait.Frame;

        foreach (var template in systemTemplates)
        {
            World.Add(template.Build());
            yield return Korvessa.Engine.Wait.Frame;
        }
        if (entryScene != "") World.LoadScene(entryScene);
        hasFinished = true;
    }

    void SaveOnPause(bool isPaused)
    {
        if (isPaused) GameSettings.Instance.Save();
    }

    void SaveOnQuit() => GameSettings.Instance.Save();

    protected override void Destroyed()
    {
        if (!applicationEventManager.Exists()) return;
        applicationEventManager.pauseEvent -= SaveOnPause;
        applicationEventManager.quitEvent -= SaveOnQuit;
    }
}
