/*
 * Builds a table from ability id to a drawing function that takes a Woodcut and returns it with
 * the picture added. Nothing is drawn while the table is built, as each entry is a lambda that
 * runs only when a caller invokes it. The pictures borrowed from wares and values are therefore
 * also looked up at drawing time. Habits is a computed property, so every read builds a new
 * dictionary, and a caller with many lookups should keep the result. Within an entry the order of
 * calls matters: coldeye lays down the eye, opens a round hole in it, then puts the pupil in the
 * hole.
 */
namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What warriors learn, each by the id of its ability in content/abilities.</summary>
    static Dictionary<string, Func<Woodcut, Woodcut>> Habits => new()
    {
        // Close to the enemy
        ["combat4"] = cut => cut // hands on hips: room for two
            .JoinedStroke(5, "M22 29 L7 41 L23 50 M42 29 L57 41 L41 50").Joined("M20 26 Q32 22 44 26 L40 61 L24 61 Z").Disc(32, 13, 8.6f),
        ["closeguard"] = cut => cut.At(23, 27, -6, 0.86f, part => part.Solid(Parts.Shield)).At(42, 38, 6, 0.86f, part => part.Solid(Parts.Shield)),
        ["coldeye"] = cut => cut
            .At(32, 21, 0, 1, part => part.Solid(Eye).RoundHole(0, 0, 9.4f).JoinedDisc(0, 0, 5.4f))
                .Solid("M10 38 L18 41 L15 58 Z M24 43 L33 43 L29 62 Z M39 42 L48 39 L45 54 Z"),
        ["redmist"] = cut => cut.At(27, 31, 34, 0.98f, Parts.Axe).At(52, 32, 0, 0.75f, part => part.Solid(Parts.Drop))
            .At(44, 50, 0, 0.6f, part => part.Solid(Parts.Drop)),
        ["combat5"] = cut => cut // a last word, and it is sharp
            .Solid("M4 6 L60 6 L60 45 L34 45 L19 60 L21 45 L4 45 Z").Hole("M11 23.5 L43 23.5 L52 26 L43 28.5 L11 28.5 Z M20 16 L24 16 L24 36 L20 36 Z").Plain(),
        ["headlong"] = cut => cut // a ram
            .JoinedStroke(6, "M25 21 Q4 10 6 32 Q9 46 21 37 M39 21 Q60 10 58 32 Q55 46 43 37", round: true)
                .Solid("M23 17 Q32 12 41 17 L40 45 L36 59 L28 59 L24 45 Z").RoundHole(28, 31, 1.9f).RoundHole(36, 31, 1.9f),
        ["longrunup"] = cut => cut.At(10, 54, 40, 0.6f, Sole).At(23, 48, 40, 0.75f, Sole).At(29, 32, 40, 0.9f, Sole)
            .Solid(Parts.Star(48, 15, 14, rays: 8, inner: 0.45f)),
        ["backtowall"] = cut => cut
            .Solid("M36 4 L60 4 L60 60 L36 60 Z").Cut(1.9f,
                "M36 15 L60 15 M36 26 L60 26 M36 37 L60 37 M36 48 L60 48 M48 4 L48 15 M42 15 L42 26 M54 15 L54 26 M48 26 L48 37 M42 37 L42 "
                    + "48 M54 37 L54 48 M48 48 L48 60")
            .Disc(22, 15, 7.6f).Solid("M10 27 Q22 20 33 27 L31 60 L12 60 Z").Plain(),
        ["lightfeet"] = cut => cut.At(2, 14, 0, 0.78f, part => values["move"](part)).At(32, 29, 0, 0.85f, Wing),
        ["followthrough"] = cut => cut.At(36, 37, 28, 1.02f, Parts.Sword).Stroke(4.4f, "M6 52 Q2 12 34 7").Solid("M31 1 L44 8 L32 15 Z"),
        ["doorbreaker"] = cut => cut
            .Solid("M12 60 L12 20 Q14 4 32 4 Q50 4 52 20 L52 60 Z").Cut(1.9f, "M22 6 L22 60 M32 4 L32 60 M42 6 L42 60")
                .Hole("M20 27 L28 30 L32 21 L36 30 L46 27 L40 36 L45 46 L35 42 L30 50 L27 41 L18 42 L25 35 Z").Plain(),
        ["woodcutter"] = cut => cut.Disc(27, 44, 17).Cut(1.8f, "M27 34 a10 10 0 1 0 0.1 0 M27 39.5 a4.5 4.5 0 1 0 0.1 0").At(42, 22, 40, 0.78f, Parts.Axe),
        ["surprising"] = cut => cut // out of a box
            .Solid("M12 38 L52 38 L52 60 L12 60 Z").Cut(1.9f, "M13 46 L51 46").JoinedStroke(3.2f, "M32 38 L40 33 L24 29 L40 25 L28 21")
                .Solid(Parts.Star(32, 12, 11)).Solid("M53 36 L62 22 L58 20 L49 34 Z"),
        ["bigandslow"] = cut => cut
            .Disc(39, 12, 8.4f).Solid("M20 27 Q39 12 58 27 L60 46 L52 47 L51 61 L41 61 L39 50 L36 61 L26 61 L26 47 L17 46 Z").Disc(9, 41, 4.2f)
                .Solid("M3 60 Q3 47 9 47 Q15 47 15 60 Z"),
        ["gentleclaws"] = cut => cut.Solid("M10 6 Q28 24 22 60 Q14 38 10 6 Z M27 3 Q46 24 39 61 Q32 34 27 3 Z M45 6 Q62 26 55 58 Q50 34 45 6 Z"),
        ["softspot"] = cut => cut.At(32, 32, 0, 1.1f, part => part.Solid(Parts.Shield)).At(30, 33, 0, 0.46f, part => part.Hole(Parts.Heart))
            .At(47, 16, 225, 0.85f, Parts.Arrow),
        ["wetblade"] = cut => cut.At(-3, -3, 0, 0.92f, part => wares["dagger"](part)).At(52, 34, 0, 0.95f, part => part.Solid(Parts.Drop))
            .At(45, 53, 0, 0.65f, part => part.Solid(Parts.Drop)),

        // From afar
        ["throughthegap"] = cut => cut
            .Solid("M23 3 L41 3 L41 24 L23 24 Z M23 40 L41 40 L41 61 L23 61 Z").Cut(1.8f, "M23 13 L41 13 M32 3 L32 13 M23 50 L41 50 M32 50 L32 61")
                .At(32, 32, 90, 1.08f, Parts.Arrow).Plain(),
        ["walkandshoot"] = cut => cut.At(10, 21, 0, 0.7f, part => values["move"](part)).At(30, 12, 90, 0.95f, Parts.Arrow),
        ["secondarrow"] = cut => cut.At(23, 35, 42, 1, Parts.Arrow).At(41, 30, 42, 1, Parts.Arrow),
        ["quickhands"] = cut => cut.At(0, 9, 0, 0.84f, part => values["hand"](part)).At(50, 19, 0, 0.6f, part => part.Solid(Bolt)),
        ["fullsleeve"] = cut => cut
            .Around(32, 50, [-30, 0, 30], part => part.Solid("M-4.4 -10 L-3.8 -35 L0 -45 L3.8 -35 L4.4 -10 Z").Cut(1.3f, "M0 -14 L0 -34"))
                .Solid("M9 37 Q32 30 55 37 L50 61 L14 61 Z").Cut(1.9f, "M11 44 Q32 38 53 44"),
        ["bothbarrels"] = cut => cut.At(5, -4, 0, 0.78f, part => wares["pistol"](part)).At(5, 22, 0, 0.78f, part => wares["pistol"](part)),
        ["drypowder"] = cut => cut.Solid("M6 15 L22 9 Q27 38 59 42 L56 55 Q10 54 6 15 Z").Cut(1.8f, "M9 21 L24 16 M46 41 L44 54")
            .Solid("M7 4 L16 1 L19 7 L8 11 Z").Solid(Parts.Star(48, 18, 10, rays: 6)),
        ["gunsmith"] = cut => cut // a mortar, and what must not come near it
            .Solid("M6 30 L58 30 Q56 50 42 54 L46 61 L18 61 L22 54 Q8 50 6 30 Z").Cut(1.9f, "M12 37 L52 37")
                .JoinedStroke(6.4f, "M34 28 L47 6", round: true).At(19, 16, 0, 0.42f, part => part.Solid(Parts.Flame)),
        ["finetuning"] = cut => cut
            .Around(26, 36, allRound, tooth => tooth.Joined("M-5.4 -13 L-4 -24 L4 -24 L5.4 -13 Z")).JoinedDisc(26, 36, 17).RoundHole(26, 36, 7)
            .Around(51, 14, allRound, tooth => tooth.Joined("M-2.8 -6 L-2 -12 L2 -12 L2.8 -6 Z")).JoinedDisc(51, 14, 8.4f).RoundHole(51, 14, 3.4f),
        ["goodseat"] = cut => cut // a spyglass on a sill
            .At(32, 26, -24, 1, part => part.Solid("M-28 -6 L-10 -7 L-10 7 L-28 6 Z").Solid("M-8 -9 L8 -9 L8 9 L-8 9 Z")
                .Solid("M10 -11 L28 -12 L28 12 L10 11 Z")).Solid("M6 53 L58 53 L58 60 L6 60 Z").Joined("M28 40 L35 38 L38 53 L26 53 Z"),
        ["ambusher"] = cut => cut
            .Solid("M4 60 L1 42 L12 46 L6 25 L19 35 L18 10 L28 27 L33 3 L39 26 L51 9 L49 34 L61 23 L55 45 L63 41 L60 60 Z")
                .Hole("M17 41 Q25 35 30 43 Q24 48 17 41 Z M35 43 Q41 35 48 41 Q41 48 35 43 Z").JoinedDisc(24, 42, 1.9f).JoinedDisc(41, 42, 1.9f),

        // Body
        ["hardtokill"] = cut => cut.At(32, 32, 0, 1.08f, part => part.Solid(Parts.Heart)).Cut(2, "M37 10 L29 22 L36 31 L28 42 L33 56")
            .Cut(1.7f, "M27 15 L39 19 M25 26 L38 25 M27 34 L39 38 M24 46 L36 45"),
        ["thickskull"] = cut => cut.At(30, 37, 0, 0.92f, Parts.Skull).Solid("M46 3 L58 6 L61 17 L51 22 L42 14 Z")
            .Joined("M35 3 L40 8 L37 10 Z M60 25 L53 27 L55 31 Z"),
        ["toughhide"] = cut => cut
            .Solid("M20 5 L32 12 L44 5 L59 14 L50 26 L52 41 L61 53 L46 57 L38 53 L32 61 L26 53 L18 57 L3 53 L12 41 L14 26 L5 14 Z")
                .Cut(1.8f, "M24 27 L41 41 M24 33 L30 26 M29 38 L36 31 M35 42 L41 35"),
        ["packmule"] = cut => cut
            .Solid("M13 24 L51 24 Q58 42 54 61 L10 61 Q6 42 13 24 Z").Solid("M7 8 Q32 3 57 8 Q61 14 57 20 L7 20 Q3 14 7 8 Z")
                .Cut(1.9f, "M20 6 L20 20 M44 6 L44 20").Solid("M20 40 L44 40 L44 54 L20 54 Z").Cut(1.7f, "M20 45 L44 45"),
        ["strength5"] = cut => cut // an arm to show
            .Solid("M4 60 L5 42 Q20 44 29 33 L27 18 Q24 10 31 6 L43 5 Q50 8 46 16 L43 21 Q59 26 58 42 Q54 59 32 60 Z")
                .Cut(1.8f, "M31 34 Q42 27 50 36 M34 14 L44 15"),
        ["armourwork"] = cut => cut
            .Solid("M17 5 Q23 13 32 13 Q41 13 47 5 L56 11 Q50 26 54 38 Q48 58 32 60 Q16 58 10 38 Q14 26 8 11 Z")
                .Cut(1.8f, "M32 14 L32 58 M14 35 Q32 42 50 35 M17 46 Q32 52 47 46"),

        // Feet
        ["longstride"] = cut => cut.Disc(32, 8, 6).Solid("M28 15 L36 15 L60 56 L61 61 L47 61 L32 30 L17 61 L3 61 L4 56 Z"),
        ["sidestep"] = cut => cut.At(19, 39, 0, 1.45f, Parts.Person).At(47, 28, 180, 0.9f, Parts.Sword).Stroke(3, "M30 9 Q20 3 12 11"),
        ["dodgewound"] = cut => cut // a cat, of which there are nine
            .JoinedStroke(4.6f, "M46 57 Q61 54 55 39", round: true)
                .Solid("M17 5 L25 13 Q32 11 38 13 L46 5 L48 24 Q47 34 40 37 Q51 47 49 61 L14 61 Q12 47 23 37 Q16 34 15 24 Z")
                .Hole("M21 21 L28 23 L25 27 Z M42 21 L35 23 L38 27 Z")
            .Cut(1.7f, "M28 61 L28 51 M36 61 L36 51"),
        ["softsteps"] = cut => cut.Solid("M4 47 Q5 36 18 37 Q27 47 45 45 Q60 47 60 60 L4 60 Z").Solid("M56 4 Q31 6 22 32 L27 33 Q52 30 56 4 Z")
            .Cut(1.6f, "M50 10 Q33 20 25 32 M42 9 L40 17 M34 14 L33 22 M50 20 L41 19"),
        ["firstblow"] = cut => cut.At(2, 16, 0, 0.76f, part => values["strength"](part)).Solid(Parts.Star(47, 16, 14.5f, rays: 7, inner: 0.45f)),
        ["partinggift"] = cut => cut
            .Solid("M6 24 L58 24 L58 34 L6 34 Z").Solid("M10 37 L54 37 L54 60 L10 60 Z").Hole("M29 37 L35 37 L35 60 L29 60 Z")
                .JoinedStroke(4, "M32 22 Q14 20 16 10 Q22 3 32 22 Q42 3 48 10 Q50 20 32 22", round: true),

        // Head and tongue
        ["farvoice"] = cut => cut.Solid("M4 25 L15 25 L41 7 L41 55 L15 38 L4 38 Z").Joined("M16 40 L23 43 L26 57 L18 57 Z")
            .Stroke(3.6f, "M47 21 Q54 31 47 41 M54 13 Q65 31 54 49"),
        ["streetwise"] = cut => cut.Solid("M29 4 L35 4 L35 61 L29 61 Z").Solid("M10 9 L47 9 L57 16 L47 23 L10 23 Z")
            .Solid("M54 28 L18 28 L7 35 L18 42 L54 42 Z").Cut(1.8f, "M17 16 L42 16 M23 35 L47 35"),
        ["haggler"] = cut => cut.At(32, 32, 0, 0.98f, Parts.Coin).Hole("M36 0 L28 18 L35 28 L26 40 L33 64 L37 64 L31 41 L40 28 L33 18 L41 0 Z"),
        ["shardnose"] = cut => cut.Solid("M14 3 L27 3 Q26 19 38 33 Q48 45 36 53 Q27 60 15 55 Q7 49 14 36 Z").RoundHole(26, 46, 3.6f)
            .Solid("M52 24 L60 36 L56 56 L48 56 L45 37 Z").Cut(1.5f, "M52 27 L52 55"),
        ["loosefloor"] = cut => cut.Solid("M4 50 L60 50 L60 60 L4 60 Z").Solid("M4 36 L21 36 L21 47 L4 47 Z M45 36 L60 36 L60 47 L45 47 Z")
            .At(34, 17, -24, 1, part => part.Solid("M-24 -5 L24 -5 L24 5 L-24 5 Z").RoundHole(-19, 0, 1.6f)).Disc(33, 39, 8),
        ["coldblood"] = cut => cut
            .Solid("M32 2 Q53 29 53 42 Q52 61 32 61 Q12 61 11 42 Q11 29 32 2 Z").Cut(2, "M32 26 L32 56 M19 33.5 L45 48.5 M45 33.5 L19 48.5")
                .Cut(1.6f, "M28 29 L32 33 L36 29 M28 53 L32 49 L36 53").Plain(),
        ["lastlantern"] = cut => cut.At(12, 15, 0, 0.76f, part => wares["lantern"](part))
            .Around(36, 42, [-68, -42, 42, 68], part => part.Solid("M-2 -24 L0 -33 L2 -24 Z")).Plain(),
        ["autoleadership"] = cut => cut // a deep breath
            .Solid("M29 2 L35 2 L36 12 L28 12 Z").Solid("M25 14 L39 14 Q57 30 50 46 L14 46 Q7 30 25 14 Z")
                .Cut(1.9f, "M21 20 L43 20 M15 29 L49 29 M13 38 L51 38").Solid("M29 48 L35 48 L35 61 L29 61 Z").Plain(),
        ["witchscent"] = cut => cut.Ring(25, 25, 18.5f, 5).At(25, 28, 0, 0.95f, part => part.Joined(Parts.Drop))
            .At(48, 48, -45, 1, part => part.Solid("M-4 -11 L4 -11 L4.6 15 L-4.6 15 Z")),
        ["unafraid"] = cut => cut // the ghost hangs on its hook
            .JoinedStroke(3.2f, "M32 14 L32 9 Q39 8 37 3 Q32 0 28 4", round: true)
                .Solid("M32 13 Q50 19 52 38 L55 61 L46 54 L39 61 L32 54 L25 61 L18 54 L9 61 L12 38 Q14 19 32 13 Z").RoundHole(25, 33, 3.8f)
                .RoundHole(39, 33, 3.8f),
        ["oldfiles"] = cut => cut.Solid("M8 5 L56 5 L56 20 L8 20 Z").Solid("M4 23 L52 23 L52 39 L4 39 Z").Solid("M10 42 L60 42 L60 59 L10 59 Z")
            .Cut(1.7f, "M14 12 L50 12 M10 31 L46 31 M16 50 L54 50").Solid("M26 2 L32 2 L32 62 L26 62 Z").Plain(),
        ["steadyvoice"] = cut => cut // a tuning fork
            .Solid("M19 4 L26 4 L26 29 Q27 36 32 36 Q37 36 38 29 L38 4 L45 4 L45 31 Q44 41 35.5 43 L35.5 61 L28.5 61 L28.5 43 Q20 41 19 31 Z")
                .Stroke(2.8f, "M12 9 Q8 17 12 25 M52 9 Q56 17 52 25").Plain(),
        ["pocketspells"] = cut => cut.At(0, 0, 0, 1, Parts.Pouch).Hole(Parts.Star(31, 42, 12, rays: 4, inner: 0.32f)),

        // Arms that have no picture of their own in the shop
        ["longbow"] = cut => cut.JoinedStroke(4.6f, "M24 3 Q52 32 24 61").JoinedStroke(1.6f, "M24 4 L24 60").At(29, 32, 90, 0.95f, Parts.Arrow),
        ["knives"] = cut => cut.Around(32, 56, [-32, 0, 32], part => part.Solid("M-4.6 -20 L-4 -40 L0 -50 L4 -40 L4.6 -20 Z")
            .Solid("M-3 -17 L3 -17 L3 -5 L-3 -5 Z").RoundHole(0, -8, 1.3f)),
        ["repeater"] = cut => cut.At(14, 33, 0, 0.9f, Parts.Arrow).At(32, 33, 0, 0.9f, Parts.Arrow).At(50, 33, 0, 0.9f, Parts.Arrow)
            .Solid("M4 34 L60 34 L60 42 L4 42 Z"),
    };

    /// <summary>
    /// Draws one footprint around the point (0, 0), so that At can place, turn and scale it. It
    /// runs from about y -13.5 at the toe to y 12 at the heel, some 25 units long. The sole ends at
    /// y 1 and the heel starts at y 4, and that gap of 3 shrinks with the scale: longrunup uses
    /// 0.6, 0.75 and 0.9, which leaves 1.8, 2.25 and 2.7. A smaller scale or a narrower gap would
    /// run the two shapes together. The signature matches what At takes as its last argument, so
    /// the method is passed by name without a lambda.
    /// </summary>
    static Woodcut Sole(Woodcut cut) => cut.Solid("M-5 -11 Q0 -16 5 -11 Q6 -3 4 1 L-4 1 Q-6 -3 -5 -11 Z").Joined("M-4 4 L4 4 Q5 11 0 12 Q-5 11 -4 4 Z");
}
