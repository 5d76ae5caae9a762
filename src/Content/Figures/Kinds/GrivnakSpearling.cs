/*
 * Makes the spearling in one Carve on the hunched build: the Grivnak call first, then shawl and
 * spear.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Reaches past a relative.</summary>
[Kind("grivnak_spearling")]
sealed class GrivnakSpearling : Recipe
{
    public override Build Build => Builds.Hunched;

    public override void Carve(Figurine it)
    {
        it.Grivnak(Fur);
        it.Shawl(Painted("4E5A4A"));
        it.Spear(1.0f, "A79F86");
    }
}
