namespace Korvessa;

/// <summary>Feeds a recording back into a battle, one action at a time.</summary>
public sealed class PlaybackManager(MatchRecord record) : Testimony(record.events)
{
    BattleController battleController => field ??= Need<BattleController>();
    readonly List<string> faults = [];
    int? firstLie;

    /// <summary>All that shows, after the battle, that the recording is damaged or tells of another one.</summary>
    public IEnumerable<string> Faults =>
        next < told.Count ? faults.Append($"the battle ends before its recording, at action {next} of {told.Count}") : faults;

    public int Left => told.Count - next;

    /// <summary>How many actions came out as they were told, up to the first that didn't.</summary>
    public int Proven => firstLie ?? next;

    /// <summary>Who has told the first thing that can't have been so; -1 if nobody has, or nobody knows.</summary>
    public int Liar { get; private set; } = -1;

    /// <summary>
    /// Whose word is missing where the recording ends; -1 before that. The battle may go on by itself, for a warrior who can do nothing
    /// more ends his turn, but his side has to tell that too.
    /// </summary>
    public int Awaited { get; private set; } = -1;

    public override bool IsOf(Player side) => record.Tellers == null || record.Tellers[next] == side.Team;

    /// <summary>Plays the next action that fits this battle. Without one the replay is over.</summary>
    public void QueueAction()
    {
        while (next < told.Count)
        {
            int number = next++;
            var action = told[number];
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

    public override void Compare(ActionData resolved)
    {
        Await();
        base.Compare(resolved);
    }

    void Await()
    {
        if (Left == 0 && Awaited < 0) Awaited = battleController.GetRuleset().ActivePlayer.Team;
    }

    public override void Refute(string why)
    {
        if (Difference == "") (Liar, firstLie) = (record.Tellers?[next] ?? -1, next);
        Tell(Difference = $"action {next}: {why}");
    }

    public override void BreakOff()
    {
        Log.Info("finished");
        Await();
        Tell("the recording ends before its battle");
        battleController.BreakOffReplay();
    }

    void Tell(string fault)
    {
        faults.Add(fault);
        Log.Warning(fault);
    }
}
