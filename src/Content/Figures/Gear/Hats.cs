/*
 * Holds the hats by name and builds them on a figurine's head. An entry of the dictionary all only
 * adds shapes; Models wraps it in an action that also says what the hat hides, so an entry run
 * directly leaves covers as it was. BrimHat, Helmet and Feather are shared pieces that entries
 * combine and trim. Sizes are given from the head's origin, and a hat's own tilt is applied before
 * it is lifted into place.
 */
using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class Hats
{
    /// <summary>What leaves no room for hair. Below all other brims it shows.</summary>
    static readonly HashSet<string> overAllHair = ["sallet", "visor", "wig", "grivnak_hood", "sister_veil", "sister_steel_veil", "headscarf", "guest_hood"];

    /// <summary>Hats and helmets, some of which hide the hair and, if closed, the head.</summary>
    public static IEnumerable<KeyValuePair<string, Action<Figurine>>> Models => all.Select(hat => KeyValuePair.Create(hat.Key, (Figurine it) =>
    {
        hat.Value(it);
        // Set anew for every hat, to an empty list if it hides nothing, so nothing lingers from an
        // earlier one. The choice goes by key: a hat renamed in the dictionary has to be renamed
        // here or in overAllHair, or the hair comes through it. The visor is tested first because
        // it hides the head as well.
        it.covers = hat.Key == "visor" ? ["hair", "head"] : overAllHair.Contains(hat.Key) ? ["hair"] : [];
    }));

    public static readonly SortedDictionary<string, Action<Figurine>> all = new(StringComparer.Ordinal)
    {
        ["hat"] = it => it.BrimHat(Second(0.8f), Team(), crown: 0.13f, brim: 0.2f, tilt: -4, narrowing: 0.86f),
        ["hat_feathered"] = it =>
        {
            it.BrimHat(Second(0.66f), Metal(Brass), crown: 0.15f, brim: 0.265f, tilt: -7, narrowing: 0.9f);
            it.Feather("E9DFC6", "C0472F", 0.42f);
        },
        ["hat_tall"] = it =>
        {
            it.BrimHat(Painted("2C2622"), Team(), crown: 0.30f, brim: 0.25f, tilt: -3);
            // Placed on the head and not on the hat, so it doesn't follow the tilt. The band lies
            // about 0.255 to 0.30 up, and the buckle covers that height.
            it.OnHead(Shape.Box(0.06f, 0.06f, 0.02f), Metal("C09A50"), At(0, 0.285f, 0.145f));
        },
        ["cap"] = it => it.Helmet(Metal("8A9298"), rim: 0.012f),
        ["kettle_helmet"] = it => it.Helmet(Metal("8A9298"), rim: 0.065f, big: 1.08f),
        ["sallet"] = Sallet,
        ["visor"] = Visor,
        ["wig"] = Wig,
        ["grivnak_hood"] = it => it.OnHead(Shape.Turned(10, new(0.06f, 0.135f, 0.12f, 0, -0.05f), new(0.16f, 0.14f, 0.13f, 0, -0.03f),
            new(0.24f, 0.11f, 0.11f, 0, -0.03f), new(0.3f, 0.04f, 0.05f, 0, -0.07f)), Second()),
        ["grivnak_pot"] = GrivnakPot,
        ["guest_hood"] = it => it.Hood(Painted("A0302A"), deep: 0.045f, peak: 0.01f, cape: false),
        ["fitting_mask"] = it => it.FittingMask(),
        ["top_hat"] = it => it.BrimHat(Painted("1A1A20"), Painted("9A2420"), crown: 0.25f, brim: 0.2f, tilt: -5, narrowing: 1.04f),
        ["headscarf"] = it => it.Headscarf(),
        ["insured_hat"] = it =>
        {
            it.BrimHat(Painted("2E3A48"), Metal("D9B45A"), crown: 0.12f, brim: 0.27f, tilt: -5, narrowing: 0.92f);
            it.OnHead(Shape.Box(0.09f, 0.11f, 0.016f), Painted("F2ECDC"), TurnX(-8) * At(0, 0.31f, 0.14f));
            // Shares the card's lean of 8 degrees and lies 0.01 further forward, enough to show on
            // its face.
            it.OnHead(Shape.Box(0.06f, 0.012f, 0.008f), Ground("5A4A3A"), TurnX(-8) * At(0, 0.32f, 0.15f));
        },
        ["clan_horns"] = it => { it.Helmet(Metal("8A8270"), rim: 0.01f, nasal: true); it.RamHorns(0.13f); },
        ["sister_veil"] = it => it.VeilCap(Painted(Madder)),
        ["sister_steel_veil"] = it => it.SteelVeil(),
        ["dwarf_helmet"] = it => it.SiteHelmet(),
        ["dwarf_level"] = it => it.LevelHelmet(),
    };

    /// <param name="narrowing">Width of the crown's top against its foot.</param>
    public static void BrimHat(this Figurine it, Paint felt, Paint band, float crown, float brim, float tilt = -6, float narrowing = 0.8f)
    {
        // Tilts about the foot of the crown and then lifts. The other way round, the hat would
        // swing about the head's origin and slide sideways.
        var on = TurnZ(tilt) * At(0, 0.235f, -0.005f);
        // The bend raises a point by 0.55 of its x squared: at 0.2 to the side that is 0.022,
        // while front and back stay level. The changed bevel belongs to a copy of the paint, so
        // the crown below keeps the caller's.
        it.OnHead(Shape.Turned(16, new(-0.012f, 0.96f * brim, brim), new(0.016f, brim, 1.04f * brim), new(0.03f, 0.14f, 0.145f))
            .Bent(at => at with { Y = at.Y + 0.55f * at.X * at.X }), felt with { Bevel = 0.014f }, on);
        // Narrowing touches only the two upper rings, so the foot fits the head whatever its
        // value. Above 1 the crown widens towards the top.
        it.OnHead(Shape.Turned(12, new(0, 0.138f, 0.146f), new(crown * 0.5f, 0.13f, 0.135f),
            new(crown, 0.138f * narrowing, 0.142f * narrowing), new(crown + 0.025f, 0.1f * narrowing, 0.1f * narrowing)), felt, on);
        it.OnHead(Shape.Turned(12, new(0.02f, 0.143f, 0.151f), new(0.065f, 0.14f, 0.147f)), band with { Bevel = 0.008f }, on);
    }

    /// <summary>Rises from one side of a hat and bends back in the wind that it makes itself.</summary>
    public static void Feather(this Figurine it, string quill, string tip, float length, int side = -1)
    {
        // Along runs from quill to tip, across from edge to edge. For a length of 0.42 the middle
        // line ends about 0.29 up and 0.42 back; the cubic term makes it crest shortly before the
        // tip and droop.
        var feather = Shape.Sheet(8, 2, 0.02f, (along, across) =>
        {
            // Signed distance from the middle line: across 0 is one edge, 0.5 the middle, 1 the
            // other edge. Half the width goes from about 0.04 at the quill to 0.10 halfway and
            // back to 0.04.
            float width = (2 * across - 1) * (0.028f + 0.075f * MathF.Sin(MathF.PI * Math.Min(1, 0.93f * along + 0.04f)));
            return new(side * (0.02f + 0.07f * along) + 0.55f * width, 0.05f + length * (0.95f * along - 0.38f * along * along * along),
                -0.02f - 0.95f * length * along * along + 0.75f * width);
        });
        // Whole division gives four faces to each of the eight steps along. Steps 0 to 2 keep the
        // quill's colour, step 3 mixes in 0.2 of the tip's, and step 7 reaches it fully. The 32 is
        // tied to the 8 and 2 given to Sheet.
        for (int face = 0; face < 32; face++)
            feather.Tint(face, Color.Mix(Color.Hex(quill), Color.Hex(tip), Math.Clamp(face / 4 / 7f * 1.4f - 0.4f, 0, 1)));
        it.OnHead(feather, Painted(quill, 0.01f), At(side * 0.105f, 0.25f, 0.03f));
    }

    /// <summary>A plain iron cap; a wide rim makes a kettle hat of it.</summary>
    public static void Helmet(this Figurine it, Paint metal, float rim = 0, bool nasal = false, float big = 1)
    {
        // Down, grown, and up again, so that growth spreads from the brow at 0.19 and not from the
        // head's origin. At 1.08 the brow stays put and the top goes from 0.37 to about 0.384.
        var on = At(0, -0.19f, 0) * Grown(big) * At(0, 0.19f, -0.004f);
        it.OnHead(Shape.Loft(12, 0.05f,
            [new(0.185f, 0.142f, 0.148f), new(0.25f, 0.14f, 0.146f), new(0.315f, 0.108f, 0.112f), new(0.37f, 0.035f, 0.036f)]), metal, on);
        // The rim widens the two lower rings and not the top one, so a wide rim slopes like a
        // roof. At 0 a brow band remains, 0.008 proud of the dome.
        it.OnHead(Shape.Loft(12, 0.05f,
            [new(0.18f, 0.15f + rim, 0.156f + rim), new(0.205f, 0.15f + 0.95f * rim, 0.156f + 0.95f * rim), new(0.235f, 0.142f, 0.148f)]), metal, on);
        if (nasal) it.OnHead(Shape.Box(new Vector3(0.034f, 0.13f, 0.025f), 1.1f), metal, At(0, 0.155f, 0.158f) * on);
    }

    /// <summary>Drawn low over the eyes and long over the neck.</summary>
    static void Sallet(Figurine it)
    {
        var steel = Metal("929AA0");
        // The low rings are deeper and shifted back together: the front stays near 0.15 while the
        // back runs out to -0.25, which makes the neck guard.
        it.OnHead(Shape.Turned(14, new(0.15f, 0.15f, 0.2f, 0, -0.05f), new(0.17f, 0.152f, 0.2f, 0, -0.045f), new(0.22f, 0.148f, 0.158f, 0, -0.008f),
            new(0.3f, 0.12f, 0.126f), new(0.365f, 0.04f, 0.05f)), steel);
        // A dark bar on the surface stands for the slit; the steel behind it has no hole.
        it.OnHead(Shape.Box(0.2f, 0.014f, 0.02f), Ground("17110D"), At(0, 0.2f, 0.15f));
        it.OnHead(Shape.Box(new Vector3(0.02f, 0.2f, 0.24f), 0.5f, 0.5f), steel, At(0, 0.3f, -0.01f));
    }

    /// <summary>Closed all round: nobody sees in, and not much is seen from inside.</summary>
    static void Visor(Figurine it)
    {
        Paint steel = Metal("8E979D"), dark = Ground("14100D");
        it.OnHead(Shape.Turned(12, new(-0.03f, 0.125f, 0.13f), new(0.05f, 0.142f, 0.15f), new(0.2f, 0.148f, 0.154f), new(0.3f, 0.115f, 0.12f),
            new(0.37f, 0.035f, 0.04f)), steel);
        it.OnHead(Shape.Turned(8, new(0.02f, 0.09f, 0.05f, 0, 0.11f), new(0.1f, 0.1f, 0.075f, 0, 0.13f), new(0.17f, 0.115f, 0.05f, 0, 0.115f)),
            steel);
        it.OnHead(Shape.Box(0.19f, 0.018f, 0.03f), dark, At(0, 0.19f, 0.148f));
        // The remainder picks the side and the whole half picks the row: i = 3 lies at x -0.05 in
        // the second row, at height 0.078.
        for (int i = 0; i < 6; i++) it.OnHead(Shape.Box(0.01f, 0.03f, 0.02f), dark,
            At(0.05f * (i % 2 == 0 ? 1 : -1), 0.06f + 0.018f * (i / 2), 0.192f));
        // The last two rings shift backwards by 0.08 and 0.18, so the plume sweeps back from its
        // upright holder.
        it.OnHead(Shape.Turned(6, new(0.35f, 0.018f), new(0.4f, 0.014f), new(0.55f, 0.05f, 0.09f, 0, -0.08f), new(0.6f, 0.01f, 0.01f, 0, -0.18f)),
            Team());
    }

    /// <summary>Powdered every evening since the night on which the guests stayed away.</summary>
    static void Wig(Figurine it)
    {
        var powder = Painted("DDD8CC");
        it.OnHead(Shape.Turned(12, new(0.14f, 0.14f, 0.11f, 0, -0.045f), new(0.24f, 0.142f, 0.14f, 0, -0.012f), new(0.32f, 0.11f, 0.115f),
            new(0.37f, 0.04f)), powder);
        // The rolls lie front to back, 0.062 apart and 0.068 thick, so they overlap slightly and
        // no gap shows between them.
        foreach (int side in Sides)
            for (int roll = 0; roll < 3; roll++)
                it.OnHead(Shape.Turned(7, new(-0.05f, 0.034f), new(0.05f, 0.034f)), powder,
                    TurnX(90) * At(side * 0.145f, 0.2f - 0.062f * roll, -0.02f));
        it.OnHead(Shape.Turned(6, new(-0.2f, 0.012f), new(-0.04f, 0.034f), new(0.1f, 0.04f)), powder, At(0, 0.05f, -0.13f));
        it.OnHead(Shape.Box(0.12f, 0.05f, 0.03f), Painted("26323A"), At(0, 0.07f, -0.165f));
    }

    /// <summary>Found in a kitchen. The handle is at the back.</summary>
    static void GrivnakPot(Figurine it)
    {
        var iron = Metal("5E5A50");
        it.OnHead(Shape.Turned(12, new(0.17f, 0.14f, 0.135f, 0, -0.02f), new(0.19f, 0.15f, 0.145f, 0, -0.02f), new(0.2f, 0.138f, 0.134f, 0, -0.02f),
            new(0.31f, 0.13f, 0.125f, 0, -0.02f), new(0.33f, 0.1f, 0.1f, 0, -0.02f)), iron, TurnX(-10));
        // Tilted like the pot but moved into place afterwards, so a different tilt for the pot
        // calls for a new place here as well.
        it.OnHead(Shape.Box(0.035f, 0.02f, 0.18f), iron, TurnX(-10) * At(0, 0.24f, -0.23f));
    }
}
