using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What the sisters take in hand. None of it was made to hurt anybody, which surprises people.</summary>
static class WardArms
{
    /// <summary>Held low, so that its head is above hers.</summary>
    public static void WardHammer(this Figurine it, float length = 1.12f, float big = 0.95f) =>
        it.Hammer(length, big, "A9AFB2", "C09A50", spike: false, below: 0.22f);

    /// <summary>For doors, fractures and difficult patients.</summary>
    public static void LongHammer(this Figurine it)
    {
        it.Hammer(1.06f, 1.35f, "A9AFB2", "C09A50", below: 0.9f);
        it.stance = "polearm";
    }

    public static void Bedpan(this Figurine it)
    {
        var front = TurnX(90) * Grown(0.92f, 1.1f, 1);
        it.stance = it.stance == "" ? "shield" : it.stance;
        it.Add(Bone.Shield, Shape.Turned(16, new(-0.05f, 0.2f), new(0.02f, 0.25f), new(0.03f, 0.275f), new(0.045f, 0.27f), new(0.046f, 0.2f)),
            Metal("D8DCDA", 0.014f), front);
        it.Add(Bone.Shield, Shape.Turned(14, new(0.03f, 0.19f), new(0.05f, 0.18f)), Team(), front);
        it.Add(Bone.Shield, Shape.Box(new Vector3(0.08f, 0.2f, 0.04f), 0.8f), Metal("C4CAC8"), At(0, 0.36f, 0));
    }

    /// <summary>The same bell in the other hand, which leaves one free for whoever comes.</summary>
    public static void RingersBell(this Figurine it)
    {
        it.fist = Bone.HeldL;
        it.SmallBell();
        it.fist = Bone.Held;
    }

    /// <summary>Everybody in the ward knows what it means. Almost everybody lies down.</summary>
    public static void SmallBell(this Figurine it)
    {
        it.Hold(Shape.Turned(6, new(-0.06f, 0.022f), new(0.1f, 0.02f)), Painted("5A3A24"));
        it.Hold(Shape.Turned(10, new(0.1f, 0.03f), new(0.14f, 0.05f), new(0.22f, 0.07f), new(0.26f, 0.1f)), Metal("D9B45A"));
        it.Hold(Shape.Ball(5, 2, new(0.024f)), Metal(Iron), At(0, 0.27f, 0));
    }
}
