namespace Korvessa;

/// <summary>A camera that rests at a view of a built place, and now and then drifts a little way round what it looks at.</summary>
public sealed class DriftingEye(Stage stage, string view) : Component
{
    const float RestSeconds = 14, DriftSeconds = 9;

    // Degrees round the subject, and shares of the distance to it.
    static readonly (float turn, float distance)[] stands = [(0, 1), (-5, 0.94f), (3, 0.9f), (6, 1.04f)];

    readonly Vector3 home = stage.Point($"view {view}").Position, subject = stage.Point($"view {view} target").Position;

    protected override void Created() => Stand(stands[0]);

    protected override void Started() => Start(Drift());

    IEnumerator<Wait> Drift()
    {
        for (int i = 0; ; i++)
        {
            var (from, to) = (stands[i % stands.Length], stands[(i + 1) % stands.Length]);
            yield return Wait.Seconds(RestSeconds);
            for (double start = World.clock.Time; World.clock.Time - start < DriftSeconds;)
            {
                float way = Easing.Smooth((float)(World.clock.Time - start) / DriftSeconds);
                Stand((from.turn + (to.turn - from.turn) * way, from.distance + (to.distance - from.distance) * way));
                yield return Wait.Frame;
            }
            Stand(to);
        }
    }

    void Stand((float turn, float distance) stand)
    {
        Host.Position = subject + Vector3.Transform(home - subject, Turns.AboutY(stand.turn)) * stand.distance;
        Host.LookAt(subject);
    }
}
