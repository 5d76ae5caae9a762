using System.Runtime.CompilerServices;

namespace Korvessa.Engine;

/// <summary>
/// How a figure holds itself, in degrees, the same for every build. Limbs: x swings the free end forward, y lifts
/// it away from the body, z turns its front outwards. Trunk and head: x bends forward, y leans left, z turns left.
/// </summary>
public struct Pose
{
    /// <summary>What a pose can name besides the bones.</summary>
    public const int Level = Build.Bones, Shift = Build.Bones + 1, Parts = Build.Bones + 2;

    [InlineArray(Parts)]
    struct Turns
    {
        Vector3 first;
    }

    Turns turns;
    /// <summary>One bit for each part that was written; the others keep to 0, or to the pose below.</summary>
    public uint named;
    /// <summary>1 while the weapon points where the chest faces, whatever the fist does; 0 while it lies in the fist.</summary>
    public float levelled;

    public Vector3 this[Bone bone] => turns[(int)bone];

    public Vector3 this[int part]
    {
        readonly get => turns[part];
        set
        {
            turns[part] = value;
            named |= 1u << part;
            if (part == Level) levelled = 1;
        }
    }

    /// <summary>The way from one pose to another, eased at both ends.</summary>
    public static Pose Mix(in Pose from, in Pose to, float share)
    {
        if (share <= 0) return from;
        if (share >= 1) return to;
        share = Easing.Smooth(share);
        var mix = from;
        for (int part = 0; part < Parts; part++) mix.turns[part] = Exact.Between(from.turns[part], to.turns[part], share);
        mix.named |= to.named;
        mix.levelled = from.levelled + (to.levelled - from.levelled) * share;
        // A pose that does not level the weapon has no say in where it points.
        if (mix.levelled > 0)
            mix.turns[Level] = Exact.Between(from.turns[Level], to.turns[Level], to.levelled * share / mix.levelled);
        return mix;
    }

    /// <summary>This pose with the parts that another one names laid over it.</summary>
    public readonly Pose Under(in Pose over, float weight)
    {
        if (weight <= 0 || over.named == 0) return this;
        var result = this;
        for (int part = 0; part < Parts; part++)
            if ((over.named >> part & 1) != 0) result.turns[part] = Exact.Between(turns[part], over.turns[part], weight);
        if (over.levelled > 0 && levelled <= 0) result.turns[Level] = over.turns[Level];
        bool saysHowToHold = (over.named & (1u << Level | 1u << (int)Bone.Held)) != 0;
        if (saysHowToHold) result.levelled = levelled + (over.levelled - levelled) * weight;
        return result;
    }

    /// <summary>The same with left and right exchanged. Where a weapon points by itself stays as it is.</summary>
    public readonly Pose Mirrored()
    {
        var mirrored = new Pose { levelled = levelled };
        for (int part = 0; part < Parts; part++)
        {
            if ((named >> part & 1) == 0) continue;
            bool isLimb = part is >= (int)Bone.ArmR and <= (int)Bone.HeldL && part != (int)Bone.Shield;
            mirrored[OtherSide(part)] = isLimb ? turns[part] : turns[part] * new Vector3(1, -1, -1);
        }
        return mirrored;
    }

    static int OtherSide(int part) => (Bone)part switch
    {
        >= Bone.ArmR and < Bone.ArmL or >= Bone.LegR and < Bone.LegL => part + 3,
        >= Bone.ArmL and < Bone.LegR or >= Bone.LegL and < Bone.Held => part - 3,
        Bone.Held => (int)Bone.HeldL,
        Bone.HeldL => (int)Bone.Held,
        _ => part,
    };
}
