namespace Korvessa;

public partial class CharacterData
{
    /// <summary>Loads what the warrior carries and can do. Run it again whenever either has changed.</summary>
    public IEnumerator<Wait> RefreshAttributes() => Refresh(RefreshAbilities);

    /// <summary>The same for who can't spare a frame: it waits only for items that nobody has asked for yet.</summary>
    public IEnumerator<Wait> RefreshAtOnce() => Refresh(LoadAbilitiesAtOnce);

    IEnumerator<Wait> Refresh(Func<IEnumerator<Wait>> refreshAbilities)
    {
        while (refreshing) yield return Wait.Frame; // what changed meanwhile counts too
        refreshing = true;
        try
        {
            yield return Wait.For(RefreshItems());
            yield return Wait.For(refreshAbilities());
        }
        finally { refreshing = false; } // whoever stops this task must not lock the warrior
    }

    public IEnumerator<Wait> RefreshItems()
    {
        toAdd.Clear();
        existing.Clear();
        QueryItemSlots(items.slots, items.slots.Count);
        QueryItemSlots(items.pouches, items.pouches.Count);
        QueryItemSlots(items.pets, items.pets.Count);
        itemCache = [.. existing.Select(FindItemInCache).OfType<ItemData>()]; // one for each place: two equal books help twice

        // The list is copied, for clearing the warrior's attributes meanwhile empties it.
        foreach (string item in toAdd.ToArray()) yield return Wait.For(LoadItem(item));
        if (items.GetSlotItem(ItemSlot.RightHand) == "" && Kind is { } template)
            yield return Wait.For(LoadItem(template.unarmedItem));
    }

    IEnumerator<Wait> LoadItem(string item)
    {
        var request = Equipment.GetItemDataAsync(item);
        if (request is { IsDone: false }) yield return Wait.For(request);
        if (request?.Asset is { } loaded) itemCache.Add(loaded);
        else Log.Error($"[RefreshItems] failed to load item: {item} for {name}");
    }

    public void QueryItemSlots(List<SlotData> places, int count)
    {
        foreach (var place in places.Take(count))
            if (!place.IsEmpty) (FindItemInCache(place.item) == null ? toAdd : existing).Add(place.item);
    }

    public IEnumerator<Wait> RefreshAbilities()
    {
        LoadAbilities();
        yield return Wait.Frame;
    }

    IEnumerator<Wait> LoadAbilitiesAtOnce()
    {
        LoadAbilities();
        yield break;
    }

    void LoadAbilities()
    {
        toAdd.Clear();
        existing.Clear();
        abilityCache.Clear();
        abilityCache.AddRange(GetAbilities().Concat(Kind?.abilities ?? []).Select(AbilityData.Find).OfType<AbilityData>());
    }

    public void ClearAttributes()
    {
        toAdd.Clear();
        existing.Clear();
        abilityCache.Clear();
        itemCache.Clear();
    }
}
