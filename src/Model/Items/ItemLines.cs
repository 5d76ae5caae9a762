using System.Globalization;

namespace Korvessa;

/// <summary>Writes the short lines that tell what an item does.</summary>
static class ItemLines
{
    internal static string[] Of(CharacterData? warrior, ItemData item)
    {
        var level = warrior?.GetItemLevel(item.type) ?? ItemLevel.Basic;
        var lines = item switch
        {
            RangedItemData ranged => Ranged(ranged, level).Concat(WeaponStats(ranged, level)),
            ArmourItemData => item.stats.Select(stat => Plain(stat, level)).Prepend($"{Label("weight")} : {item.weight}"),
            CombatItemData weapon => Combat(weapon, warrior, level).Concat(WeaponStats(weapon, level)),
            ConsumableItemData => [Label("consumable")],
            PetItemData pet => Pet(pet, warrior),
            AbilityItemData => item.stats.Select(stat => Plain(stat, level)),
            _ => [],
        };
        if (item.spellBonus > 0) lines = lines.Append($"Spell Bonus: {item.spellBonus}%");
        return [.. lines, .. item.Info];
    }

    static IEnumerable<string> Ranged(RangedItemData item, ItemLevel level)
    {
        yield return $"{Label("range")} : {item.range}";
        yield return $"{Label("moverate")} : {item.moveRate}";
        if (item.closeCombat) yield return Label("closecombat");
        yield return $"{Label("accuracy")} : {WithMaster(item.baseAccuracy, item.masterAccuracy, level, points => $"{Accuracy(points)}%")}";
        yield return $"{Label("strength")} : {item.strength}";
        yield return $"{Label("shots")} : {WithMaster(item.shots, item.masterShots, level, shots => $"{shots}")}";
        yield return $"{Label("ammo")} : {WithMaster(item.ammo, item.masterAmmo, level, ammo => ammo < 0 ? Label("unlimited") : $"{ammo}")}";
        if (item.reload) yield return Label("reload");
        if (item.twoHanded) yield return Label("twohand");
    }

    static IEnumerable<string> Combat(CombatItemData item, CharacterData? warrior, ItemLevel level)
    {
        yield return $"{Label("strength")} : {warrior?.stats.Get(Characteristic.Strength).ToString() ?? Label("strength")}";
        yield return $"Reach : {WithMaster(item.reach, item.masterReach, level, reach => reach.ToString(CultureInfo.CurrentCulture))}";
        if (item.twoHanded) yield return Label("twohand");
    }

    static IEnumerable<string> WeaponStats(ItemData item, ItemLevel level)
    {
        bool hammer = Equipment.IsHammer(item.type);
        foreach (var entry in item.stats)
        {
            bool caps = hammer && entry.stat == Characteristic.Defence; // the most that the opponent may have
            string whose = entry.stat != Characteristic.Defence ? "" : Label("opponent") + (caps ? " Max " : " ");
            yield return $"{whose}{Label(entry.stat)} : {WithMaster(entry.baseValue, entry.masterValue, level, value => Signed(entry.stat, value, !caps))}";
        }
    }

    static IEnumerable<string> Pet(PetItemData item, CharacterData? warrior)
    {
        yield return "AI Controlled";
        if (warrior == null) yield break;
        var template = WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warrior.warband)?.GetWarriorTemplate(item.template);
        foreach (var range in template?.stats ?? [])
            yield return $"{Label(range.stat)}: {range.min}{(range.max == range.min ? "" : $"-{range.max}")}";
    }

    static string Plain(ItemStat entry, ItemLevel level) => $"{Label(entry.stat)} : {Signed(entry.stat, entry.At(level), true)}";

    /// <summary>The value at this level; somebody who is no master yet sees what there is to learn behind it.</summary>
    static string WithMaster<T>(T basic, T master, ItemLevel level, Func<T, string> write) where T : IEquatable<T> =>
        level == ItemLevel.Master ? write(master)
        : basic.Equals(master) ? write(basic)
        : $"{write(basic)}({write(master)})";

    static string Signed(Characteristic stat, int value, bool sign) =>
        $"{(sign && value >= 1 ? "+" : "")}{value}{(stat is Characteristic.CriticalHit or Characteristic.Parry ? "%" : "")}";

    static int Accuracy(int points) => (int)((points * -0.5f + 10) * 10);

    static string Label(string key) => Localisation.GetString("t.stat.label." + key);

    static string Label(Characteristic stat) => Label(StatLine.GetStringFromStat(stat));
}
