using System.Runtime.CompilerServices;

namespace Korvessa.Engine;

/// <summary>
/// Finds the shortest ways from one place. They run straight from corner to corner, so only corners are walked on
/// from, and a cell gets its length from the last corner that sees it. Its buffers are used again and again.
/// </summary>
sealed class PathSearch
{
    readonly struct Guest(Ground.Spot spot, Ground.Ways ways)
    {
        public readonly Ground.Spot Spot = spot;
        public readonly Ground.Ways Ways = ways;
    }

    const int Nothing = -1;
    const float Worthwhile = 1e-4f; // a detour over a corner on the straight line must not win by rounding

    readonly SpotQueue queue = new();
    readonly List<Carved> rooms = [], carved = []; // those that the obstacles take, and those that this search minds
    readonly List<Guest> guests = []; // numbered after the ground's own spots: the start, the target, corners of obstacles
    KnownGround known = new(Ground.Empty);
    float[] lengths = [];
    int[] before = [];
    bool[] isLink = [], isSettled = [];
    Ground.Spot origin;
    int start, target;
    float limit;
    uint areas;

    public Ground Ground => known.ground;

    public float LengthTo(int spot) => lengths[spot];

    /// <summary>Sets out from a place on the ground.</summary>
    public void Begin(KnownGround known, Ground.Spot from, uint areas, List<WalkObstacle> obstacles)
    {
        (this.known, this.areas, origin) = (known, areas, from);
        rooms.Clear();
        foreach (var obstacle in obstacles)
            if (obstacle.carves && obstacle.Carved is var room && !room.Contains(from.Position)) rooms.Add(room); // whoever stands in one may leave it
    }

    void Restart()
    {
        queue.Clear();
        guests.Clear();
        start = Ground.CellAt(origin);
        if (start == Nothing) start = AddGuest(origin);
        foreach (var room in carved)
            for (int corner = 0; corner < 4; corner++)
                if (Ground.TryFind(room.Corner(corner), out var spot) && !IsIn(carved, spot.Position)) AddGuest(spot);

        int count = Ground.SpotCount + guests.Count + 1; // and a target
        if (lengths.Length < count)
            (lengths, before, isLink, isSettled) = (new float[count], new int[count], new bool[count], new bool[count]);
        Array.Fill(lengths, float.PositiveInfinity);
        Array.Clear(isSettled);
        lengths[start] = 0;
        before[start] = Nothing;
    }

    /// <summary>Forgets all ways.</summary>
    public void Clear() => known = new(Ground.Empty);

    int AddGuest(Ground.Spot spot)
    {
        guests.Add(new(spot, known.WaysFrom(spot)));
        return Ground.SpotCount + guests.Count - 1;
    }

    static bool IsIn(List<Carved> rooms, Vector3 point)
    {
        foreach (ref readonly var room in rooms.AsSpan())
            if (room.Contains(point)) return true;
        return false;
    }

    /// <summary>Finds the ways to all cells that are no longer than the limit.</summary>
    public void FindAll(float limit)
    {
        carved.Clear();
        foreach (ref readonly var room in rooms.AsSpan())
            if (room.IsNear(origin.Position, limit)) carved.Add(room);
        Restart();
        (this.limit, target) = (limit, Nothing);
        Spread(start);
        while (queue.TryTake(out _, out int spot))
            if (!isSettled[spot]) Spread(spot);
    }

    /// <summary>Finds the way to one place; false if there is none that is no longer than the limit.</summary>
    public bool Find(Ground.Spot to, float longest, out int found)
    {
        found = Nothing;
        if (IsIn(rooms, to.Position)) return false;
        // Few obstacles lie on the way, and each costs time. So a way is searched as if there were none, and again with those that it met.
        carved.Clear();
        do
        {
            Restart();
            limit = longest;
            found = target = AddGuest(to);
            Spread(start);
            while (queue.TryTake(out float value, out int spot) && value < limit)
                if (!isSettled[spot]) Spread(spot);
            if (!(lengths[target] < float.PositiveInfinity)) return false;
        }
        while (MeetsObstacles());
        return true;
    }

    /// <summary>Whether the way that was found leads through obstacles; the next search minds them.</summary>
    bool MeetsObstacles()
    {
        int minded = carved.Count;
        foreach (ref readonly var room in rooms.AsSpan())
            if (LeadsThrough(room)) carved.Add(room);
        return carved.Count > minded;
    }

    bool LeadsThrough(in Carved room)
    {
        for (int spot = target; before[spot] != Nothing; spot = before[spot])
        {
            var (here, there) = (Spot(before[spot]).Position, Spot(spot).Position);
            if (isLink[spot] ? room.Contains(there) : room.Blocks(here, there)) return true;
        }
        return false;
    }

    /// <summary>Goes on from a spot to all that a straight way or a link leads to.</summary>
    void Spread(int spot)
    {
        isSettled[spot] = true;
        var ways = WaysFrom(spot);
        OfferAll(ways.Corners, spot);
        if (target == Nothing) OfferAll(ways.CellsWithin(limit), spot);
        if (spot < Ground.SpotCount) CrossLink(spot);
        OfferToGuests(spot);
    }

    void OfferAll(ReadOnlySpan<ushort> row, int from)
    {
        var here = Spot(from).Position;
        float walked = lengths[from];
        foreach (ushort to in row)
        {
            float length = walked + Exact.DistanceFromAbove(here, Ground.SpotAt(to).Position);
            if (length > limit) break;
            Offer(to, length, from);
        }
    }

    void OfferToGuests(int from)
    {
        var here = Spot(from).Position;
        for (int number = 0; number < guests.Count; number++)
        {
            ref readonly var guest = ref guests.AsSpan()[number];
            int to = Ground.SpotCount + number;
            float length = lengths[from] + Exact.DistanceFromAbove(here, guest.Spot.Position);
            if (length <= limit && length < lengths[to] - Worthwhile && IsStraight(from, guest)) Offer(to, length, from);
        }
    }

    bool IsStraight(int from, in Guest to)
    {
        // Most ways come from corners, and a guest knows which of them it sees.
        if (from >= Ground.CellCount && from < Ground.SpotCount) return to.Ways.Corners.Contains((ushort)from);
        var here = Spot(from);
        return Ground.IsStraight(here.Position, here.Floor, to.Spot.Position, to.Spot.Floor);
    }

    void CrossLink(int from)
    {
        if (!Ground.LeadsOver(from, areas, out int to)) return;
        var there = Spot(to).Position;
        float length = lengths[from] + Exact.DistanceFromAbove(Spot(from).Position, there);
        if (length <= limit && length < lengths[to] && !IsIn(carved, there)) Reach(to, length, from, byLink: true);
    }

    void Offer(int to, float length, int from)
    {
        if (!(length < lengths[to] - Worthwhile)) return;
        if (carved.Count > 0)
        {
            var (here, there) = (Spot(from).Position, Spot(to).Position);
            foreach (ref readonly var room in carved.AsSpan())
                if (room.Blocks(here, there)) return;
        }
        Reach(to, length, from, byLink: false);
    }

    void Reach(int to, float length, int from, bool byLink)
    {
        (lengths[to], before[to], isLink[to]) = (length, from, byLink);
        if (to == target) limit = length;
        else if (to >= Ground.CellCount)
        {
            float ahead = target == Nothing ? 0 : Exact.DistanceFromAbove(Spot(to).Position, Spot(target).Position);
            if (length + ahead < limit || target == Nothing) queue.Add(length + ahead, to);
        }
    }

    /// <summary>The cell with a way to it that lies nearest to a point; of equally near ones the first. The start, if there is none.</summary>
    public int NearestTo(Vector3 point)
    {
        var (nearest, distance) = (start, Exact.Distance(Spot(start).Position, point));
        for (int cell = 0; cell < Ground.CellCount; cell++)
            if (lengths[cell] < float.PositiveInfinity && Exact.Distance(Ground.Cell(cell), point) is var away && away < distance)
                (nearest, distance) = (cell, away);
        return nearest;
    }

    /// <summary>Puts down the way to a spot that was found.</summary>
    public void Describe(int to, WalkPath path, PathStatus status)
    {
        path.Clear();
        if (!(lengths[to] < float.PositiveInfinity)) return;
        for (int spot = to; spot != Nothing; spot = before[spot])
        {
            path.corners.Add(Spot(spot).Position);
            if (before[spot] != Nothing)
                path.legs.Add(new(Spot(before[spot]).Floor, Spot(spot).Floor, isLink[spot] ? Ground.LinkAt(spot) : Nothing));
        }
        path.corners.Reverse();
        path.legs.Reverse();
        (path.Length, path.Status) = (lengths[to], status);
    }

    Ground.Ways WaysFrom(int number) => number < Ground.SpotCount ? Ground.WaysFrom(number) : guests[number - Ground.SpotCount].Ways;

    [MethodImpl(MethodImplOptions.AggressiveInlining)] // asked for at every step of every search
    ref readonly Ground.Spot Spot(int number) =>
        ref number < Ground.SpotCount ? ref Ground.SpotAt(number) : ref guests.AsSpan()[number - Ground.SpotCount].Spot;
}
