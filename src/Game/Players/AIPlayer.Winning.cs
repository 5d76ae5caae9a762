namespace Korvessa;

/// <summary>Whoever can end the battle by walking does so.</summary>
public partial class AIPlayer
{
    /// <summary>How far outside a zone a warrior's middle may be while its edge stands in it.</summary>
    const float Width = 1;

    public override MoveCell? FindWinningStep(Character character)
    {
        var scenario = Scenario.Instance;
        if (character.ownSide != this || !character.HasAction("move") || scenario.GetObjectives(this) is not [var goal]) return null;
        var (low, high) = Extent(goal);
        var home = character.Position;
        MoveCell? nearest = null;
        foreach (var cell in moveGrid.GetMoveList())
        {
            var place = cell.position;
            if (!cell.IsUsable || cell.length >= (nearest?.length ?? float.MaxValue)
                || place.X < low.X || place.X > high.X || place.Z < low.Z || place.Z > high.Z) continue;
            character.Position = place;
            if (scenario.HasReachedGoal(character)) nearest = cell;
        }
        character.Position = home;
        return nearest;
    }

    static (Vector3 low, Vector3 high) Extent(Objective goal)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in goal.Outline) (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        return (low - new Vector3(Width), high + new Vector3(Width));
    }
}
