/*
 * Adds an orc's head and cleaver to a figurine as extension methods that a recipe can call
 * independently. Each places its shapes on a bone, mirroring paired parts by the sign of the side.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>The Travelling Fair: a small head between two boulders.</summary>
static class OrcDress
{
    public static void OrcHead(this Figurine it, Paint skin)
    {
        it.Face(skin, Painted("2A241C"), new() { Jaw = 1.3f, Nose = 1.2f, Glow = "E0B040", Ears = false });
        it.Underjaw(skin.Toned(0.92f));
        it.OnHead(Shape.Box(0.20f, 0.045f, 0.03f), Team(), At(0, 0.245f, 0.118f));
        foreach (int side in Sides)
        {
            // The lean of 8 degrees follows the side's sign, so both tusks tip outwards.
            it.OnHead(Shape.Turned(6, new(0, 0.021f), new(0.09f, 0.004f, 0.004f, 0, 0.015f)), Painted("E5DABB"),
                TurnZ(-side * 8) * At(side * 0.072f, 0.055f, 0.15f));
            // Face was told to leave the ears off because these replace them, turned 72 degrees
            // outwards until they lie almost flat.
            it.OnHead(Shape.Turned(4, new(0, 0.05f, 0.016f), new(0.15f, 0.008f, 0.005f, 0, -0.03f)), skin,
                TurnZ(-side * 72) * At(side * 0.12f, 0.18f, -0.02f));
        }
        it.OnHead(Shape.Turned(8, new(0.3f, 0.06f, 0.06f, 0, -0.03f), new(0.36f, 0.035f, 0.035f, 0, -0.04f), new(0.42f, 0.06f, 0.05f, 0, -0.08f)),
            Painted("241E1A"));
    }

    public static void Cleaver(this Figurine it)
    {
        it.Haft(0.2f, 0.5f, "4A3022", 0.036f);
        it.Add(Bone.Held, Shape.Prism(0.05f, new(-0.05f, 0), new(0.09f, 0), new(0.22f, 0.08f), new(0.27f, 0.62f), new(0.10f, 0.80f),
            new(-0.05f, 0.66f)),
            Metal("82898B", 0.022f), TurnY(-60) * At(0, 0.36f, 0));
    }
}
