/*
 * Builds the captain in one Carve: colours and stride are set before Base, then come the long coat
 * and its fittings, the head with its tall hat, and the cloak and sword last. The coat paint is
 * kept in one variable because skirt, trunk and both parts of the arms must match.
 */
using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

/// <summary>Somebody must have done it.</summary>
[Kind("witchhunters_captain")]
sealed class WitchhunterCaptain : Recipe
{
    public override void Carve(Figurine it)
    {
        Paint coat = First(), grey = Painted("8F8A80"), brass = Metal("C09A50");
        (it.firstColor, it.secondColor) = (Umber, "6E5540");
        it.stride = 0.75f;
        it.Base();
        it.Legs(Painted("3A3A3C"), Painted("2E2620"));
        it.Boots(Painted("2E2620"));
        it.Hips(Painted("3F3A36"), Painted("7A5A3A"), brass);
        it.Skirt(coat, 0.50f, 0.13f, hem: Second());
        it.Trunk(coat);
        it.Strap(Painted("9A7448"), behind: false);
        // Three buttons at heights 0.09, 0.18 and 0.27. Each sits 0.006 further forward than the
        // one below, from 0.157 to 0.169.
        for (int i = 0; i < 3; i++)
            it.Add(Bone.Torso, Shape.Ball(6, 2, new(0.017f)), brass, At(-0.045f, 0.09f + 0.09f * i, 0.157f + 0.006f * i));
        it.Warrant();
        it.Arms(coat, coat);
        it.Cuffs(Second(), wide: 1.05f);
        it.Hands(Painted("6A4A30"));
        it.Cape(Second(0.85f));
        it.Collar(First(0.85f), height: 0.05f, width: 0.14f, flare: 1.3f);
        it.Face(Painted("C79C7C"), grey, jaw: 1.05f, nose: 1.2f);
        it.Hair(grey, down: 0.12f);
        it.Moustache(grey);
        it.Goatee(grey);
        it.BrimHat(Painted("2C2622"), Team(), crown: 0.30f, brim: 0.25f, tilt: -3, narrowing: 0.8f);
        it.OnHead(Shape.Box(0.06f, 0.06f, 0.02f), brass, At(0, 0.285f, 0.145f));
        // No collar on the cloak, since Cape and Collar have already dressed the neck.
        it.Cloak(Painted("3B2F28"), Painted("7A2F27"), 0.88f, wide: 0.95f, collar: false);
        it.Sword(0.88f, "9DA4A8", "8C6A3A", width: 0.036f);
    }
}
