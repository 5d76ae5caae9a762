namespace Korvessa;

public partial class GameController
{
    /// <summary>Starts the battle that the scenario is bound to.</summary>
    public void LoadGame()
    {
        Save(false);
        inMatch = true;
        BlessingsApi.StopCheckRoutine(); // what a warband is blessed with at the beginning helps it until the end
        GameSocket.UpdateState(ClientState.Busy);
        if (CurrentBundleVersion.channel != "prod") MatchRecorder.SaveMatches = true;
        activeWarband?.Missions.Clear();
        LevelManager.LoadMap(Scenario.Instance.map);
    }

    /// <summary>Starts the replay of a kept battle.</summary>
    /// <param name="timestamp">When it was fought, which is also its name.</param>
    public void LoadMatchHistory(long timestamp)
    {
        var record = MatchRecorder.LoadRecord(timestamp);
        if (record.FindFault() is { } fault)
        {
            Log.Error($"the recording {timestamp} can't be played: {fault}");
            DialogBox.Tell("t.dialog.title.error", "t.dialog.replay.damaged");
            return;
        }
        inMatch = true;
        GameSocket.UpdateState(ClientState.Busy);
        BattleController.BindReplay(record);
        LevelManager.LoadMap(record.map);
    }

    /// <summary>A battle begins: whoever stays in bed has one less to miss.</summary>
    public void StartedBattle()
    {
        foreach (var warrior in activeWarband?.characters ?? [])
            if (warrior is { dead: false, injury: > 0 }) warrior.injury--;
    }

    /// <summary>A battle has never been: whatever it did to the warband is forgotten.</summary>
    /// <param name="before">The warband as it set out.</param>
    public void ForgetBattle(WarbandData before)
    {
        (before.WinRate, MenuSystem.SelectedCharacter) = (ActiveWarband.WinRate, null);
        before.StayKnownAs(ActiveWarband);
        SaveData.PrepareWarbandData(ActiveWarband.Slot, before, rand);
        activeWarband = before;
        Save(false);
        Start(MakeReady(before));
    }

    /// <summary>After a battle the dealers and the tavern have something new.</summary>
    public void RefreshContents()
    {
        if (activeWarband is not { Valid: true } warband) return;
        SeedAnew(warband);
        ShopRoll.Restock(warband, GetRNG());
        HirePool.GenerateCharacters(warband, rand);
    }
}
