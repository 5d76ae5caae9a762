namespace Korvessa;

/// <summary>Changes what a warrior of a warband carries. Whatever it puts down goes back to the stash. Its items have to be loaded.</summary>
public sealed class Outfit(WarbandData warband, CharacterData warrior)
{
    /// <summary>Why the warrior can't have the thing, if it can't.</summary>
    public EquipReason WhyNot(ItemData item)
    {
        if (Equipment.GetItemManifest()?.GetEntry(item.AssetName) is not { } entry) return EquipReason.Unsolveable;
        bool isAlone = item.requiredWarrior != ""
            && !warband.characters.Exists(other => !other.dead && item.requiredWarrior.Contains(other.ActiveTemplate, StringComparison.Ordinal));
        if (isAlone) return EquipReason.Required;
        warrior.CanEquip(entry, out var reason);
        return reason;
    }

    /// <summary>Whether the place can be changed at all: some things have grown on, and a two-hander that has leaves no hand free.</summary>
    public bool IsFree(SlotData place) => MayGo(place) && !(OtherHand(place) is { } other && !MayGo(other) && IsTwoHanded(Worn(other)));

    /// <summary>Whether the thing can take the place: a two-hander needs both hands.</summary>
    public bool Fits(SlotData place, ItemData item) => IsFree(place) && (!IsTwoHanded(item) || OtherHand(place) is not { } other || MayGo(other));

    /// <summary>Whether the other hand would have to let go of something.</summary>
    public bool EmptiesOtherHand(SlotData place, ItemData item) => InTheWay(place, item) != null;

    public void PutDown(SlotData place)
    {
        if (!place.IsEmpty) warband.AddItem(place.item, place.themeName);
        place.Clear();
    }

    /// <summary>The warrior takes the thing, which is the caller's to take out of the stash or to buy.</summary>
    public void Take(SlotData place, ItemData item, string theme)
    {
        if (!Fits(place, item)) throw new InvalidOperationException($"{warrior.GetName()} has no hand free for {item.AssetName}");
        if (InTheWay(place, item) is { } other) PutDown(other);
        PutDown(place);
        (place.item, place.themeName) = (item.AssetName, theme);
    }

    /// <summary>The warrior as it would be with the thing; neither it nor the stash changes.</summary>
    public CharacterData With(SlotData place, ItemData item, string theme)
    {
        var copy = warrior.Copy();
        var places = warrior.items.All().ToList();
        SlotData InCopy(SlotData own) => copy.items.All().ElementAt(places.IndexOf(own));
        if (InTheWay(place, item) is { } other) InCopy(other).Clear();
        var taken = InCopy(place);
        (taken.item, taken.themeName) = (item.AssetName, theme);
        return copy;
    }

    /// <summary>The same from the stash.</summary>
    /// <returns>False if the stash has none.</returns>
    public bool TakeFromStash(SlotData place, ItemData item, string theme)
    {
        bool isThere = theme == SlotData.NoTheme ? warband.GetItemCount(item.AssetName) > 0 : warband.GetThemeStashItem(item.AssetName, theme) != null;
        if (!isThere) return false;
        warband.RemoveItem(item.AssetName, theme);
        Take(place, item, theme);
        return true;
    }

    /// <summary>The other hand, if it has to let go.</summary>
    SlotData? InTheWay(SlotData place, ItemData item) =>
        OtherHand(place) is { IsEmpty: false } other && (IsTwoHanded(item) || IsTwoHanded(Worn(other))) ? other : null;

    SlotData? OtherHand(SlotData place) => place.slotType switch
    {
        ItemSlot.LeftHand => warrior.items.slots.Find(other => other.slotType == ItemSlot.RightHand),
        ItemSlot.RightHand => warrior.items.slots.Find(other => other.slotType == ItemSlot.LeftHand),
        _ => null,
    };

    static bool MayGo(SlotData place) => place.IsEmpty || Equipment.GetItemManifest()?.GetEntry(place.item) is not { removable: false };

    ItemData? Worn(SlotData place) => warrior.FindItemInCache(place.item);

    static bool IsTwoHanded(ItemData? item) => item is CombatItemData { twoHanded: true };
}
