namespace Korvessa;

/// <summary>Feeds a recording back into a battle, one action at a time.</summary>
public sealed class PlaybackManager(MatchRecord record) : Component
{
    BattleController battleController => field ??= Need<BattleController>();
    readonly List<string> faults = [];
    int next;

    /// <summary>The first action that found a warrior elsewhere, or in another state, than when it was recorded; empty if all went alike.</summary>
    public string Difference { get; private set; } = "";

    /// <summary>All that shows, after the battle, that the recording is damaged or tells of another one.</summary>
    public IEnumerable<string> Faults =>
        next < record.events.Count ? faults.Append($"the battle ends before its recording, at action {next} of {record.events.Count}") : faults;

    /// <summary>What was recorded and has not happened yet.</summary>
    public ReadOnlySpan<ActionData> ToCome => record.events.AsSpan()[next..];

    public int Left => record.events.Count - next;

    /// <summary>Plays the next action that fits this battle. Without one the replay is over.</summary>
    public void QueueAction()
    {
        while (next < record.events.Count)
        {
            int number = next++;
            var action = record.events[number];
            Log.Info($"eventNumber: {number}");
            if (ActionCheck.FindFault(action, battleController.GetRuleset()) is { } fault)
            {
                Tell($"action {number} of the recording is left out: {fault}");
                continue;
            }
            if (Difference == "" && ActionCheck.FindDifference(action, battleController.GetRuleset()) is { } difference)
                Tell(Difference = $"action {number}, \"{action.type}\": {difference}");
            battleController.HandOver(action);
            return;
        }
        BreakOff();
    }

    /// <summary>Something was resolved anew, and should be what the recording says next.</summary>
    public void Compare(ActionData resolved)
    {
        if (next == record.events.Count || Difference != "") return;
        string told = Json.Write(record.events[next++]), found = Json.Write(resolved);
        if (told != found) Refute($"it was {told}, and is {found}");
    }

    /// <summary>The recording can't be true.</summary>
    public void Refute(string why) => Tell(Difference = $"action {next}: {why}");

    /// <summary>The recording holds no more, and its battle has not ended.</summary>
    public void BreakOff()
    {
        Log.Info("finished");
        Tell("the recording ends before its battle");
        battleController.BreakOffReplay();
    }

    void Tell(string fault)
    {
        faults.Add(fault);
        Log.Warning(fault);
    }
}
