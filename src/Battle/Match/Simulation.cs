using System.Diagnostics;

namespace Korvessa;

/// <summary>A battle of the computer against itself, or a recorded one, fought as fast as the machine allows.</summary>
public sealed class Simulation
{
    /// <summary>Nobody fights longer than this.</summary>
    public const int MostRounds = 60;

    /// <summary>Frames a second for battles that nobody sees: they end alike at any number, and so few take little time.</summary>
    public const int StepsPerSecond = 5;

    const float MostSeconds = 100_000;

    readonly MissionData mission;
    readonly WarbandData[] warbands = [];
    readonly MatchRecord? recording;
    string end = "";

    /// <param name="warbands">Without any, those fight that are to be compared.</param>
    public Simulation(MissionData mission, params WarbandData[] warbands) => (this.mission, this.warbands) = (mission, warbands);

    /// <summary>Fights a recorded battle again.</summary>
    public Simulation(MatchRecord recording) => (mission, this.recording) = (recording.GetMission(), recording);

    public BattleController Battle { get => field ?? throw new InvalidOperationException("this battle has not begun yet"); private set; }

    /// <summary>Whether the battle came to its own end.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>In a replay, the first action that was not met as it was recorded; otherwise empty.</summary>
    public string Difference => Battle.Get<PlaybackManager>()?.Difference ?? "";

    /// <summary>In a replay, all that is wrong with its recording.</summary>
    public IEnumerable<string> Faults => Battle.Get<PlaybackManager>()?.Faults ?? [];

    /// <summary>Lets a frame pass before somebody's eyes, and answers whether he still watches. Without it time flies.</summary>
    public Func<bool>? show;

    /// <summary>Fights the battle in this world.</summary>
    /// <param name="watch">Called before each frame of the fight.</param>
    public BattleReport Run(World world, Action? watch = null)
    {
        long start = Stopwatch.GetTimestamp();
        var before = BattleController.CurrentOrNull;
        Begin(world);
        bool begun = PassUntil(world, () => BattleController.CurrentOrNull is { } battle && battle != before && battle.GetState() >= GameState.Playing);
        if (!begun) throw new InvalidOperationException($"the battle on {Scenario.Instance.map} never began");
        Battle = BattleController.Current;
        PassUntil(world, () =>
        {
            watch?.Invoke();
            return Battle.GetState() == GameState.GameOver || Battle.GetRuleset().Round > MostRounds;
        });
        IsDecided = Battle.GetState() == GameState.GameOver;
        end = BattleTale.Checksum(Battle.GetRuleset());
        Battle.Host.IsActive = false; // nobody is here who wants to go back to the menus
        return BattleReport.Of(Battle, recording ?? MatchRecorder.CurrentRecord, end, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    bool PassUntil(World world, Func<bool> condition)
    {
        if (show == null) return world.RunUntil(condition, MostSeconds);
        while (!condition())
            if (!show()) return false;
        return true;
    }

    /// <summary>Only opens the battle: whoever shows the world lets it pass.</summary>
    /// <param name="isPlayed">The player at this device leads the first side.</param>
    public void Begin(World world, bool isPlayed = false)
    {
        if (recording != null) BattleController.BindReplay(recording);
        else Bind(isPlayed);
        world.LoadScene(Scenario.Instance.map);
    }

    void Bind(bool isPlayed)
    {
        BattleController.playbackMode = isPlayed ? PlaybackMode.Normal : warbands.Length == 0 ? PlaybackMode.Comparison : PlaybackMode.Simulation;
        Scenario.Create(mission);
        if (isPlayed) PlayedWarband.Set(warbands[0]);
        foreach (var warband in warbands.Skip(isPlayed ? 1 : 0)) BattleController.Prepare(warband);
    }
}
