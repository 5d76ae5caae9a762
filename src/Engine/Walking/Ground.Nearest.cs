namespace Korvessa.Engine;

public sealed partial class Ground
{
    /// <summary>The nearest point where a walker's middle can be, at most a radius away.</summary>
    internal bool TryFindNearest(Vector3 point, float radius, ReadOnlySpan<Carved> carved, out Spot nearest)
    {
        var search = new NearestSearch(this, point, radius, carved);
        // Only where there is ground at all: a point from outside may lie any number of cells away.
        int lastX = Math.Min(Floor.CellOf(point.X + radius), west + width - 1), lastZ = Math.Min(Floor.CellOf(point.Z + radius), south + depth - 1);
        for (int x = Math.Max(Floor.CellOf(point.X - radius), west); x <= lastX; x++)
            for (int z = Math.Max(Floor.CellOf(point.Z - radius), south); z <= lastZ; z++)
                foreach (int floor in FloorsIn(x, z)) search.LookOn(floor);
        nearest = search.nearest;
        return nearest.Floor != Floor.None;
    }

    ref struct NearestSearch(Ground ground, Vector3 point, float radius, ReadOnlySpan<Carved> carved)
    {
        readonly ReadOnlySpan<Carved> carved = carved;
        float distance = radius;
        public Spot nearest = new(default, Floor.None);

        /// <summary>Straight to the floor, or else to the sides of what stands there, where up to two of them meet.</summary>
        public void LookOn(int floor)
        {
            if (IsTooFar(ground.floors[floor]) || IsTaken(ground.floors[floor])) return;
            var straight = new Vector2(point.X, point.Z);
            if (Try(floor, straight)) return;
            foreach (ref readonly var barrier in ground.BarriersOn(ground.floors[floor]))
                for (int side = 0; side < 4; side++) TryBeside(floor, barrier.OnSide(side, straight));
            foreach (ref readonly var room in carved)
                for (int side = 0; side < 4; side++) TryBeside(floor, room.barrier.OnSide(side, straight));
        }

        /// <summary>Whether all of a floor lies farther than the best place so far.</summary>
        bool IsTooFar(in Floor floor) => nearest.Floor != Floor.None && Vector2.Max(
            Vector2.Abs(new Vector2(point.X, point.Z) - floor.Middle) - Vector2.One, Vector2.Zero).Length() > distance;

        /// <summary>Whether somebody leaves no room at all: whoever stands in the middle of a cell takes all of it.</summary>
        bool IsTaken(in Floor floor)
        {
            foreach (ref readonly var room in carved)
                if (room.Covers(floor)) return true;
            return false;
        }

        void TryBeside(int floor, Vector2 place)
        {
            if (Try(floor, place)) return;
            foreach (ref readonly var barrier in ground.BarriersOn(ground.floors[floor]))
                if (barrier.Contains(place))
                    for (int side = 0; side < 4; side++) Try(floor, barrier.OnSide(side, place));
            foreach (ref readonly var room in carved)
                if (room.IsAround(place))
                    for (int side = 0; side < 4; side++) Try(floor, room.barrier.OnSide(side, place));
        }

        /// <returns>Whether one can stand there; farther than the best place so far, nobody cares.</returns>
        bool Try(int floor, Vector2 place)
        {
            var middle = ground.floors[floor].Middle;
            place = Vector2.Clamp(place, middle - Vector2.One, middle + Vector2.One);
            var found = ground.floors[floor].At(place);
            if (!ground.IsFree(floor, place)) return false;
            foreach (ref readonly var room in carved)
                if (room.Contains(found)) return false;
            float away = Exact.Distance(point, found);
            if (away < distance || away == distance && nearest.Floor == Floor.None) (distance, nearest) = (away, new Spot(found, floor));
            return true;
        }
    }
}
