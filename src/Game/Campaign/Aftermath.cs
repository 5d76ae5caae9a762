using QN.Util;

namespace Korvessa;

/// <summary>What is done with the results of a battle: they are read one after another, and then the camp goes on.</summary>
public static class Aftermath
{
    /// <summary>The dead first; otherwise as they are.</summary>
    public static void SortBattleResults(WarbandData warband) =>
        warband.battleResults = [.. warband.battleResults.OrderBy(result => result.dead ? 0 : 1)];

    /// <summary>Whoever was not brought back before the player goes on is dead from now on.</summary>
    public static void ResolveDeadCharacter(WarbandData warband, BattleResult result)
    {
        if (result.dead && WarriorOf(warband, result) is { } fallen) fallen.dead = true;
    }

    /// <summary>Whether a fallen warrior will be back in a moment, for nothing.</summary>
    public static bool IsBlessed(BattleResult result) => result is { dead: true, saved: false } && BlessingsApi.HasBlessing(Blessing.DeathBlessing);

    /// <summary>Null if it has left the warband.</summary>
    public static CharacterData? WarriorOf(WarbandData warband, BattleResult result) => warband.characters.Find(warrior => warrior.id == result.character);

    /// <summary>Accepts all that is left of the results, and saves the warband without them.</summary>
    public static IEnumerator<Wait> Settle(WarbandData warband)
    {
        foreach (var result in warband.battleResults) ResolveDeadCharacter(warband, result);
        if (warband.characters.Exists(warrior => warrior.dead)) HirePool.GenerateCharacters(warband, GameController.GetRNG());
        warband.battleResults.Clear();
        yield return Wait.For(warband.RefreshCharacterAttributes());
        EventManager.Trigger("volatile_rating_changed", warband);
        GameController.Instance.Save(false);
    }
}
