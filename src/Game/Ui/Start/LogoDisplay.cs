namespace Korvessa;

[Kind("logo")]
public sealed class LogoScene : Scene
{
    protected override IEnumerator<Wait> Build()
    {
        Add(new LogoDisplay { logos = ["interface,logo"], displayLengths = [1], inbetweenLength = 0 });
        yield break;
    }
}

/// <summary>Shows logos one after another. Any key, button, finger or click ends it.</summary>
public sealed class LogoDisplay : Screen
{
    const float FadeSeconds = 0.25f;

    static readonly Key[] keys = Enum.GetValues<Key>();

    /// <summary>Names of pictures.</summary>
    public List<string> logos = [];

    /// <summary>The seconds for which each logo stays.</summary>
    public List<int> displayLengths = [];

    /// <summary>The seconds between two logos.</summary>
    public float inbetweenLength = 1;

    string shown = "";
    bool hasEnded;

    protected override Control Layout() => new Pile
    {
        new Repeat<string>(() => logos.Where(logo => logo == shown), logo => new Picture(logo)
        {
            width = 760, color = Color.White, entrance = new Entrance(Vector2.Zero, FadeSeconds),
        }) { at = Anchor.Middle },
    };

    protected override void Started()
    {
        World.Part<Input>().Acted += SkipOnButton;
        Start(Sequence());
        GameController.Instance.Start(GameController.Instance.Init()); // so that nobody waits for it later
    }

    protected override void Destroyed() => World.Part<Input>().Acted -= SkipOnButton;

    IEnumerator<Wait> Sequence()
    {
        for (int i = 0; i < logos.Count; i++)
        {
            shown = logos[i];
            yield return Wait.Seconds(FadeSeconds + displayLengths[i]);
            if (i == logos.Count - 1) break; // the last stays until something else is there
            shown = "";
            yield return Wait.Seconds(inbetweenLength);
        }
        LoadNext();
    }

    protected override void Update()
    {
        var input = World.Part<Input>();
        foreach (var told in input.PointerEvents)
            if (told.Kind == PointerEventKind.Pressed) SkipLogos();
        if (keys.Any(input.WentDown)) SkipLogos();
    }

    void SkipOnButton(ActionEvent told)
    {
        if (told.Down) SkipLogos();
    }

    public void SkipLogos()
    {
        if (hasEnded) return; // one key can be a button too, and a second may follow
        StopAllTasks();
        LoadNext();
    }

    void LoadNext()
    {
        hasEnded = true;
        LevelManager.Load("init");
        Host.KeepAcrossScenes();
        Start(Leave());
    }

    IEnumerator<Wait> Leave()
    {
        yield return Wait.Until(() => World.Find<LoadingScreen>().Exists());
        yield return Wait.RealSeconds(FadeSeconds);
        Close();
    }
}
