/*
 * Keeps a warrior's things in three lists of places, each place holding an item's name and its
 * look. The body's places are found by slot type, pouches and pets by index, and All joins the
 * lists for searches by item. Emptying a place leaves it in its list, so positions stay the same.
 * Complete restores missing places in loaded data; until then a missing place reads as empty and
 * setting it does nothing.
 */
namespace Korvessa;

public enum ItemSlot { Head, Armour, LeftHand, RightHand, Pouch, Pet }

/// <summary>What a warrior carries: four places on the body, four pouches and a pet.</summary>
public class EquipmentData
{
    public const int POUCH_COUNT = 4, PET_COUNT = 1;
    static readonly ItemSlot[] bodySlots = [ItemSlot.Head, ItemSlot.Armour, ItemSlot.LeftHand, ItemSlot.RightHand];

    public List<SlotData> slots = [.. bodySlots.Select(slot => new SlotData(slot))];
    public List<SlotData> pouches = [.. Enumerable.Range(0, POUCH_COUNT).Select(_ => new SlotData(ItemSlot.Pouch))];
    public List<SlotData> pets = [.. Enumerable.Range(0, PET_COUNT).Select(_ => new SlotData(ItemSlot.Pet))];

    public string GetSlotItem(ItemSlot slot) => Find(slot)?.item ?? "";

    public string GetSlotItemTheme(ItemSlot slot) => Find(slot)?.themeName ?? SlotData.NoTheme;

    /// <summary>
    /// Writes to each place of this type, while reading takes the first one, so what was set is
    /// what is read. A type that isn't on the body, such as Pouch, matches nothing.
    /// </summary>
    public void SetSlotItem(ItemSlot slot, string item)
    {
        foreach (var place in slots)
            if (place.slotType == slot) place.item = item;
    }

    public void SetSlotItemTheme(ItemSlot slot, string theme)
    {
        foreach (var place in slots)
            if (place.slotType == slot) place.themeName = theme;
    }

    /// <summary>
    /// An index past the end gives the same answer as an empty pouch, but a negative one throws.
    /// </summary>
    public string GetPouchItem(int index) => index < pouches.Count ? pouches[index].item : "";

    public string GetPetItem(int index) => index < pets.Count ? pets[index].item : "";

    public void SetPouchItem(int index, string item)
    {
        if (index < pouches.Count) pouches[index].item = item;
    }

    public void SetPetItem(int index, string item)
    {
        if (index < pets.Count) pets[index].item = item;
    }

    public bool HasItem(string item) => FindItem(item) != null;

    /// <summary>
    /// Of two places with the same item the earlier in All's order wins, so the body comes before
    /// the pouches. The place itself is returned, so changing it changes the warrior's equipment.
    /// </summary>
    public SlotData? FindItem(string item)
    {
        foreach (var place in All())
            if (place.item == item) return place;
        return null;
    }

    /// <summary>Every place in the order body, pouches, pet.</summary>
    public IEnumerable<SlotData> All() => slots.Concat(pouches).Concat(pets);

    public static EquipmentData Copy(EquipmentData data)
    {
        var copy = new EquipmentData();
        CopyList(data.slots, copy.slots);
        CopyList(data.pouches, copy.pouches);
        CopyList(data.pets, copy.pets);
        return copy;
    }

    /// <summary>
    /// Pairs the places by index and leaves the target's slot types alone, so the body's places
    /// have to stand in the order of bodySlots. Places beyond the shorter list aren't copied.
    /// </summary>
    static void CopyList(List<SlotData> from, List<SlotData> to)
    {
        for (int i = 0; i < Math.Min(from.Count, to.Count); i++)
        {
            to[i].item = from[i].item;
            to[i].themeName = from[i].themeName;
        }
    }

    SlotData? Find(ItemSlot slot)
    {
        foreach (var place in slots)
            if (place.slotType == slot) return place;
        return null;
    }

    /// <summary>Adds the places, and names the plain look, that a file, a server or another player left out.</summary>
    internal void Complete()
    {
        // A missing place goes in at its rank in bodySlots, because copying pairs by index. With
        // only Head and RightHand there, Armour goes in at 1 and LeftHand at 2, which gives the
        // full order.
        for (int i = 0; i < bodySlots.Length; i++)
            if (Find(bodySlots[i]) == null) slots.Insert(Math.Min(i, slots.Count), new SlotData(bodySlots[i]));
        while (pouches.Count < POUCH_COUNT) pouches.Add(new SlotData(ItemSlot.Pouch));
        while (pets.Count < PET_COUNT) pets.Add(new SlotData(ItemSlot.Pet));
        // A place read without its type would count as Head, the enum's first value, so the list
        // it stands in decides.
        foreach (var place in pouches) place.slotType = ItemSlot.Pouch;
        foreach (var place in pets) place.slotType = ItemSlot.Pet;
        foreach (var place in All())
            if (place.themeName == "") place.themeName = SlotData.NoTheme;
    }
}

public class SlotData
{
    public const string NoTheme = "default";

    public ItemSlot slotType;
    public string item = "";
    public string themeName = NoTheme;

    public SlotData() { }

    public SlotData(ItemSlot slotType, string item = "", string themeName = NoTheme) =>
        (this.slotType, this.item, this.themeName) = (slotType, item, themeName);

    public bool IsEmpty => string.IsNullOrEmpty(item);

    internal void Clear() => (item, themeName) = ("", NoTheme);
}
