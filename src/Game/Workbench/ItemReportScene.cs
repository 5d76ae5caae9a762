/*
 * Writes one text file with a block of indented lines for each item. Work has LoadItems fill a
 * list, then joins what Tell returns for each item. Tell gathers its text in one builder, which
 * its local functions Line and Shots share, so the order of the calls is the order in the file.
 */
using System.Globalization;
using System.Text;

namespace Korvessa;

/// <summary>All that is known of every item, to be read.</summary>
[Kind("item_report")]
public sealed class ItemReportScene : WorkScene
{
    public override string Help => "writes all that is known of every item into item_info.txt";

    protected override IEnumerator<Wait> Work()
    {
        List<ItemData> items = [];
        // LoadItems fills the list while it is waited for; reading it earlier would give too few
        // items.
        yield return Wait.For(LoadItems(items));
        Write("item_info.txt", string.Concat(items.Select(Tell)));
    }

    public static string Tell(ItemData item)
    {
        var text = new StringBuilder();
        Line($"Name: {Localisation.GetString("t.item.name." + item.AssetName)}");
        Line($"\tItemType: {item.type}");
        Line($"\tSlot: {item.slot}");
        Line($"\tCost: {item.cost} GC");
        Line($"\tFateCost: {item.fateCost} Fate");
        Line($"\tRarity Base: {item.rarity}%");
        foreach (var faction in item.factionRarities) Line($"\tRarity {faction.warband}: {faction.rarityOverride}%");
        Line($"\tWeight: {item.weight}");
        // The ranged test comes first, so a ranged item gets the lines of Shots and never those of
        // the combat branch.
        if (item is RangedItemData missile) Shots(missile);
        else if (item is CombatItemData weapon)
        {
            Line($"\tTwoHanded: {weapon.twoHanded}");
            Line($"\tReach: {weapon.reach}");
        }
        if (item.stats.Count > 0) Line($"\tStats:");
        foreach (var stat in item.stats)
        {
            // Defence on anything but armour is labelled as the enemy's: a weapon's entry reads
            // "Enemy Defence:", an armour's "Defence:".
            bool isTheirs = stat.stat == Characteristic.Defence && item is not ArmourItemData;
            Line($"\t\t{(isTheirs ? "Enemy " : "")}{stat.stat}:");
            Line($"\t\t\tBase: {stat.baseValue}");
            Line($"\t\t\tMaster: {stat.masterValue}");
        }
        if (item.info.Count > 0) Line($"\tInfo:");
        foreach (string line in item.Info) Line($"\t\t{line}");
        // An empty line parts this item from the next, as Work joins the blocks without a
        // separator.
        Line($"");
        return text.ToString();

        // Taking a FormattableString puts off the formatting until the culture is chosen here.
        // With a plain string parameter the numbers would already be formatted in the machine's
        // culture, and 0.5 could become "0,5".
        void Line(FormattableString line) => text.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');

        void Shots(RangedItemData missile)
        {
            Line($"\tNoisy: {missile.noisy}");
            Line($"\tStrength: {missile.strength}");
            Line($"\tMoveRate: {missile.moveRate}");
            Line($"\tAccuracy:");
            Line($"\t\tBase: {missile.baseAccuracy}");
            Line($"\t\tMaster: {missile.masterAccuracy}");
            Line($"\tRequires Reload: {missile.reload}");
            Line($"\tAmmo: {missile.ammo}");
            Line($"\tShots:");
            Line($"\t\tBase: {missile.shots}");
            Line($"\t\tMaster: {missile.masterShots}");
            Line($"\tCloseCombat: {missile.closeCombat}");
        }
    }
}
