namespace Korvessa;

/// <summary>
/// Joins a battle to that of the opponent: sends what is done here, and plays his turns as soon as all of a turn is there,
/// whatever order it arrived in.
/// </summary>
public sealed partial class PVPManager : Component
{
    readonly HashSet<int> seen = [];
    readonly SortedDictionary<int, List<ActionRequest>> waitingActions = [];
    readonly Queue<ActionData> currentActions = new();
    BattleController battleController => field ??= Need<BattleController>();
    int messageOrder, firstMissing;
    bool wait;

    /// <summary>The first action that found this battle otherwise than the opponent's game did; empty if both go alike.</summary>
    public string Difference { get; private set; } = "";

    /// <summary>Whether the computer has taken the opponent's place.</summary>
    public bool IsLedByComputer { get; private set; }

    /// <summary>Whether the other game is no longer told of this battle, nor this one of the other.</summary>
    bool IsOver => !IsEnabled;

    /// <summary>How many turns have ended, in both games alike.</summary>
    int ActionGroup => battleController.GetPlayers().Sum(side => side.CurrentTurn);

    public void Init()
    {
        if (GameSocket.Instance is not { } socket) return;
        socket.OnActionReceived.Reach(this, OnActionReceived);
        socket.OnClose.Reach(this, ClientDisconnected);
        socket.OnGameAborted.Reach(this, OpponentDisconnected);
        socket.OnMatchStopped.Reach(this, GameStopped);
    }

    public void Send(ActionData action)
    {
        if (!IsOver) GameSocket.SendAction(messageOrder++, ActionGroup, action);
    }

    public void OnActionReceived(ActionRequest request)
    {
        if (request.order < 0 || !seen.Add(request.order)) return;
        while (seen.Contains(firstMissing)) firstMissing++;
        if (!waitingActions.TryGetValue(request.group, out var group)) waitingActions[request.group] = group = [];
        group.Add(request);
    }

    /// <summary>Whether the opponent's turn is not all there yet.</summary>
    public bool IsWaiting => wait;

    /// <summary>The opponent's turn has begun.</summary>
    public void StartWait() => wait = true;

    protected override void Update()
    {
        if (!wait) return;
        if (seen.Count > firstMissing) GameSocket.Instance?.AskForMissing();
        if (waitingActions.Count == 0) return;
        var (number, group) = waitingActions.First();
        if (!group.Exists(request => request.action.type == "finish" && request.order < firstMissing)) return;
        wait = false;
        waitingActions.Remove(number);
        currentActions.Clear();
        foreach (var request in group.OrderBy(request => request.order)) currentActions.Enqueue(request.action);
        QueueAction();
    }

    /// <summary>Plays the next action of the opponent's turn that fits this battle. The end of a turn always fits.</summary>
    public void QueueAction()
    {
        while (currentActions.TryDequeue(out var action))
        {
            var rules = battleController.GetRuleset();
            if (ActionCheck.FindFault(action, rules) is { } fault)
            {
                Log.Warning($"an action \"{action.type}\" of the opponent is left out: {fault}");
                if (action.type != "finish") continue;
                action = new ActionData("finish", rules.ActiveCharacter);
                action.GenerateIndices(rules);
            }
            else if (Difference == "" && ActionCheck.FindDifference(action, rules) is { } difference)
                Log.Warning(Difference = $"the opponent's game sees this battle otherwise, from his \"{action.type}\" on: {difference}");
            MatchRecorder.AddAction(action);
            battleController.HandOver(action);
            return;
        }
        Log.Info("finished");
    }
}
