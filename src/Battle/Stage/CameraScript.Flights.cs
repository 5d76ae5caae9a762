namespace Korvessa;

/// <summary>Where the game sends the camera.</summary>
public sealed partial class CameraScript
{
    const float FlightSeconds = 1, BehindMarksman = 12, Nearer = 7;

    static readonly Vector3 overFeet = new(0, 3, 0), overShoulder = new(0, 3.5f, 0), chest = new(0, 2.5f, 0);

    /// <summary>Looks at a thing, and follows it until the player takes the camera or something else is shown.</summary>
    public void SetTarget(SceneObject thing)
    {
        SetTarget(PlaceOf(thing) + overFeet);
        followed = thing;
    }

    /// <summary>Looks at somebody, and at whom he deals with as well.</summary>
    /// <param name="isNearer">As after <see cref="ComeNearer"/>.</param>
    public void SetTarget(SceneObject thing, Vector3 other, bool isNearer)
    {
        if (LookInto([PlaceOf(thing), other], needed: 2)) return;
        SetTarget(thing);
        if (isNearer) ComeNearer();
        pose.Leans = false;
        Frame(PlaceOf(thing), other);
        Shown = [PlaceOf(thing), other];
    }

    public void SetTarget(Vector3 point)
    {
        // A flight that is under way goes on at its pace, only to another place.
        if (flown >= FlightSeconds) flown = 0;
        (own.Subject, own.Leans) = (point, true);
        pose = Home;
        Fly();
        (pace, comesHome) = (comesHome ? CalmPace : 1, false);
    }

    void Fly()
    {
        (followed, Shown, IsInMelee, pace) = (null, [], false, 1);
        IsGuided = IsFlying = true;
    }

    /// <summary>Whoever climbs or leaps is where its figure is: the warrior itself waits below.</summary>
    static Vector3 PlaceOf(SceneObject thing) => thing.Get<IFigured>()?.FigurePlace ?? thing.Position;

    /// <summary>
    /// Frames a shot from one warrior's feet to another's chest: over the shoulder of the first where that takes no far turn, after which
    /// the player would have to find his way about anew.
    /// </summary>
    /// <param name="mayTurn">Where one shot follows another, even small turns make dizzy.</param>
    public void FocusFire(Vector3 from, Vector3 to, bool mayTurn = true)
    {
        const float MostTurned = 45, LeastFall = 0.34f; // or one would see the dark beyond the table
        var middle = (from + to) / 2;
        var way = middle - from - overShoulder;
        way.Y = Math.Min(way.Y, -LeastFall * new Vector2(way.X, way.Z).Length());
        pose = Home;
        LookAt(middle);
        pose.Leans = false;
        pose.Distance = Math.Max(minDistance, way.Length() + BehindMarksman);
        float angle = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        if (mayTurn && !World.Part<Input>().IsSteered && Math.Abs(Turns.Between(Home.Angle, angle)) <= MostTurned)
            (pose.Angle, pose.Pitch) = (angle, float.RadiansToDegrees(-MathF.Asin(Vector3.Normalize(way).Y)));
        flown = 0;
        Fly();
        Frame(from, to - chest);
        Shown = [from, to];
    }

    /// <summary>The same while a target is still being chosen: where both are well seen it stays, or it would fly at each click.</summary>
    public void FocusAim(Vector3 from, Vector3 to)
    {
        if (ShowsBoth(from, to - chest)) Shown = [from, to];
        else FocusFire(from, to);
    }

    /// <summary>Goes on a little from where it stands, and still shows the same.</summary>
    public void StepAside(Vector3 way)
    {
        LookStraight();
        LookAt(Focus + way);
        (followed, IsGuided, IsFlying, flown) = (null, true, true, 0);
    }

    /// <summary>Returns from what it was shown to where the player had it. Whoever is followed stays in view, and a melee, too.</summary>
    public void Reset()
    {
        if (IsInMelee) return;
        if (!IsGuided) Fly();
        (flown, IsFlying, Shown) = (0, true, []);
        pose = Home;
    }

    public void SetAngle(float degrees)
    {
        flown = 0;
        TurnTo(degrees);
    }

    /// <summary>Until it is sent elsewhere it looks down so steeply.</summary>
    public void SetPitch(float degrees)
    {
        flown = 0;
        pose.Pitch = degrees;
    }

    /// <summary>Until it is sent elsewhere it stands so far away.</summary>
    public void SetDistance(float distance)
    {
        flown = 0;
        pose.Distance = distance;
    }

    /// <summary>Until it is sent elsewhere it stands nearer than the player has it: nobody has to choose a way just now.</summary>
    public void ComeNearer() => pose.Distance = Math.Max(minDistance, own.Distance - Nearer);

    /// <summary>Goes straight to where it was sent, without a flight.</summary>
    public void Settle() => flown = FlightSeconds;
}
