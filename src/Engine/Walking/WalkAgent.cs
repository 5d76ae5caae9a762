namespace Korvessa.Engine;

/// <summary>
/// Walks its object along a path. It turns at the same corners, sets off the same triggers at the same places and
/// ends exactly on the path's end, however long the frames are.
/// </summary>
public sealed partial class WalkAgent : Component
{
    const float TurnLength = 0.8f; // it turns while it walks so far behind a corner

    readonly Route route = new();
    int stretch; // where on the route it is
    float walked, yawBefore, legStart;
    int journey;

    /// <summary>Units a second.</summary>
    public float speed = 8;
    /// <summary>How wide the walker is. Ways keep the same distance from walls for everybody.</summary>
    public float radius = 0.85f;
    /// <summary>How far before the end of the path it has arrived.</summary>
    public float stoppingDistance;
    /// <summary>A bit for each area whose links it may use.</summary>
    public uint areas = GroundLink.EverybodysArea;
    /// <summary>Whether it moves its object. While it does not, it stands still.</summary>
    public bool movesObject = true;
    public bool turnsObject = true;
    /// <summary>Whether it crosses links by itself. Else it waits on each for <see cref="CompleteLink"/>.</summary>
    public bool crossesLinks = true;

    /// <summary>Told once when it has come to the end of its path.</summary>
    public event Action? Arrived;

    /// <summary>Told when it has come to a link that it does not cross by itself.</summary>
    public event Action? LinkReached;

    /// <summary>Whether it has a path and has not come to its end.</summary>
    public bool IsWalking { get; private set; }

    /// <summary>The length of the path that lies ahead.</summary>
    public float RemainingDistance => IsWalking ? MathF.Max(RouteEnd - walked, 0) : 0;

    Route.Stretch Current => route.Stretches[Math.Min(stretch, route.Stretches.Length - 1)];

    float RouteEnd => route.Stretches[^1].End;

    /// <summary>Finds the way from here to a point, without setting out.</summary>
    public bool FindPath(Vector3 to, WalkPath path, float? longest = null) =>
        World.Part<Walking>().FindPath(Host.Position, to, path, areas, longest);

    /// <summary>Sets out along a path, instead of whatever it did before.</summary>
    public void Follow(WalkPath path)
    {
        Stop();
        route.Follow(World.Part<Walking>().ground, path);
        (stretch, walked, legStart, yawBefore) = (0, 0, 0, Host.Yaw);
        IsWalking = route.Stretches.Length > 0;
    }

    /// <summary>Stands still and forgets its path.</summary>
    public void Stop()
    {
        journey++;
        IsWalking = IsOnLink = false;
    }

    /// <summary>Puts the object down at a point of the ground; false, and nothing happens, if one can't stand there.</summary>
    public bool Warp(Vector3 place)
    {
        if (!World.Part<Walking>().ground.TryFind(place, out _)) return false;
        Stop();
        Host.Position = place;
        return true;
    }

    protected internal override void Disabled() => Stop();

    protected internal override void Update()
    {
        if (IsWalking && movesObject && !IsOnLink) Walk(speed * World.clock.FrameTime);
    }

    void Walk(float length)
    {
        int thisJourney = journey;
        float end = MathF.Max(RouteEnd - stoppingDistance, 0);
        float goal = MathF.Min(walked + length, end);
        while (walked < goal)
        {
            var current = Current;
            if (current.Link != Floor.None && !crossesLinks)
            {
                IsOnLink = true;
                LinkReached.Tell();
                return;
            }
            float next = MathF.Min(goal, current.End);
            if (!Carry(current, next) || journey != thisJourney) return;
            walked = next;
            if (walked == current.End) EnterNextStretch();
        }
        if (walked < end) return;
        Stop();
        Arrived.Tell();
    }

    /// <summary>Carries the object along the current stretch; false if something on the way put it elsewhere.</summary>
    bool Carry(in Route.Stretch current, float next)
    {
        if (turnsObject) Host.Yaw = YawAt(next);
        float length = Exact.Distance(current.From, current.To), pace = length / (current.End - current.Start);
        var line = Ray.Towards(current.From, current.To);
        if (!World.Part<Physics>().Carry(Host, line, (walked - current.Start) * pace, (next - current.Start) * pace)) return false;
        if (next == current.End) Host.Position = current.To;
        return true;
    }

    void EnterNextStretch()
    {
        float yaw = YawAt(walked);
        if (++stretch < route.Stretches.Length && Current.BeginsLeg) (legStart, yawBefore) = (walked, yaw);
    }

    /// <summary>Depends on the way alone, so that a warrior faces the same way at every frame rate.</summary>
    float YawAt(float distance)
    {
        var way = Current.To - Current.From;
        if (way.X == 0 && way.Z == 0) return yawBefore;
        float yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        float share = (distance - legStart) / MathF.Min(TurnLength, RouteEnd - legStart);
        return share >= 1 ? yaw : yawBefore + Turns.Between(yawBefore, yaw) * share;
    }
}
