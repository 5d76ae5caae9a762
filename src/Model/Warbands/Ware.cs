namespace Korvessa;

/// <summary>One thing in one look, as the shop lists it: what the warband has of it, what the dealer offers, or both.</summary>
public sealed record Ware(ItemManifestEntry Item, string Theme, int Owned, ShopItemData? Offer)
{
    public string Name => Item.name;

    public bool IsThemed => Theme != SlotData.NoTheme;

    /// <summary>What the dealer pays: half of what it is worth, whatever he would ask for it.</summary>
    public int SalePrice => (int)MathF.Round(Item.cost / 2f);

    /// <summary>First what has a look of its own, then the rest of the stash, then what only the dealer has.</summary>
    /// <param name="slot">Only what is worn there.</param>
    public static List<Ware> All(WarbandData warband, ItemSlot? slot = null)
    {
        var owned = warband.themeStash.Select(entry => (entry.name, entry.themeName))
            .Concat(warband.stash.Select(entry => (entry.name, themeName: SlotData.NoTheme)));
        return [.. from thing in owned.Concat(warband.ShopContents.Select(offer => (offer.name, offer.themeName))).Distinct()
                   let item = Equipment.GetItemManifest()?.GetEntry(thing.name)
                   where item != null && (slot == null || item.slot == slot)
                   select Of(warband, item, thing.themeName)];
    }

    public static Ware Of(WarbandData warband, ItemManifestEntry item, string theme) => new(item, theme,
        theme == SlotData.NoTheme ? warband.GetItemCount(item.name) : warband.themeStash.Count(entry => entry.name == item.name && entry.themeName == theme),
        warband.ShopContents.Find(offer => offer.name == item.name && offer.themeName == theme));

    /// <summary>The warband gets it, and the dealer has one less; whoever calls has taken the fate or the gold.</summary>
    public void Deliver(WarbandData warband)
    {
        if (Offer == null || !warband.ShopContents.Remove(Offer)) throw new InvalidOperationException($"the dealer has no {Name} ({Theme}) any more");
        warband.AddItem(Name, Theme);
    }

    /// <returns>False if the warband has none.</returns>
    public bool Sell(WarbandData warband)
    {
        if (Of(warband, Item, Theme).Owned == 0) return false;
        warband.RemoveItem(Name, Theme);
        warband.gold += SalePrice;
        return true;
    }
}
