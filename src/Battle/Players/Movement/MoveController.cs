namespace Korvessa;

public delegate void TargetReachedDelegate(SceneObject sender);

/// <summary>Walks a warrior to a point, over ladders and gaps, and tells once when it has arrived.</summary>
public sealed class MoveController : Component
{
    const float CheckSeconds = 1, LeastProgress = 0.5f;
    const int MostChecks = 3;

    WalkAgent agent => field ??= Need<WalkAgent>();
    readonly WalkPath path = new();
    Vector3 target;
    RunningTask? watch;

    public TargetReachedDelegate? targetReachedCallback;

    public bool IsMoving { get; private set; }

    protected override void Created()
    {
        agent.Arrived += Arrive;
        agent.LinkReached += Cross;
    }

    /// <summary>A figure that can be seen takes its time to climb or leap; without one the warrior is over at once.</summary>
    void Cross()
    {
        var kind = World.Part<Walking>().ground.Links[agent.NextLink].kind;
        if (Get<Character>()?.GetAnimator() is { Host.IsActiveHere: true, IsVisible: true } figure) figure.Cross(kind, agent.LinkEnd, Land);
        else Land();
    }

    void Land()
    {
        if (agent.IsOnLink) agent.CompleteLink();
    }

    /// <summary>Sets out. Even where there is no way, or none to go, the arrival is told, on a later frame.</summary>
    /// <returns>The way, which ends with the arrival.</returns>
    public RunningTask StartMove(Vector3 point)
    {
        target = World.Part<Walking>().FindNearest(point, 1, out var near) ? near : point;
        if (!agent.FindPath(target, path)) Log.Warning("failed to recalculate path!");
        watch?.Stop();
        IsMoving = false; // the end of an earlier walk is no arrival here
        return watch = Start(Walk());
    }

    IEnumerator<Wait> Walk()
    {
        yield return Wait.PhysicsStep;
        IsMoving = true;
        agent.Follow(path);
        if (!agent.IsWalking)
        {
            Arrive();
            yield break;
        }
        var last = Host.Position;
        for (int stuck = 0; stuck < MostChecks;)
        {
            yield return Wait.Seconds(CheckSeconds);
            if (Vector3.Distance(Host.Position, last) < LeastProgress) stuck++;
            else stuck = 0;
            last = Host.Position;
        }
        Log.Error($"{Host.name} was stuck on its way and is put down at its end");
        agent.Stop();
        agent.FindPath(target, path);
        foreach (var corner in path.Corners) World.Part<Physics>().Carry(Host, corner); // past whatever lies on its way
        World.Part<Physics>().Carry(Host, target);
        Arrive();
    }

    void Arrive()
    {
        if (!IsMoving) return;
        IsMoving = false;
        watch?.Stop();
        agent.movesObject = false;
        targetReachedCallback?.Invoke(Host);
    }
}
