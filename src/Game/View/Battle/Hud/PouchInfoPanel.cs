namespace Korvessa;

/// <summary>Describes an item of the pouch or a spell before it is used.</summary>
public sealed class PouchInfoPanel : Component
{
    Action? closed;

    public ItemData? Item { get; private set; }

    public Spell? Spell { get; private set; }

    public void ShowItem(int index, ItemData item, Action onClose) => Show(item, null, onClose);

    public void ShowSpell(int index, Spell spell, Action onClose) => Show(null, spell, onClose);

    void Show(ItemData? item, Spell? spell, Action onClose)
    {
        Close();
        (Item, Spell, closed) = (item, spell, onClose);
    }

    public void Close()
    {
        var callback = closed;
        (Item, Spell, closed) = (null, null, null);
        callback?.Invoke();
    }
}
