/*
 * Builds the halberdier in one Carve: Vandmark and Base first, then clothes, breastplate and
 * sleeves, then the head, and the halberd last. Of the parts added here, only the collar takes
 * Team().
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Hits from the second row, and is polite about it.</summary>
[Kind("vandmark_halberdier")]
sealed class VandmarkHalberdier : Recipe
{
    public override void Carve(Figurine it)
    {
        // Breastplate and helmet share this steel. The skin has no such variable: hands and face
        // repeat the same colour, and must be changed together.
        Paint steel = Metal("8A9298");
        it.Vandmark();
        it.Base();
        it.Legs(First(0.9f), Painted("C6B998"));
        it.Boots(Painted(Leather), cuffs: false);
        it.Hips(First(0.9f), Painted("4A2E20"), Metal(Brass));
        it.Skirt(Second(1), 0.24f, 0.06f);
        it.Trunk(Second(1));
        it.Breastplate(steel);
        it.Arms(Second(1), First(), puff: 0.04f);
        it.Slashes(First());
        it.Cuffs(Painted(Leather));
        it.Hands(Painted("B98560"));
        it.Collar(Team(), height: 0.07f, flare: 1.25f);
        it.Face(Painted("B98560"), Painted("6B4226"), jaw: 1.06f);
        it.Moustache(Painted("6B4226"));
        it.Helmet(steel, rim: 0.065f, big: 1.08f);
        it.BeltLantern();
        it.Halberd(1.05f);
    }
}
