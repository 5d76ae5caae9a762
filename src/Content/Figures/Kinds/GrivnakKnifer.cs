/*
 * Makes the knifer in one Carve on the hunched build: Grivnak lays down the creature first, then
 * shawl, curved sword and quartered shield are added in fixed colours.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>One of the crowd. Found the knife, found the shield.</summary>
[Kind("grivnak_knifer")]
sealed class GrivnakKnifer : Recipe
{
    public override Build Build => Builds.Hunched;

    public override void Carve(Figurine it)
    {
        it.Grivnak("66574A");
        it.Shawl(Painted("6E4A30"));
        it.Sword(0.56f, "A39C86", "6A5A3A", width: 0.045f, curved: true);
        it.RoundShield(0.2f, Painted("7A6A4A"), quarters: Painted("5A4C36"), metal: Metal("5A5E60"));
    }
}
