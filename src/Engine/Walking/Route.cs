namespace Korvessa.Engine;

/// <summary>A path as feet take it: up and down the steps between its corners.</summary>
sealed class Route
{
    const float StepReach = 0.45f; // a step is climbed from so far before it to so far behind it

    readonly List<Stretch> stretches = [];
    readonly List<(int floor, float leaves)> crossed = [];

    /// <summary>A straight piece of the way; its distances are measured along the path, from corner to corner.</summary>
    internal readonly record struct Stretch(Vector3 From, Vector3 To, float Start, float End, int Link, bool BeginsLeg);

    public ReadOnlySpan<Stretch> Stretches => stretches.AsSpan();

    public void Clear() => stretches.Clear();

    public void Follow(Ground ground, WalkPath path)
    {
        stretches.Clear();
        float start = 0;
        for (int i = 0; i < path.legs.Count; i++)
        {
            var (from, to, leg) = (path.corners[i], path.corners[i + 1], path.legs[i]);
            float end = start + Exact.Distance(from, to);
            if (leg.Link != Floor.None) stretches.Add(new(from, to, start, end, leg.Link, BeginsLeg: true));
            else if (end > start) FollowFloors(ground.Floors, from, to, leg, start, end);
            start = end;
        }
    }

    void FollowFloors(ReadOnlySpan<Floor> floors, Vector3 from, Vector3 to, WalkPath.Leg leg, float start, float end)
    {
        crossed.Clear();
        var line = new LineWalk(floors, from, leg.From, to, leg.To);
        while (line.Next()) crossed.Add((line.floor, line.leaves));
        var (origin, way) = (line.from, line.way);

        var last = (place: from, share: 0f);
        float reach = StepReach / (end - start), begins = 0;
        for (int i = 0; i + 1 < crossed.Count; i++)
        {
            var (here, border) = crossed[i];
            var (next, ends) = crossed[i + 1];
            var point = origin + way * border;
            if (floors[here].HeightAt(point) != floors[next].HeightAt(point))
            {
                // Steps close to each other share the room between them.
                AddPoint(floors[here], border - MathF.Min(reach, (border - begins) / 2));
                AddPoint(floors[next], border + MathF.Min(reach, (ends - border) / 2));
            }
            else if (floors[here].slopeX != floors[next].slopeX || floors[here].slopeZ != floors[next].slopeZ) AddPoint(floors[next], border);
            begins = border;
        }
        AddStretch(to, 1);

        void AddPoint(in Floor floor, float share) => AddStretch(floor.At(origin + way * share), share);

        void AddStretch(Vector3 place, float share)
        {
            if (share <= last.share) return;
            float Along(float part) => part >= 1 ? end : start + (end - start) * part;
            stretches.Add(new(last.place, place, Along(last.share), Along(share), Floor.None, BeginsLeg: last.share == 0));
            last = (place, share);
        }
    }
}
