using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class SisterDress
{
    public static void MatronHabit(this Figurine it)
    {
        Paint robe = First(), trim = Second(), steel = Metal("838B90"), brass = Metal("D0AA5C");
        it.stride = 0.4f;
        it.Base();
        it.Legs(robe, robe);
        it.Boots(Painted(Leather), cuffs: false);
        it.Hips(robe, Painted("5A3D28"), brass);
        it.Skirt(robe, 0.68f, 0.16f, folds: 9, hem: trim);
        it.Trunk(robe, waist: 0.96f);
        it.Add(Bone.Torso, Shape.Box(new Vector3(0.2f, 0.40f, 0.03f), 0.8f), Painted("7A5234"), TurnX(-3) * At(0, 0.17f, 0.155f));
        it.Apron(Painted("7A5234"), 0.27f, 0.50f, tilt: -14, outwards: 0.035f);
        foreach (int side in Sides)
            it.Apron(Team(), 0.045f, 0.42f - 0.05f * side, tilt: -15, outwards: 0.065f, aside: 0.05f * side);
        it.Arms(robe, robe, puff: 0.015f);
        it.ShoulderPlates(steel);
        it.Cuffs(steel);
        it.Hands(Painted("D8AC8A"));
        it.Cloak(Painted(Madder), Painted("5A1F1A"), 0.66f, wide: 0.85f, collar: false);
    }

    public static void MatronFace(this Figurine it) => it.Face(Painted("D8AC8A"), Third(), Features.Woman with { Brow = 12, Ears = false });

    public static void MatronVeil(this Figurine it)
    {
        it.Hood(First(1), deep: 0.01f);
        it.OnHead(Shape.Turned(14, new(0.235f, 0.146f, 0.166f, 0, 0.01f), new(0.272f, 0.138f, 0.156f, 0, 0.01f)), Second());
        it.OnHead(Shape.Ball(6, 2, new(0.022f)), Metal("D0AA5C"), At(0, 0.252f, 0.176f));
    }
}
