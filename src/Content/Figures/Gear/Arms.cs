/*
 * Builds hand weapons from a few simple shapes and notes on the figurine how they are used. Hold
 * fastens a part to the fist, while Strikes, Shoots and BothHands write the attacks, effects,
 * second grip and stance. Those settings are replaced, not added to, so the last call wins, and a
 * weapon built on another has to set its own afterwards. Axe, hammer, mace and halberd heads are
 * shaped round their own origin and then lifted by the matrix named on. In a product of matrices
 * the left one acts first.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Parts of weapons. A weapon stands upright with the fist at the origin and its edge towards z.</summary>
static class Arms
{
    /// <summary>Movements in which a weapon is used, one of which is drawn for each attack.</summary>
    public static readonly string[] Cuts = ["chop", "slash", "stab"], Blows = ["chop", "slash"], Sweeps = ["sweep", "chop"];

    /// <summary>
    /// Reads it.fist at the moment of the call, so a later change of fist counts only for parts
    /// added after it.
    /// </summary>
    public static void Hold(this Figurine it, Shape shape, Paint paint, Matrix4x4? place = null) => it.Add(it.fist, shape, paint, place);

    /// <summary>For close combat: one of these movements is drawn for each attack, and the weapon draws its way into the air.</summary>
    public static void Strikes(this Figurine it, params string[] attacks) => (it.attacks, it.effects) = (attacks, ["trail"]);

    /// <param name="missile">The effect that flies.</param>
    public static void Shoots(this Figurine it, string movement, string missile, params ReadOnlySpan<string> effects) =>
        (it.attacks, it.effects) = ([movement], [$"bullet {missile}", .. effects]);

    /// <summary>The left hand takes hold too, this far up or, if negative, down.</summary>
    public static void BothHands(this Figurine it, float at) => (it.secondGrip, it.stance) = (new(0, at, 0), "long_sword");

    /// <summary>Turned a little in the fist, so that from no side one sees only its edge.</summary>
    public static void Sword(this Figurine it, float length, string blade = "B7BCBE", string hilt = Brass, float width = 0.05f, float bend = 0,
        float guard = 0.25f, float grip = 0.14f)
    {
        var turned = TurnY(-14);
        it.Strikes(Cuts);
        // The rings climb only while length * 0.55 lies above 0.10, that is for a length over
        // about 0.18. Bend moves them aside by 0.2, 0.6 and then the whole of itself, which makes
        // a curve out of straight pieces. A bent blade swells to 1.25 of its width near the point,
        // where a straight one narrows to 0.8.
        it.Hold(Shape.Loft(4, 0,
        [
            new(0.10f, 1.15f * width, 0.026f), new(length * 0.55f, width, 0.022f, bend * 0.2f),
            new(length * 0.88f, width * (bend > 0 ? 1.25f : 0.8f), 0.016f, bend * 0.6f), new(length, 0.004f, 0.004f, bend),
        ], turn: 0), Metal(blade, 0.011f), turned);
        it.Hold(Shape.Box(guard, 0.04f, 0.045f), Metal(hilt), At(0, 0.09f, 0) * turned);
        it.Hold(Shape.Turned(6, new(0.02f - grip, 0.022f), new(0.08f, 0.024f)), Painted("4A2E22"));
        // The grip ends at 0.02 - grip. The ball is centred 0.02 below that with a radius of
        // 0.036, so it swallows the end.
        it.Hold(Shape.Ball(7, 3, new(0.036f)), Metal(hilt), At(0, -grip, 0));
    }

    public static void Dagger(this Figurine it, float length = 0.42f, string blade = "A9AFB2", string hilt = "6E5A48", float width = 0.036f)
    {
        it.Sword(length, blade, hilt, width, guard: 0.13f, grip: 0.11f);
        // Has to follow Sword, which has just set Cuts as the attacks.
        it.Strikes("stab", "cut");
    }

    /// <summary>
    /// Both lengths are positive and counted from the fist: 0.22 below and 0.8 above give a haft
    /// from -0.22 to 0.8.
    /// </summary>
    public static void Haft(this Figurine it, float below, float above, string wood = Ash, float radius = 0.024f) =>
        it.Hold(Shape.Turned(6, new(-below, radius), new(above, radius * 0.95f)), Painted(wood, 0.007f));

    /// <param name="big">1 for one hand.</param>
    public static void Axe(this Figurine it, float length, float big = 1, string steel = "A9AFB2", bool twoBlades = false, float beard = 0,
        float below = 0.22f)
    {
        it.Strikes(Blows);
        it.Haft(below, length);
        // Drawn flat with the edge towards x. Beard lowers only the two points at the lower corner
        // of the edge: with a beard of 0.1 and big at 1 they sink from -0.17 and -0.09 to -0.27
        // and -0.19.
        var blade = Shape.Prism(0.05f * big,
            new(-0.02f * big, -0.05f * big), new(0.06f * big, -0.055f * big), new(0.17f * big, (-0.17f - beard) * big),
                new(0.235f * big, (-0.09f - beard) * big),
            new(0.25f * big, 0.02f * big), new(0.23f * big, 0.12f * big), new(0.16f * big, 0.2f * big), new(0.06f * big, 0.065f * big),
                new(-0.02f * big, 0.06f * big));
        var on = At(0, length - 0.1f * big, 0);
        // The turn by -90 brings the outline's x round to z, where the edge belongs. It comes
        // before the lift to the top of the haft.
        it.Hold(blade, Metal(steel, 0.014f), TurnY(-90) * on);
        // Turned the other way, the same outline faces backwards; an axe with one blade gets a
        // small block there instead.
        if (twoBlades) it.Hold(blade, Metal(steel, 0.014f), TurnY(90) * on);
        else it.Hold(Shape.Box(0.05f * big, 0.08f * big, 0.1f * big), Metal(steel), At(0, 0, -0.06f * big) * on);
    }

    public static void Hammer(this Figurine it, float length, float big = 1, string steel = "A9AFB2", string trim = "C09A50", bool spike = true,
        float below = 0.3f)
    {
        it.Strikes(Blows);
        it.Haft(below, length, "5A4030", 0.026f);
        var on = At(0, length - 0.02f, 0);
        it.Hold(Shape.Box(0.17f * big, 0.17f * big, 0.36f * big), Metal(steel, 0.02f), on);
        // With big at 1 the head ends at 0.18 and a cap reaches from 0.1175 to 0.1925. It is also
        // wider than the head, so no two faces fall together and flicker.
        foreach (int end in Sides)
            it.Hold(Shape.Box(0.21f * big, 0.21f * big, 0.075f * big), Metal(trim, 0.016f), At(0, 0, end * 0.155f * big) * on);
        // The head's top lies 0.085 * big above its middle, so the spike starts just inside it and
        // leaves no gap.
        if (spike) it.Hold(Shape.Turned(6, new(0, 0.05f), new(0.14f * big, 0.012f)), Metal(trim), At(0, 0.08f * big, 0) * on);
    }

    /// <summary>Flanges round a head: heavy, and fair to every kind of armour.</summary>
    public static void Mace(this Figurine it, float length, float big = 1, string steel = "9AA0A4", string trim = Iron, float below = 0.2f)
    {
        it.Strikes(Blows);
        it.Haft(below, length, "5A4030", 0.024f);
        var on = At(0, length, 0);
        it.Hold(Shape.Turned(8, new(-0.13f * big, 0.03f), new(-0.1f * big, 0.06f * big), new(0.08f * big, 0.06f * big), new(0.13f * big, 0.02f)),
            Metal(trim), on);
        // A flange starts 0.04 from the axis, inside the core's 0.06, and reaches out to 0.12, all
        // times big. Six of them at 60 degrees close the circle.
        for (int i = 0; i < 6; i++)
            it.Hold(Shape.Prism(0.02f * big, new(0.04f * big, -0.1f * big), new(0.12f * big, 0.02f * big), new(0.1f * big, 0.07f * big),
                new(0.04f * big, 0.09f * big)),
                Metal(steel), TurnY(60 * i) * on);
    }

    /// <summary>
    /// Adds shapes only and sets no attacks; the place is counted from the fist.
    /// </summary>
    public static void SpikedBall(this Figurine it, Vector3 at, float radius, string steel = "6F757A")
    {
        it.Hold(Shape.Ball(8, 4, new(radius)), Metal(steel, 0.014f), At(at));
        // A spike runs from 0.7 to 1.6 of the radius, so its foot is hidden in the ball. Tilts of
        // 60 and 110 degrees from upright take turns, which points four spikes 30 degrees above
        // the level and four 20 below. The move to the ball's place comes last, or the turns would
        // swing the spikes away from it.
        for (int i = 0; i < 8; i++)
            it.Hold(Shape.Turned(4, new(0.7f * radius, 0.26f * radius), new(1.6f * radius, 0.003f)), Metal("9AA0A4"),
                TurnX(i % 2 == 0 ? 60 : 110) * TurnY(45 * i) * At(at));
    }

    public static void Spear(this Figurine it, float length, string tip = "9E9A8C", bool barbed = false)
    {
        it.Strikes("stab", "lunge");
        it.Haft(0.55f, length, "75603F", 0.019f);
        // These heights already count from the fist, so no place is given. The tip starts 0.02
        // inside the haft and ends 0.3 beyond it: a length of 1.5 reaches 1.8.
        it.Hold(Shape.Loft(4, 0,
            [new(length - 0.02f, 0.02f, 0.012f), new(length + 0.07f, 0.062f, 0.018f), new(length + 0.3f, 0.004f, 0.004f)], turn: 0), Metal(tip));
        if (!barbed) return;
        foreach (int side in Sides)
            it.Hold(Shape.Prism(0.016f, new(0, 0.02f), new(0, -0.04f), new(side * 0.09f, -0.09f)), Metal(tip), At(0, length + 0.02f, 0));
    }

    /// <summary>A spike to keep them off, a blade to bring them down, a hook to bring them back.</summary>
    public static void Halberd(this Figurine it, float length, string steel = "A3AAAE")
    {
        it.stance = "polearm";
        it.Strikes("sweep", "stab");
        it.Haft(0.9f, length, "6E4E33", 0.022f);
        var on = At(0, length - 0.16f, 0);
        it.Hold(Shape.Prism(0.035f, new(-0.03f, -0.1f), new(0.05f, -0.09f), new(0.2f, -0.17f), new(0.235f, 0), new(0.2f, 0.15f), new(0.05f, 0.07f),
            new(-0.03f, 0.08f)),
            Metal(steel, 0.013f), TurnY(-90) * on);
        // The hook takes the opposite turn to the blade and so points backwards at the same
        // height.
        it.Hold(Shape.Prism(0.03f, new(0.02f, 0.05f), new(0.02f, -0.04f), new(0.17f, -0.1f)), Metal(steel, 0.01f), TurnY(90) * on);
        it.Hold(Shape.Loft(4, 0, [new(length - 0.1f, 0.02f, 0.03f), new(length + 0.04f, 0.016f, 0.035f), new(length + 0.32f, 0.004f, 0.004f)],
            turn: 0), Metal(steel));
    }

    public static void Staff(this Figurine it, float above, string wood = "7A5E42", string knob = "8A6A48")
    {
        it.stance = "polearm";
        it.Strikes(Blows);
        // The fourth number of the two middle rings shifts them to opposite sides, which makes the
        // wood crooked. The ends stay on the axis, so the knob needs no shift.
        it.Hold(Shape.Turned(6, new(-0.9f, 0.02f), new(-0.2f, 0.026f, 0.026f, 0.012f), new(above * 0.5f, 0.024f, 0.024f, -0.01f), new(above, 0.032f)),
            Painted(wood, 0.009f));
        it.Hold(Shape.Ball(7, 3, new(0.06f, 0.075f, 0.06f)), Painted(knob), At(0, above + 0.03f, 0));
    }
}
