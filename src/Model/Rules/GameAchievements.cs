namespace Korvessa;

[Kind("achievements")]
public class GameAchievements : Asset
{
    public List<GameAchievement> list = [];
}

public class GameAchievement
{
    public string id = "";
    /// <summary>The count that completes it.</summary>
    public int amount = 1;
    public List<SocialAchievement> platforms = [];
}

/// <summary>The name that a platform has for an achievement.</summary>
public class SocialAchievement
{
    public string platform = "", id = "";
}
