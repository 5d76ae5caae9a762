using QN.Tech;

namespace Korvessa;

/// <summary>Who fights: the player's warband, and where its opponents come from.</summary>
public sealed partial class BattleController
{
    /// <summary>The sides of people, and of the first lesson, come with the game around the battle: they are known by their marks alone.</summary>
    Player AddSide(string kind) =>
        AddSide(kind, Kinds.Make<Player>(kind) ?? throw new InvalidOperationException($"nobody here can lead a side as \"{kind}\" does"));

    T AddSide<T>(string name, T player) where T : Player
    {
        World.Add(new SceneObject(name) { player });
        players.Add(player);
        return player;
    }

    IEnumerator<Wait> CreateLocalPlayer()
    {
        var warband = PlayedWarband.Current;
        var player = AddSide("LocalPlayer");
        yield return Wait.For(warband.RefreshCharacterAttributes());
        Remember(warband);
        player.Init(this, warband);
        warband.battleResults.Clear();
        if (tutorialBattle) yield break; // it brings home nothing but what was learnt
        foreach (var warrior in warband.characters)
            if (warrior.IsFit) warband.GetBattleResult(warrior.id).startingXP = warrior.xp;
    }

    IEnumerator<Wait> CreateAIPlayer()
    {
        var warband = aiWarband = FetchWarband();
        Remember(warband);
        yield return Wait.For(warband.RefreshCharacterAttributes());
        opponentName = warband.name == Localisation.GetString(warband.GetTemplate()?.name ?? "") ? "" : warband.name;
        enemyRating = warband.GetTotalPowerLevel();
        AddSide("AIPlayer", new AIPlayer { canMove = AICanMove, canAttack = AICanAttack, canShoot = AICanShoot }).Init(this, warband);
    }

    /// <summary>As friends of the player are told of it.</summary>
    public string Opponent => opponentName != "" ? opponentName : aiWarband?.name ?? "";

    IEnumerator<Wait> CreateRemotePlayer(WarbandApiData record)
    {
        var warband = CityGate.LetIn(record);
        (opponentID, opponentName) = (record.id, warband.name);
        Remember(warband);
        yield return Wait.For(warband.RefreshCharacterAttributes());
        AddSide("RemotePlayer").Init(this, warband);
    }

    IEnumerator<Wait> CreateTutorialPlayer()
    {
        var warband = aiWarband = FetchWarband();
        yield return Wait.For(warband.RefreshCharacterAttributes());
        enemyRating = warband.GetTotalPowerLevel();
        ruleset.CanHide = false; // whom the lessons ask for has to be seen
        AddSide("TutorialPlayer").Init(this, warband);
    }

    IEnumerator<Wait> CreateHistoricPlayer(WarbandApiData record)
    {
        var warband = CityGate.LetIn(record);
        yield return Wait.For(warband.RefreshCharacterAttributes());
        Player side = playbackMode != PlaybackMode.Proof ? new HistoricPlayer()
            : players.Count == 0 || Scenario.IsLive ? new RepeatingPlayer()
            : new AIPlayer(); // whoever tells of the battle could have it choose the worst
        AddSide("HistoricPlayer", side).Init(this, warband);
    }

    WarbandData FetchWarband()
    {
        if (prepared.ValueOrNull is { Count: > 0 } given) return given.Dequeue();
        if (FindOpponent() is { } record)
        {
            var opponent = CityGate.LetIn(record);
            if (opponent.IsValid())
            {
                (opponentID, opponentSeal) = (record.id, record.seal);
                return opponent;
            }
            Log.Warning($"nobody of \"{record.name}\" can fight, so others come");
        }
        Log.Info("playing procgen warband");
        int size = AIWarbandSize < 0 ? RandomUtil.Range(3, 6) : AIWarbandSize;
        return Repaired(WarbandTemplate.Instance.CreateAIWarband(size, CommonDice.Current));
    }

    /// <summary>The warband of another player, if one is meant or may come.</summary>
    WarbandApiData? FindOpponent()
    {
        if (playbackMode == PlaybackMode.Comparison) return NextToCompare();
        if (Scenario.Instance.GetMission().opponent is { Valid: true } opponent) return opponent;
        var pool = PlayedWarband.CurrentOrNull?.Pool;
        return usePool && pool is { Count: > 0 } ? pool[RandomUtil.Range(0, pool.Count)] : null;
    }

    /// <summary>A comparison lets the warbands of one file fight each other, in their order and from the first again.</summary>
    WarbandApiData? NextToCompare()
    {
        var list = PoolData.Load(PoolData.PathToCompare).list;
        if (list.Count > 0) return list[comparisonIndex++ % list.Count];
        Log.Error("there are no warbands to compare in compare.json");
        return null;
    }

    /// <summary>Has this warband fight as the next side that the computer plays.</summary>
    public static void Prepare(WarbandData warband) => prepared.Value.Enqueue(warband);

    static WarbandData Repaired(WarbandData warband)
    {
        foreach (var warrior in warband.characters)
            WarbandData.RefreshCharacterData(warband.GetTemplate(), warrior, refund: true, CommonDice.Current, owner: warband);
        return warband;
    }
}
