/*
 * Builds the captain in one Carve, from the ground up: Vandmark and Base first, then legs, trunk,
 * armour and arms, the head with its hat, and finally cloak, lantern and sword. Only the sleeve
 * slashes take Team() here.
 */
using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

/// <summary>Steady, a little vain about the hat.</summary>
[Kind("vandmark_captain")]
sealed class VandmarkCaptain : Recipe
{
    public override void Carve(Figurine it)
    {
        // Face, hair, moustache and goatee share this one hair paint, so a change of colour here
        // reaches all four and they cannot drift apart.
        Paint hair = Painted("4A2E1E"), steel = Metal("8E979D");
        it.Vandmark();
        it.Base();
        it.Legs(Second(1), Painted(Leather));
        it.Boots(Painted(Leather));
        it.Hips(Second(1), Painted("4A2E20"), Metal(Brass));
        it.Skirt(First(), 0.20f, 0.05f);
        it.Trunk(First());
        it.Breastplate(steel);
        it.Arms(First(), Painted("7A2F27"), puff: 0.035f);
        it.Slashes(Team());
        it.Cuffs(Painted(Leather));
        it.Hands(Painted(Skin));
        it.Collar(Painted("E2D8C0"), flare: 1.2f);
        it.Face(Painted(Skin), hair);
        it.Hair(hair, down: 0.15f);
        it.Moustache(hair);
        it.Goatee(hair);
        it.BrimHat(Second(0.66f), Metal(Brass), crown: 0.15f, brim: 0.265f, tilt: -7, narrowing: 0.9f);
        it.Feather("E9DFC6", "C0472F", 0.42f);
        it.Cloak(Painted("27586A"), Painted("6E2A22"), 0.92f, border: Ochre);
        it.BeltLantern();
        it.Sword(0.92f, "A3AAAE", "C09A50");
    }
}
