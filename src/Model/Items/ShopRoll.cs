namespace Korvessa;

/// <summary>
/// Draws what the shop has today. The draws come in a fixed order (the offer, its price, its themes), so that a
/// warband's seed always gives the same shop.
/// </summary>
public static class ShopRoll
{
    const int ThemeChance = 20;

    /// <summary>Replaces what the shop offers a warband.</summary>
    public static void Restock(WarbandData warband, GameRandom random, bool includeAll = false)
    {
        warband.ShopContents.Clear();
        if (Equipment.GetItemManifest() is not { } manifest) return;
        if ((warband.GetTemplate() ?? WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warband.type)) is not { } template) return;
        Fill(warband, template, manifest, includeAll, random);
        if (warband.ShopContents.Count == 0) Log.Warning($"the shop has nothing for {warband.name}");
    }

    /// <param name="includeAll">Offers everything that the warband could ever buy.</param>
    public static void Fill(WarbandData warband, WarbandTemplateData template, ItemManifest manifest, bool includeAll, GameRandom random)
    {
        int bonus = Ask(warband, Question.ItemRarity, template.rarity);
        var faction = WarbandTemplate.GetWarbandTypeFromString(warband.type);
        List<string> keys = [.. warband.characters.Select(warrior => warrior.ActiveTemplate).Prepend(warband.type).Distinct()];
        var offers = new List<ShopItemData>();
        foreach (var entry in manifest.entries)
        {
            if (!IsForWarband(entry, faction, template)) continue;
            int chance = bonus + entry.GetRarity(faction);
            if (!includeAll && !random.Chance(chance)) continue;
            int price = Ask(warband, Question.ItemCost, Inflate(entry, chance, warband.GetCharacterCount(), random));
            if (random.Chance(ThemeChance)) offers.AddRange(Themes(entry, keys));
            offers.Add(new ShopItemData { name = entry.name, cost = Math.Max(price, entry.cost / 2), fateCost = entry.fateCost });
        }
        warband.ShopContents.AddRange(offers.OrderByDescending(offer => offer.cost));
    }

    static int Ask(WarbandData warband, Question<int> question, int value)
    {
        foreach (var warrior in warband.characters)
            if (!warrior.dead) value = warrior.ApplyAbilities(question, value);
        return value;
    }

    static bool IsForWarband(ItemManifestEntry entry, WarbandType faction, WarbandTemplateData template) =>
        KnowsRace(entry, template)
        && ((entry.warbands & faction) != 0 || IncludesTemplate(entry, template))
        && !ReleaseChannel.Excludes(entry.excludeChannels);

    /// <summary>Whether the faction or its hired swords are of a race that the item is made for.</summary>
    public static bool KnowsRace(ItemManifestEntry entry, WarbandTemplateData template) =>
        string.IsNullOrEmpty(entry.requiredRace)
        || template.templates.Concat(template.hiredTemplates).Any(kind => entry.requiredRace.Contains(kind.race, StringComparison.Ordinal));

    /// <summary>Whether the item names a kind of warrior that the faction has.</summary>
    public static bool IncludesTemplate(ItemManifestEntry entry, WarbandTemplateData template) =>
        !string.IsNullOrEmpty(entry.includeTemplates) && template.All().Any(kind => entry.IncludesTemplate(kind.id));

    // The rarer the thing and the larger the warband, the more the dealer thinks that it can pay.
    static int Inflate(ItemManifestEntry entry, int chance, int warriors, GameRandom random)
    {
        int price = entry.cost;
        if (entry.type is "consumable" or "item") return price;
        for (int i = 0; i < warriors; i++)
            if (random.Chance(100 - chance)) price += (int)(price * 0.1f);
        return price;
    }

    static IEnumerable<ShopItemData> Themes(ItemManifestEntry entry, List<string> keys) =>
        from set in keys.Select(key => entry.GetVariantSet([key])).OfType<VariantSet>().Distinct()
        from theme in set.varients
        where theme.name is not (SlotData.NoTheme or "fish")
        select new ShopItemData { name = entry.name, themeName = theme.name, fateCost = theme.price };
}
