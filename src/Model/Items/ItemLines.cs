namespace Korvessa;

/// <summary>One thing that an item does.</summary>
/// <param name="Value">How much of it; empty if the name says all.</param>
/// <param name="Master">What a master gets instead; empty if that is the same, or if the warrior is one.</param>
public readonly record struct ItemLine(string Name, string Value = "", string Master = "");

/// <summary>Writes the short lines that tell what an item does.</summary>
static class ItemLines
{
    internal static ItemLine[] Of(CharacterData? warrior, ItemData item)
    {
        var level = warrior?.GetItemLevel(item.type) ?? ItemLevel.Basic;
        var lines = item switch
        {
            RangedItemData ranged => Ranged(ranged, level).Concat(WeaponStats(ranged, level)),
            ArmourItemData => item.stats.Select(stat => Plain(stat, level)).Prepend(new(Label("weight"), $"{item.weight}")),
            CombatItemData weapon => Combat(weapon, warrior, level).Concat(WeaponStats(weapon, level)),
            ConsumableItemData => [new(Label("consumable"))],
            PetItemData pet => Pet(pet, warrior),
            AbilityItemData => item.stats.Select(stat => Plain(stat, level)),
            _ => [],
        };
        if (item.spellBonus > 0) lines = lines.Append(new(Label("spellbonus"), $"{new Percent(item.spellBonus)}"));
        return [.. lines, .. item.Info.Select(note => new ItemLine(note))];
    }

    static IEnumerable<ItemLine> Ranged(RangedItemData item, ItemLevel level)
    {
        yield return new(Label("range"), $"{item.range}");
        yield return new(Label("moverate"), Localisation.GetString($"t.stat.moverate.{item.moveRate}".ToLowerInvariant()));
        if (item.closeCombat) yield return new(Label("closecombat"));
        yield return WithMaster(Label("accuracy"), item.baseAccuracy, item.masterAccuracy, level, points => $"{new Percent(Accuracy(points))}");
        yield return new(Label("strength"), $"{item.strength}");
        yield return WithMaster(Label("shots"), item.shots, item.masterShots, level, shots => $"{shots}");
        yield return WithMaster(Label("ammo"), item.ammo, item.masterAmmo, level, ammo => ammo < 0 ? Label("unlimited") : $"{ammo}");
        if (item.reload) yield return new(Label("reload"));
        if (item.twoHanded) yield return new(Label("twohand"));
    }

    static IEnumerable<ItemLine> Combat(CombatItemData item, CharacterData? warrior, ItemLevel level)
    {
        if (warrior != null) yield return new(Label("strength"), $"{warrior.stats.Get(Characteristic.Strength)}"); // else nobody knows whose it will be
        yield return WithMaster(Label("reach"), item.reach, item.masterReach, level, reach => reach.ToString(Localisation.Culture));
        if (item.twoHanded) yield return new(Label("twohand"));
    }

    static IEnumerable<ItemLine> WeaponStats(ItemData item, ItemLevel level)
    {
        bool hammer = Equipment.IsHammer(item.type);
        foreach (var entry in item.stats)
        {
            bool caps = hammer && entry.stat == Characteristic.Defence; // the most that the opponent may have
            string name = entry.stat != Characteristic.Defence ? Label(entry.stat) : Label(caps ? "opponent.most" : "opponent");
            yield return WithMaster(name, entry.baseValue, entry.masterValue, level, value => Signed(entry.stat, value, !caps));
        }
    }

    static IEnumerable<ItemLine> Pet(PetItemData item, CharacterData? warrior)
    {
        yield return new(Label("pet"));
        if (warrior == null) yield break;
        var template = WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warrior.warband)?.GetWarriorTemplate(item.template);
        foreach (var range in template?.stats ?? [])
            yield return new(Label(range.stat), range.max == range.min ? $"{range.min}" : $"{range.min}-{range.max}");
    }

    static ItemLine Plain(ItemStat entry, ItemLevel level) => new(Label(entry.stat), Signed(entry.stat, entry.At(level), true));

    /// <summary>The value at this level; somebody who is no master yet sees what there is to learn behind it.</summary>
    static ItemLine WithMaster<T>(string name, T basic, T master, ItemLevel level, Func<T, string> write) where T : IEquatable<T> =>
        level == ItemLevel.Master ? new(name, write(master)) : new(name, write(basic), basic.Equals(master) ? "" : write(master));

    static string Signed(Characteristic stat, int value, bool sign) =>
        (sign && value >= 1 ? "+" : "") + (stat is Characteristic.CriticalHit or Characteristic.Parry ? $"{new Percent(value)}" : $"{value}");

    static int Accuracy(int points) => (int)((points * -0.5f + 10) * 10);

    static string Label(string key) => Localisation.GetString("t.stat.label." + key);

    static string Label(Characteristic stat) => Label(StatLine.GetStringFromStat(stat));
}
