namespace Korvessa.Content;

/// <summary>Works out where ladders, leaps and iron rings lead.</summary>
public static class MapWays
{
    /// <summary>North, south, west and east.</summary>
    public static readonly (int x, int y)[] sides = [(0, -1), (0, 1), (-1, 0), (1, 0)];

    /// <param name="From">The cell that one comes from.</param>
    /// <param name="To">The cell that one comes to, and its height.</param>
    public record struct Way(LinkKind Kind, MapFloor Floor, (int column, int row) From, int FromHeight, (int column, int row) To, int ToHeight)
    {
        /// <summary>The cell with the sign.</summary>
        public readonly (int column, int row) Sign => Kind == LinkKind.Climb ? To : From;

        public readonly GroundLink Link => new(Kind, MapPlan.Middle(From.column, From.row, FromHeight), MapPlan.Middle(To.column, To.row, ToHeight),
            bothWays: Kind != LinkKind.Jump || FromHeight - ToHeight < 2, Kind == LinkKind.Climb ? Character.ClimbArea : GroundLink.EverybodysArea);
    }

    public static IEnumerable<Way> All(MapPlan plan) =>
        from floor in plan.floors
        from place in floor.Places
        where MapLegend.IsWay(floor[place.column, place.row].Thing)
        let way = Find(plan, floor, place)
        where way != null
        select way.Value;

    /// <returns>Null if the sign leads nowhere.</returns>
    public static Way? Find(MapPlan plan, MapFloor floor, (int column, int row) at)
    {
        var cell = floor[at.column, at.row];
        return cell.Thing == MapLegend.Ring
            ? Climb(plan, floor, at, cell.Height)
            : Over(plan, floor, at, cell.Height, MapLegend.Direction(cell.Thing));
    }

    /// <summary>A ladder if the ground there is higher, else a leap over a gap of one cell, else a leap down.</summary>
    static Way? Over(MapPlan plan, MapFloor floor, (int column, int row) at, int height, (int x, int y) way)
    {
        var next = (column: at.column + way.x, row: at.row + way.y);
        var beyond = (column: next.column + way.x, row: next.row + way.y);
        var there = plan.Standing(next.column, next.row).ToList();
        // A ladder may lean against a wall, but leads over no railing.
        if (there.Find(other => other.height >= height + 2) is ({ } upper, var above))
        {
            bool isOpen = upper.Towards(next.column, next.row, (-way.x, -way.y)) == Border.None;
            return isOpen ? new(LinkKind.Ladder, floor, at, height, next, above) : null;
        }
        if (floor.Towards(at.column, at.row, way) != Border.None || there.Exists(other => Math.Abs(other.height - height) < 2)) return null;
        foreach (var (_, landing) in plan.Standing(beyond.column, beyond.row))
            if (Math.Abs(landing - height) < 2) return new(LinkKind.Jump, floor, at, height, beyond, landing);
        return there.Count > 0 ? new(LinkKind.Jump, floor, at, height, next, there[^1].height) : null;
    }

    /// <summary>Up the one side that drops.</summary>
    static Way? Climb(MapPlan plan, MapFloor floor, (int column, int row) at, int height)
    {
        var drops = new List<Way>();
        foreach (var side in sides)
        {
            if (floor.Towards(at.column, at.row, side) != Border.None) continue;
            var next = (column: at.column + side.x, row: at.row + side.y);
            var below = plan.Standing(next.column, next.row).ToList();
            if (below.Count > 0 && below.TrueForAll(other => other.height <= height - 2))
                drops.Add(new(LinkKind.Climb, floor, next, below[^1].height, at, height));
        }
        return drops is [var only] ? only : null;
    }
}
