namespace Korvessa;

/// <summary>The places of <see cref="AnimatedCharacter.GetItemVisual"/>.</summary>
public enum ItemVisual { None, Left, Right }

/// <summary>Helmet, weapons and shield, and when they can be seen.</summary>
public sealed partial class AnimatedCharacter
{
    static readonly string[] weaponLayers = ["double_melee", "double_ranged", "long_sword", "polearm", "bow", "shield"];

    public SceneObject? GetItemVisual(ItemVisual hand) => itemVisuals[(int)hand];

    public SceneObject? GetParent(ItemSlot slot) => slot switch
    {
        ItemSlot.Head => headItem, ItemSlot.LeftHand => leftItem, ItemSlot.RightHand => rightItem, _ => null,
    };

    WeaponVisual? Weapon(ItemVisual hand) => GetItemVisual(hand)?.Get<WeaponVisual>();

    /// <summary>A thing whose model is on its way.</summary>
    readonly record struct Awaited(ItemSlot Slot, string Model, AssetLoadRequest? Load);

    /// <summary>Asks for the models of all that the warrior's record lets it hold and wear on its head.</summary>
    static List<Awaited> AskForItems(CharacterData data)
    {
        var things = new List<Awaited>();
        foreach (var slot in (ItemSlot[])[ItemSlot.RightHand, ItemSlot.LeftHand, ItemSlot.Head])
            if (data.FindItemInCache(data.items.GetSlotItem(slot)) is { } item && Ask(data, item, slot) is { } thing) things.Add(thing);
        return things;
    }

    /// <summary>Lets the same person hold and wear other things. The old ones stay until the others are there.</summary>
    public IEnumerator<Wait> ChangeItems(CharacterData data)
    {
        var things = AskForItems(data);
        foreach (var thing in things)
            if (thing.Load != null) yield return Wait.For(thing.Load);
        RemoveItems();
        yield return Wait.For(Dress(things));
    }

    IEnumerator<Wait> Dress(List<Awaited> things)
    {
        Array.Clear(itemVisuals);
        foreach (var thing in things) yield return Wait.For(Mount(thing));
        yield return Wait.Frame;
        foreach (var helmet in headItem.GetAll<HelmetVisual>())
        {
            if (hair != null) hair.IsActive = !helmet.hideHair;
            if (head != null) head.IsActive = !helmet.closed;
        }
        HoldItems();
    }

    static Awaited? Ask(CharacterData data, ItemData item, ItemSlot slot)
    {
        string theme = data.items.GetSlotItemTheme(slot);
        if (ForceFish && slot == ItemSlot.RightHand && theme == SlotData.NoTheme && ValidFishType(item.type)) theme = "fish";
        string name = ModelOf(item, data, theme);
        return name == "" ? null : new(slot, name, LoadFigure(name));
    }

    IEnumerator<Wait> Mount(Awaited thing)
    {
        if (thing.Load != null) yield return Wait.For(thing.Load);
        if ((Carved(thing.Load, thing.Model) ?? PlainThingFor(thing.Slot)) is not { } figure) yield break;
        var model = ItemModel.Of(figure);
        if (GetParent(model.slot) is not { } parent) yield break;
        var part = Wear(figure, parent);
        part.Add(model);
        WeaponEffect.AddTo(part, figure);
        if (HandOf(thing.Slot) is not ItemVisual.None and var hand) itemVisuals[(int)hand] = part;
    }

    static Figure? PlainThingFor(ItemSlot slot) =>
        slot switch { ItemSlot.RightHand => Figure.PlainStick, ItemSlot.LeftHand => Figure.PlainStickLeft, _ => null };

    static ItemVisual HandOf(ItemSlot slot) =>
        slot switch { ItemSlot.LeftHand => ItemVisual.Left, ItemSlot.RightHand => ItemVisual.Right, _ => ItemVisual.None };

    /// <summary>Puts another thing into a hand, or nothing; its model is there as soon as it is loaded.</summary>
    public RunningTask SwapItemVisual(CharacterData data, ItemSlot slot, ItemData? item)
    {
        RemoveItemVisual(slot);
        return Start(Swap());

        IEnumerator<Wait> Swap()
        {
            if (item != null && Ask(data, item, slot) is { } thing) yield return Wait.For(Mount(thing));
            HoldItems(); // it may have hidden what the other hand holds
        }
    }

    /// <summary>Takes off what a slot shows. The other hand's things stay, even where both hang in the same place.</summary>
    public void RemoveItemVisual(ItemSlot slot)
    {
        if (slot == ItemSlot.Head)
            foreach (var part in headItem.Children) part.Destroy();
        var hand = HandOf(slot);
        GetItemVisual(hand)?.Destroy();
        itemVisuals[(int)hand] = null;
    }

    /// <summary>Takes everything off, before the warrior is dressed anew.</summary>
    public void RemoveItems()
    {
        foreach (var slot in (ItemSlot[])[ItemSlot.Head, ItemSlot.LeftHand, ItemSlot.RightHand]) RemoveItemVisual(slot);
        foreach (var part in new[] { head, hair })
            if (part != null) part.IsActive = true;
    }

    /// <summary>Gives the hands what they carry at rest, and the body the posture that goes with it.</summary>
    void HoldItems()
    {
        SceneObject? right = GetItemVisual(ItemVisual.Right), left = GetItemVisual(ItemVisual.Left);
        var (ofRight, ofLeft) = (Weapon(ItemVisual.Right), Weapon(ItemVisual.Left));
        if (right != null) right.IsActive = ofLeft is not { priority: true };
        if (left != null) left.IsActive = true;
        body.secondGrip = ofLeft?.grip ?? ofRight?.grip;
        SetWeaponAnimLayer(right is { IsActive: true } && ofRight is { layer: not "" } ? ofRight : ofLeft);
        refreshVisuals = false;
    }

    void SetWeaponAnimLayer(WeaponVisual? weapon)
    {
        foreach (string layer in weaponLayers) animator.Weigh(layer, 0);
        if (weapon is { layer: not "" }) animator.Weigh(weapon.layer, weapon.layerWeight);
    }

    /// <param name="refresh">Gives the hands their things back when the warrior stands idle again.</param>
    public void SetItemVisibility(bool visible, bool refresh)
    {
        foreach (var part in itemVisuals)
            if (part != null) part.IsActive = visible;
        body.secondGrip = null;
        refreshVisuals |= refresh;
    }

    /// <summary>Those of the weapon that strikes or shoots now.</summary>
    IEnumerable<WeaponEffect> WeaponEffects => inUse.Exists() ? inUse.GetAll<WeaponEffect>() : [];

    /// <summary>Ends what an attack has shown.</summary>
    void HideEffects()
    {
        foreach (var effect in WeaponEffects) effect.Hide();
        inUse = null;
    }

    public void ResetItemVisibility()
    {
        if (refreshVisuals) HoldItems();
    }

    /// <summary>A blow with what the right hand holds, or with the bare hand.</summary>
    public void PlayAttackAnimation()
    {
        var (right, left) = (Weapon(ItemVisual.Right), Weapon(ItemVisual.Left));
        if (right != null) right.Host.IsActive = true;
        if (left is { priority: true }) left.Host.IsActive = false;
        Strike(right);
    }

    /// <summary>A shot with what the left hand holds.</summary>
    public void PlayRangedAttackAnimation(Vector3 target)
    {
        var (right, left) = (Weapon(ItemVisual.Right), Weapon(ItemVisual.Left));
        if (left != null) left.Host.IsActive = true;
        if (left is { priorityDuringAttack: true } && right != null) right.Host.IsActive = false;
        if (left?.Host.Get<BulletEffect>() is { } shot) shot.target = target;
        Strike(left);
    }

    void Strike(WeaponVisual? weapon)
    {
        body.secondGrip = weapon?.grip;
        refreshVisuals = true;
        inUse = weapon?.Host;
        foreach (var effect in WeaponEffects) effect.Reset();
        // Whoever has no weapon, or one that knows no attack, must still come to an end: others wait for it.
        SetTrigger(weapon?.GetAttackAnimation() is { Length: > 0 } attack ? attack : "attack unarmed");
    }
}
