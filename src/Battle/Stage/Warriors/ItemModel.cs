namespace Korvessa;

/// <summary>A carved thing on a warrior's model.</summary>
public class ItemModel(ItemSlot slot) : Component
{
    /// <summary>Where it hangs, whichever slot it was put into.</summary>
    public readonly ItemSlot slot = slot;

    /// <summary>The kind of model that a figure is, by what carries it.</summary>
    public static ItemModel Of(Figure figure)
    {
        var carriedBy = figure.near.corners.Length == 0 ? Bone.Held : (Bone)figure.near.corners[0].Bone;
        var slot = carriedBy switch { Bone.Head => ItemSlot.Head, Bone.Shield or Bone.HeldL or Bone.HandL => ItemSlot.LeftHand,
            _ => ItemSlot.RightHand };
        if (slot == ItemSlot.Head) return new HelmetVisual { closed = figure.covers.Contains("head"), hideHair = figure.covers.Contains("hair") };
        bool fillsBothHands = figure.covers.Contains("hand");
        return new WeaponVisual(slot)
        {
            animations = figure.attacks, layer = figure.stance, grip = figure.skeleton.secondGrip,
            priority = fillsBothHands, priorityDuringAttack = fillsBothHands,
        };
    }
}

/// <summary>How a weapon or shield is held and used.</summary>
public sealed class WeaponVisual(ItemSlot slot) : ItemModel(slot)
{
    /// <summary>The triggers of its attacks.</summary>
    public string[] animations = [];
    public string layer = "";
    public float layerWeight = 1;
    /// <summary>At rest it takes the place of what the right hand carries, and in a melee it makes way.</summary>
    public bool priority;
    /// <summary>While it shoots, the right hand carries nothing else.</summary>
    public bool priorityDuringAttack;
    /// <summary>Where the left hand takes hold, seen from the right one.</summary>
    public Vector3? grip;

    public string GetAttackAnimation() =>
        animations.Length == 0 ? "" : animations[AnimatedCharacter.GetRNG().Range(0, animations.Length)];
}

public sealed class HelmetVisual() : ItemModel(ItemSlot.Head)
{
    /// <summary>The head can't be seen.</summary>
    public bool closed;
    public bool hideHair = true;
}
