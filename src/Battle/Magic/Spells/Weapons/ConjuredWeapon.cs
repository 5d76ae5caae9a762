namespace Korvessa;

/// <summary>A weapon that is there as long as a spell says so. Below it, its holder keeps what he had.</summary>
public sealed class ConjuredWeapon
{
    ItemData? item;
    Character? holder;
    /// <summary>It takes both hands, so what shoots with both is put away.</summary>
    bool freesHands;

    /// <summary>Without its item nobody can call it.</summary>
    public bool Exists => item != null;

    public IEnumerator<Wait> Load(string id)
    {
        if (Equipment.GetItemDataAsync(id) is not { } request)
        {
            Log.Error("failed to load item visual: " + id);
            yield break;
        }
        yield return Wait.For(request);
        item = request.Asset;
    }

    public void Give(Character warrior, bool freesHands = false)
    {
        if (item == null) return;
        (holder, this.freesHands) = (warrior, freesHands && warrior.GetSlotRangeItem(ItemSlot.LeftHand) is { twoHanded: true });
        warrior.LendItem(this, item.slot, item);
        if (this.freesHands) warrior.LendItem(this, ItemSlot.LeftHand, null);
    }

    /// <summary>Answers what would be if a warrior held it.</summary>
    public int Try(Character warrior, Func<int> question) => item == null ? question() : warrior.Holding(item, question);

    public void TakeBack()
    {
        if (holder == null || item == null) return;
        holder.TakeBackItems(this);
        if (item.slot == ItemSlot.LeftHand) holder.Reload();
        else if (freesHands) holder.ShowItem(ItemSlot.LeftHand);
        holder.ShowItem(item.slot);
        holder = null;
    }

    /// <summary>Lets it be seen in a hand, even if that holds something else for the rules.</summary>
    /// <returns>Until it can be seen.</returns>
    public Wait Show(Character warrior)
    {
        if (freesHands) warrior.ShowItem(ItemSlot.LeftHand);
        return item != null ? warrior.ShowItem(item.slot, item) : Wait.Frame;
    }
}
