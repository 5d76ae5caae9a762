namespace Korvessa;

/// <summary>What the player likes: language, advice, sound, picture and camera. The way to the history of battles begins here too.</summary>
[Kind("options")]
public sealed class OptionsPage : Page
{
    readonly SettingsPanel settings = new();
    static PlayerData player => GameController.ActivePlayer;
    List<WebLink> links = [];

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(GameController.Instance.NeedSave());
        yield return Wait.For(AssetLoader.LoadNeeded<WebLinks>("core", "links", loaded => links = [.. loaded.links.Where(link => link.address != "")]));
    }

    protected override Control Content() => MenuFrame.With("options", "t.options.title",
        new Row
        {
            gap = 20, children =
            {
                new Column
                {
                    ground = Look.Panel, width = 520, gap = 8, entrance = Entrance.FromLeft, children =
                    {
                        Titled.Group("t.options.language", LanguageButton.All()),
                        Titled.Group("t.options.advice",
                            new Toggle("t.options.tutorial", () => player.showTutorial, on => player.showTutorial = on),
                            new Toggle("t.options.hints", () => player.showHints, on => player.showHints = on)),
                        new Row
                        {
                            gap = 10, children =
                            {
                                new Button("t.options.history", ViewMatchHistory) { icon = "history", grow = 1 },
                                new Button("t.options.developer", ToggleCheats)
                                {
                                    grow = 1, visible = () => CurrentBundleVersion.isDevelopers || PlayerData.IsAdmin(),
                                },
                            },
                        },
                        new Row { gap = 10, visible = () => links.Count > 0, children = { new Repeat<WebLink>(() => links, Link) } },
                        Friends(),
                        Account(),
                    },
                },
                new Pile { ground = Look.Panel, grow = 1, entrance = Entrance.FromBottom, children = { settings.Content() } },
            },
        },
        BackButton());

    static Button Link(WebLink link) => new(link.name, () => World.Current.Part<Application>().OpenPage(link.address)) { grow = 1 };

    static Column Friends()
    {
        var friends = Titled.Group("t.code.title",
            new Row
            {
                gap = 10, children =
                {
                    new Toggle("t.options.friends", IsAmongFriends, SetFriendMode) { grow = 1 },
                    new Button("t.options.code", OpenCodePanel) { visible = IsAmongFriends },
                },
            });
        friends.visible = () => GameSocket.Instance != null;
        return friends;
    }

    /// <summary>A word is a secret, and where the computer keeps none it is gone the next time: then he plays with everybody.</summary>
    static bool IsAmongFriends() => GameSettings.GetBoolean("privateMode", false) && GameSettings.GetString("gamePassword", "") != "";

    static void SetFriendMode(bool on)
    {
        GameSettings.SetBoolean("privateMode", on);
        if (on) OpenCodePanel();
        else GameSocket.UpdateGamePassword();
    }

    static void OpenCodePanel() => World.Current.Open(new CodeEntryPanel());

    static Column Account() => new()
    {
        gap = 2, children =
        {
            new Label(() => new Words("t.options.account", ("address", AccountData.Address)))
            {
                style = Letters.Second, lines = 1, visible = () => Client.Authenticated,
            },
            new Row
            {
                gap = 10, children =
                {
                    new Button("t.options.signin", SignIn) { grow = 1, visible = () => !Client.Authenticated },
                    new Button("t.options.password", () => World.Current.Open(new ChangePasswordPanel())) { grow = 1, visible = () => Client.Authenticated },
                    new Button("t.options.signout", SignOut) { grow = 1, visible = () => Client.Authenticated },
                },
            },
        },
    };

    static void SignIn()
    {
        Client.ClearNoAuthFlag();
        Client.Create(() =>
        {
            GameController.Instance.AskForWarband();
            if (!Client.Authenticated && !Client.WantsNoAccount)
                DialogBox.Tell("t.dialog.title.info", "t.online.noconnection");
        }).Authenticate();
    }

    static void SignOut()
    {
        PlayerData.fateToDisplay = 0;
        GameController.Instance.Save(false); // or the next start would read the fate from the disc
        Client.SignOut();
        MenuSystem.ReturnToStart();
    }

    static void ToggleCheats() => World.Current.Open(new CheatsPanel());

    static void ViewMatchHistory() => MenuSystem.LoadMenuScreen("history", record: true);

    protected override void Back()
    {
        settings.UploadSettings();
        base.Back();
    }
}
