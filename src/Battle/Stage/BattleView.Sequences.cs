namespace Korvessa;

/// <summary>What is shown before and after the fight.</summary>
public sealed partial class BattleView
{
    public IEnumerator<Wait> LoadDialog(List<Player> players)
    {
        foreach (var player in players)
        {
            string type = player.GetWarbandType();
            if (dialogCache.ContainsKey(type)) continue;
            var request = AssetLoader.LoadAsync<DialogueTable>("dialogue", type + "_dialogue");
            if (request != null) yield return Wait.For(request);
            if (request?.GetAsset<DialogueTable>() is { } table) dialogCache[type] = table;
            else Log.Error("failed to load dialogue for " + type);
        }
    }

    public DialogueTable? GetDialogOptions(string warbandType) => dialogCache.GetValueOrDefault(warbandType);

    public IEnumerator<Wait> FocusObjectives(List<Objective> objectives)
    {
        foreach (var objective in objectives)
        {
            Follow(objective.Host);
            yield return Wait.Seconds(1);
        }
    }

    public IEnumerator<Wait> FocusObjective(Objective objective)
    {
        Follow(objective.Host);
        yield return Wait.Seconds(3);
    }

    public CharacterDialog? GetCharacterHUD(int index) => BattleFrame.CurrentOrNull?.GetCharacterHUD(index);

    /// <summary>No bar moves in the middle of an action.</summary>
    public void UpdateStatusBars()
    {
        if (Animating) return;
        BattleFrame.CurrentOrNull?.RefreshBars();
        WarnOfRout();
    }

    void NewRound(int round)
    {
        BattleFrame.CurrentOrNull?.NewRound(round);
        if (round == 2 && ruleset.CourageLeft < 1) MessageDisplay.Tell(Tale + "tired"); // it is said once
    }

    /// <summary>Whoever watches a past battle knows both sides from its beginning, and has no turn of his own with which the eye would turn back.</summary>
    void NewTurn(int side)
    {
        BattleFrame.CurrentOrNull?.NewTurn(battleController.GetPlayer(side), battleController.enemySpotted || IsReplay);
        if (IsReplay && !ruleset.ActiveCharacter.inCombat) CameraScript.Current?.LeaveMelee(turnsBack: true);
    }
}
