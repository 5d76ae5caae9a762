using static Korvessa.Content.Paints;
using static Korvessa.Content.Places;

namespace Korvessa.Content;

/// <summary>As wide as high, and still under guarantee.</summary>
[Kind("dwarfs_mason")]
sealed class DwarfMason : Recipe
{
    public override Build Build => Builds.Dwarf;

    public override void Carve(Figurine it)
    {
        Paint mail = Metal("7B868C", 0.014f), beard = Painted("B4602C"), brass = Metal("C09A50");
        (it.firstColor, it.secondColor) = ("8A5A35", "5A4636");
        it.Base();
        it.Legs(Painted("4E4238"), Second());
        it.Boots(Painted(DarkLeather));
        it.Hips(Painted("55483C"), Painted("3A2618"), brass);
        it.Skirt(mail, 0.21f, 0.045f, hem: brass);
        it.Trunk(mail, waist: 1.12f, belly: 0.03f);
        it.Arms(mail, First());
        it.ShoulderPlates(Metal("878F94"));
        it.Cuffs(Painted("5A3D28"));
        it.Hands(Painted("D09A72"));
        it.Face(Painted("D09A72"), Painted("A8552A"), jaw: 1.1f, nose: 1.45f);
        it.Beard(beard, 0.36f, wide: 1.15f);
        it.OnHead(Shape.Turned(8, new(0, 0.05f, 0.04f), new(0.035f, 0.05f, 0.04f)), brass, At(0, -0.24f, 0.112f));
        it.Helmet(Metal("838B90"), nasal: true);
        it.OnHead(Shape.Loft(12, 0.05f, [new(0.2f, 0.158f, 0.164f), new(0.245f, 0.152f, 0.158f)]), brass);
        it.Crest(Team());
        it.Axe(0.62f, 1.15f, "959DA1", twoBlades: true);
        it.RoundShield(0.27f, Team(), quarters: Painted("D8CBA8"));
    }
}
