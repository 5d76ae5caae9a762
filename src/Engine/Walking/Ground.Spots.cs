using System.Buffers;

namespace Korvessa.Engine;

/// <summary>The spots between which ways run straight: the middles of cells, and the corners round which ways turn.</summary>
public sealed partial class Ground
{
    internal readonly record struct Spot(Vector3 Position, int Floor);

    /// <summary>
    /// Where straight ways from a place lead, the nearest first. They are looked for when first needed; two threads find the same.
    /// Millions are kept, so each is only a spot's number: how far it is away is soon worked out.
    /// </summary>
    /// <param name="number">The place's own number, if it is a spot of the ground.</param>
    /// <param name="rows">Where the rows to cells and to corners are kept, one behind the other, from a number on.</param>
    internal readonly struct Ways(Ground ground, Spot from, int number, ushort[]?[] rows, int first)
    {
        const int Step = 8, Everywhere = ushort.MaxValue;

        public Ways(Ground ground, Spot place) : this(ground, place, Floor.None, new ushort[2][], 0) { }

        /// <summary>All cells within a reach, and perhaps some beyond. Nobody runs across a whole town, so most of them are never asked for.</summary>
        public ReadOnlySpan<ushort> CellsWithin(float reach)
        {
            var known = rows[first];
            if (known == null || known[0] < Math.Min(reach, Everywhere))
            {
                ushort limit = (ushort)Math.Min(MathF.Ceiling(reach / Step) * Step, Everywhere);
                rows[first] = known = ground.FindSeen(from, number, 0, ground.CellCount, limit);
            }
            return known.AsSpan(1);
        }

        /// <summary>Together with the ends of links.</summary>
        public ReadOnlySpan<ushort> Corners =>
            (rows[first + 1] ??= ground.FindSeen(from, number, ground.CellCount, ground.SpotCount, Everywhere)).AsSpan(1);
    }

    /// <summary>Whether a straight way leads from one spot to another at a distance, if that was looked for already.</summary>
    bool? IsKnownStraight(int from, int to, float distance) => to != Floor.None
        && rows[2 * from + (to < CellCount ? 0 : 1)] is { } known && known[0] >= distance ? known.AsSpan(1).Contains((ushort)to) : null;

    /// <summary>How many cells one can stand in. They are numbered from west to east, in a column from south to north and downwards.</summary>
    public int CellCount { get; private set; }

    internal int SpotCount => spots.Length;

    /// <summary>The middle of a cell, on its floor.</summary>
    public Vector3 Cell(int number) => spots[number].Position;

    /// <summary>The middle of the cell that holds a point at most a step above or below it.</summary>
    public bool TryFindCell(Vector3 point, out Vector3 middle)
    {
        int floor = FloorAt(point), spot = floor == Floor.None ? Floor.None : floors[floor].spot;
        middle = spot == Floor.None ? default : spots[spot].Position;
        return spot != Floor.None;
    }

    internal ref readonly Spot SpotAt(int number) => ref spots[number];

    List<(Spot spot, Corner corner)> FindSpots(ReadOnlySpan<Barrier> all)
    {
        var found = new List<(Spot, Corner)>();
        for (int i = 0; i < floors.Length; i++)
        {
            floors[i].spot = IsFree(i, floors[i].Middle) ? found.Count : Floor.None;
            if (floors[i].spot != Floor.None) found.Add((new Spot(floors[i].At(floors[i].Middle), i), default));
        }
        CellCount = found.Count;
        foreach (ref readonly var barrier in all)
            for (int corner = 0; corner < 4; corner++) AddCorner(found, barrier, barrier.Corner(corner));
        foreach (var link in links)
        {
            found.Add((LinkEnd(link, link.from), default));
            found.Add((LinkEnd(link, link.to), default));
        }
        return found;
    }

    /// <summary>Only where the way is free on all sides but the barrier's own does a way have a reason to turn.</summary>
    void AddCorner(List<(Spot spot, Corner corner)> found, in Barrier barrier, Corner corner)
    {
        const float Aside = 0.02f;
        var (point, outX, outY) = corner;
        foreach (int floor in FloorsIn(Floor.CellOf(point.X), Floor.CellOf(point.Y)))
        {
            var position = floors[floor].At(point);
            if (!barrier.Obstructs(floors[floor].height) || !IsFree(floor, point)
                || !IsFreeNear(position, (outX + outY) * Aside)
                || !IsFreeNear(position, (outX - outY) * Aside)
                || !IsFreeNear(position, (outY - outX) * Aside)) continue;
            int same = found.FindIndex(other => other.spot.Floor == floor && Vector3.DistanceSquared(other.spot.Position, position) < Aside * Aside);
            if (same < 0) found.Add((new Spot(position, floor), IsNearStep(position) ? default : corner));
            else if (!found[same].corner.FacesAs(corner)) found[same] = (found[same].spot, default);
        }
    }

    /// <summary>A wall may bar one step and not the next. There ways turn where it has no corner, and take the nearest one, from any side.</summary>
    bool IsNearStep(Vector3 position)
    {
        const int Near = 4;
        for (int x = -Near; x <= Near; x += 2)
            for (int z = -Near; z <= Near; z += 2)
                if (FloorAt(position + new Vector3(x, 0, z)) is var floor && floor != Floor.None && floors[floor].height != position.Y) return true;
        return false;
    }

    bool IsFreeNear(Vector3 position, Vector2 aside)
    {
        var point = position + new Vector3(aside.X, 0, aside.Y);
        int floor = FloorAt(point);
        return floor != Floor.None && IsFree(floor, new(point.X, point.Z));
    }

    Spot LinkEnd(in GroundLink link, Vector3 end)
    {
        int floor = FloorAt(end);
        if (floor == Floor.None || !IsFree(floor, new(end.X, end.Z)))
            throw new ArgumentException($"a {link.kind} from {link.from} to {link.to} ends at {end}, where nobody can stand");
        return new Spot(floors[floor].At(new(end.X, end.Z)), floor);
    }

    /// <summary>The point of the ground at a place, if one can stand there.</summary>
    internal bool TryFind(Vector3 place, out Spot spot)
    {
        int floor = FloorAt(place);
        spot = floor == Floor.None ? default : new Spot(floors[floor].At(new(place.X, place.Z)), floor);
        return floor != Floor.None && IsFree(floor, new(place.X, place.Z));
    }

    /// <summary>The number of the cell in whose very middle a spot lies, or none.</summary>
    internal int CellAt(in Spot spot) =>
        floors[spot.Floor].spot is var cell && cell != Floor.None && spots[cell].Position == spot.Position ? cell : Floor.None;

    /// <summary>Whether a spot is the end of a link that may be used from there, and where that leads.</summary>
    internal bool LeadsOver(int spot, uint areas, out int to)
    {
        int end = spot - (spots.Length - 2 * links.Length);
        to = spot + (end % 2 == 0 ? 1 : -1);
        return end >= 0 && (links[end / 2].area & areas) != 0 && (end % 2 == 0 || links[end / 2].bothWays);
    }

    /// <summary>The link that a spot is an end of.</summary>
    internal int LinkAt(int spot) => (spot - (spots.Length - 2 * links.Length)) / 2;

    internal Ways WaysFrom(int spot) => new(this, spots[spot], spot, rows, 2 * spot);

    /// <summary>Finds the spots to which a straight way leads, but for those corners at which it could not go on.</summary>
    /// <returns>How far was looked, and then the spots. In one piece, for other threads put down theirs too.</returns>
    ushort[] FindSeen(in Spot from, int number, int first, int end, ushort reach)
    {
        var own = number == Floor.None ? default : corners[number];
        var isInView = Outlook.From(from, floors, gaps);
        var seen = ArrayPool<(float distance, ushort spot)>.Shared.Rent(end - first);
        int count = 0;
        for (int to = first; to < end; to++)
        {
            if (!isInView[spots[to].Floor] || !corners[to].MayTurn(from.Position) || !own.MayTurn(spots[to].Position)) continue;
            float distance = Exact.DistanceFromAbove(from.Position, spots[to].Position);
            if (distance > reach) continue;
            // There and back are the same.
            if (IsKnownStraight(to, number, distance) ?? IsStraight(from.Position, from.Floor, spots[to].Position, spots[to].Floor))
                seen[count++] = (distance, checked((ushort)to));
        }
        seen.AsSpan(0, count).Sort((a, b) => a.distance != b.distance ? a.distance.CompareTo(b.distance) : a.spot.CompareTo(b.spot));
        var row = new ushort[1 + count];
        row[0] = reach;
        for (int i = 0; i < count; i++) row[1 + i] = seen[i].spot;
        ArrayPool<(float distance, ushort spot)>.Shared.Return(seen);
        return row;
    }
}
