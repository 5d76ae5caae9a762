using System.Collections.Concurrent;
using System.Diagnostics;

namespace Korvessa.Benchmarks;

/// <summary>
/// Whole campaigns without a window: new warbands of each faction, led by the computer, from their founding until the city is
/// won. Tells how the road rises, and whether pay, prices and finds carry a warband along it.
/// </summary>
/// <example><code>CAMPAIGNS=2 BATTLES=50 dotnet run -c Release --project benchmarks -- economy</code></example>
[Kind("economy")]
sealed class EconomyBenchmark : Benchmark
{
    sealed record Step(string Faction, int Campaign, int Battle, int Stage, bool IsCampaign, bool Won, int Power, int Opponent, int Fit, int Gold);

    static int Wished(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int wish) ? wish : usual;

    static readonly int campaigns = Wished("CAMPAIGNS", 5), mostBattles = Wished("BATTLES", 300), workers = Wished("WORKERS", Environment.ProcessorCount);

    readonly ConcurrentBag<Step> steps = [];

    public override void Run()
    {
        var bundles = BundleSource.Shipped();
        var wishes = new ConcurrentQueue<(int faction, int campaign)>(Enumerable.Range(0, 4 * campaigns).Select(i => (i % 4, i / 4)));
        var watch = Stopwatch.StartNew();
        var threads = Enumerable.Range(0, workers).Select(_ => new Thread(Work)).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        Console.WriteLine(FormattableString.Invariant($"  {steps.Count} battles in {watch.Elapsed.TotalSeconds:0} s"));
        TellOfStages();
        TellOfCampaigns();

        void Work()
        {
            while (wishes.TryDequeue(out var wish)) Play(bundles, wish.faction, wish.campaign);
        }
    }

    void Play(BundleSource bundles, int faction, int campaign)
    {
        using var world = BattleBenchmark.Open(bundles);
        world.Run(seconds: campaign + 1); // chance begins with the time
        GameController.Instance.LoadPlayerData();
        string type = WarbandTemplate.GetWarbandStringFromType(WarbandTemplate.GetWarbands()[faction]);
        GameController.Instance.CreateNewWarband(type);
        GameController.RandomiseShopContents(GameController.ActiveWarband, false);
        for (int battle = 1; battle <= mostBattles && GameController.ActiveWarband.currentMission < CampaignStage.Won; battle++)
        {
            Finish(world, new Housekeeper(GameController.ActiveWarband).Keep());
            if (!GameController.ActiveWarband.IsValid()) break; // all are dead, and there is no gold for others
            steps.Add(Fight(world, type, campaign, battle));
            Finish(world, Aftermath.Settle(GameController.ActiveWarband));
            Finish(world, GameController.Instance.LoadSave());
        }
    }

    static Step Fight(World world, string type, int campaign, int battle)
    {
        var warband = GameController.ActiveWarband;
        WarbandApi.FetchWarbands(warband);
        world.RunUntil(() => warband.Pool.Count > 0, seconds: 60);
        MissionOffer.GenerateMissions(warband);
        MissionOffer.RequestCampaignWarband(warband, _ => { });
        world.RunUntil(() => warband.Missions.Exists(offered => offered.campaign) || CampaignStage.NextPlace(warband) == null, seconds: 60);
        var mission = Choose(warband);
        int stage = warband.currentMission, power = warband.GetVolatilePowerLevel(), fit = warband.characters.Count(warrior => warrior.IsFit), gold = warband.gold;
        MissionOffer.Choose(warband, mission);
        GameController.Instance.LoadGame();
        var before = BattleController.CurrentOrNull;
        Until(() => BattleController.CurrentOrNull is { } now && now != before && now.GetState() == GameState.Intro);
        var fought = BattleController.Current;
        var side = (LocalPlayer)fought.GetLocalPlayer()!;
        side.isLedByComputer = true;
        fought.StartPlaying();
        Until(() => fought.GetState() == GameState.GameOver || fought.GetRuleset().Round > Simulation.MostRounds);
        int opponent = fought.GetAverageOpponentRating(side);
        fought.Host.IsActive = false;
        GameController.MatchFinished();
        return new(type, campaign, battle, stage, mission.campaign, side.isWinner, power, opponent, fit, gold);

        void Until(Func<bool> condition)
        {
            if (!world.RunUntil(condition, seconds: 100_000)) throw new InvalidOperationException($"the battle on {Scenario.Instance.map} doesn't go on");
        }
    }

    /// <summary>The campaign's own mission if it is open and nobody too strong waits there; otherwise the easiest on offer.</summary>
    static MissionData Choose(WarbandData warband)
    {
        int power = warband.GetVolatilePowerLevel();
        var campaign = warband.Missions.Find(mission => mission.campaign);
        if (campaign?.opponent is { } guard && guard.power <= power && Scenario.GetLocationsForID(campaign.locationId) is { } place && !CampaignStage.IsLocked(warband, place)) return campaign;
        return warband.Missions.Where(mission => !mission.campaign).MinBy(mission => mission.opponent?.power ?? power)!;
    }

    void TellOfStages()
    {
        foreach (var stage in steps.Where(step => step.IsCampaign).GroupBy(step => step.Stage).OrderBy(stage => stage.Key))
            Console.WriteLine(FormattableString.Invariant(
                $"  stage {stage.Key,2}: power {stage.Average(step => step.Power),4:0} against {stage.Average(step => step.Opponent),4:0}, {stage.Count(step => step.Won)} of {stage.Count()} tries won, after {stage.Average(step => step.Battle),3:0} battles"));
    }

    void TellOfCampaigns()
    {
        foreach (var campaign in steps.GroupBy(step => (step.Faction, step.Campaign)).OrderBy(campaign => campaign.Key))
        {
            var all = campaign.OrderBy(step => step.Battle).ToList();
            Console.WriteLine($"  {campaign.Key.Faction} {campaign.Key.Campaign + 1}: stage {all.Max(step => step.Stage + (step is { Won: true, IsCampaign: true } ? 1 : 0))} after {all.Count} battles, "
                + $"{100 * all.Count(step => step.Won) / all.Count} of 100 won, power {all[^1].Power}, the first place opened for battle {all.Find(step => step.IsCampaign)?.Battle}");
        }
        var settled = steps.Where(step => step.Battle >= 10).ToList();
        if (settled.Count > 0)
            Console.WriteLine($"  from the tenth battle on: five are fit in {100 * settled.Count(step => step.Fit >= 5) / settled.Count} of 100 battles, over 300 gold lie idle in {100 * settled.Count(step => step.Gold > 300) / settled.Count}");
    }
}
