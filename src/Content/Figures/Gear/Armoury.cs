/*
 * Maps the name of each weapon to the action that carves it on a Figurine, upright along y with
 * the fist at the origin. Most entries call a carving method with sizes in metres and colours in
 * hex; helpers such as TwoHanded, InLeftHand and Pair follow it or wrap it and settle how the
 * thing is held. Their order matters, because carving and helpers share the Figurine's fist,
 * stance, attacks and effects, and the last to write wins. Odd weapons, such as the flail, the
 * whip or the fish, are put together below from single shapes.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

/// <summary>Every weapon under the name by which an item asks for its model.</summary>
public static class Armoury
{
    const string Fine = "C9D0D4", Gold = "D9B45A", Ostrelyn = "BFD3CF", Tovrinite = "E4E9EA", Rust = "94765A";

    /// <summary>
    /// Nothing is carved until an action is called. Names are compared exactly, capitals included,
    /// and sorted alike under any culture. A name written twice raises no error: the later entry
    /// replaces the earlier one.
    /// </summary>
    public static readonly SortedDictionary<string, Action<Figurine>> weapons = new(StringComparer.Ordinal)
    {
        ["dagger"] = it => it.Dagger(),
        ["dagger_thin"] = it => it.Dagger(0.5f, "B7BCBE", Iron, 0.022f),
        ["dagger_fine"] = it => it.Dagger(0.48f, Fine, Gold, 0.034f),
        ["sword"] = it => it.Sword(0.86f, "A9AFB2", "8C6A3A"),
        ["sword_curved"] = it => it.Sword(0.84f, bend: 0.12f, width: 0.052f),
        ["sword_fine"] = it => it.Sword(0.94f, Fine, Gold, 0.046f),
        ["long_sword"] = it => { it.Sword(1.22f, "A9AFB2", Iron, 0.056f, guard: 0.34f, grip: 0.3f); TwoHanded(it, -0.2f); },
        ["long_sword_fine"] = it => { it.Sword(1.28f, Fine, Gold, 0.054f, guard: 0.36f, grip: 0.3f); TwoHanded(it, -0.2f); },
        ["ostrelyn_sword"] = it => it.Sword(0.98f, Ostrelyn, "D8CCA8", 0.036f, bend: 0.08f),
        ["tovrinite_sword"] = it => it.Sword(0.9f, Tovrinite, "7A5230", 0.058f),
        ["spear"] = it => it.Spear(1.0f),
        ["spear_barbed"] = it => it.Spear(1.05f, "A9AFB2", barbed: true),
        ["halberd"] = it => it.Halberd(1.05f),
        ["halberd_fine"] = it => { it.Halberd(1.12f, Fine); it.Tassel(0.72f); },

        ["axe"] = it => it.Axe(0.58f, 0.9f, "959DA1"),
        ["axe_bearded"] = it => it.Axe(0.62f, 1f, beard: 0.09f),
        ["axe_fine"] = it => it.Axe(0.62f, 1.05f, Fine, beard: 0.04f),
        ["axe_pair"] = it => Pair(it, () => it.Axe(0.52f, 0.85f)),
        ["great_axe"] = it => { it.Axe(0.86f, 1.45f, "959DA1", below: 0.5f); TwoHanded(it, -0.34f); },
        ["great_axe_double"] = it => { it.Axe(0.9f, 1.35f, twoBlades: true, below: 0.5f); TwoHanded(it, -0.34f); },
        ["kaldrum_axe"] = it => it.Axe(0.6f, 1.15f, "8FA0AC", twoBlades: true),
        ["club"] = it => Club(it, 0.6f, 1),
        ["ogre_club"] = it => { Club(it, 1.0f, 1.9f); TwoHanded(it, -0.24f); },
        ["mace"] = it => it.Mace(0.58f),
        ["mace_fine"] = it => it.Mace(0.6f, 1.05f, Fine, Gold),
        ["great_mace"] = it => { it.Mace(0.92f, 1.5f, below: 0.5f); TwoHanded(it, -0.34f); },
        ["hammer"] = it => it.Hammer(0.56f, 0.78f, trim: Iron, spike: false),
        ["hammer_spiked"] = it => it.Hammer(0.6f, 0.84f, trim: "9AA0A4"),
        ["hammer_pair"] = it => Pair(it, () => it.Hammer(0.5f, 0.7f, trim: Iron, spike: false, below: 0.18f)),
        ["great_hammer"] = it => { it.Hammer(0.86f, 1.2f, trim: Iron, spike: false, below: 0.48f); TwoHanded(it, -0.34f); },
        ["great_hammer_fine"] = it => { it.Hammer(0.9f, 1.25f, Fine, below: 0.48f); TwoHanded(it, -0.34f); },
        ["kaldrum_hammer"] = it => it.Hammer(0.58f, 0.95f, "8FA0AC", Gold),
        ["tovrinite_hammer"] = it => it.Hammer(0.58f, 0.9f, Tovrinite, "7A5230"),
        ["morningstar"] = it => { it.Haft(0.2f, 0.52f, "5A4030", 0.026f); it.SpikedBall(new(0, 0.6f, 0), 0.1f); it.Strikes(Arms.Blows); },
        ["flail"] = it => Flail(it, swings: false),
        ["flail_swung"] = it => Flail(it, swings: true),
        ["pickaxe"] = it => { Pickaxe(it); TwoHanded(it, -0.26f); },
        ["staff"] = it => it.Staff(0.75f),
        ["staff_carved"] = it => { it.Staff(0.8f, "5A4030", Linen); it.Tassel(0.62f); },
        ["spade"] = it => { Spade(it, "7A5E42"); TwoHanded(it, 0.3f); },
        ["spade_iron"] = it => { Spade(it, "858C91"); TwoHanded(it, 0.3f); },

        ["short_bow"] = it => it.Bow(0.9f),
        ["bow"] = it => it.Bow(1.15f, "7A5230"),
        ["long_bow"] = it => it.Bow(1.5f, "9A7040"),
        ["silver_bow"] = it => { it.Bow(1.5f, "DCE4E8", "FFFFFF"); it.effects = ["bullet silver_arrow", "silver_volley silver_arrows"]; },
        ["ostrelyn_bow"] = it => it.Bow(1.45f, "D8CCA8", Gold),
        ["crossbow"] = it => it.Crossbow(1.2f),
        ["crossbow_heavy"] = it => it.Crossbow(1.4f, "6E4E33"),
        ["crossbow_repeater"] = it => it.Crossbow(1.24f, repeater: true),
        ["crossbow_hand"] = it => Butt(it, () => it.HandCrossbow()),
        ["crossbow_hand_left"] = it => InLeftHand(it, "pistol_left", () => it.HandCrossbow()),
        ["pistol"] = it => Butt(it, () => it.Pistol()),
        ["pistol_left"] = it => InLeftHand(it, "pistol_left", () => it.Pistol()),
        ["pistol_fine_left"] = it => InLeftHand(it, "pistol_left", () => it.Pistol("4A2A20", Fine, Gold)),
        ["pistol_fine"] = it => Butt(it, () => it.Pistol("4A2A20", Fine, Gold)),
        ["handgun"] = it => it.Handgun(),
        ["handgun_repeater"] = it => it.Handgun(0.9f, "5A3A24", revolving: true),
        ["long_rifle"] = it => it.Handgun(1.2f, "94693C"),
        ["called_sword"] = it => { it.Sword(1.0f, "FFB45A", "3A2A20", 0.06f); Burn(it); },
        ["called_club"] = it => { Club(it, 0.85f, 1.6f); Burn(it, "9CE07A"); },
        ["called_fire"] = it => { it.Bow(1.4f, "FFB45A"); Burn(it); },
        ["blunderbuss"] = it => { it.Handgun(0.7f, "6E4A2C", trumpet: true); it.effects = [.. it.effects, "own_shot fire_blunderbuss"]; },
        ["thrown_knife"] = it => InLeftHand(it, "throw_left", () => it.ThrownKnives()),
        ["thrown_axe"] = it => InLeftHand(it, "throw_left", () => { it.Axe(0.34f, 0.62f, below: 0.14f); it.Shoots("throw", "axe", "thrown"); }),

        ["dwarf_hammer"] = it => it.Hammer(0.6f, 0.95f, "959DA1", "C09A50", spike: false, below: 0.18f),
        ["dwarf_great_hammer"] = it => { it.Hammer(0.84f, 1.35f, "A9AFB2", "C09A50", spike: false, below: 0.44f); TwoHanded(it, -0.3f); },
        ["dwarf_axe"] = it => it.Axe(0.6f, 1.1f, "959DA1", beard: 0.1f),
        ["dwarf_valve"] = it => it.SteamValve(),

        ["cellar_hook"] = it => it.CellarHook(),
        ["bucket_staff"] = it => it.BucketStaff(),
        ["pincer"] = it => it.Pincer(),
        ["pincer_large"] = it => it.Pincer(1.6f), // it has a longer arm to grow round

        ["dress_sword"] = it => it.Sword(1.05f, "DDE2E4", Gold, 0.034f, guard: 0.16f),
        ["cane"] = it =>
        {
            it.Strikes("stab", "lunge");
            it.Hold(Shape.Turned(6, new(-0.3f, 0.02f), new(0.5f, 0.018f)), Painted("17151A", 0.006f));
            it.Hold(Shape.Ball(7, 3, new(0.045f)), Metal("D4DCE0"), At(0, -0.32f, 0));
            // Starts where the wood ends and is thinner, 0.012 against 0.018, so the point seems
            // to slide out of the cane.
            it.Hold(Shape.Turned(5, new(0.5f, 0.012f), new(0.72f, 0.003f)), Metal("D4DCE0", 0.004f));
        },

        ["cutlass"] = it => it.Sword(0.78f, "B9C0C4", "D9B45A", 0.07f, bend: 0.12f, guard: 0.2f),
        ["harpoon"] = it => it.Spear(1.1f, "B4BCC0", barbed: true),
        ["thrown_harpoon"] = it => InLeftHand(it, "throw_left", () => { it.Spear(0.8f, "B4BCC0", barbed: true); it.Shoots("throw", "harpoon", "thrown"); }),

        ["clan_bow"] = it => it.HillBow(),
        ["clan_crook"] = it => it.Crook(),
        ["clan_ram"] = it => it.Ram(),
        ["clan_sling"] = Sling,

        ["sister_hammer"] = it => it.WardHammer(),
        ["sister_long_hammer"] = it => it.LongHammer(),

        ["orc_cleaver"] = it => it.Cleaver(),
        ["orc_bench"] = it => it.Bench(),
        ["orc_thrown_bench"] = it => InLeftHand(it, "throw_left", () => { it.Bench(); it.Shoots("throw", "bench", "thrown"); }),
        ["orc_drumstick"] = it => it.Drumstick(),
        ["orc_tent_hammer"] = it => it.TentHammer(),

        ["grivnak_dagger"] = it => it.Dagger(0.38f, "A39C86", "6A5A3A", 0.04f),
        ["grivnak_dagger_wet"] = it => it.Dagger(0.4f, "7E9A4A", "4A3B30", 0.04f),
        ["grivnak_sword"] = it => it.Sword(0.62f, "A39C86", "6A5A3A", 0.045f, bend: 0.1f),
        ["grivnak_sword_notched"] = it => it.Sword(0.7f, "8E8672", "4A3B30", 0.058f, bend: 0.14f),
        ["grivnak_sword_pair"] = it => Pair(it, () => it.Sword(0.64f, "A39C86", "6A5A3A", 0.045f, bend: 0.12f)),
        ["grivnak_spear"] = it => it.Spear(1.0f, "A79F86"),
        ["grivnak_spear_hooked"] = it => it.Spear(1.05f, "A79F86", barbed: true),
        ["grivnak_whip"] = Whip,
        ["grivnak_throwing_knife"] = it => InLeftHand(it, "throw_left", () => it.ThrownKnives("A39C86")),
        ["grivnak_sling"] = Sling,
        ["ghoul_claws"] = it => Claws(it, 0.16f, "D9CDAA"),
        ["ghoul_claws_long"] = it => Claws(it, 0.24f, "B9A878"),
        ["great_claw"] = it => Claws(it, 0.36f, "C9B994"),
        ["fish"] = Fish,
        ["knuckles"] = it =>
        {
            // Fixed to the hands themselves and not to what they hold, so fist plays no part here.
            foreach (int side in Sides) it.Add(Bone.HandR.On(side), Shape.Box(0.075f, 0.05f, 0.13f), Metal(Brass), At(0, -0.12f, 0.02f));
            it.Strikes("punch", "hook");
        },
    };

    /// <summary>
    /// The second hand is measured along the weapon from the first: -0.2 puts it below on a long
    /// sword, 0.3 above on a spade. Call this after the carving, for Club, among others, names its
    /// own blows and the sweeps have to come later.
    /// </summary>
    static void TwoHanded(Figurine it, float secondHand)
    {
        it.BothHands(secondHand);
        it.Strikes(Arms.Sweeps);
    }

    /// <summary>
    /// What carve holds goes to the left hand, and the fist is put back for whatever follows.
    /// Triggers that carve set give way to the single one named here, but its effects stay.
    /// </summary>
    static void InLeftHand(Figurine it, string attack, Action carve)
    {
        it.fist = Bone.HeldL;
        carve();
        (it.fist, it.attacks) = (Bone.Held, [attack]);
    }

    /// <summary>What spells call glows, but for its handle.</summary>
    static void Burn(Figurine it, string glow = "FFB45A") =>
        it.Repaint(paint => paint.Finish is Finish.Steel || paint.Color == Color.Hex(glow)
            ? paint with { Color = Color.Hex(glow), Finish = Finish.Fire } : paint);

    static void Sling(Figurine it) => InLeftHand(it, "throw_left", () =>
    {
        it.Haft(0.08f, 0.06f, Umber, 0.02f);
        // Turned by 160 degrees, the strap hangs down and slightly forward: its far end comes to
        // about -0.28 in height and 0.10 in depth, where the stone is.
        it.Hold(Shape.Turned(4, new(0, 0.008f), new(0.3f, 0.008f)), Painted(PaleLeather, 0.004f), TurnX(160));
        it.Hold(Shape.Ball(6, 3, new(0.05f)), Painted("7C7A72"), At(0, -0.3f, 0.11f));
        it.Shoots("throw", "stone", "own_shot fire_sling");
    });

    /// <summary>The second of a pair strikes with its butt, for the first does the shooting.</summary>
    static void Butt(Figurine it, Action carve)
    {
        carve();
        // Comes after the carving, so that these triggers have the last word.
        it.Strikes(Arms.Blows);
    }

    /// <summary>The same weapon in each hand.</summary>
    static void Pair(Figurine it, Action carve)
    {
        // Runs once for each hand, so carve has to bear being repeated. The two differ a little in
        // shade, because Figurine.Add tones each part by chance. The stance and effects set at the
        // end replace those of a single weapon, while its attacks remain.
        carve();
        it.fist = Bone.HeldL;
        carve();
        (it.fist, it.stance, it.effects) = (Bone.Held, "double_melee", ["trail", "second_trail"]);
    }

    /// <summary>
    /// The height given is near the top of the tassel, not its middle: at 0.72 it reaches from 0.62
    /// to 0.74.
    /// </summary>
    static void Tassel(this Figurine it, float at) =>
        it.Hold(Shape.Turned(7, new(-0.1f, 0.05f), new(0, 0.034f), new(0.02f, 0.026f)), Painted(Madder, 0.01f), At(0, at, 0));

    /// <summary>
    /// The first number stretches the club, the second thickens it and lengthens both ends. With
    /// 0.6 and 1 it runs from -0.16 to 0.64; the ogre's, with 1.0 and 1.9, from -0.304 to 1.076.
    /// </summary>
    static void Club(Figurine it, float length, float big)
    {
        it.Strikes(Arms.Blows);
        it.Hold(Shape.Loft(7, 0.1f, [new(-0.16f * big, 0.024f * big), new(0.1f, 0.028f * big), new(length * 0.7f, 0.055f * big),
            new(length, 0.064f * big), new(length + 0.04f * big, 0.03f * big)]), Painted("6E4E33", 0.012f));
        // The nails wind once round the head, 72 degrees apart, climbing from 0.74 to 0.94 of the
        // length. Each is laid flat, aimed, lifted and only then pushed outwards. Its root, at
        // 0.052, stays within the wood's radius of at least 0.055, so that it doesn't float.
        for (int i = 0; i < 5; i++)
            it.Hold(Shape.Turned(4, new(0, 0.012f * big), new(0.035f * big, 0.004f)), Metal(Iron, 0.004f),
                TurnX(90) * TurnY(72 * i) * At(0, length * (0.74f + 0.05f * i), 0) * Out(72 * i, 0.052f * big));
    }

    /// <summary>
    /// Counts degrees as TurnY does, from z towards x, so that a part turned and pushed by the same
    /// angle points straight away from the middle.
    /// </summary>
    static Matrix4x4 Out(float degrees, float by)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return At(sin * by, 0, cos * by);
    }

    /// <param name="swings">In a blow the chain is stretched; at rest the head hangs beside the haft.</param>
    static void Flail(Figurine it, bool swings)
    {
        it.Strikes(Arms.Blows);
        // The second word is the key of the entry with the stretched chain; if one is renamed, the
        // other has to follow.
        if (!swings) it.effects = ["trail", "flail flail_swung"];
        it.Haft(0.2f, 0.5f, "5A4030", 0.026f);
        Vector3 hinge = new(0, 0.5f, 0.02f), head = swings ? new(0, 0.86f, 0.1f) : new(0, 0.26f, 0.1f);
        // The chain is about 0.37 long when stretched and 0.25 at rest, so these counts keep each
        // step near 0.062. A link of 0.055 then almost touches the next.
        int links = swings ? 6 : 4;
        // Every other link is turned by a quarter, as in a real chain. The vector is multiplied
        // before it is divided, because link / links alone is a division of whole numbers and
        // would give zero.
        for (int link = 0; link < links; link++)
            it.Hold(Shape.Box(link % 2 == 0 ? 0.034f : 0.012f, 0.055f, link % 2 == 0 ? 0.012f : 0.034f), Metal(Iron, 0.005f),
                Between(hinge + (head - hinge) * link / links, hinge + (head - hinge) * (link + 1) / links));
        it.SpikedBall(head, 0.085f);
    }

    static void Pickaxe(Figurine it)
    {
        it.Haft(0.4f, 0.62f, "6E4E33", 0.026f);
        // Both arms start from one point, 0.04 below the top of the haft, and go opposite ways, to
        // the front and to the back.
        foreach (int end in Sides)
            it.Hold(Shape.Loft(4, 0.4f, [new(0, 0.034f, 0.04f), new(0.2f, 0.026f, 0.03f, 0, 0.02f), new(0.36f, 0.006f, 0.008f, 0, 0.07f)]),
                Metal("858C91"), TurnX(-end * 90) * At(0, 0.58f, 0));
    }

    static void Spade(Figurine it, string blade)
    {
        it.Haft(0.5f, 0.5f, "7A5E42", 0.022f);
        // The blade begins at 0.46 and the haft ends at 0.5, so the wood runs a little way into
        // it.
        it.Hold(Shape.Prism(0.024f, new(-0.11f, 0), new(0.11f, 0), new(0.115f, 0.2f), new(0.06f, 0.31f), new(0, 0.34f), new(-0.06f, 0.31f),
            new(-0.115f, 0.2f)), Metal(blade, 0.012f), TurnY(25) * At(0, 0.46f, 0));
        it.Hold(Shape.Box(0.14f, 0.035f, 0.035f), Painted("6E4E33"), At(0, -0.5f, 0));
    }

    static void Whip(Figurine it)
    {
        it.Strikes("slash", "crack");
        it.effects = ["trail", "own_hit hit_whip"];
        it.Haft(0.12f, 0.16f, Umber, 0.024f);
        Vector3 from = new(0, 0.15f, 0);
        // Each piece starts where the last one ended. The angle is in radians and goes from 0.5 to
        // 6.5, nearly a full turn, while each step also moves 0.03 sideways, so that the lash
        // coils without meeting itself.
        for (int i = 0; i < 9; i++)
        {
            float turn = 0.5f + 0.75f * i;
            var to = from + new Vector3(0.03f, MathF.Cos(turn) * 0.11f, MathF.Sin(turn) * 0.11f);
            // Thins from 0.015 at the haft to 0.0054 in the last piece. The extra 0.004 at both
            // ends of a piece covers the joint where two meet at an angle.
            float thick = 0.015f - 0.0012f * i;
            it.Hold(Shape.Turned(5, new(-0.004f, thick), new(Vector3.Distance(from, to) + 0.004f, thick * 0.92f)), Painted("5A3D28", 0.005f),
                From(from, to));
            from = to;
        }
    }

    /// <summary>
    /// Claws grow on both hands and aren't held, so fist has no say. The root thickens with the
    /// length, from a radius of 0.029 at 0.16 to 0.045 at 0.36, and the tip is moved forward by a
    /// quarter of the length, which makes the curve. The outer two lean 14 degrees away from the
    /// middle one.
    /// </summary>
    static void Claws(Figurine it, float length, string horn)
    {
        it.Strikes("claws", "slash");
        foreach (int side in Sides)
            for (int finger = -1; finger <= 1; finger++)
                it.Add(Bone.HandR.On(side), Shape.Turned(6, new(-length, 0.004f, 0.004f, 0, 0.25f * length),
                    new(-0.6f * length, 0.1f * length + 0.008f, 0.1f * length + 0.01f, 0, 0.08f * length), new(0, 0.016f + 0.08f * length)),
                    Painted(horn, 0.008f), TurnX(-14 * finger) * At(0, -0.12f, 0.045f * finger + 0.01f));
    }

    /// <summary>Nobody remembers who lost this bet.</summary>
    static void Fish(Figurine it)
    {
        // Held by the tail, with the head at the far end. Most measures are shares of these two,
        // but the tail fin and the size of the eyes are fixed and would not grow along.
        const float length = 0.85f, thick = 0.11f;
        Paint scales = Painted("7A95A0"), belly = Painted("C9CFC4"), fin = Painted("5A7480", 0.008f);
        it.Strikes(Arms.Blows);
        it.Hold(Shape.Turned(8, new(0.02f, 0.026f, 0.02f), new(0.2f * length, 0.55f * thick, 0.4f * thick), new(0.55f * length, thick, 0.62f * thick),
            new(0.85f * length, 0.8f * thick, 0.55f * thick), new(length, 0.2f * thick, 0.2f * thick)), scales);
        // Smaller than the body but moved 0.037 along x, so it comes through on that side: at its
        // widest it reaches 0.12 against the body's 0.11. Across z it is narrower and stays
        // inside.
        it.Hold(Shape.Turned(8, new(0.25f * length, 0.3f * thick, 0.3f * thick), new(0.55f * length, 0.75f * thick, 0.5f * thick),
            new(0.85f * length, 0.5f * thick, 0.4f * thick)),
            belly, At(0.34f * thick, 0, 0));
        it.Hold(Shape.Prism(0.016f, new(0, 0.04f), new(-0.09f, -0.14f), new(0, -0.08f), new(0.09f, -0.14f)), fin);
        // On the side away from the belly, with its root sunk a little into the body.
        it.Hold(Shape.Prism(0.014f, new(-0.7f * thick, 0.4f * length), new(-1.7f * thick, 0.5f * length), new(-0.8f * thick, 0.68f * length)), fin);
        foreach (int side in Sides) it.Hold(Shape.Ball(6, 2, new(0.016f)), Ground("17120F"), At(-0.1f * thick, 0.88f * length, side * 0.5f * thick));
    }
}
