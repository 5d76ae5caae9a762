namespace Korvessa;

/// <summary>A page of the menus and the scene that it is shown over.</summary>
public record MenuScreenSettings(string name, string diorama);

/// <summary>Opens the pages of the menus and remembers the way back.</summary>
public class MenuSystem : Component
{
    /// <summary>The backdrop of the first pages.</summary>
    internal const string Road = "road_to_korvessa_diorama";

    const string Hideout = "woodland_hideout", Haven = "tovrin_haven_diorama";

    static readonly MenuScreenSettings[] menuScreens =
    [
        new("start", Road), new("menu", Road), new("load", Road), new("options", Road), new("credits", Road), new("faction", Road),
        new("warband", Haven), new("hire", "inn"), new("roster", Hideout), new("campaign", "town_crier_diorama"), new("equip", Hideout),
        new("shop", "store"), new("results", "homecoming"), new("history", Road),
        new("intro", Road), new("intro_camp", Haven), new("iap_store", "fate_temple"),
    ];

    static readonly WorldSlot<MenuSystem> instance = new();

    readonly Stack<string> menuStack = new();
    CharacterData? selectedCharacter;
    string pageBefore = "";

    public static MenuSystem Instance => instance.ValueOrNull ?? Make();

    static MenuSystem Make()
    {
        instance.Value = new MenuSystem();
        World.Current.Add(new SceneObject("MenuSystem") { instance.Value }).KeepAcrossScenes();
        return instance.Value;
    }

    /// <summary>The warrior chosen in the camp.</summary>
    public static CharacterData? SelectedCharacter
    {
        get => Instance.selectedCharacter;
        set => Instance.selectedCharacter = value;
    }

    /// <summary>The page that was left for the one that is open.</summary>
    internal static string PageBefore => Instance.pageBefore;

    /// <param name="record">Whether one can come back to the page that is open now.</param>
    public static void LoadMenuScreen(string name, bool record) =>
        LoadMenuScreen(GetMenuScreen(name) ?? throw new ArgumentException($"there is no menu screen \"{name}\""), record);

    /// <summary>Opens a page over another backdrop than usual. While another page is being opened, nothing happens.</summary>
    public static void LoadMenuScreen(MenuScreenSettings screen, bool record)
    {
        if (LevelManager.loading) return;
        string open = GetActiveMenuScreenName();
        if (record && open != "") Instance.menuStack.Push(open);
        Instance.pageBefore = open;
        LevelManager.LoadMenu(screen.name, screen.diorama);
    }

    /// <summary>Opens a page and forgets the way that led here: one can come back only to the page that is open now.</summary>
    public static void LeaveFor(string name)
    {
        if (LevelManager.loading) return;
        ClearMenuStack();
        LoadMenuScreen(name, record: true);
    }

    public static void PreviousScreen()
    {
        if (LevelManager.loading) return;
        LoadMenuScreen(Instance.menuStack.TryPop(out string? name) ? name : "menu", record: false);
    }

    /// <summary>Begins anew on the first page.</summary>
    public static void ReturnToStart() => OnceNothingLoads(() =>
    {
        TutorialManager.BreakOff(); // or nothing could be pressed there
        ClearMenuStack();
        LoadMenuScreen("start", record: false);
    });

    internal static void OnceNothingLoads(Action open)
    {
        Scheduler.StartRoutine(Open());

        IEnumerator<Wait> Open()
        {
            yield return Wait.Until(() => !LevelManager.loading);
            open();
        }
    }

    /// <summary>A page can't be shown: the one before returns, or else the first.</summary>
    internal static void GiveUp(string page)
    {
        TutorialManager.BreakOff();
        DialogBox.Tell("t.dialog.title.error", "t.dialog.page.failed");
        if (page == "start") return;
        if (PeekMenuStack() == "") ReturnToStart();
        else OnceNothingLoads(PreviousScreen);
    }

    public static void PushToMenuStack(string name)
    {
        if (!Instance.menuStack.Contains(name)) Instance.menuStack.Push(name);
    }

    public static string PeekMenuStack() => Instance.menuStack.TryPeek(out string? name) ? name : "";

    public static void ClearMenuStack() => Instance.menuStack.Clear();

    /// <summary>Some factions have a camp and a tavern of their own.</summary>
    public static MenuScreenSettings? GetMenuScreen(string name) => (name, GameController.GetActiveWarband()?.GetTemplate()) switch
    {
        ("warband", { } faction) => new(name, faction.campScene),
        ("hire", { } faction) => new(name, faction.tavernScene),
        _ => Array.Find(menuScreens, screen => screen.name == name),
    };

    public static bool IsMenuScreen(string name) => GetMenuScreen(name) != null;

    public static string GetActiveMenuScreenName() =>
        World.Current.Scenes.FirstOrDefault(scene => IsMenuScreen(scene.Name))?.Name ?? "";
}
