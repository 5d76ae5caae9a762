namespace Korvessa;

/// <summary>Makes the standing enemies of the active warrior stand in its way. Friends let it pass.</summary>
public static class ObstacleManager
{
    public static void BuildObstacles(Character target)
    {
        foreach (var character in Ruleset.Current.Characters)
            if (character.Get<WalkObstacle>() is { } obstacle)
                obstacle.carves = character.player != target.player && !character.NavAgent.IsEnabled && !character.isOutOfAction();
    }
}
