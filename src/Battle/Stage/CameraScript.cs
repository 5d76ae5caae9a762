using QN.Tech;

namespace Korvessa;

/// <summary>
/// The eye over the battlefield. It stands some way behind the point that it looks at, and flies there whenever the
/// game has something to show; the player's hand moves it at once. Where the player had it is kept, so that it can return.
/// </summary>
public sealed partial class CameraScript : Component
{
    /// <summary>Where it stands: behind a point, in units and degrees.</summary>
    /// <param name="Leans">It looks past that point, towards the middle of the map.</param>
    record struct Pose(Vector3 Subject, float Distance, float Pitch, float Angle, bool Leans = false);

    const float LeastTurn = 0.1f, LeastWay = 0.01f, UsualFrames = 30;

    /// <summary>The part of the screen on each side in which nothing is well in view.</summary>
    public const float Comfort = 0.2f;

    static readonly WorldSlot<CameraScript> current = new();

    /// <summary>How quickly the player's hand moves it.</summary>
    public float dragSpeed = 0.025f, rotateSpeed = 0.5f, zoomSpeed = 0.125f;
    public float minDistance = 25, maxDistance = 40;
    /// <summary>The point that it looks at stays so close to the middle of the map.</summary>
    public Vector3 limits = new(32, 0, 32);
    /// <summary>The middle of the picture stays so close to it, if whomever it shows can still be seen well.</summary>
    public float inner = float.PositiveInfinity;

    Pose pose = new(default, 34, 45, 0), own;
    SceneObject? followed;

    bool hasMoved;
    float flown;
    /// <summary>How quickly it flies, where 1 is usual.</summary>
    float pace = 1;
    RunningTask? turning;

    public static CameraScript? Current => current.ValueOrNull is { IsGone: false } camera ? camera : null;

    /// <summary>What lies in the middle of the picture.</summary>
    public Vector3 Focus => Vector3.Clamp(pose.Leans ? TowardsTown(pose.Subject) : pose.Subject, new(-limits.X, float.MinValue, -limits.Z),
        new(limits.X, float.MaxValue, limits.Z));

    /// <summary>For whose sake it looks there. It looks over the head of whomever it follows, where a ceiling may be.</summary>
    public Vector3 Subject => IsGuided && followed.Exists() ? PlaceOf(followed) : pose.Subject;

    /// <summary>Where it will stand when it has arrived.</summary>
    public Vector3 Goal => Focus - Vector3.Transform(Vector3.UnitZ, Rotation) * pose.Distance;

    /// <summary>Where those stand whom it shows at once, if it does; whoever matters most comes first.</summary>
    public IReadOnlyList<Vector3> Shown { get; private set; } = [];

    /// <summary>It is on its way to what the game shows, or follows it. Otherwise it is in the player's hand.</summary>
    public bool IsGuided { get; private set; }

    /// <summary>Whether it has not yet arrived where it was sent last.</summary>
    public bool IsFlying { get; private set; }

    /// <summary>The direction it looks in, in degrees.</summary>
    public float Angle => pose.Angle;

    /// <summary>Until it has come to rest where it was sent last, on a later frame at the earliest.</summary>
    public Wait Settled => Wait.Until(() => !IsFlying);

    /// <summary>How it will be turned when it has arrived.</summary>
    Quaternion Rotation => Turns.AboutY(pose.Angle) * Turns.AboutX(pose.Pitch);

    Camera Lens => Need<Camera>();
    ISight? sight => field ??= World.Find<ISight>();

    protected override void Created()
    {
        current.Value = this;
        dragSpeed = Setting("cameraDragSpeed", dragSpeed);
        rotateSpeed = Setting("cameraRotateSpeed", rotateSpeed);
        zoomSpeed = Setting("cameraZoomSpeed", zoomSpeed);
        own = pose;
        Host.Rotation = Rotation;

        static float Setting(string key, float usual) => GameSettings.GetFloat(key, usual) is > 0 and < float.PositiveInfinity and var speed ? speed : usual;
    }

    protected override void Update()
    {
        flown = Math.Min(flown + pace * World.clock.FrameTime, FlightSeconds);
        FeelFingers();
    }

    protected override void LateUpdate()
    {
        if (IsGuided && followed.Exists()) LookAt(PlaceOf(followed) + overFeet);
        Approach();
    }

    /// <summary>Goes a part of the way that is left, which grows until the flight's time is over. In the player's hand it is there at once.</summary>
    void Approach()
    {
        // Worked out so that it is equally quick at any number of frames a second.
        bool isThere = !IsGuided || flown >= FlightSeconds;
        float share = isThere ? 1 : 1 - MathF.Pow(1 - flown / FlightSeconds, World.clock.FrameTime * UsualFrames);
        hasMoved = false;
        if (DegreesBetween(Host.Rotation, Rotation) > LeastTurn)
        {
            hasMoved = true;
            Host.Rotation = Quaternion.Lerp(Host.Rotation, Rotation, share);
        }
        var place = Focus - Host.Forward * pose.Distance;
        if (Vector3.Distance(Host.Position, place) > LeastWay)
        {
            hasMoved = true;
            Host.Position = Exact.Between(Host.Position, place, share);
        }
        IsFlying &= hasMoved && share < 1;
    }

    static float DegreesBetween(Quaternion one, Quaternion other) =>
        float.RadiansToDegrees(2 * MathF.Acos(Math.Min(1, Math.Abs(Quaternion.Dot(one, other)))));

    void LookAt(Vector3 point) => pose.Subject = point;

    /// <summary>Until a thing is well in view, and at the latest until the camera has settled.</summary>
    public Wait UntilSeen(SceneObject thing) => Wait.Until(() => !IsFlying || InView(PlaceOf(thing), Comfort));

    public Wait UntilSeen(Vector3 place) => Wait.Until(() => !IsFlying || InView(place, Comfort));

    /// <summary>Whether a point of the world is on the screen.</summary>
    /// <param name="margin">The part of the screen on each side that does not count.</param>
    public bool InView(Vector3 point, float margin = 0)
    {
        var seen = Lens.ToScreen(point);
        var share = new Vector2(seen.X, seen.Y) / Lens.Size;
        return seen.Z > 0 && Math.Min(share.X, share.Y) > margin && Math.Max(share.X, share.Y) < 1 - margin;
    }
}
