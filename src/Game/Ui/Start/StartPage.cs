namespace Korvessa;

/// <summary>The first page: a press anywhere loads what the player has, and leads on to the menu or into the story.</summary>
[Kind("start")]
public sealed class StartPage : Page
{
    static readonly ButtonStyle everywhere = Look.Invisible with { Text = new("title", 27) { Spacing = 0.5f } };

    bool hasBegun;

    protected override bool IsWayOut => true;

    protected override bool TakesFocus => false; // the one button lies everywhere

    protected override IEnumerable<Control> Keys() => [];

    protected override IEnumerator<Wait> Init()
    {
        Metrics.Progress("startScreen");
        yield break;
    }

    protected override Control Content() => new Pile
    {
        TitleSheet.With(),
        new Button(Continue)
        {
            action = "UISubmit", style = everywhere, visible = () => !hasBegun, children =
            {
                new Row
                {
                    at = new(bottom: 86), gap = 16, entrance = Entrance.FromBottom, children =
                    {
                        Also(Device.Gamepad), Also(Device.Keyboard),
                        new GlyphText("UISubmit", "t.label.start.button", "t.label.click") { style = everywhere.Text },
                    },
                },
            },
        },
    };

    /// <summary>Until a player has touched anything, nobody knows what he will play with.</summary>
    static Label Also(Device device) => new(() => SignOn(device) is { } glyph ? glyph : "")
    {
        style = everywhere.Text, visible = () => World.Current.Part<Input>().LastDevice == Device.Mouse && SignOn(device) != null,
    };

    static Glyph? SignOn(Device device) => GlyphManager.Instance.GetElement("UISubmit", device);

    public void Continue()
    {
        if (hasBegun) return;
        hasBegun = true;
        Metrics.Progress("playerStarts");
        GameController.Instance.activeWarband = null; // somebody else may sign in now
        GameController.Instance.LoadPlayerData();
        Client.Create(() =>
        {
            if (this.Exists()) Start(ProcessData());
        }).Authenticate();
    }

    IEnumerator<Wait> ProcessData()
    {
        bool isLoaded = false;
        WaitCanvas.Show();
        try
        {
            yield return Wait.For(SaveCheck.ValidateSaveData());
            if (SaveData.CheckSavesExists()) yield return Wait.For(LoadWarband());
            if (Client.Authenticated) SendWarbands();
            isLoaded = true;
        }
        finally
        {
            WaitCanvas.Hide();
            hasBegun = isLoaded;
        }
        if (!SaveData.CheckSavesExists() && AccountData.Account.total_warbands == 0) TutorialManager.StartTutorial(clearProgress: true);
        // An old player may look for his warband: it has to be fetched, or its server is still silent.
        bool maySeek = GameController.MayLoad || AccountData.Address != "" && !Client.Authenticated;
        if (maySeek && GameController.GetActiveWarband() == null || !TutorialManager.Continue()) MenuSystem.LoadMenuScreen("menu", record: true);
    }

    static IEnumerator<Wait> LoadWarband()
    {
        GameController.Instance.LoadWarband(GameController.ActivePlayer.activeSlot);
        if (GameController.GetActiveWarband() is not { } warband) yield break;
        yield return Wait.For(GameController.MakeReady(warband));
        TutorialManager.NoteFor(warband);
    }

    /// <summary>Some may have been played without a line, or on another server, and the player may go on elsewhere next.</summary>
    static void SendWarbands()
    {
        foreach (var warband in SaveData.Warbands.Where(warband => !warband.IsSent)) WarbandApi.UpdateWarband(warband);
    }

    protected override void Back() => QuitQuestion.Ask();
}
