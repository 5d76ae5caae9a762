/*
 * Writes comma-separated tables of item numbers, all at one item level. Work loads the items and
 * writes one file for each pair that Tables yields. Each table is a heading followed by one Row
 * per item, and the Row overloads for weapons and missiles append columns to the common ones. A
 * change to a Row therefore needs the same change in its heading, in the same order.
 */
using System.Globalization;

namespace Korvessa;

/// <summary>The items' numbers as masters have them, to be compared in a spreadsheet.</summary>
[Kind("item_tables")]
public sealed class ItemTablesScene : WorkScene
{
    const ItemLevel Level = ItemLevel.Master;

    /// <summary>
    /// Must stay above heading: static fields are set in the order they are written, and heading
    /// would otherwise be built while this is still null.
    /// </summary>
    static readonly string values = string.Join(',', Enum.GetValues<Characteristic>().Where(stat => stat != Characteristic.None).Order());

    static readonly string heading = "ID,Game Name,Cost,FateCost,Weight," + values;

    public override string Help => "writes the numbers of all items into six tables, such as armour.csv";

    protected override IEnumerator<Wait> Work()
    {
        List<ItemData> items = [];
        yield return Wait.For(LoadItems(items));
        foreach (var (name, lines) in Tables(items)) Write(name + ".csv", string.Concat(lines.Select(line => line + "\n")));
    }

    /// <summary>
    /// The lines are lazy: items are filtered and formatted only when Work joins them.
    /// </summary>
    public static IEnumerable<(string name, IEnumerable<string> lines)> Tables(IReadOnlyCollection<ItemData> items)
    {
        yield return ("armour", In(ItemSlot.Armour).Select(Row).Prepend(heading));
        yield return ("head", In(ItemSlot.Head).Select(Row).Prepend(heading));
        // OfType gives the sequence its type, and that type picks the Row overload with the two
        // extra columns.
        yield return ("combat", In(ItemSlot.RightHand).OfType<CombatItemData>().Select(Row).Prepend(heading + ",TwoHand,Reach"));
        // Chosen by type and not by slot, unlike the other tables.
        yield return ("ranged", items.OfType<RangedItemData>().Select(Row).Prepend(heading + ",Strength,Range,Reload,Move and fire,Close Combat"));
        yield return ("miscleft", In(ItemSlot.LeftHand).Select(Row).Prepend(heading));
        yield return ("items", In(ItemSlot.Pouch).Select(Row).Prepend(heading));

        IEnumerable<ItemData> In(ItemSlot slot) => items.Where(item => item.slot == slot);
    }

    static string Row(ItemData item)
    {
        // Numbers go out by index from 0 to StatLine.Count - 1, while the heading lists the sorted
        // names without None. Both must keep the same count and order, or the columns shift.
        var numbers = Enumerable.Range(0, StatLine.Count).Select(stat => item.GetStat((Characteristic)stat, Level));
        return $"{item.AssetName},{item.GetLocalisedName()},{item.cost},{item.fateCost},{item.weight},{string.Join(',', numbers)}";
    }

    static string Row(CombatItemData weapon) =>
        string.Create(CultureInfo.InvariantCulture, $"{Row((ItemData)weapon)},{YesNo(weapon.twoHanded)},{weapon.GetReach(Level)}");

    static string Row(RangedItemData missile)
    {
        // Running implies moving, so it gets the longer answer; every other rate counts as "no".
        string moving = missile.moveRate switch { MoveRate.Move => "yes", MoveRate.Run => "yes and sprint", _ => "no" };
        return $"{Row((ItemData)missile)},{missile.strength},{missile.GetAccuracy(Level)},{missile.reload},{moving},{YesNo(missile.closeCombat)}";
    }

    static string YesNo(bool value) => value ? "yes" : "no";
}
