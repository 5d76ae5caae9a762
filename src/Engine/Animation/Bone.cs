namespace Korvessa.Engine;

/// <summary>The bones of every figure, in the order in which a mesh numbers them.</summary>
public enum Bone : byte
{
    /// <summary>The whole piece and the base it stands on.</summary>
    Body,
    Pelvis, Torso, Head,
    ArmR, ForeR, HandR,
    ArmL, ForeL, HandL,
    LegR, ShinR, FootR,
    LegL, ShinL, FootL,
    /// <summary>What the right fist holds: y runs along the weapon to its tip, z to its edge.</summary>
    Held,
    /// <summary>The same for the left fist.</summary>
    HeldL,
    /// <summary>What the left arm carries: z looks away from the arm.</summary>
    Shield,
    Cloak, Tail,
}
