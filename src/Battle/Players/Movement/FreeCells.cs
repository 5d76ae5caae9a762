namespace Korvessa;

/// <summary>Where somebody can be put down: cells in which nobody else stands. Ways join all cells of a map.</summary>
public static class FreeCells
{
    const float Near = 1;

    public static IEnumerable<Vector3> All(Character? besides = null)
    {
        var ground = World.Current.Part<Walking>().ground;
        return Enumerable.Range(0, ground.CellCount).Select(ground.Cell).Where(cell => IsFree(cell, besides));
    }

    /// <param name="besides">Whose own place counts as free.</param>
    public static Vector3 Nearest(Vector3 point, Character? besides = null) => All(besides).MinBy(cell => Vector3.DistanceSquared(cell, point));

    /// <summary>The middle of the cell that holds a point, if it is free.</summary>
    public static bool TryFind(Vector3 point, Character? besides, out Vector3 cell) =>
        World.Current.Part<Walking>().ground.TryFindCell(point, out cell) && IsFree(cell, besides);

    static bool IsFree(Vector3 cell, Character? besides) => !BattleController.Current.GetRuleset().Characters.Exists(other =>
        other != besides && !other.isOutOfAction() && Vector3.Distance(other.Position, cell) < Near);
}
