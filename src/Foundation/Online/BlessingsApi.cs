namespace Korvessa;

/// <summary>The blessings that the game server has granted to the player, each with the seconds that it still lasts.</summary>
public static class BlessingsApi
{
    static readonly WorldSlot<Dictionary<string, int>> blessings = new(() => []);

    public static Dictionary<string, int> GetBlessings() => blessings.Value;

    public static bool HasBlessing(string id) => GetBlessings().ContainsKey(id);
}
