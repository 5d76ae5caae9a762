namespace Korvessa;

/// <summary>Where it stands while nobody acts: before the battle, when somebody chooses, and at the end.</summary>
public sealed partial class CameraScript
{
    /// <summary>The whole board from behind those who are about to enter it, beside what stands at the lower left to be read.</summary>
    public void Overlook(Vector3 people, float facing)
    {
        const float Distance = 61, Pitch = 33, Ahead = 15, Aside = 8;
        own.Angle = facing;
        Fly();
        flown = 0;
        pose = new(people + Vector3.Transform(new(-Aside, 0, Ahead), Turns.AboutY(facing)), Distance, Pitch, facing);
    }

    /// <summary>
    /// Looks along a street, turned a little towards the middle: from a corner one would see more table than town. Of two streets it
    /// takes the one that leaves the table at the left, below the panels.
    /// </summary>
    /// <param name="people">Who are about to go there.</param>
    /// <param name="facing">The way from the side's zone into the town.</param>
    /// <param name="isStraight">Not turned at all, for whoever points by keys.</param>
    public void LookAlongStreet(IReadOnlyList<Vector3> people, float facing, bool isStraight = false)
    {
        const float Distance = 34, Aside = 20, QuarterTurn = 90, Hair = 0.01f;
        float street = QuarterTurn * MathF.Ceiling(facing / QuarterTurn - 0.5f - Hair);
        own.Distance = Distance;
        SetAngle(isStraight ? street : street + Math.Clamp(Turns.Between(street, facing), -Aside, Aside));
        LookOver(people);
    }

    /// <summary>Looks at those who stand together, and so far into the town that the picture's edge cuts none of them.</summary>
    public void LookOver(IReadOnlyList<Vector3> people)
    {
        const float Front = 0.24f, Side = 0.34f; // of the distance
        var (turned, back) = (Turns.AboutY(Home.Angle), Turns.AboutY(-Home.Angle));
        var seen = people.Select(place => Vector3.Transform(place, back)).ToList();
        var (low, high) = (seen.Aggregate(Vector3.Min), seen.Aggregate(Vector3.Max));
        var middle = (low + high) / 2;
        var town = Vector3.Transform(Vector3.Clamp(Vector3.Transform(middle, turned), new(-inner), new(inner)), back);
        float room = Math.Max(0, Side * own.Distance - (high.X - middle.X));
        float aside = Math.Clamp(town.X, middle.X - room, middle.X + room), ahead = Math.Min(town.Z, low.Z + Front * own.Distance);
        SetTarget(Vector3.Transform(new(aside, low.Y, ahead), turned));
        pose.Leans = own.Leans = false;
        Shown = [.. people.OrderByDescending(place => place.Y)]; // whoever stands highest keeps his floor
    }

    /// <summary>Looks over a whole map that is smaller than others, as its stage was built.</summary>
    public void LookOverSmallTable(Vector3 place, float facing)
    {
        const float Distance = 27, FromMiddle = 0.5f;
        own.Distance = Distance;
        SetTarget(place * FromMiddle);
        SetAngle(facing);
    }

    /// <summary>Goes close to where the battle was decided, on that side from which one sees who stands or lies there.</summary>
    /// <returns>Until it has settled there.</returns>
    public Wait ShowEnd(Vector3 place)
    {
        const float Distance = 26;
        SetTarget(place);
        SetDistance(Distance);
        if (FindView([place], needed: 1, Distance) is not { } view) return Settled;
        pose = view;
        Shown = [place];
        return Settled;
    }
}
