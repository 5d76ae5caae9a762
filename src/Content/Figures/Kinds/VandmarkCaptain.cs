using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

/// <summary>Steady, a little vain about the hat.</summary>
[Kind("vandmark_captain")]
sealed class VandmarkCaptain : Recipe
{
    public override void Carve(Piece piece)
    {
        Paint hair = Painted("4A2E1E"), steel = Metal("8E979D");
        piece.Vandmark();
        piece.Base();
        piece.Legs(Second(1), Painted(Leather));
        piece.Boots(Painted(Leather));
        piece.Hips(Second(1), Painted("4A2E20"), Metal(Brass));
        piece.Skirt(First(), 0.20f, 0.05f);
        piece.Trunk(First());
        piece.Breastplate(steel);
        piece.Arms(First(), Painted("7A2F27"), puff: 0.035f);
        piece.Slashes(Team());
        piece.Cuffs(Painted(Leather));
        piece.Hands(Painted(Skin));
        piece.Collar(Painted("E2D8C0"), flare: 1.2f);
        piece.Face(Painted(Skin), hair);
        piece.Hair(hair, down: 0.15f);
        piece.Moustache(hair);
        piece.Goatee(hair);
        piece.BrimHat(Second(1), Metal(Brass), crown: 0.15f, brim: 0.265f, tilt: -7, narrowing: 0.9f);
        piece.Feather("E9DFC6", "C0472F", 0.42f);
        piece.Cloak(Painted("27586A"), Painted("6E2A22"), 0.92f);
        piece.BeltLantern();
        piece.Sword(0.92f, "A3AAAE", "C09A50");
    }
}
