namespace Korvessa;

/// <summary>A camera that rests at a view of a built place, and now and then drifts a little way round what it looks at.</summary>
public sealed class DriftingEye(Stage stage, string view) : Component
{
    const float RestSeconds = 14, DriftSeconds = 9, WaySeconds = 0.9f;

    // Degrees round the subject, and shares of the distance to it.
    static readonly (float turn, float distance)[] stands = [(0, 1), (-5, 0.94f), (3, 0.9f), (6, 1.04f)];

    Vector3 home, subject, lookedAt;
    string shown = "";

    protected override void Created() => CutTo(view);

    protected override void Started() => Start(Drift());

    public bool Knows(string view) => HasPoint($"view {view}");

    bool HasPoint(string name) => Array.Exists(stage.points, point => point.Name == name);

    /// <summary>The foot of something that stands there; of what nobody has built, where the eye looks.</summary>
    public Vector3 PlaceOf(string thing) => HasPoint(thing) ? stage.Point(thing).Position : subject;

    /// <summary>Goes over to another view and stays there.</summary>
    public void GoTo(string view)
    {
        if (view == shown) return;
        StopAllTasks();
        Start(Go());

        IEnumerator<Wait> Go()
        {
            var (from, lookedFrom) = (Host.Position, lookedAt);
            Choose(view);
            for (double start = World.clock.Time; World.clock.Time - start < WaySeconds;)
            {
                float way = Easing.Smooth((float)(World.clock.Time - start) / WaySeconds);
                Stand(from + (home - from) * way, lookedFrom + (subject - lookedFrom) * way);
                yield return Wait.Frame;
            }
            yield return Wait.For(Drift());
        }
    }

    /// <summary>Shows another view at once and moves slowly past it, as in a film.</summary>
    public void Film(string view, float seconds)
    {
        StopAllTasks();
        Choose(view);
        Start(Move((-6, 1.12f), (6, 0.86f), seconds, static way => way));
    }

    void CutTo(string view)
    {
        Choose(view);
        Stand(stands[0]);
    }

    void Choose(string view)
    {
        shown = view;
        (home, subject) = (stage.Point($"view {view}").Position, stage.Point($"view {view} target").Position);
    }

    IEnumerator<Wait> Drift()
    {
        for (int i = 0; ; i++)
        {
            yield return Wait.Seconds(RestSeconds);
            yield return Wait.For(Move(stands[i % stands.Length], stands[(i + 1) % stands.Length], DriftSeconds, Easing.Smooth));
        }
    }

    IEnumerator<Wait> Move((float turn, float distance) from, (float turn, float distance) to, float seconds, Func<float, float> pace)
    {
        for (double start = World.clock.Time; World.clock.Time - start < seconds;)
        {
            float way = pace((float)(World.clock.Time - start) / seconds);
            Stand((from.turn + (to.turn - from.turn) * way, from.distance + (to.distance - from.distance) * way));
            yield return Wait.Frame;
        }
        Stand(to);
    }

    void Stand((float turn, float distance) stand) =>
        Stand(subject + Vector3.Transform(home - subject, Turns.AboutY(stand.turn)) * stand.distance, subject);

    void Stand(Vector3 place, Vector3 target)
    {
        lookedAt = target;
        Host.Position = place;
        Host.LookAt(target);
    }
}
