namespace Korvessa;

/// <summary>The story, told once to whoever is new: first in which language, then in four shots of the ruined city.</summary>
[Kind("intro")]
public sealed class IntroPage : Page
{
    const float ShotSeconds = 9.5f, TextAfter = 0.8f, PauseSeconds = 0.25f;

    static readonly (string view, string text)[] shots =
        [("wide", "t.intro.text.1"), ("street", "t.intro.text.2"), ("crystal", "t.intro.text.3"), ("title", "t.intro.text.4")];

    const float BarHeight = 164;

    static readonly Entrance fading = new(new Vector2(0, 12), 0.6f);
    static readonly PanelStyle bar = new(new(SurfaceStyle.Flat(Inks.Night.Faded(0.94f)), Inks.Pale, Inks.PaleSoft)) { IsSolid = false };

    readonly List<string> shown = []; // the text that can be read just now
    bool languageSelected, isPlaying, exiting;
    int current;

    protected override IEnumerable<Control> Keys() => [];

    protected override IEnumerator<Wait> Init()
    {
        Start(StartIntro());
        yield break;
    }

    protected override Control Content() => new Pile
    {
        // As in a film, with the words where nothing shines through them.
        new Pile { ground = bar, at = new(left: 0, right: 0, top: 0), height = 56, visible = () => isPlaying, entrance = Entrance.FromTop },
        new Pile { ground = bar, at = new(left: 0, right: 0, bottom: 0), height = BarHeight, visible = () => isPlaying, entrance = Entrance.FromBottom },
        new Column
        {
            at = Anchor.Middle, width = 600, ground = Look.Panel, gap = 18, visible = () => !languageSelected, entrance = Entrance.Dropped, children =
            {
                new Label("t.intro.language") { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
                LanguageButton.All(() => languageSelected = true),
            },
        },
        new Repeat<string>(() => shown, text => new Pile
        {
            at = new(left: 40, right: 300, bottom: 0), height = BarHeight, maxWidth = 900, entrance = fading, exit = fading,
            children = { new Label(text) { style = Letters.Story, at = new(left: 0, right: 0) } },
        }),
        new Button("t.intro.skip", SkipStory)
        {
            icon = "next", at = new(right: 40, bottom: (BarHeight - 52) / 2), entrance = Entrance.FromBottom,
            visible = () => isPlaying, enabled = () => !exiting,
        },
    };

    IEnumerator<Wait> StartIntro()
    {
        yield return Wait.Until(() => languageSelected);
        yield return Wait.Seconds(PauseSeconds);
        isPlaying = true;
        foreach (var (view, text) in shots)
        {
            World.Find<DriftingEye>()?.Film(view, ShotSeconds);
            yield return Wait.Seconds(TextAfter);
            ShowText(text);
            yield return Wait.Seconds(ShotSeconds - TextAfter);
            shown.Clear();
        }
        Exit();
    }

    void ShowText(string text)
    {
        shown.Add(text);
        current++;
        Metrics.TutorialProgress($"dismissIntroNarrative{current}");
    }

    /// <summary>Leaves the story, once: at its end, or because the player skips it.</summary>
    void Exit()
    {
        if (exiting) return;
        exiting = true;
        TutorialManager.CompleteSection("intro");
        if (!TutorialManager.Continue()) MenuSystem.LoadMenuScreen("menu", record: true);
    }

    void SkipStory()
    {
        if (exiting) return;
        for (int i = current + 1; i <= shots.Length; i++) Metrics.TutorialProgress($"dismissIntroNarrative{i}");
        Exit();
    }

    protected override void Back()
    {
        if (isPlaying) SkipStory();
        else QuitQuestion.Ask();
    }

    protected override void Closed() => World.Find<DriftingEye>()?.GoTo("title");
}
