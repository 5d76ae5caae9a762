namespace Korvessa;

/// <summary>Where the active warrior can go this turn, and how far that is.</summary>
public sealed class MoveGrid : Component
{
    const float Head = 1.5f;

    static readonly uint bodies = Layers.Mask(Layers.Player);

    readonly List<MoveCell> moveList = [], pool = [];
    readonly Reach reach = new();

    public List<MoveCell> GetMoveList() => moveList;

    /// <summary>Another number whenever the list was made anew.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// Lists every cell around a warrior as far as it could run. The warrior's own is among them, but never free; nor are
    /// those to which no way is short enough: they show that whoever wants to go there has to find a way round.
    /// </summary>
    public void BuildMoveList(Character character)
    {
        moveList.Clear();
        Version++;
        float run = character.GetRun();
        var walking = World.Part<Walking>();
        walking.FindReach(character.Position, run, reach, character.NavAgent.areas);
        for (int number = 0; number < walking.ground.CellCount; number++)
            if (walking.ground.Cell(number) is var place && Exact.DistanceFromAbove(place, character.Position) <= run)
                moveList.Add(MakeCell(place, reach.Length(number)));
    }

    MoveCell MakeCell(Vector3 place, float length)
    {
        var cell = GetCell();
        bool isInReach = length < float.PositiveInfinity;
        (cell.position, cell.length) = (place, isInReach ? length : float.MaxValue);
        cell.inCover = isInReach && Map.PointInCover(place) != CoverType.None;
        cell.weight = isInReach && IsFree(place) ? 1 : 0;
        return cell;
    }

    MoveCell GetCell()
    {
        if (moveList.Count == pool.Count) pool.Add(new MoveCell());
        return pool[moveList.Count];
    }

    bool IsFree(Vector3 point) =>
        !World.Part<Physics>().CastRay(new Ray(point - new Vector3(0, Head, 0), Vector3.UnitY), 2 * Head, bodies, out _);

    /// <summary>Whether there is any cell where the warrior could end a move.</summary>
    public bool HasRoom => moveList.Exists(cell => cell.IsUsable);

    public MoveCell? FindCell(Vector3 point) => Nearest(point, onlyPositive: false);

    public MoveCell? FindCellOnlyPositive(Vector3 point) => Nearest(point, onlyPositive: true);

    MoveCell? Nearest(Vector3 point, bool onlyPositive)
    {
        MoveCell? nearest = null;
        float least = float.MaxValue;
        foreach (var cell in moveList.AsSpan())
        {
            if (onlyPositive && !cell.IsUsable) continue;
            float distance = Vector3.DistanceSquared(cell.position, point);
            if (distance < least) (nearest, least) = (cell, distance);
        }
        return nearest;
    }

    /// <summary>A path up to a length, measured from above, that ends on a cell where the warrior can stand.</summary>
    public Vector3[] LimitPath(ReadOnlySpan<Vector3> points, float limit)
    {
        List<Vector3> clipped = [points[0]];
        float gone = 0;
        for (int i = 1; i < points.Length; i++)
        {
            float way = Exact.DistanceFromAbove(points[i - 1], points[i]);
            if (way > 0 && gone + way >= limit)
            {
                clipped.Add(points[i - 1] + (points[i] - points[i - 1]) * Math.Clamp((limit - gone) / way, 0, 1));
                break;
            }
            gone += way;
            clipped.Add(points[i]);
        }
        clipped[^1] = FindCellOnlyPositive(clipped[^1])?.position ?? clipped[^1];
        return [.. clipped];
    }

    /// <summary>The nearest cell from which a warrior can strike an opponent.</summary>
    public bool GetChargePosition(Character character, Character opponent, out Vector3 position, out float length)
    {
        (position, length) = (default, float.MaxValue);
        if (!character.HasAction("move")) return false;
        float reach = character.GetReach(1), range = character.GetAttackRange() + opponent.GetRadius();
        var middle = opponent.Position;
        for (int x = 0; x < 3 * reach; x++)
            for (int z = 0; z < 3 * reach; z++)
            {
                var probe = middle + new Vector3(2 * x - 2 * reach, 0, 2 * z - 2 * reach);
                if (FindCell(probe) is not { IsUsable: true } cell || cell.length >= length
                    || Vector3.Distance(cell.position, middle) > range
                    || !Ruleset.Current.AttackCheck(cell.position, middle)) continue;
                (position, length) = (cell.position, cell.length);
            }
        return length < float.MaxValue;
    }

    /// <summary>The cell farthest from all opponents.</summary>
    public bool GetFleePosition(Character[] opponents, out Vector3 position)
    {
        position = default;
        float best = float.MinValue;
        foreach (var cell in moveList)
        {
            if (!cell.IsUsable) continue;
            float sum = 0;
            foreach (var opponent in opponents) sum += Vector3.Distance(cell.position, opponent.Position);
            if (sum > best) (position, best) = (cell.position, sum);
        }
        return best > float.MinValue;
    }
}
