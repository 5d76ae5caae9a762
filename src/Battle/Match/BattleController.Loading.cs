namespace Korvessa;

/// <summary>Brings map, sides and warriors together.</summary>
public sealed partial class BattleController
{
    static readonly string[] templateKeys = ["Character", "Creature", "Halfling"];

    /// <summary>Everybody is loaded by then, and each takes his place within a frame or two.</summary>
    const int MostFramesToPlace = 600;

    /// <summary>If anything goes wrong before the first turn there is no battle: nobody looks at the loading page for ever.</summary>
    IEnumerator<Wait> Begin()
    {
        var preparations = Start(StartBattle());
        yield return Wait.For(preparations);
        if (preparations.HasFailed) witness.CalledOff(this);
    }

    IEnumerator<Wait> StartBattle()
    {
        if (!Ruleset.DataLoaded) yield return Wait.For(Ruleset.LoadData());
        yield return Wait.For(witness.Begin(this));
        foreach (string key in templateKeys)
            yield return Wait.For(LoadTemplate(key, template => characterTemplates[key] = template));
        yield return Wait.For(LoadTemplate("SoundManager", Put));
        yield return Wait.For(SoundStage.AddBattleMusic());
        BindParts();
        yield return Wait.For(LoadTemplate("Pathfinder", Put));
        // A recording has nobody who gives orders, but perhaps somebody who watches.
        if (playbackMode == PlaybackMode.Normal || World.Part<Display>().isShown) yield return Wait.For(LoadTemplate("BattleHud", Put));
        if (playbackMode == PlaybackMode.Normal) yield return Wait.For(LoadTemplate("TargetPicker", Put));
        yield return Wait.For(CreateSides());
        yield return Wait.For(view.LoadDialog(players));

        var defender = players[Scenario.Instance.GetDefender()];
        defender.defender = true;
        yield return Wait.For(Scenario.Instance.EquipPlayers(players));
        if (tutorialBattle) MatchRecorder.RecordNothing(); // a script can't be replayed
        else RecordInitialMatchData();
        witness.SidesAreKnown(this);
        foreach (var player in players) yield return Wait.For(player.LoadCharacters());
        SpawnSides(defender);
        state = GameState.Init;
        int frames = 0;
        yield return Wait.Until(() => players.TrueForAll(player => player.IsReady()) || ++frames > MostFramesToPlace);
        if (frames > MostFramesToPlace) throw new InvalidOperationException("somebody has found no place");
        ruleset.Init(players);
        if (!tutorialBattle) yield return Wait.For(Scenario.Instance.SpawnPickups(map));
        BeginIntro();
    }

    static IEnumerator<Wait> LoadTemplate(string name, Action<Template> loaded)
    {
        var request = AssetLoader.LoadTemplateAsync("battle", name);
        if (request != null) yield return Wait.For(request);
        if (request?.GetAsset<Template>() is { } template) loaded(template);
        else Log.Error($"failed to load {name}");
    }

    void Put(Template template) => World.Add(template.Build());

    void BindParts()
    {
        Host.Add(new Ruleset());
        if (!Scenario.Instance.HasMission)
        {
            map.testMission.seed = GameRandom.GetSeedFromTime();
            Scenario.Create(map.testMission);
            Scenario.Instance.map = World.ActiveScene.Name;
        }
        SetSeeds(Scenario.Instance.GetMission().seed);
        view.Init();
        view.finishedCallback = FinishAction;
        Scenario.Instance.SetupMap(map);
    }

    IEnumerator<Wait> CreateSides()
    {
        switch (playbackMode)
        {
            case PlaybackMode.Normal:
                yield return Wait.For(CreateLocalPlayer());
                if (tutorialBattle) yield return Wait.For(CreateTutorialPlayer());
                else if (Scenario.Instance.GetMission() is { online: true, opponent: { } peer }) yield return Wait.For(CreateRemotePlayer(peer));
                else for (int i = 0; i < numAIOpponents; i++) yield return Wait.For(CreateAIPlayer());
                yield break;
            case PlaybackMode.Historic or PlaybackMode.Proof:
                MatchRecorder.SaveMatches = false;
                var recording = matchRecord ?? throw new InvalidOperationException("a replay needs a recording");
                Host.Add(new PlaybackManager(recording));
                foreach (var warband in recording.warbands) yield return Wait.For(CreateHistoricPlayer(warband));
                break;
            default:
                for (int i = 0; i <= numAIOpponents; i++) yield return Wait.For(CreateAIPlayer());
                break;
        }
        players[0].Host.Tag = "Player"; // the battle is seen from its side
    }

    /// <summary>The defender takes its zone first, then the others in their order.</summary>
    void SpawnSides(Player defender)
    {
        if (tutorialBattle)
        {
            foreach (var player in players)
            {
                string zone = player == defender ? Spawn.OfPlayer : Spawn.OfEnemy;
                player.SpawnCharacters(map.spawns.First(spawn => spawn.Host.name == zone));
            }
            return;
        }
        defender.SpawnCharacters(map.GetSpawn());
        foreach (var player in players)
            if (player != defender) player.SpawnCharacters(map.GetSpawn());
    }
}
