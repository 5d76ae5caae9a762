/*
 * Maps each spell id to a function that draws its picture onto a Woodcut and returns the result,
 * so that calls can be chained. The dictionary is built once with the type, but its lambdas run
 * only when a picture is wanted, and by then the static fields they read, such as allRound, have
 * been set. Lookups are case-sensitive, which matters for an id like spell_scorpionTailFighting,
 * and a repeated key would silently replace the earlier picture. The outlines, the angles and the
 * wing kept here also serve the pictures of habits and rites.
 */
namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>
    /// These outlines are drawn around (0, 0) and have to be moved into the picture with At or
    /// Around. Bolt reaches 29 up and down, so at scale 1.05 around y 32 it spans about 1.5 to
    /// 62.5. Ray does not touch its own origin: it lies 20 to 30 units above it, so turning it
    /// around a centre leaves room there, which spell_soulfire fills with a flame. Eye is 56 wide
    /// and 34 high, and serves both as a solid and as a hole, as in spell_eyeofgod. A change to its
    /// size moves the lids but not the pupils, whose radii are given separately by each picture.
    /// </summary>
    const string Bolt = "M5 -29 L-17 5 L-4 5 L-9 29 L17 -7 L3 -7 L14 -29 Z", Ray = "M-2.4 -20 L0 -30 L2.4 -20 Z",
        Eye = "M-28 0 Q-14 -17 0 -17 Q14 -17 28 0 Q14 17 0 17 Q-14 17 -28 0 Z";

    /// <summary>
    /// Eight directions, 45 degrees apart, for Around. The list stops at 315 because 360 would draw
    /// the first shape a second time. Spells use it for rays and flames, and finetuning for the
    /// teeth of both its cogs, so adding an angle changes them all. The array is shared and
    /// readonly protects only the reference, so its elements must not be written to. Pictures that
    /// need a gap pass their own angles: spell_warpeye leaves out those near 90 and 270, where the
    /// corners of the eye stick out.
    /// </summary>
    static readonly float[] allRound = [0, 45, 90, 135, 180, 225, 270, 315];

    /// <summary>Each spell by the id that it has in content/spells.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> spells = new()
    {
        // Prayers
        ["spell_healinghand"] = cut => cut.At(32, 48, 0, 1, part => part.Solid(Parts.Hand)).At(32, 19, 0, 0.6f, part => part.Solid(Parts.Heart)),
        ["spell_tovrinhammer"] = cut => cut
            .Solid("M29.5 28 L34.5 28 L35.5 61 L28.5 61 Z").Solid("M12 17 L52 17 L52 35 L12 35 Z").Cut(1.8f, "M19 17 L19 35 M45 17 L45 35")
            .Around(32, 30, [-40, -14, 14, 40], part => part.Joined("M-2 -17 L0 -28 L2 -17 Z")),
        ["spell_heartsofsteel"] = cut => cut
            .At(32, 33, 0, 1.1f, part => part.Solid(Parts.Heart)).Hole("M5 26 L59 26 L58 29 L6 29 Z M10 41 L54 41 L52 44 L12 44 Z")
            .RoundHole(20, 35, 2).RoundHole(32, 35, 2).RoundHole(44, 35, 2),
        ["spell_shieldoffaith"] = cut => cut.At(32, 32, 0, 1.12f, part => part.Solid(Parts.Shield))
            .At(32, 31, 0, 1, part => part.Hole(Parts.Star(0, 0, 17, rays: 4, inner: 0.3f))),
        ["spell_soulfire"] = cut => cut.At(32, 32, 0, 0.62f, part => part.Solid(Parts.Flame)).Around(32, 32, allRound, part => part.Joined(Ray)),
        ["spell_armourofrighteousness"] = cut => cut
            .Solid("M15 8 L25 5 Q32 17 39 5 L49 8 Q48 18 55 25 Q55 42 46 49 L48 57 Q32 63 16 57 L18 49 Q9 42 9 25 Q16 18 15 8 Z")
                .Hole(Parts.Star(32, 34, 12, rays: 4, inner: 0.32f)),

        // Borrowed by the grivnak
        ["spell_karvesh"] = cut => cut.Disc(32, 32, 11).Around(32, 32, allRound, part => part.At(0, -21, 0, 0.62f, flame => flame.Joined(Parts.Drop))),
        ["spell_fireball"] = cut => cut
            .Solid("M60 4 Q50 16 52 24 Q57 42 42 52 Q26 62 12 52 Q2 40 12 24 Q22 12 38 14 Q50 12 60 4 Z").RoundHole(28, 37, 14).JoinedDisc(28, 37, 10),
        ["spell_flamingsword"] = cut => cut.At(18, 36, 0, 0.66f, part => part.Solid(Parts.Flame))
            .At(46, 36, 0, 0.66f, part => part.Solid(Parts.Flame)).At(32, 40, 0, 0.9f, Parts.Sword),
        ["spell_fireofdrogga"] = cut => cut
            .At(38, 24, 45, 0.85f, part => part.Solid(Parts.Flame)).At(22, 42, 45, 1, part => part.Solid("M-1.8 20 L-1.8 -16 L1.8 -16 L1.8 20 Z")
                .Solid("M0 8 L6 14 L6 25 L0 19 L-6 25 L-6 14 Z")),
        ["spell_flight"] = cut => cut.At(30, 34, 0, 1, Wing).At(34, 34, 0, 1, part => part.Mirrored(Wing)),
        ["spell_curse"] = cut => cut.At(28, 34, 0, 1.5f, Parts.Person).At(41, 32, 50, 1, part => part.Solid("M-1.6 -22 L1.6 -22 L0 14 Z").Disc(0, -23, 4.4f)),

        // From the household book
        ["spell_awakening"] = cut => cut
            .At(30, 32, 18, 1, part => part
                .Solid("M-3.4 -29 Q0 -33 3.4 -29 L3 -14 L-3 -14 Z")
                .Solid("M-7 -12 L7 -12 Q12 -4 13 9 L20 20 L-20 20 L-13 9 Q-12 -4 -7 -12 Z")
                .Disc(0, 25, 4.6f))
            .JoinedStroke(2.6f, "M51 28 Q57 36 55 46", round: true).JoinedStroke(2.6f, "M9 17 Q4 24 5 33", round: true),
        ["spell_revive"] = cut => cut.At(32, 23, 0, 0.72f, Parts.Skull).Solid("M32 44 L46 54 L38 54 L38 61 L26 61 L26 54 L18 54 Z"),
        ["spell_freeturn"] = cut => cut.At(32, 32, 0, 0.58f, part => part.At(-32, -32, 0, 1, Parts.Hourglass))
            .JoinedStroke(4, "M18 10 A26 26 0 1 0 46 10").Solid("M36 3 L53 4 L47 18 Z"),
        ["spell_healthdrain"] = cut => cut.At(24, 21, 0, 0.7f, part => part.Solid(Parts.Heart)).At(45, 40, 0, 1, part => part.Solid(Parts.Drop))
            .At(52, 55, 0, 0.7f, part => part.Solid(Parts.Drop)).Cut(2.2f, "M24 10 L20 18 L28 23 L24 34"),
        ["spell_doom"] = cut => cut
            .Solid("M28 3 L36 3 L36 10 Q49 14 49 34 Q49 45 57 51 L7 51 Q15 45 15 34 Q15 14 28 10 Z").Disc(32, 56, 5)
                .Hole("M41 51 L38 40 L43 34 L37 26 L46 34 L41 40 L45 51 Z"),
        ["spell_dread"] = cut => cut
            .Solid("M32 3 Q55 6 52 34 Q50 60 32 61 Q14 60 12 34 Q9 6 32 3 Z")
                .Hole("M18 24 Q24 15 29 26 Q27 34 21 33 Z M46 24 Q40 15 35 26 Q37 34 43 33 Z M32 38 Q41 39 39 49 Q37 56 32 56 Q27 56 25 49 Q23 39 32 38 Z"),

        // The wells'
        ["spell_gnawdoom"] = cut => cut
            .Disc(19, 17, 10).Disc(45, 17, 10).Solid("M10 24 Q32 8 54 24 Q50 46 38 53 L26 53 Q14 46 10 24 Z").RoundHole(24, 28, 3).RoundHole(40, 28, 3)
            .Hole("M29 40 L35 40 L32 44 Z").Solid("M27 51 L31.5 51 L31.5 62 L28 61 Z").Joined("M32.5 51 L37 51 L36 61 L32.5 62 Z"),
        ["spell_ratspawn"] = cut => cut
            .JoinedStroke(2.6f, "M46 46 Q62 46 59 32 Q57 24 50 27", round: true).Solid("M4 46 Q10 32 20 31 Q40 20 50 44 L50 52 L12 52 Z")
                .Disc(19, 30, 5.5f).RoundHole(13, 42, 1.9f).Cut(1.6f, "M28 52 Q27 44 34 42"),
        ["spell_warpfire"] = cut => cut
            .At(32, 25, 0, 0.85f, part => part.Solid(Parts.Flame)).Hole("M24 26 L30 30 L24 33 Z M40 26 L34 30 L40 33 Z")
                .At(18, 54, 0, 0.7f, part => part.Solid(Parts.Drop)).At(32, 56, 0, 0.75f, part => part.Solid(Parts.Drop))
                .At(46, 54, 0, 0.7f, part => part.Solid(Parts.Drop)),
        ["spell_blackfury"] = cut => cut.Solid("M12 4 Q26 30 14 60 Q8 30 12 4 Z").Solid("M32 3 Q46 30 34 61 Q28 30 32 3 Z")
            .Solid("M52 4 Q64 30 54 60 Q48 30 52 4 Z"),

        // The Fair's and the Sisters'
        ["spell_silverarrows"] = cut => cut.At(15, 34, -24, 1, Parts.Arrow).At(49, 34, 24, 1, Parts.Arrow).At(32, 30, 0, 1.08f, Parts.Arrow),
        ["spell_zzap"] = cut => cut.At(32, 32, 0, 1.05f, part => part.Solid(Bolt)),
        ["spell_gerroff"] = cut => cut
            .Solid("M26 5 L46 5 L47 46 L4 46 Q3 35 14 33 Q27 31 26 20 Z").Joined("M4 48 L26 48 L26 53 L4 53 Z M33 48 L48 48 L48 58 L33 58 Z")
                .Cut(2, "M26 13 L46 13").JoinedStroke(3, "M52 22 L61 18 M52 32 L62 32 M51 42 L60 47", round: true),
        ["spell_clubba"] = cut => cut
            .At(31, 33, 40, 1, part => part.Solid("M-3 32 L-9 -20 Q-9 -32 0 -33 Q9 -32 9 -20 L3 32 Z").Solid("M8 -26 L17 -29 L9 -20 Z")
                .Solid("M-8 -26 L-17 -29 L-9 -20 Z").Solid("M8 -12 L16 -13 L7 -6 Z").Solid("M-8 -12 L-16 -13 L-7 -6 Z")),
        ["spell_fooledya"] = cut => cut
            .Solid("M14 46 Q14 22 4 24 Q6 8 22 16 Q26 24 32 30 Q38 24 42 16 Q58 8 60 24 Q50 22 50 46 Z").Disc(5, 28, 4.6f).Disc(59, 28, 4.6f)
                .Solid("M11 49 L53 49 L53 57 L11 57 Z"),
        ["spell_ledzgo"] = cut => cut
            .Solid("M4 28 L10 28 Q30 28 44 12 L49 8 L49 50 L44 46 Q30 36 10 36 L4 36 Z")
                .JoinedStroke(3, "M55 20 L61 16 M56 29 L63 29 M55 38 L61 42", round: true).Solid("M18 38 L26 39 L30 55 L21 55 Z"),

        // The Guests'
        ["spell_wordofpain"] = cut => cut
            .Solid("M6 32 Q18 14 32 20 Q46 14 58 32 Q46 53 32 53 Q18 53 6 32 Z").Hole("M13 32 Q32 25 51 32 Q32 48 13 32 Z")
                .Around(32, 34, [-34, -12, 12, 34], part => part.Joined("M-2.4 -20 L0 -31 L2.4 -20 Z")),
        ["spell_visionoftorment"] = cut => cut.At(32, 22, 0, 1, part => part.Solid(Eye)).RoundHole(32, 22, 9).JoinedDisc(32, 22, 4.5f)
            .At(18, 49, 0, 1, part => part.Solid(Parts.Drop)).At(32, 52, 0, 1.2f, part => part.Solid(Parts.Drop))
            .At(46, 49, 0, 1, part => part.Solid(Parts.Drop)),
        ["spell_eyeofgod"] = cut => cut.Solid("M32 6 L61 56 L3 56 Z").At(32, 40, 0, 0.62f, part => part.Hole(Eye)).JoinedDisc(32, 40, 6.5f),
        ["spell_deathvision"] = cut => cut.At(32, 32, 0, 1.12f, part => part.Solid(Eye)).RoundHole(32, 32, 16)
            .At(32, 32, 0, 0.5f, part => part.Joined("M0 -26 Q22 -25 23 -4 Q23 5 16 10 L15 22 L-15 22 L-16 10 Q-23 5 -23 -4 Q-22 -25 0 -26 Z")
            .Hole("M-16 -2 Q-10 -10 -4 -2 Q-6 7 -12 6 Z M16 -2 Q10 -10 4 -2 Q6 7 12 6 Z")),
        ["spell_lureofchaos"] = cut => cut
            .Solid("M8 5 L56 5 L56 11 L8 11 Z").JoinedStroke(1.7f, "M13 10 L18 42 M32 10 L32 26 M51 10 L46 42").At(32, 44, 0, 1.15f, Parts.Person)
                .JoinedStroke(3.2f, "M24 50 L17 42 M40 50 L47 42", round: true),
        ["spell_warpeye"] = cut => cut.At(32, 32, 0, 0.8f, part => part.Solid(Eye)).Hole("M32 21 Q38 32 32 43 Q26 32 32 21 Z")
            .Around(32, 32, [-36, -12, 12, 36, 144, 168, 192, 216], part => part.Joined("M-2.2 -19 L0 -31 L2.2 -19 Z")),
        ["spell_darkblood"] = cut => cut.At(38, 38, -40, 2, part => part.Solid(Parts.Drop)).At(18, 40, -40, 0.9f, part => part.Solid(Parts.Drop))
            .At(40, 14, -40, 0.9f, part => part.Solid(Parts.Drop)).At(14, 16, -40, 0.7f, part => part.Solid(Parts.Drop)),
        ["spell_spines"] = cut => cut.Around(32, 32, [0, 30, 60, 90, 120, 150, 180, 210, 240, 270, 300, 330],
            part => part.Joined("M-3.4 -8 L0 -31 L3.4 -8 Z")).JoinedDisc(32, 32, 11),
        ["spell_blackblood"] = cut => cut.At(32, 33, 0, 2.2f, part => part.Solid(Parts.Drop)).RoundHole(26, 38, 4).RoundHole(37, 44, 3)
            .RoundHole(36, 32, 2.2f).Disc(8, 54, 4).Disc(56, 54, 4).Disc(10, 30, 3).Disc(54, 28, 3),
        ["spell_tentacle"] = cut => cut
            .JoinedStroke(10, "M14 62 Q8 40 26 34 Q46 28 44 16 Q42 7 33 10 Q28 13 32 19", round: true).RoundHole(14, 50, 2).RoundHole(18, 41, 2)
                .RoundHole(28, 34, 2).RoundHole(38, 28, 1.9f).RoundHole(44, 19, 1.6f).Plain(),
        ["spell_tailfighting"] = cut => cut.JoinedStroke(6, "M8 58 Q34 62 40 42 Q44 28 34 22", round: true)
            .At(30, 17, -38, 1, part => part.Solid("M0 -17 L10 8 L3 5 L0 12 L-3 5 L-10 8 Z")),
        ["spell_scorpionTailFighting"] = cut => cut
            .Disc(14, 54, 8).Disc(28, 51, 7.4f).Disc(41, 44, 7).Disc(49, 32, 6.4f).Disc(47, 19, 5.8f)
                .Solid("M44 12 Q34 2 20 12 L14 27 Q24 18 34 20 Q42 20 44 12 Z"),
        ["spell_blackhunger"] = cut => cut
            .Solid("M5 14 Q32 2 59 14 L56 24 Q32 17 8 24 Z").Solid("M8 44 Q32 51 56 44 L59 54 Q32 65 5 54 Z")
            .Joined("M13 22 L19 21 L17 34 Z M24 20 L29 20 L27 28 Z M35 20 L40 20 L37 28 Z M45 21 L51 22 L47 34 Z")
                .Joined("M18 46 L23 47 L21 38 Z M29 48 L35 48 L32 40 Z M41 47 L46 46 L43 38 Z"),

        // The builders'
        ["spell_steam"] = cut => cut
            .JoinedRing(32, 44, 13, 4.6f).JoinedDisc(32, 44, 4.4f).JoinedStroke(3.2f, "M32 31 L32 57 M19 44 L45 44")
            .Stroke(4.2f, "M16 26 Q8 18 16 11 Q22 6 16 1 M32 24 Q24 17 32 10 Q38 5 32 0 M48 26 Q40 18 48 11 Q54 6 48 1"),
        ["spell_longhose"] = cut => cut
            .JoinedStroke(6, "M6 54 Q30 64 34 46 Q38 28 22 30 Q10 32 14 44 Q20 54 36 40", round: true)
                .At(42, 33, 48, 1, part => part.Solid("M-5 10 L-3.4 -10 L3.4 -10 L5 10 Z"))
            .At(56, 12, 48, 0.9f, part => part.Solid(Parts.Drop)).At(46, 11, 30, 0.6f, part => part.Solid(Parts.Drop))
                .At(59, 26, 66, 0.6f, part => part.Solid(Parts.Drop)),

        // The hills'
        ["spell_hail"] = cut => cut // a cloud that has had enough
            .Solid("M10 32 Q2 32 3 23 Q5 15 13 16 Q16 4 29 5 Q40 5 43 14 Q58 12 60 23 Q60 32 51 32 Z")
            .Disc(14, 43, 5).Disc(32, 41, 4.2f).Disc(49, 44, 5).Disc(22, 56, 4.2f).Disc(40, 56, 5),
        ["spell_headwind"] = cut => cut
            .JoinedStroke(5, "M4 22 L38 22 Q49 22 48 13 Q46 5 38 8", round: true).JoinedStroke(5, "M4 34 L50 34 Q61 35 59 45 Q56 53 48 49", round: true)
            .JoinedStroke(5, "M4 46 L28 46 Q37 47 35 55 Q32 61 25 58", round: true),
        ["spell_hillmist"] = cut => cut
            .Solid("M6 36 L24 9 L34 24 L42 15 L58 36 Z").JoinedStroke(4.4f,
                "M3 44 Q12 39 21 44 Q30 49 39 44 Q48 39 61 44 M3 55 Q12 50 21 55 Q30 60 39 55 Q48 50 61 55", round: true),
        ["spell_slowtune"] = cut => cut // a bag with opinions, and three pipes
            .Solid("M8 44 Q8 28 28 29 Q50 28 52 42 Q50 58 30 58 Q12 58 8 44 Z").JoinedStroke(4, "M20 32 L12 6 M31 30 L29 4 M42 32 L46 8", round: true)
                .JoinedStroke(4, "M50 48 L60 60", round: true),

        // The Court's
        ["spell_slowwaltz"] = cut => cut // a cello that has found somebody
            .Solid("M32 20 Q43 20 42 30 Q39 36 45 42 Q48 60 32 60 Q16 60 19 42 Q25 36 22 30 Q21 20 32 20 Z").Joined("M30 2 L34 2 L34 24 L30 24 Z")
            .Cut(2, "M27 38 Q23 44 27 50 M37 38 Q41 44 37 50").JoinedStroke(3.2f, "M4 40 L60 26", round: true),
        ["spell_badlight"] = cut => cut // everything but the face
            .Solid("M10 3 L54 3 L54 61 L10 61 Z").Hole("M17 10 L47 10 L47 54 L17 54 Z").JoinedDisc(32, 26, 7.4f)
                .Joined("M20 54 Q20 37 32 37 Q44 37 44 54 Z").Stroke(5, "M14 14 L50 50", round: true),

        // Out of a pouch
        ["spell_blessedwater"] = cut => cut.Solid("M26 4 L38 4 L38 9 L36 11 L36 23 L52 50 Q54 60 44 60 L20 60 Q10 60 12 50 L28 23 L28 11 L26 9 Z")
            .Hole(Parts.Star(32, 45, 11, rays: 4, inner: 0.3f)),
        ["spell_blunderbuss"] = cut => cut
            .At(32, 32, -24, 1, part => part.Solid("M-31 -18 L-18 -7 L8 -5 L8 3 L-18 5 L-31 14 Z")
                .Solid("M8 -6 L16 -6 Q28 0 31 12 L20 14 Q16 5 8 4 Z").Joined("M2 3 L6 3 L5 11 L1 11 Z")).Disc(9, 18, 2).Disc(4, 27, 2).Disc(14, 10, 2),
    };

    /// <summary>
    /// Draws a left wing whose root lies along x 0, from y -2 to 12, and whose feathers reach out
    /// to about x -28. Keeping the root on x 0 is what lets spell_flight make the right wing with
    /// Mirrored: the roots stand at x 30 and 34, 4 units apart, and the tips end near 2 and 62. The
    /// lines are cut after the solid, because they need it to be there. They start at or within a
    /// unit of the notches in the outline, at (-25, -12), (-26, -3) and (-20, 6), so moving a notch
    /// means moving its line as well.
    /// </summary>
    static Woodcut Wing(Woodcut cut) => cut
        .Solid("M0 -2 Q-4 -22 -28 -26 Q-29 -17 -25 -12 Q-29 -11 -26 -3 Q-26 4 -20 6 Q-21 13 -14 15 Q-6 18 0 12 Z")
        .Cut(1.7f, "M-25 -12 Q-14 -12 -7 -6 M-26 -2 Q-15 -3 -7 1 M-20 6 Q-12 6 -6 7");
}
