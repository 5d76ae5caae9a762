namespace Korvessa.Engine;

/// <summary>The lengths of one kind of body. Any pose fits any build.</summary>
public record struct Build
{
    public const int Bones = (int)Bone.Tail + 1;

    public float thigh, shin, footHeight, footLength, footWidth;
    /// <summary>From the middle to a hip and to a shoulder.</summary>
    public float hip, shoulder;
    public float pelvisHeight, torsoHeight, upperArm, foreArm, hand;
    public float neck, neckForward;
    /// <summary>1 is a human's; heads and hats are carved for that and grow with it.</summary>
    public float headSize;
    /// <summary>Degrees by which the back is bent in every pose.</summary>
    public float stoop;
    /// <summary>Thickness of limbs and depth of the trunk, 1 being a plain human's.</summary>
    public float limbs, depth;
    public float baseRadius, baseHeight;
    /// <summary>The share of a leg's swing that the clothes allow: a long robe hides small steps.</summary>
    public float stride;
    /// <summary>Size of the finished piece.</summary>
    public float scale;
    /// <summary>Above 0: walks on its hands too.</summary>
    public int fourLegged;
}
