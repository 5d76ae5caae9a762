namespace Korvessa;

/// <summary>What a button of the ring stands for, in the order of the buttons.</summary>
public enum RadialActions { Skip, Cancel, Move, Attack, Target, Shoot, Reload, Pouch, Magic, Retreat, Finish }

/// <summary>One choice on the ring around the active warrior.</summary>
/// <param name="Index">Which pouch, or which spell of the warrior.</param>
public sealed record RadialButton(LocalPlayer Side, RadialActions Action, int Index = -1, ItemData? Item = null, Spell? Spell = null)
{
    /// <summary>Items and spells have an icon of their own.</summary>
    public string Icon => Item?.icon ?? Spell?.icon ?? "";

    public bool IsOffered => Side.Buttons.Contains(this);

    /// <summary>Whether the first press only describes it: nobody spends a thing, or his place in the round, to learn what a coin is.</summary>
    public bool IsDescribed => Item != null || Spell != null || Waits;

    /// <summary>Whether it puts the turn off until everybody else has had one.</summary>
    public bool Waits => Action == RadialActions.Skip && Side.SkipDelays;

    public bool EndsTurn => Action == RadialActions.Finish || Action == RadialActions.Skip && !Waits;

    /// <summary>Whether a second press does what the first one has described. Not everything in a pouch can be used, nor every spell now.</summary>
    public bool CanBeUsed => (IsOffered || IsForNobody) && Item is null or ConsumableItemData;

    /// <summary>A spell that needs no target, while the player has picked one: to cast it is to let go of him.</summary>
    public bool IsForNobody => !IsOffered && Spell is { IsWaiting: true };

    public bool Heals => Spell is { Heals: true } || Item is ConsumableItemData thing && AbilityManager.Get(thing.ability) is { Heals: true };

    /// <summary>Does nothing when this is no longer offered.</summary>
    public void Press() => Side.Press(this);
}
