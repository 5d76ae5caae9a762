namespace Korvessa;

/// <summary>What the player likes: language, advice, sound, picture and camera. The way to the history of battles begins here too.</summary>
[Kind("options")]
public sealed class OptionsPage : Page
{
    readonly SettingsPanel settings = new();
    PlayerData player = null!;

    protected override IEnumerator<Wait> Init()
    {
        if (GameController.GetActiveWarband() == null) yield return Wait.For(GameController.Instance.LoadSave());
        player = GameController.GetPlayerData()!;
    }

    protected override Control Content() => MenuFrame.With("options", "t.options.title",
        new Row
        {
            gap = 20, children =
            {
                new Column
                {
                    ground = Look.Panel, width = 520, gap = 18, entrance = Entrance.FromLeft, children =
                    {
                        Titled.Group("t.options.language", LanguageButton.All()),
                        Titled.Group("t.options.advice",
                            new Toggle("t.options.tutorial", () => player.showTutorial, on => player.showTutorial = on),
                            new Toggle("t.options.hints", () => player.showHints, on => player.showHints = on)),
                        new Button("t.options.history", ViewMatchHistory) { icon = "history" },
                    },
                },
                new Pile { ground = Look.Panel, grow = 1, entrance = Entrance.FromBottom, children = { settings.Content() } },
            },
        },
        BackButton());

    static void ViewMatchHistory() => MenuSystem.LoadMenuScreen("history", record: true);

    protected override void Back()
    {
        settings.UploadSettings();
        base.Back();
    }
}
