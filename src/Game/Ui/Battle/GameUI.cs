namespace Korvessa;

/// <summary>
/// What stands around the battlefield, and when it can be seen: the battle tells it here, and the <see cref="BattleScreen"/>
/// shows it. A battle that nobody looks at has none.
/// </summary>
public sealed class GameUI : BattleFrame
{
    const float CurtainSeconds = 0.25f, PanelSeconds = 0.5f;

    /// <summary>How many sides have a bar: there is one in each upper corner, and a third side goes without.</summary>
    const int MostBars = 2;

    readonly HashSet<int> knownSides = [];
    BattleEnd? end;
    Player? signalled;
    Func<string> enemyTurn = () => "";
    readonly Dictionary<int, CharacterDialog> speeches = [];
    readonly Dictionary<int, HeadRenderer> portraits = [];
    readonly Dictionary<(CharacterData, bool), Image> faces = [];
    PauseMenu? menu;

    public static GameUI? Current => CurrentOrNull as GameUI;

    /// <summary>How much can be seen of the darkness before and after a battle, and of the panels around the fight.</summary>
    public readonly Visibility curtain = new(1), panels = new();

    /// <summary>The bars of the sides, which tell how much of each still stands.</summary>
    public IReadOnlyList<StatusBar> Bars { get; private set; } = [];

    public ScenarioCounter Counter { get; } = new();

    /// <summary>Whether the player may begin the battle.</summary>
    public bool CanContinue { get; private set; }

    public int Round { get; private set; }

    /// <summary>Says whose turn it is while that is not the player's; otherwise empty. An enemy has a name only as long as he is seen.</summary>
    public string EnemyTurn => enemyTurn();

    protected override void Created()
    {
        base.Created();
        Counter.Listen();
    }

    protected override void Destroyed()
    {
        Counter.Forget();
        World.clock.timeScale = 1;
        GameController.SetControllerMode(ControllerMode.Menu); // however the battle was left
    }

    /// <summary>Time stands behind the menu and behind the question whether to quit. Set in each frame, it goes on however these are closed.</summary>
    protected override void Update() => World.clock.timeScale = IsPaused && !PauseMenu.GoesOn ? 0 : 1;

    bool IsPaused => menu is { IsClosing: false } || QuitQuestion.IsOpen;

    public override void SetContinueEnabled(bool value) => CanContinue = value;

    /// <summary>Whether the player may see who a side is.</summary>
    public void SetFactionIconActive(int index, bool value)
    {
        if (value) knownSides.Add(index);
        else knownSides.Remove(index);
    }

    public bool IsKnown(Player side) => knownSides.Contains(side.Team);

    /// <summary>The panel in which a side's warriors speak.</summary>
    public override CharacterDialog GetCharacterHUD(int team)
    {
        if (!speeches.TryGetValue(team, out var speech)) speeches[team] = speech = Host.Add(new CharacterDialog());
        return speech;
    }

    public override void ShowInfo(string text, Vector3 place) => Need<InfoDisplay>().ShowInfo(text, place);

    public override void ShowAttackInfo(ActionTarget outcome, Vector3 place) => Need<InfoDisplay>().ShowAttackInfo(outcome, place);

    /// <summary>The portrait of one panel. Each panel has its own, so that nobody speaks with another's head; faces that were filmed are shared.</summary>
    public HeadRenderer Portrait(int place, bool ours)
    {
        if (portraits.TryGetValue(place, out var portrait)) return portrait;
        return portraits[place] = Host.Add(new HeadRenderer { place = place, ours = ours, filmsOnce = true, faces = faces });
    }

    public override void OpenSettings()
    {
        if (ReleaseChannel.Name != "prod") BattleController.Current.PrintSeeds();
        var side = LocalPlayer.CurrentOrNull;
        menu = World.Open(side == null ? new PauseMenu() : new PauseMenu(side.AskToRetreat, () => side.MayRetreat));
    }

    /// <summary>The battle can be seen, and its opening text read.</summary>
    public override void FadeIn(List<Player> sides)
    {
        Bars = [.. sides.Take(MostBars).Select(side => new StatusBar(side))];
        if (CameraScript.Current is { } eye) eye.Need<Camera>().IsEnabled = true; // to draw what nobody sees would only delay it
        curtain.Fade(0, CurtainSeconds);
        if (BattleController.playbackMode != PlaybackMode.Normal || BattleController.tutorialBattle) return;
        Need<MapInfo>().Init();
        // While the player reads, so that nobody takes his turn without a face.
        Portrait(0, ours: true).FilmAhead([.. sides[0].characters.Select(warrior => warrior.data).Where(data => data.head != -1)]);
    }

    public override void RefreshBars()
    {
        foreach (var bar in Bars) bar.Refresh();
    }

    public override void StartGame()
    {
        InputHandler.Current?.SetActive(true);
        GameController.SetControllerMode(ControllerMode.Game);
        CanContinue = false;
        Need<MapInfo>().Hide();
        panels.Fade(1, PanelSeconds);
        SetFactionIconActive(0, true);
        if (BattleController.playbackMode != PlaybackMode.Normal) SetFactionIconActive(1, true);
    }

    public override void NewRound(int round) => Round = round;

    public override void NewTurn(Player side, bool isKnown)
    {
        Signal(side);
        var enemy = BattleController.Current.GetRuleset().ActiveCharacter;
        enemyTurn = () => side.Team == 0 ? ""
            : isKnown ? Localisation.GetString("t.battle.text.enemyturnnamed", ("warband", enemy.IsSeen ? enemy.Name : side.GetWarbandName()))
            : Localisation.GetString("t.battle.text.enemyturn");
    }

    /// <summary>Plays a sound when the turn passes to another side, unless nobody sees whose turn it is.</summary>
    void Signal(Player side)
    {
        if (side == signalled || side.Team != 0 && !BattleController.Current.GetRuleset().ActiveCharacter.IsSeen) return;
        signalled = side;
        Sounds.Play(side.Team == 0 ? "my_turn" : "enemy_turn");
    }

    public override void Meet(Player enemy)
    {
        SetFactionIconActive(enemy.Team, true);
        EnemyInfo.Show(BattleController.Current, enemy);
    }

    /// <summary>The battle is decided: the eye goes to where that happened.</summary>
    internal void ShowEnd(BattleEnd how)
    {
        end = how;
        if (BattleController.playbackMode != PlaybackMode.Normal && how.Who != "") MessageDisplay.Show(how.Who); // no page will tell it
        if (how.Place is { } place) CameraScript.Current?.ShowEnd(place);
    }

    /// <summary>Fades the panels out and shows the result; when the player has seen that, the battle is left.</summary>
    internal void GameOver(int shards, int bonusGold, List<Player> players) => Start(End(shards, bonusGold, players));

    IEnumerator<Wait> End(int shards, int bonusGold, List<Player> players)
    {
        menu?.Close(); // it speaks of a battle that goes on, and so does the question
        QuitQuestion.TakeBack();
        yield return HidePanels();
        if (CameraScript.Current is { } eye) yield return eye.Settled;
        yield return Wait.Seconds(0.5f);
        if (players.Find(player => player.IsLocal) is not { } local) yield break;
        var opponent = players.Find(player => player != local);
        string result = BattleEnd.Tell(local, opponent);
        if (end is { Who: not "" }) result = $"{end.Who}\n{result}";
        if (local.isWinner && Counter.LeftQuellite is > 0 and var left) result += "\n" + Localisation.GetString("t.battle.result.left", ("count", left));
        Need<GameResultDisplay>().Show(local.isWinner, shards, bonusGold, result, () => Start(Exit()), end?.Place);
    }

    /// <summary>Fades the panels out, because somebody has a last word.</summary>
    public Wait HidePanels() => panels.Fade(0, PanelSeconds);

    IEnumerator<Wait> Exit()
    {
        LevelManager.ShowLoadScreen();
        yield return curtain.Fade(1, CurtainSeconds);
        BattleController.CurrentOrNull?.ReturnToMenu();
    }
}
