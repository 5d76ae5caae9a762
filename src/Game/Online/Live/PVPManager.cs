namespace Korvessa;

/// <summary>
/// Joins a battle to that of the opponent: sends what is done here, and has his side repeat each of his turns as soon as all
/// of it is there, whatever order it arrived in. If his game says what can't be, the server finds out who has lied.
/// </summary>
public sealed partial class PVPManager() : Testimony([])
{
    /// <summary>By the opponent's count, what has arrived and not been looked at yet.</summary>
    readonly Dictionary<int, ActionRequest> heard = [];
    BattleController battleController => field ??= Need<BattleController>();
    int messageOrder, firstMissing;
    bool wait;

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

    /// <summary>Tells the opponent of what was done here. What his own warriors do he knows.</summary>
    public void Send(ActionData action)
    {
        if (!IsOver && !IsChecked && battleController.GetRuleset().ActivePlayer.IsLocal) GameSocket.SendAction(messageOrder++, ActionGroup, action);
    }

    public void OnActionReceived(ActionRequest request)
    {
        if (request.order >= firstMissing) heard.TryAdd(request.order, request);
    }

    /// <summary>Whether the opponent's turn is not all there yet.</summary>
    public bool IsWaiting => wait;

    /// <summary>The opponent's turn has begun.</summary>
    public void StartWait()
    {
        told.Clear();
        (next, wait) = (0, true);
    }

    protected override void Update()
    {
        while (wait && heard.Remove(firstMissing, out var request)) Take(request);
        if (wait && heard.Count > 0) GameSocket.Instance?.AskForMissing();
    }

    void Take(ActionRequest request)
    {
        firstMissing++;
        told.Add(request.action);
        wait = request.action.type != "finish";
        if (request.group != ActionGroup) Refute($"he acts in turn {request.group}, and this is turn {ActionGroup}");
    }

    public override void BreakOff() => Refute("he has ended his turn, and goes on");
}
