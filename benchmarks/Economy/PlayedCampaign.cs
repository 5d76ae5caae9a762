namespace Korvessa.Benchmarks;

/// <summary>
/// A campaign that the computer plays in a world that has loaded the game's data, from the founding of a warband until the
/// city is won. Between two battles the warband is saved and loaded.
/// </summary>
sealed class PlayedCampaign(World world, string faction)
{
    /// <summary>
    /// A battle, and the warband as it went there. News is what the battle, or the market after it, has shown for the first time.
    /// </summary>
    internal sealed record Step(int Battle, int Stage, bool IsCampaign, bool Won, int Power, int Opponent, int People, int Fit, int Gold)
    {
        internal List<string> News { get; init; } = [];
    }

    /// <summary>With so few one is down, and has to get up again.</summary>
    internal const int Few = 4;

    readonly Diary diary = new();

    static WarbandData Warband => GameController.ActiveWarband;

    internal bool IsWon => Warband.currentMission >= CampaignStage.Won;

    /// <summary>Fights until the city is won, the warband is no more, or that many battles are over.</summary>
    internal IEnumerable<Step> Play(int mostBattles)
    {
        GameController.Instance.LoadPlayerData();
        GameController.Instance.CreateNewWarband(faction);
        ShopRoll.Restock(Warband, GameController.GetRNG());
        diary.Read(Warband.ShopContents);
        diary.TurnPage();
        for (int battle = 1; battle <= mostBattles && !IsWon; battle++)
        {
            Finish(new Housekeeper(Warband).Keep());
            if (!Warband.IsValid()) yield break; // the table is full, and nobody at it can fight
            var step = Fight(battle);
            Finish(Aftermath.Settle(Warband));
            int winRate = Warband.WinRate;
            Finish(GameController.Instance.LoadSave());
            Warband.WinRate = winRate; // nobody starts the game again after every battle
            diary.Read(Warband.ShopContents);
            yield return step with { News = diary.TurnPage() };
        }
    }

    Step Fight(int battle)
    {
        var mission = Choose();
        int stage = Warband.currentMission, power = Warband.GetVolatilePowerLevel(), gold = Warband.gold;
        int people = Warband.GetCharacterCount(), fit = Warband.characters.Count(warrior => warrior.IsFit);
        MissionOffer.Choose(Warband, mission);
        GameController.Instance.LoadGame();
        var before = BattleController.CurrentOrNull;
        Until(() => BattleController.CurrentOrNull is { } now && now != before && now.GetState() == GameState.Intro);
        var fought = BattleController.Current;
        var side = (LocalPlayer)fought.GetLocalPlayer()!;
        side.isLedByComputer = true;
        fought.StartPlaying();
        Until(() => fought.GetState() == GameState.GameOver || fought.GetRuleset().Round > Simulation.MostRounds);
        int opponent = fought.GetAverageOpponentRating(side);
        diary.Read(fought, side);
        fought.Host.IsActive = false;
        GameController.MatchFinished();
        return new(battle, stage, mission.campaign, side.isWinner, power, opponent, people, fit, gold);
    }

    /// <summary>
    /// The campaign's own mission if it is open, for whoever loses it meets somebody weaker there. Otherwise, and for whoever is down, the
    /// easiest on offer.
    /// </summary>
    MissionData Choose()
    {
        Warband.Pool.Clear(); // they were as strong as the warband before its last battle
        WarbandApi.FetchWarbands(Warband);
        Until(() => Warband.Pool.Count > 0);
        MissionOffer.GenerateMissions(Warband);
        MissionOffer.RequestCampaignWarband(Warband, _ => { });
        Until(() => Warband.Missions.Exists(offered => offered.campaign) || CampaignStage.NextPlace(Warband) == null);
        if (Warband.characters.Count(warrior => warrior.IsFit) > Few && NextPlace() is { } campaign) return campaign;
        int power = Warband.GetVolatilePowerLevel();
        return Warband.Missions.Where(mission => !mission.campaign).MinBy(mission => mission.opponent?.power ?? power)!;
    }

    /// <summary>The mission for it, if the warband is strong enough to be let in.</summary>
    static MissionData? NextPlace() => Warband.Missions.Find(mission =>
        mission.campaign && Scenario.GetLocationsForID(mission.locationId) is { } place && !CampaignStage.IsLocked(Warband, place));

    void Finish(IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Until(() => running.IsDone);
    }

    void Until(Func<bool> condition)
    {
        if (!world.RunUntil(condition, seconds: 100_000)) throw new InvalidOperationException($"the campaign of {faction} doesn't go on");
    }
}
