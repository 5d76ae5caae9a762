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

    /// <summary>Finds where a warrior could run in a turn of its own, whoever's turn it is. Then all stand in each other's way as before.</summary>
    public static void FindReach(Character warrior, Reach reach)
    {
        var obstacles = Ruleset.Current.Characters.Select(character => character.Get<WalkObstacle>()).OfType<WalkObstacle>().ToList();
        var before = obstacles.ConvertAll(obstacle => obstacle.carves);
        BuildObstacles(warrior);
        World.Current.Part<Walking>().FindReach(warrior.Position, warrior.GetRun(), reach, warrior.NavAgent.areas);
        foreach (var (obstacle, carved) in obstacles.Zip(before)) obstacle.carves = carved;
    }
}
