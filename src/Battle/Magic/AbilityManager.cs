namespace Korvessa;

/// <summary>Gives the abilities of a battle by their ids.</summary>
public static class AbilityManager
{
    public static Ability? Get(string type) => (Ability?)AbilityData.Find(type);

    /// <summary>The abilities of these ids in their order; an unknown id is left out.</summary>
    public static List<Ability> InstantiateAbilities(IEnumerable<string> types) => [.. types.Select(Get).OfType<Ability>()];
}
