namespace Korvessa;

/// <summary>What the player sees along a ray from his eye: somebody, or a place to stand.</summary>
static class Glance
{
    const float Flat = 0.5f;

    /// <summary>A finger may miss a figure by so much, seen at a distance of 1: some eight pixels of the smallest window.</summary>
    const float NearMiss = 0.009f;

    static readonly uint solid = Layers.Mask(Layers.Ground, Layers.Obstacles);

    static Physics Physics => World.Current.Part<Physics>();

    /// <summary>
    /// The warrior whose figure the player sees there. It shows through whatever stands before it, and a foe through those of one's
    /// own side, for who fights stands before his foe. But who aims is seen himself: a click on him takes that back.
    /// </summary>
    /// <param name="isNearMissEnough">Whether it may be one that the player has just missed.</param>
    public static Character? Figure(Ray sight, LocalPlayer? side, bool isNearMissEnough = true)
    {
        var gaze = new Gaze(sight, isNearMissEnough ? NearMiss : 0);
        var seen = Ruleset.Current.Characters.Where(warrior => warrior is { IsSeen: true, Collider.IsEnabled: true })
            .Select(warrior => (warrior, glimpse: warrior.GetAnimator()?.GlimpsedBy(gaze) ?? Glimpse.Nothing))
            .Where(one => one.glimpse != Glimpse.Nothing).OrderBy(one => one.glimpse).Select(one => one.warrior).ToList();
        var first = seen.FirstOrDefault();
        bool isInTheWay = first != null && first.player == side && !side.Prospects.MayHelp(first)
            && (first != side.ActiveCharacter || side.Targets.Count == 0);
        return isInTheWay ? seen.Find(other => other.player != side) ?? first : first;
    }

    /// <summary>Whom one means who points at nobody: whoever is seen nearest to there, or has room there for a chance over his head.</summary>
    public static Character? Nearest(Ray sight, IEnumerable<Character> people)
    {
        const float Near = 0.025f;
        var (gaze, upToChance) = (new Gaze(sight, Near), 1.2f * Battleground.OverHead);
        return (from one in people
                let beside = one.GetAnimator()?.GlimpsedBy(gaze).Beside ?? float.PositiveInfinity
                let besideRoom = gaze.Beside(one.Position, one.Position + upToChance)
                where Math.Min(beside, besideRoom) < Near
                orderby beside, besideRoom
                select one).FirstOrDefault();
    }

    /// <summary>The cell of the find that the player sees there. It is higher than the ground, and hides what lies behind.</summary>
    public static Vector3? Find(Ray sight)
    {
        const float Size = 0.8f, Middle = 0.6f;
        float free = FindSolid(sight, out var solid) ? Vector3.Distance(sight.Origin, solid.point) + Size : float.PositiveInfinity;
        return Pickup.AllSeen().Select(find => find.Host.Position + new Vector3(0, Middle, 0))
            .Where(find => Ahead(find) < free && Vector3.Distance(sight.At(Ahead(find)), find) < Size)
            .OrderBy(Ahead).Select(CellAt).FirstOrDefault();

        float Ahead(Vector3 find) => Vector3.Dot(find - sight.Origin, sight.Direction);
    }

    /// <summary>The first cell where one could stand: those that are seen first, then those of floors that are open to the eye.</summary>
    /// <param name="isRightBelow">Only the next floor can be meant, open or not.</param>
    public static Vector3? Floor(Ray sight, bool isRightBelow = false)
    {
        Vector3? open = null;
        foreach (ref readonly var hit in Hits(sight))
        {
            var cover = Map.Current.CoverOf(hit);
            if (cover is { isHouse: true, IsOpen: false })
            {
                if (LooksOver(sight, hit)) continue;
                break;
            }
            if (!IsFloor(hit)) continue;
            if (isRightBelow || cover is not { IsOpen: true }) return BattleGrid.GridPosition(hit.point);
            open ??= BattleGrid.GridPosition(hit.point);
        }
        return open;
    }

    /// <summary>The cell that is seen there, or that of a find; null if the player sees a roof, a crate or the table.</summary>
    public static Vector3? Seen(Ray sight) => Find(sight) ?? (FindSolid(sight, out var hit) && IsFloor(hit) ? CellAt(hit.point) : null);

    /// <summary>The same, and the nearest place beside whatever else is seen.</summary>
    public static Vector3 Meant(Ray sight)
    {
        if (Seen(sight) is { } cell) return cell;
        if (FindSolid(sight, out var hit)) return FreeCells.Nearest(Map.Current.CoverOf(hit) is { isHouse: true } ? hit.point with { Y = 0 } : hit.point);
        return Floor(sight) ?? FreeCells.Nearest(sight.At(-sight.Origin.Y / sight.Direction.Y));
    }

    /// <summary>The first that isn't open to the eye.</summary>
    static bool FindSolid(Ray sight, out Hit found)
    {
        foreach (ref readonly var hit in Hits(sight))
        {
            var cover = Map.Current.CoverOf(hit);
            if (cover is { IsOpen: true } || cover is { isHouse: true } && LooksOver(sight, hit)) continue;
            found = hit;
            return true;
        }
        found = default;
        return false;
    }

    static Vector3? CellAt(Vector3 point) => World.Current.Part<Walking>().ground.TryFindCell(point, out var cell) ? cell : null;

    static ReadOnlySpan<Hit> Hits(Ray sight)
    {
        var hits = new Hit[64];
        return hits.AsSpan(0, Physics.CastRay(sight, float.PositiveInfinity, solid, hits));
    }

    static bool LooksOver(Ray sight, in Hit hit) => RoofLine.IsPassed(sight, hit.point, Physics.place.Blocks[hit.block]);

    static bool IsFloor(in Hit hit) => hit.collider == null && hit.normal.Y >= Flat && Physics.place.Blocks[hit.block].walkable;
}
