namespace Korvessa.Tests;

/// <summary>A battle as somebody fights it at his own computer.</summary>
static class OwnBattle
{
    /// <param name="lead">Leads his side to the end; the computer does if nobody else wants to.</param>
    /// <returns>The recording as it travels, and who has won.</returns>
    internal static (MatchRecord recording, int winner) Fight(World world, int seed, int size, Action<LocalPlayer>? lead = null)
    {
        Simulation prepared = null!;
        DataWorld.Finish(world, new BattleSeries { size = size, hasMasters = seed % 2 == 0 }.Prepare(seed, simulation => prepared = simulation));
        return Fight(world, prepared, lead);
    }

    internal static (MatchRecord recording, int winner) Fight(World world, Simulation prepared, Action<LocalPlayer>? lead = null)
    {
        var before = BattleController.CurrentOrNull;
        GameController.Instance.LoadPlayerData();
        prepared.Begin(world, isPlayed: true);
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull is { } now && now != before && now.GetState() == GameState.Intro, 60));
        var battle = BattleController.Current;
        var side = (LocalPlayer)battle.GetLocalPlayer()!;
        side.isLedByComputer = lead == null;
        if (lead == null) battle.StartPlaying();
        else lead(side);
        Assert.That(world.RunUntil(() => battle.GetState() == GameState.GameOver, 50_000));
        battle.Host.IsActive = false;
        return (Json.Read<MatchRecord>(Json.Write(MatchRecorder.CurrentRecord!)), Scenario.Instance.GetWinningPlayer(battle.GetPlayers())!.Team);
    }
}
