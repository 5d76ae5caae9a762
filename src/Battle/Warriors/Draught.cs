namespace Korvessa;

/// <summary>What happens when something is drunk, eaten or smeared on in battle.</summary>
public static class Draught
{
    /// <summary>Gives the item's ability to whoever uses it.</summary>
    /// <returns>False if it works only once, and has.</returns>
    public static bool Activate(this ConsumableItemData item, Character character)
    {
        if (item.oneUse && character.usedItems.Contains(item.AssetName)) return false;
        character.usedItems.Add(item.AssetName);
        if (AbilityManager.Get(item.ability) is { } gift && gift.Activate(character)) character.AddAbility(gift);
        return true;
    }
}
