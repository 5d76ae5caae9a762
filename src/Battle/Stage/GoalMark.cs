namespace Korvessa;

/// <summary>Outlines a goal on the ground, in the colour of whom it serves, and lets sparks rise from the line: they are seen over walls.</summary>
public sealed class GoalMark : View
{
    const float Dash = 1.2f, Gap = 0.8f, Width = 0.22f, Highest = 50, RiseSeconds = 3.6f, RiseHeight = 4, SparkSize = 0.5f;

    readonly List<Vector3[]> dashes = [];
    readonly Hit[] hits = new Hit[32];

    protected override void Describe(Shot shot)
    {
        if (Get<Objective>() is not { IsShown: true } goal) return;
        if (dashes.Count == 0) Draw([.. goal.Outline]);
        foreach (var dash in dashes) shot.still.Stroke(dash, Width, goal.Colour);
        for (int i = 0; i < dashes.Count; i++) shot.sparks.Add(SparkOf(i, goal.Colour));
    }

    /// <summary>Each dash has one at a time, and no two beside each other rise together.</summary>
    Spark SparkOf(int dash, Color colour)
    {
        const double Golden = 0.618034;
        double rises = World.clock.Time / RiseSeconds + dash * Golden;
        float share = (float)(rises % 1), along = (float)(Math.Floor(rises) * Golden % 1);
        var (from, to) = (dashes[dash][0], dashes[dash][1]);
        var place = from + (to - from) * along + new Vector3(0, share * RiseHeight, 0);
        return new(place, SparkSize, Turn: 0, colour.Faded(MathF.Sin(share * MathF.PI)), Softness: 1, Light: 1);
    }

    void Draw(Vector3[] corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            var (from, way) = (corners[i], corners[(i + 1) % corners.Length] - corners[i]);
            int count = Math.Max(1, (int)MathF.Round(way.Length() / (Dash + Gap)));
            for (int dash = 0; dash < count; dash++)
            {
                const float Share = Gap / (Dash + Gap) / 2;
                dashes.Add([OnGround(from + way * ((dash + Share) / count)), OnGround(from + way * ((dash + 1 - Share) / count))]);
            }
        }
    }

    /// <summary>The floor nearest to the goal's own height.</summary>
    Vector3 OnGround(Vector3 point)
    {
        int count = World.Part<Physics>().CastRay(new Ray(point with { Y = Highest }, -Vector3.UnitY), 2 * Highest, Layers.Mask(Layers.Ground), hits);
        return count == 0 ? point : hits.Take(count).MinBy(hit => Math.Abs(hit.point.Y - point.Y)).point;
    }
}
