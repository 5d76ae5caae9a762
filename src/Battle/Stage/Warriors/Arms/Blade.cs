namespace Korvessa;

/// <summary>Where a weapon strikes: the line from the middle of what a hand holds to its far end, where shots leave too.</summary>
readonly record struct Blade(FigureView Model, Bone Hand, Vector3 Foot, Vector3 Tip)
{
    /// <summary>Of what this hand holds, or grows; null if that is nothing.</summary>
    public static Blade? Of(FigureView model, Bone held, Bone hand)
    {
        if (model.figure?.near.BoxesByBone() is not { } boxes) return null;
        foreach (var bone in (ReadOnlySpan<Bone>)[held, hand])
        {
            if ((int)bone >= boxes.Length) continue;
            var (low, high) = boxes[(int)bone];
            if (low.X > high.X) continue;
            var middle = (low + high) / 2;
            float end = high.Y > -low.Y ? high.Y : low.Y; // claws point down
            return new(model, bone, middle with { Y = 0.45f * end }, middle with { Y = end });
        }
        return null;
    }

    public (Vector3 foot, Vector3 tip) Now()
    {
        var place = Model.PlaceOf(Hand);
        return (Vector3.Transform(Foot, place), Vector3.Transform(Tip, place));
    }
}
