/*
 * Builds the stand and the bare or clothed limbs of a Figurine. Shapes hang from their joint at 0
 * down to minus the bone's length, and most reach a little past the joint so that no gap opens
 * when it bends. Lengths come from the build, thickness from its limbs factor. On finds a left
 * bone by adding the distance from ArmR to ArmL, so the Bone values need that same distance for
 * every pair it is used on.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class Limbs
{
    /// <summary>The bone of the same name on the given side.</summary>
    public static Bone On(this Bone right, int side) => side > 0 ? right : right + (Bone.ArmL - Bone.ArmR);

    /// <summary>The sloping rim in the side's colour, with earth and stone chips on top.</summary>
    public static void Base(this Figurine it)
    {
        float radius = it.build.baseRadius;
        // Without variation the side's colour is the same all round the rim.
        it.Add(Bone.Body, Shape.Turned(20, new(0, radius), new(0.045f, radius), new(0.105f, 0.86f * radius)), Team() with { Variation = 0 });
        // The earth starts at 0.09, below the rim's top at 0.105, so no slit shows between them.
        it.Add(Bone.Body, Shape.Turned(20, new(0.09f, 0.84f * radius), new(0.115f, 0.82f * radius)),
            new Paint(Color.Hex("4B4239"), Finish.Plaster, 0.013f));
        string[] stones = ["6E6A60", "5F656C", "5A5F66"];
        for (int i = 0; i < 9; i++)
        {
            // A turn of 2.4 radians per stone, close to the golden angle, never lines them up, and
            // the square root spreads them evenly over the area instead of crowding the middle.
            // They lie from 0.15 to 0.6 of the radius.
            float angle = i * 2.4f, out_ = MathF.Sqrt((i + 0.5f) / 9) * 0.62f * radius;
            var (sin, cos) = MathF.SinCos(angle);
            // The stones are centred at 0.118, just above the earth's top at 0.115, so about half
            // of each one is buried.
            it.Add(Bone.Body, Shape.Box(new Vector3(0.19f, 0.034f, 0.16f), 0.9f, 0.88f),
                new Paint(Color.Hex(stones[i % 3]).Toned(0.86f), Finish.Stone, 0.02f, 0.08f),
                TurnY(40 * i) * At(cos * out_, 0.118f, sin * out_));
        }
    }

    /// <summary>Teeth all round the base: a foe is a foe in any light, and to eyes that see no red.</summary>
    public static void FoeRim(this Figurine it)
    {
        const int teeth = 12;
        // Half of a tooth's width: it fills 66 percent of its twelfth of the circle. With a radius
        // of 0.5 a tooth is about 0.17 wide in a space of 0.26.
        float radius = it.build.baseRadius, half = MathF.PI * radius / teeth * 0.66f;
        // They stand up from the rim, for around it lies the ring that shows the warrior's health.
        for (int i = 0; i < teeth; i++)
            it.Add(Bone.Body, Shape.Prism(0.06f, new(-half, 0), new(half, 0), new(0, 0.17f)), Team() with { Variation = 0 },
                TurnX(38) * At(0, 0.03f, 0.92f * radius) * TurnY(360f / teeth * (i + 0.5f)));
    }

    public static void Legs(this Figurine it, Paint thigh, Paint shin)
    {
        var b = it.build;
        float k = b.limbs;
        // The thigh runs 0.02 * k past the knee, and the shin begins 0.04 above it; the overlap
        // keeps the knee closed.
        it.AddPair(Bone.LegR, Shape.Loft(8, 0.2f,
        [
            new(-b.thigh - 0.02f * k, 0.072f * k, 0.078f * k, 0, 0.005f), new(-b.thigh * 0.5f, 0.098f * k, 0.10f * k),
            new(0.03f, 0.108f * k, 0.112f * k), new(0.09f, 0.08f * k, 0.09f * k),
        ]), thigh);
        it.AddPair(Bone.ShinR, Shape.Loft(8, 0.2f,
        [
            new(-b.shin - 0.01f, 0.06f * k, 0.065f * k, 0, 0.005f), new(-b.shin * 0.55f, 0.078f * k, 0.086f * k, 0, -0.012f * k),
            new(0, 0.07f * k, 0.078f * k), new(0.04f, 0.055f * k, 0.06f * k),
        ]), shin);
    }

    public static void Boots(this Figurine it, Paint leather, bool cuffs = true)
    {
        var b = it.build;
        float k = b.limbs, length = b.footLength, width = b.footWidth;
        // The sole is shifted forwards by 0.22 of the foot's length, so the heel reaches 0.28
        // behind the ankle and the toes 0.72 in front. The upper profiles move back over the ankle
        // to meet the shin.
        it.AddPair(Bone.FootR, Shape.Loft(8, 0.75f,
        [
            new(-b.footHeight, 0.52f * width, 0.50f * length, 0, 0.22f * length),
            new(-b.footHeight * 0.55f, 0.52f * width, 0.49f * length, 0, 0.22f * length),
            new(-b.footHeight * 0.05f, 0.42f * width, 0.30f * length, 0, 0.06f * length),
            new(b.footHeight * 0.35f, 0.36f * width, 0.20f * length),
        ]), leather);
        // The cuff belongs to the shin bone, not the foot, and is wider than the shin from Legs,
        // so it lies round it just under the knee.
        if (cuffs)
            it.AddPair(Bone.ShinR, Shape.Loft(8, 0.2f,
            [
                new(-b.shin * 0.30f, 0.085f * k, 0.092f * k, 0, -0.008f), new(-b.shin * 0.08f, 0.102f * k, 0.11f * k),
                new(-b.shin * 0.05f, 0.085f * k, 0.09f * k),
            ]), leather);
    }

    public static void Arms(this Figurine it, Paint sleeve, Paint fore, float puff = 0)
    {
        var b = it.build;
        float k = b.limbs, upper = b.upperArm;
        // Puff swells the sleeve in full at 0.3 of the upper arm and by half in the profiles on
        // either side. Elbow and shoulder top ignore it, so the neighbours still fit: a puff of
        // 0.04 widens 0.078 to 0.118.
        it.AddPair(Bone.ArmR, Shape.Loft(8, 0.1f,
        [
            new(-upper - 0.01f, 0.056f * k, 0.06f * k), new(-upper * 0.72f, (0.064f + puff / 2) * k, (0.068f + puff / 2) * k),
            new(-upper * 0.3f, (0.078f + puff) * k, (0.082f + puff) * k, 0.005f), new(0.03f, (0.088f + puff / 2) * k, (0.092f + puff / 2) * k),
            new(0.085f * k, 0.045f * k, 0.05f * k, -0.01f),
        ]), sleeve);
        it.AddPair(Bone.ForeR, Shape.Loft(8, 0.15f,
        [
            new(-b.foreArm, 0.044f * k, 0.05f * k), new(-b.foreArm * 0.45f, 0.064f * k, 0.068f * k),
            new(0.02f, 0.06f * k, 0.064f * k), new(0.045f * k, 0.04f * k, 0.045f * k),
        ]), fore);
    }

    /// <summary>A fist with a thumb, closed on whatever the figure holds.</summary>
    public static void Hands(this Figurine it, Paint skin)
    {
        float size = it.build.hand;
        // Every measure is a share of the hand's size, so the fist keeps its proportions, and the
        // top profile reaches up into the wrist.
        it.AddPair(Bone.HandR, Shape.Loft(8, 0.6f,
        [
            new(-size * 0.98f, size * 0.26f, size * 0.36f, 0, size * 0.06f), new(-size * 0.55f, size * 0.34f, size * 0.46f, 0, size * 0.05f),
            new(-size * 0.08f, size * 0.28f, size * 0.36f), new(size * 0.12f, size * 0.2f, size * 0.24f),
        ]), skin);
        // The thumb is added through AddPair like the fist, with its offset given for the right
        // hand.
        it.AddPair(Bone.HandR, Shape.Box(new Vector3(size * 0.26f, size * 0.5f, size * 0.26f), 0.8f, 0.8f), skin,
            TurnX(-25) * At(-size * 0.2f, -size * 0.45f, size * 0.42f));
    }

    /// <summary>The turned-up end of a glove or sleeve.</summary>
    public static void Cuffs(this Figurine it, Paint paint, float wide = 1)
    {
        var b = it.build;
        // A larger wide thickens the cuff but does not lengthen it; it covers the forearm from
        // 0.58 to 0.98 of its length.
        float k = b.limbs * wide;
        it.AddPair(Bone.ForeR, Shape.Loft(8, 0.15f,
        [
            new(-b.foreArm * 0.98f, 0.062f * k, 0.066f * k), new(-b.foreArm * 0.62f, 0.082f * k, 0.086f * k),
            new(-b.foreArm * 0.58f, 0.066f * k, 0.07f * k),
        ]), paint);
    }

    public static void ShoulderPlates(this Figurine it, Paint paint)
    {
        var b = it.build;
        float k = b.limbs;
        // The plates are 0.108 to 0.12 wide over the upper arm, where a plain sleeve has 0.078 to
        // 0.088. That leaves about 0.03 of room: a puffier sleeve shows through.
        it.AddPair(Bone.ArmR, Shape.Loft(8, 0.2f,
        [
            new(-b.upperArm * 0.38f, 0.108f * k, 0.118f * k, 0.012f), new(-0.01f, 0.12f * k, 0.13f * k, 0.005f),
            new(0.07f * k, 0.085f * k, 0.10f * k, -0.01f), new(0.10f * k, 0.03f * k, 0.04f * k, -0.02f),
        ]), paint);
    }
}
