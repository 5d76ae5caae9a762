using System.Collections.Frozen;

namespace Korvessa;

/// <summary>An ability that answers a question which nobody asks would silently do nothing.</summary>
sealed class AbilityFaults(ContentCheck check)
{
    // Asked once while an action or a test is resolved, so that chance may answer.
    static readonly FrozenSet<string> askedOnce =
        ["ambush", "autoleadership", "chargetest", "combatbreak", "dodgewound", "fearreroll", "injuryreroll", "reaction", "routreroll"];

    // Asked by displays and by the computer opponent too, any number of times.
    static readonly FrozenSet<string> askedOften =
    [
        "alonetest", "blessedsight", "chargeFear", "double_attacks", "extra_turn", "greatgrudge", "magichatred", "magicimmune", "mindcontrolled",
        "noparry", "psych", "recover", "reroll", "righteousfury", "stepaside", "stun", "torment", "venom",
    ];

    static readonly FrozenSet<string> numbers =
    [
        "ammo", "armour_penalty", "attackerwsmod", "awareness", "axemaster", "cover", "defence_max", "defence_min", "dodge", "enemy_defence", "hits",
        "itemcost", "itemrarity", "leaderrange", "mechanicalengineer", "moveandfire", "range", "ranged_strength", "reload", "shardcount", "shardscore",
        "shots", "spell_bonus", "treasure_gold", "visual", "weight",
    ];

    // The rules take these from a warrior by their ids once they have helped.
    static readonly FrozenSet<string> usedUp = ["autoleadership", "dodgewound", "torment"];

    internal void Find()
    {
        var abilities = check.Need<AbilityManifest>("abilities", "ability_manifest").entries;
        check.Unique("abilities", abilities.Select(ability => ability.AssetName));
        foreach (var ability in abilities) Look(ability, "abilities/" + ability.AssetName);
    }

    void Look(Ability ability, string place)
    {
        if (ability.GetType().GetField("key")?.GetValue(ability) is not string key) return;
        bool rolls = ability is RandomBoolAbility or DaemonSoulAbility, counts = ability is AxeMasterAbility or ChemicalEngineerAbility or MechanicalEngineerAbility;
        var known = counts ? numbers : askedOnce;
        check.Unless(known.Contains(key) || !counts && askedOften.Contains(key), place, $"nobody asks for \"{key}\"");
        check.Unless(!rolls || !askedOften.Contains(key), place, $"\"{key}\" is asked too often to be answered by chance");
        check.Unless(!usedUp.Contains(key) || ability.AssetName == key, place, $"it has to be called \"{key}\", or it would never be used up");
    }
}
