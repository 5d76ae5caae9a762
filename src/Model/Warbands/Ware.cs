namespace Korvessa;

/// <summary>One thing in one look, as the camp lists it. What the warband has of it and what the dealer offers is asked anew each time.</summary>
public sealed record Ware(WarbandData Warband, ItemManifestEntry Item, string Theme)
{
    public string Name => Item.name;

    /// <summary>With its look, if it has one of its own.</summary>
    public string FullName => (DefinitionOrNull?.GetLocalisedName() ?? Name) + (IsThemed ? $" ({Looks.NameOf(Theme)})" : "");

    public bool IsThemed => Theme != SlotData.NoTheme;

    public int Owned => IsThemed
        ? Warband.themeStash.Count(entry => entry.name == Name && entry.themeName == Theme)
        : Warband.GetItemCount(Name);

    public ShopItemData? Offer
    {
        get
        {
            foreach (var offer in Warband.ShopContents) // a list of wares asks for many each frame, so it costs no memory
                if (offer.name == Name && offer.themeName == Theme) return offer;
            return null;
        }
    }

    /// <summary>What the dealer pays: half of what it is worth, whatever he would ask for it.</summary>
    public int SalePrice => (int)MathF.Round(Item.cost / 2f);

    /// <summary>All that is known of it, once <see cref="LoadAll"/> has been there.</summary>
    public ItemData Definition => DefinitionOrNull ?? throw new InvalidOperationException($"{Name} was not loaded");

    public ItemData? DefinitionOrNull => Equipment.GetItemDataAsync(Name)?.Asset;

    /// <summary>First what has a look of its own, then the rest of the stash, then what only the dealer has.</summary>
    /// <param name="slot">Only what is worn there.</param>
    public static List<Ware> All(WarbandData warband, ItemSlot? slot = null)
    {
        var owned = warband.themeStash.Select(entry => (entry.name, entry.themeName))
            .Concat(warband.stash.Select(entry => (entry.name, themeName: SlotData.NoTheme)));
        return [.. from thing in owned.Concat(warband.ShopContents.Select(offer => (offer.name, offer.themeName))).Distinct()
                   let item = Equipment.GetItemManifest()?.GetEntry(thing.name)
                   where item != null && (slot == null || item.slot == slot)
                   select new Ware(warband, item, thing.themeName)];
    }

    /// <summary>Loads the definitions of all wares, so that nobody has to wait for one later.</summary>
    public static IEnumerator<Wait> LoadAll(WarbandData warband)
    {
        foreach (var request in All(warband).Select(ware => Equipment.GetItemDataAsync(ware.Name)).ToList())
            if (request is { IsDone: false }) yield return Wait.For(request);
    }

    /// <summary>The warband gets it, and the dealer has one less; whoever calls has taken the fate or the gold.</summary>
    public void Deliver()
    {
        if (Offer is not { } offer) throw new InvalidOperationException($"the dealer has no {Name} ({Theme}) any more");
        Warband.ShopContents.Remove(offer);
        Warband.AddItem(Name, Theme);
    }

    /// <returns>False if the warband has none.</returns>
    public bool Sell()
    {
        if (Owned == 0) return false;
        Warband.RemoveItem(Name, Theme);
        Warband.gold += SalePrice;
        return true;
    }
}
