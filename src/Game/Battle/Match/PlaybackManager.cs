namespace Korvessa;

/// <summary>Feeds a recording back into a battle, one action at a time.</summary>
public sealed class PlaybackManager : Component
{
    MatchRecord record = null!;
    int next;

    public void Init(MatchRecord matchRecord) => record = matchRecord;

    public void QueueAction()
    {
        var controller = BattleController.Current!;
        while (next < record.events.Count)
        {
            var action = record.events[next];
            Log.Info($"eventNumber: {next++}");
            if (controller.GetCharacter(action.index) is not { } actor) continue;
            actor.player.HandleAction(action);
            if (controller.ActionsQueued) controller.ProcessActions();
            return;
        }
        Log.Info("finished");
    }
}
