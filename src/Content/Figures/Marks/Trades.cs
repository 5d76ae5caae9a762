/*
 * Builds the loads of builders from simple shapes and fastens them to a Figurine, each with its
 * paint and matrix. PartList gathers public static extension methods on Figurine by reflection, so
 * RangingRods is asked for as ranging_rods: a new name changes what content must write, and two
 * carvers of one name make its dictionary throw. The methods share no state. Matrix products act
 * from left to right, so a turn before a move spins a shape in place. Panniers adds to the torso
 * bone; the others go through Carry.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>What builders bring along, each to a different opinion. Worn on the back as <see cref="Burdens"/> are.</summary>
static class Trades
{
    /// <summary>All of the city, as it should be.</summary>
    public static void Drawings(this Figurine it)
    {
        for (int i = 0; i < 3; i++)
        {
            // The rolls lie at heights 0.16, -0.01 and 0.08, each 0.04 farther back than the last.
            // Dividing by 2f matters, since whole numbers would put the first two at one depth.
            var on = TurnZ(90 + 4 * (i - 1)) * At(0, 0.16f - 0.13f * (i % 2) - 0.04f * i, -0.08f - 0.08f * (i / 2f));
            it.Carry(Shape.Turned(9, new(-0.42f, 0.075f), new(0.42f, 0.075f)), Painted(i == 1 ? "DCCDA2" : "EFE6CC", 0.012f), on);
            it.Carry(Shape.Turned(8, new(-0.43f, 0.04f), new(0.43f, 0.04f)), Painted("A8986E"), on);
        }
        foreach (int side in Sides)
            it.Carry(Shape.Loft(8, 0.4f, [new(-0.025f, 0.14f, 0.17f), new(0.025f, 0.14f, 0.17f)]), Painted("4A2E1E"),
                TurnZ(90) * At(side * 0.2f, 0.06f, -0.12f));
    }

    /// <summary>Enough for a small wall, should one be needed.</summary>
    public static void Bricks(this Figurine it)
    {
        // Rows stand 0.094 apart and a brick is 0.082 high, which leaves a joint of 0.012. The
        // mortar block and the board are sized by hand for five rows, so another count needs new
        // boxes too.
        const int rows = 5;
        // The modulus below must match the number of clays. Row 0 takes 0, 1, 2 and row 1 takes 1,
        // 2, 0, so neighbours in a row and bricks of one column in adjoining rows differ.
        string[] clay = ["B0563A", "9A4630", "BE6C4C"];
        it.Belts(Painted(DarkLeather));
        it.Carry(Shape.Box(0.62f, 0.05f, 0.22f), Painted("8A6A42"), At(0, -0.25f, -0.13f));
        it.Carry(Shape.Box(0.56f, 0.44f, 0.13f), Painted("CDBFA4"), At(0, 0.01f, -0.13f));
        for (int row = 0; row < rows; row++)
            for (int brick = 0; brick < 3; brick++)
                it.Carry(Shape.Box(0.172f, 0.082f, 0.17f), new Paint(Color.Hex(clay[(row + brick) % 3]), Finish.Stone, 0.014f, 0.05f),
                    At(0.184f * (brick - 1) + (row % 2 == 0 ? 0.03f : -0.03f), -0.18f + 0.094f * row, -0.13f));
    }

    /// <summary>If it stops singing, somebody left a valve open.</summary>
    public static void Canary(this Figurine it)
    {
        const int bars = 8;
        var on = At(0, 0.02f, -0.23f);
        var brass = Metal("E0BC5E", 0.006f);
        it.Belts(Painted(DarkLeather));
        it.Carry(Shape.Turned(12, new(-0.26f, 0.19f), new(-0.2f, 0.19f)), Painted("7A5230"), on);
        for (int bar = 0; bar < bars; bar++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * bar / bars);
            // Each wire starts at -0.21, just under the top of the base at -0.2, so no gap shows.
            // All end in one point at 0.31, which the knob then covers.
            it.Carry(Shape.Tube(4, [new(0.17f * sin, -0.21f, 0.17f * cos), new(0.175f * sin, 0.08f, 0.175f * cos), new(0.1f * sin, 0.25f, 0.1f * cos),
                new(0, 0.31f, 0)], _ => 0.014f), brass, on);
        }
        it.Carry(Shape.Ball(7, 3, new(0.04f, 0.05f, 0.04f)), brass, At(0, 0.33f, 0) * on);
        it.Carry(Shape.Ball(8, 4, new(0.085f, 0.1f, 0.11f)), Painted("F2C52E", 0.016f), At(0, -0.05f, 0) * on);
        it.Carry(Shape.Ball(7, 3, new(0.06f)), Painted("F2C52E"), At(0, 0.06f, -0.06f) * on);
        it.Carry(Shape.Turned(4, new(0, 0.02f), new(0.05f, 0.003f)), Painted("D9682A"), TurnX(-90) * At(0, 0.055f, -0.11f) * on);
    }

    /// <summary>Two wheels that belong together, which is more than can be said of most people.</summary>
    public static void Cogs(this Figurine it)
    {
        // The centres lie 0.44 apart and the radii add up to 0.42, so the rims clear each other by
        // 0.02 while the teeth reach into one another. Change a radius and a centre must move with
        // it.
        Cog(0.27f, 12, "D0A048", At(-0.04f, -0.06f, -0.08f));
        Cog(0.15f, 8, "A9B1B6", At(0.3f, 0.22f, -0.08f));

        void Cog(float radius, int teeth, string metal, Matrix4x4 on)
        {
            it.Carry(Shape.Turned(2 * teeth, new(-0.03f, radius), new(0.035f, radius)), Metal(metal, 0.014f), TurnX(-90) * on);
            it.Carry(Shape.Turned(10, new(0, 0.62f * radius), new(0.045f, 0.6f * radius)), Painted("2E2A28"), TurnX(-90) * on);
            it.Carry(Shape.Turned(8, new(0, 0.26f * radius), new(0.085f, 0.22f * radius)), Metal(metal), TurnX(-90) * on);
            foreach (int spoke in new[] { 0, 60, 120 }) it.Carry(Shape.Box(0.2f * radius, 1.3f * radius, 0.05f), Metal(metal),
                TurnZ(spoke) * At(0, 0, -0.028f) * on);
            // Moved out to the rim first and turned after, a tooth travels round the hub; the
            // other way about, all would spin on one spot. Its width is about half its share of
            // the rim, 3.2 against 6.28 radii over the count.
            for (int tooth = 0; tooth < teeth; tooth++)
                it.Carry(Shape.Box(new Vector3(3.2f * radius / teeth, 0.07f, 0.06f), 0.7f), Metal(metal),
                    At(0, radius + 0.025f, 0) * TurnZ(360f * tooth / teeth) * on);
        }
    }

    /// <summary>Red and white, so that nobody can say that the wall was not where it should be.</summary>
    public static void RangingRods(this Figurine it)
    {
        const int stripes = 7;
        for (int rod = -1; rod <= 1; rod++)
        {
            var rings = new Ring[stripes + 1];
            for (int i = 0; i <= stripes; i++) rings[i] = new(-0.4f + 0.19f * i, 0.034f);
            var pole = Shape.Turned(6, rings);
            // Counts on Turned numbering its side faces ring by ring, six to a stripe. Face 7
            // gives 7 / 6 = 1 and keeps the pale paint, face 13 gives 2 and turns red. Seven
            // stripes make both ends red.
            for (int face = 0; face < 6 * stripes; face++) if (face / 6 % 2 == 0) pole.Tint(face, Color.Hex("C0392C"));
            it.Carry(pole, Painted("F0EADC", 0.008f), TurnZ(-17 * rod) * At(0.07f * rod, 0, -0.05f - 0.03f * Math.Abs(rod)));
        }
        var target = TurnX(-90) * At(0, -0.04f, -0.13f);
        it.Carry(Shape.Turned(14, new(-0.02f, 0.2f), new(0.02f, 0.2f)), Painted("F0EADC", 0.014f), target);
        // The sign goes on both coordinates, so the second quarter is the first turned half round,
        // not mirrored. The corner at 0.13 is about 0.185 times the sine of 45 degrees, which
        // keeps it on the arc.
        foreach (int side in Sides)
            it.Carry(Shape.Prism(0.02f, new(0, 0), new(side * 0.185f, 0), new(side * 0.13f, side * 0.13f), new(0, side * 0.185f)), Painted("26282C"),
                At(0, -0.04f, -0.155f));
    }

    /// <summary>All that somebody owns who left home with a letter of thanks.</summary>
    public static void Bindle(this Figurine it)
    {
        Vector3 foot = new(-0.3f, -0.36f, -0.06f), top = new(0.34f, 0.42f, -0.16f);
        it.Carry(Shape.Turned(6, new(-0.02f, 0.026f), new(Vector3.Distance(foot, top) + 0.12f, 0.022f)), Painted("8A6A42", 0.008f), From(foot, top));
        var on = At(top + new Vector3(0, -0.1f, -0.05f));
        it.Carry(Shape.Ball(10, 5, new(0.21f, 0.19f, 0.19f)), Painted("B8342E", 0.02f), on);
        for (int dot = 0; dot < 11; dot++)
        {
            // Heights fall from 0.8 to -0.8 while each dot turns 2.4 radians, about 137 degrees,
            // from the last. The root is the ball's width there: 0.6 at the ends, 1 in the middle.
            // Beyond -1 it is not a number, as a thirteenth dot at -1.12 would be.
            float up = 0.8f - 0.16f * dot, wide = MathF.Sqrt(1 - up * up);
            var (sin, cos) = MathF.SinCos(2.4f * dot);
            it.Carry(Shape.Ball(5, 2, new(0.036f)), Painted("F0EADC", 0.006f), At(0.2f * sin * wide, 0.185f * up, 0.18f * cos * wide) * on);
        }
        foreach (int ear in Sides) it.Carry(Shape.Turned(5, new(0, 0.03f), new(0.07f, 0.05f, 0.02f), new(0.16f, 0.01f)), Painted("B8342E"),
            TurnZ(ear * 55) * At(0, 0.17f, 0) * on);
    }

    /// <summary>A door. There was no house left to put it in.</summary>
    public static void IronDoor(this Figurine it)
    {
        var on = At(0, 0, -0.09f);
        it.Carry(Shape.Box(0.62f, 0.72f, 0.07f), Metal("4A5058", 0.02f), on);
        // Both bars lie at one depth, and the boss hides where they cross. At 40 degrees they pass
        // 0.24 to the side at a height of 0.29, so the corner rivets land on them.
        foreach (int side in Sides) it.Carry(Shape.Box(0.085f, 0.86f, 0.05f), Metal("B4BCC0", 0.014f), TurnZ(side * 40) * At(0, 0, -0.045f) * on);
        it.Carry(Shape.Turned(8, new(0, 0.11f), new(0.05f, 0.08f)), Metal("D0A048", 0.014f), TurnX(-90) * At(0, 0, -0.06f) * on);
        foreach (int across in Sides)
            foreach (int up in new[] { -1, 0, 1 })
                it.Carry(Shape.Ball(6, 2, new(0.036f)), Metal("B4BCC0"), At(0.26f * across, 0.29f * up, -0.04f) * on);
    }

    /// <summary>Upright, or it would spill. It is also full.</summary>
    public static void Brew(this Figurine it)
    {
        var on = At(0, -0.04f, -0.22f);
        it.Belts(Painted(DarkLeather));
        it.Carry(Shape.Turned(12, new(-0.3f, 0.17f), new(-0.12f, 0.225f), new(0.1f, 0.225f), new(0.26f, 0.18f)), Painted("A0703C", 0.018f), on);
        // Each radius is the barrel's own at that height and about 0.012 more: 0.188 at -0.24, so
        // 0.2. Give the barrel another belly and these must follow.
        foreach (var (hoop, wide) in new[] { (-0.24f, 0.2f), (-0.08f, 0.236f), (0.07f, 0.236f), (0.2f, 0.208f) })
            it.Carry(Shape.Turned(12, new(hoop - 0.02f, wide), new(hoop + 0.02f, wide)), Metal(Iron, 0.006f), on);
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(2.4f * i);
            // The first ball sits higher in the middle, the rest circle it at 0.12 to 0.144. Being
            // 0.1 in radius, they hang over the barrel's mouth of 0.18.
            float reach = i == 0 ? 0 : 0.12f + 0.012f * (i % 3);
            it.Carry(Shape.Ball(7, 3, new(0.1f, 0.085f, 0.1f)), Painted("F4EEDC", 0.02f),
                At(sin * reach, 0.29f + (i == 0 ? 0.07f : 0.02f * (i % 2)), cos * reach) * on);
        }
        it.Carry(Shape.Turned(6, new(0, 0.026f), new(0.13f, 0.034f)), Metal(Brass), TurnX(-100) * At(0, -0.16f, -0.2f) * on);
    }

    /// <summary>For an apprentice of ninety it is a promotion.</summary>
    public static void Ladder(this Figurine it)
    {
        var on = TurnZ(9) * At(0, 0.12f, -0.08f);
        foreach (int side in Sides) it.Carry(Shape.Box(0.055f, 1.5f, 0.05f), Painted("B08A50", 0.01f), At(side * 0.19f, 0, 0) * on);
        for (int rung = 0; rung < 6; rung++) it.Carry(Shape.Box(0.36f, 0.05f, 0.045f), Painted("C79C5A", 0.01f), At(0, 0.25f * rung - 0.62f, 0) * on);
    }

    /// <summary>For a beast: two panniers, a blanket in its side's colour, and a load that has seen the bottom of things.</summary>
    public static void Panniers(this Figurine it)
    {
        it.Add(Bone.Torso, Shape.Turned(12, new(0.06f, 0.145f, 0.15f, 0, 0.012f), new(0.36f, 0.155f, 0.17f, 0, 0.02f)), Team());
        foreach (int side in Sides)
        {
            it.Add(Bone.Torso, Shape.Box(new Vector3(0.14f, 0.27f, 0.24f), 1, 1.15f), Painted("8A6A42", 0.016f), At(side * 0.21f, 0.2f, 0.02f));
            // The step between stones equals their height, 0.075, so they rest on each other, each
            // turned 30 degrees more than the one below.
            for (int stone = 0; stone < 3; stone++)
                it.Add(Bone.Torso, Shape.Box(0.1f, 0.075f, 0.09f), new Paint(Color.Hex(stone == 1 ? "99917F" : "7C8288"), Finish.Stone, 0.02f, 0.06f),
                    TurnY(30 * stone) * At(side * 0.21f, 0.13f + 0.075f * stone, -0.12f));
        }
    }

    /// <summary>They go from here to there. In between nobody has dared to ask.</summary>
    public static void Pipes(this Figurine it)
    {
        Paint copper = Metal("E08A42", 0.014f), brass = Metal("E8C260", 0.01f);
        it.Carry(Shape.Tube(8, [new(-0.24f, -0.42f, -0.14f), new(-0.24f, 0.36f, -0.14f), new(-0.18f, 0.5f, -0.14f), new(-0.04f, 0.55f, -0.14f),
            new(0.1f, 0.5f, -0.14f), new(0.16f, 0.36f, -0.14f), new(0.16f, -0.08f, -0.14f), new(0.2f, -0.2f, -0.16f), new(0.36f, -0.24f, -0.18f)],
            _ => 0.085f), copper);
        // Collars keep to the straight uprights at -0.24 and 0.16, where a ring fits unturned. On
        // a bend it would need the pipe's slant too.
        foreach (var (x, y) in new[] { (-0.24f, -0.4f), (-0.24f, 0.02f), (-0.24f, 0.32f), (0.16f, 0.32f), (0.16f, 0) })
            it.Carry(Shape.Turned(9, new(-0.028f, 0.12f), new(0.028f, 0.12f)), brass, At(x, y, -0.14f));
        var valve = TurnX(10) * At(-0.04f, 0.1f, -0.27f);
        // At 0.4 long about -0.04, it reaches from -0.24 to 0.16, the middles of the two uprights.
        it.Carry(Shape.Turned(6, new(-0.2f, 0.05f), new(0.2f, 0.05f)), copper, TurnZ(90) * At(-0.04f, 0.1f, -0.14f));
        it.Carry(Attractions.Hoop(0.15f, 0.036f), Painted("C0342A", 0.01f), valve);
        foreach (int turn in Sides) it.Carry(Shape.Box(0.28f, 0.045f, 0.03f), Painted("C0342A", 0.01f), TurnZ(45 * turn) * valve);
    }
}
