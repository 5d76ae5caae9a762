/*
 * Assembles a dwarf figurine in three separate steps, body, head and gear, on the dwarf build.
 * Body and Head each apply the dwarf colours themselves, so neither relies on the other having
 * run; Gear uses only fixed colours and Team(). One brass paint is shared by the three steps.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>As wide as high, and still under guarantee.</summary>
[Kind("dwarfs_mason")]
sealed class DwarfMason : Recipe
{
    public override Build Build => Builds.Dwarf;

    static readonly Paint mail = Metal("7B868C", 0.014f), brass = Metal("C09A50");

    public override void Body(Figurine it)
    {
        Folk.Dwarfs.Colours(it);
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
        it.PlumbLine();
    }

    public override void Head(Figurine it)
    {
        Folk.Dwarfs.Colours(it);
        People.heads["dwarf_1"](it);
        it.OnHead(Shape.Turned(8, new(0, 0.05f, 0.04f), new(0.035f, 0.05f, 0.04f)), brass, At(0, -0.24f, 0.112f));
    }

    public override void Gear(Figurine it)
    {
        it.Helmet(Metal("838B90"), nasal: true);
        // The band runs from height 0.2 to 0.245 and narrows from 0.158 to 0.152, so it has to be
        // refitted if the helmet changes size.
        it.OnHead(Shape.Loft(12, 0.05f, [new(0.2f, 0.158f, 0.164f), new(0.245f, 0.152f, 0.158f)]), brass);
        it.Crest(Team());
        it.Axe(0.62f, 1.15f, "959DA1", twoBlades: true);
        it.RoundShield(0.27f, Team(), quarters: Painted("D8CBA8"));
    }
}
