namespace Korvessa;

/// <summary>What an item that works for the rest of the battle lets be seen on its warrior.</summary>
public sealed class ItemEffect
{
    readonly PlayedEffect active;

    ItemEffect(PlayedEffect active) => this.active = active;

    /// <summary>Shows how an item is used, and from now on that it works, as far as its warrior is seen at all.</summary>
    public static void Consume(ItemData item, Character warrior)
    {
        bool isSeen = warrior.IsSeen;
        if (item.usedEffect != "" && isSeen) Effects.Play(item.usedEffect, warrior.Host);
        if (item.usedSound != "" && warrior.Host.GetBelow<CharacterSound>() is { } source) Sounds.PlayOn(source, item.usedSound);
        if (item.activeEffect == "") return;
        var effect = new ItemEffect(Effects.Play(item.activeEffect, warrior.Host));
        warrior.usedItemEffects.Add(effect);
        if (!isSeen) effect.Hide();
    }

    public void Show() => Switch(true);

    public void Hide() => Switch(false);

    void Switch(bool on)
    {
        if (active.Exists()) active.Host.IsActive = on;
    }
}
