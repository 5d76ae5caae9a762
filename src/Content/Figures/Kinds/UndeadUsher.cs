/*
 * Makes the usher in one Carve. Both figurine colours are set before any part is added; then come
 * base, skeleton and apron, and last the helmet, bell, sword and shield.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Shows visitors out.</summary>
[Kind("undead_usher")]
sealed class UndeadUsher : Recipe
{
    public override void Carve(Figurine it)
    {
        (it.firstColor, it.secondColor) = ("6E4A3A", OldBone);
        it.Base();
        it.Skeleton();
        it.Apron(First(), 0.17f, 0.36f, tilt: -3, outwards: -0.05f);
        it.Helmet(Painted("7A5A42"), rim: 0.01f);
        it.ServiceBell();
        it.Sword(0.8f, "94765A", "5E4A38", width: 0.048f);
        it.RoundShield(0.27f, Team(0.8f), quarters: First(), metal: Metal("6E5A48"));
    }
}
