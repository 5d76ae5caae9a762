namespace Korvessa;

/// <summary>The first page, over the road to Korvessa.</summary>
[Kind("start")]
public sealed class StartScreen : Page
{
    const string Backdrop = "road_to_korvessa_diorama";

    SceneWork? setting;

    protected override bool IsWayOut => true;

    protected override Control Content() => new Pile
    {
        new Pile { ground = Look.ShadeFromLeft, at = new(left: 0, top: 0, bottom: 0), width = 700 },
        new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 160 },
        new Picture("interface,logo") { at = new(left: 6, top: 6), width = 640, color = Color.White, entrance = Entrance.FromTop },
        new Label("t.menu.subtitle") { style = Letters.Motto, at = new(left: 56, top: 138) },
        new Column
        {
            at = new(left: 56, top: 190), minWidth = 320, gap = 10, entrance = Entrance.FromLeft, children =
            {
                new Button("t.menu.load", SetTheTable) { icon = "load", style = Look.MainListed, second = new("t.menu.load.help"), enabled = () => !IsSetting },
                new Button("t.menu.fullscreen", ToggleFullScreen) { icon = "full_screen", style = Look.Listed },
                new Button(ToggleSound)
                {
                    style = Look.Listed, children =
                    {
                        new Row
                        {
                            gap = Look.Listed.Gap, at = new(left: 0, top: 0, bottom: 0), children =
                            {
                                new Picture(() => World.Part<SoundMixer>().isMuted ? "sound_off" : "sound_on") { width = 30, height = 30 },
                                new Label("t.menu.sound") { style = Look.Listed.Text, lines = 1 },
                            },
                        },
                    },
                },
                new Button("t.menu.quit", QuitQuestion.Ask) { icon = "quit", style = Look.Listed },
            },
        },
        new Column
        {
            at = new(left: 56, bottom: 60), width = 320, gap = 8, visible = () => IsSetting, children =
            {
                new Label("t.label.loading") { style = Letters.Second },
                new Bar(() => setting!.Progress) { height = 12 },
            },
        },
        new Label(new PlainText(VersionText.Shown)) { style = Letters.Fine, at = new(left: 56, bottom: 18) },
        new Pile { at = new(right: 40, top: 20), children = { LanguageButton.All() } },
    };

    bool IsSetting => setting is { IsDone: false };

    void SetTheTable()
    {
        if (IsSetting) return;
        foreach (var scene in World.Scenes.Where(scene => scene.Name == Backdrop).ToList()) World.UnloadScene(scene);
        setting = World.LoadScene(Backdrop, over: true);
    }

    void ToggleFullScreen()
    {
        var display = World.Part<Display>();
        display.isFullScreen = !display.isFullScreen;
    }

    void ToggleSound() => World.Part<SoundMixer>().isMuted = !World.Part<SoundMixer>().isMuted;

    protected override void Back() => QuitQuestion.Ask();
}
