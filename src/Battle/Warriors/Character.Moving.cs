namespace Korvessa;

/// <summary>Where a warrior stands, how it walks there and what protects it.</summary>
public sealed partial class Character
{
    /// <summary>Whether no switch of the agent is under way.</summary>
    public bool Ready { get; private set; }

    public WalkAgent NavAgent => agent;

    public CapsuleCollider? Collider => collider;

    public MoveController GetMoveController() => move;

    /// <summary>Lets the warrior walk, or makes it stand; ready at the end of the frame, where it stood.</summary>
    public void EnableAgent(bool enable) => Start(SwitchAgent(enable));

    IEnumerator<Wait> SwitchAgent(bool enable)
    {
        var place = Position;
        Ready = false;
        agent.IsEnabled = enable;
        if (!enable) agent.movesObject = false;
        yield return Wait.EndOfFrame;
        if (enable) agent.Warp(place);
        Ready = true;
        readyCallback?.Invoke(Host);
    }

    /// <returns>The way, which ends with the arrival.</returns>
    public RunningTask Move(Vector3 position) => Move(position, runs: charging || lastMoveRate == MoveRate.Run);

    public RunningTask Move(Vector3 position, bool runs)
    {
        agent.movesObject = true;
        agent.speed = anim == null ? AnimatedCharacter.WalkSpeed : runs ? anim.agentRunSpeed : anim.agentMoveSpeed;
        if (anim != null) anim.Running = runs;
        coverType = CoverType.None;
        return move.StartMove(position);
    }

    public void StopMove() => RefreshCoverState();

    public void RefreshCoverState() => coverType = Map.PointInCover(Position);

    public CoverType coverType
    {
        get => cover;
        set
        {
            cover = value;
            anim?.Crouch(inCombat && value != CoverType.None);
        }
    }

    public bool InCover => cover != CoverType.None;

    public float GetRadius() => collider?.Radius ?? 0;

    public void EnableCollider()
    {
        if (collider != null) collider.IsEnabled = true;
    }

    public void DisableCollider()
    {
        if (collider != null) collider.IsEnabled = false;
    }

    public void LookAt(Vector3 target) => Host.FaceTowards(target);

    /// <summary>Leaves the battle with its routed side, without the treasure.</summary>
    public void RunAway(Vector3 destination)
    {
        if (Carried("treasure") is { } treasure)
        {
            Pickup.Respawn(treasure, Position);
            treasure.SetTouchable(false);
            collectedItems.Remove(treasure);
        }
        Start(RunTo(destination));
    }

    IEnumerator<Wait> RunTo(Vector3 destination)
    {
        yield return Wait.For(SwitchAgent(true));
        yield return Wait.For(Move(destination, runs: true));
        RefreshCoverState();
    }
}
