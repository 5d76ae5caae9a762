namespace Korvessa;

/// <summary>A battle of the computer against itself, told in numbers.</summary>
public sealed class Simulation(MissionData mission, params WarbandData[] warbands)
{
    /// <summary>Nobody fights longer than this.</summary>
    public const int MostRounds = 60;

    const float MostSeconds = 100_000;

    public BattleController Battle { get; private set; } = null!;

    /// <summary>Whether the battle came to its own end.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>Fights the battle in this world, as fast as the machine allows.</summary>
    public void Run(World world)
    {
        Scenario.Create(mission);
        foreach (var warband in warbands) BattleController.Prepare(warband);
        BattleController.playbackMode = PlaybackMode.Simulation;
        world.LoadScene(Scenario.Instance!.map);
        bool begun = world.RunUntil(() => BattleController.Current?.GetState() == GameState.Playing, MostSeconds);
        if (!begun) throw new InvalidOperationException($"the battle on {Scenario.Instance.map} never began");
        Battle = BattleController.Current!;
        IsDecided = world.RunUntil(() => Battle.GetState() == GameState.GameOver || Battle.GetRuleset().Round > MostRounds, MostSeconds)
            && Battle.GetState() == GameState.GameOver;
    }
}
