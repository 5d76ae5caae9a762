/*
 * Builds the marksman in one Carve, clothes first, then head, crossbow and a quiver from a helper
 * of its own. The hood goes on before the face, which is made without ears, and the helmet is
 * enlarged to 1.16.
 */
using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

/// <summary>Shoots, reloads, complains.</summary>
[Kind("vandmark_marksman")]
sealed class VandmarkMarksman : Recipe
{
    public override void Carve(Figurine it)
    {
        it.Vandmark();
        it.Base();
        it.Legs(Painted("5B4A38"), Painted("6A5340"));
        it.Boots(Painted("3E2E22"));
        it.Hips(Painted("8B7A5A"), Painted("3E2E22"), Metal(Brass));
        it.Skirt(Painted("A08C66"), 0.26f, 0.06f);
        it.Trunk(Painted("AD9870"), waist: 1.06f);
        it.Quilting(Painted("7C6A4A"));
        it.Arms(First(), Painted("AD9870"), puff: 0.03f);
        it.Slashes(Second(1));
        it.Cuffs(Painted(Leather));
        it.Hands(Painted("C99B76"));
        it.Hood(Team(0.9f), deep: 0, tight: 0.92f);
        it.Face(Painted("C99B76"), Painted("2E2018"), ears: false);
        it.Helmet(Metal("8C9397"), rim: 0.055f, big: 1.16f);
        it.Crossbow();
        Quiver(it);
    }

    static void Quiver(Figurine it)
    {
        var at = TurnZ(-12) * At(0.2f, 0.02f, 0.02f);
        it.Add(Bone.Pelvis, Shape.Loft(7, 0.3f, [new(-0.22f, 0.05f, 0.06f), new(0.06f, 0.065f, 0.075f)]), Painted("5A3D28"), at);
        // Each bolt is placed inside the quiver first and then moved by the quiver's own
        // placement. They step from 0.035 to -0.031 across, alternating between -0.02 and 0.02 in
        // depth.
        for (int i = 0; i < 4; i++)
            it.Add(Bone.Pelvis, Shape.Box(0.022f, 0.1f, 0.022f), Painted("D9CDAA"), At(0.035f - 0.022f * i, 0.1f, i % 2 * 0.04f - 0.02f) * at);
    }
}
