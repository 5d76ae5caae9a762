using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class DwarfDress
{
    /// <summary>Nothing is upright until this says so.</summary>
    public static void PlumbLine(this Figurine it)
    {
        var at = At(0.2f, -0.02f, 0.13f);
        it.Add(Bone.Pelvis, Shape.Turned(4, new(-0.13f, 0.005f), new(0.04f, 0.005f)), Painted("D9CDAA", 0.003f), at);
        it.Add(Bone.Pelvis, Shape.Turned(6, new(-0.2f, 0.004f), new(-0.15f, 0.026f), new(-0.12f, 0.02f)), Metal(Brass), at);
    }

    public static void MasonSuit(this Figurine it)
    {
        Paint mail = Metal("7B868C", 0.014f), brass = Metal("C09A50");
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

    public static void MasonHelmet(this Figurine it)
    {
        it.OnHead(Shape.Turned(8, new(0, 0.05f, 0.04f), new(0.035f, 0.05f, 0.04f)), Metal("C09A50"), At(0, -0.24f, 0.112f));
        it.Helmet(Metal("838B90"), nasal: true);
        it.OnHead(Shape.Loft(12, 0.05f, [new(0.2f, 0.158f, 0.164f), new(0.245f, 0.152f, 0.158f)]), Metal("C09A50"));
        it.Crest(Team());
    }
}
