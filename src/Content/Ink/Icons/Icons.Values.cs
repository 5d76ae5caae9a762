/*
 * Pairs each key with a function that cuts one icon into the Woodcut it is handed and returns that
 * same block, so that calls chain. Building the table draws nothing; Icons.All spreads it among
 * the other tables, and cutting happens when a caller runs a function. Order within a chain
 * matters: Solid clears 2 units around its shape before filling it, Joined fills without clearing,
 * and Hole and Cut remove only what already stands. Paths use block coordinates from 0 to 64,
 * except inside At and Around, which move the origin. A key written twice would silently replace
 * the earlier entry.
 */
namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What a warrior is good at, and where he wears things.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> values = new()
    {
        ["move"] = cut => cut
            .Solid("M19 6 L38 6 L37 31 Q39 38 49 41 Q58 44 58 51 L17 51 Q20 30 19 6 Z")
            .Joined("M16 53.5 L59 53.5 L59 58.5 L34 58.5 L32 57 L30 59.5 L16 59.5 Z")
            .Cut(1.9f, "M18 13.5 L39 13.5")
            .Cut(1.6f, "M30 25 L38 23 M30 31 L39 29 M33 37 L42 34"),
        ["fight"] = cut => cut
            .At(26, 38, 42, 1.04f, Parts.Sword),
        ["aim"] = cut => cut
            .JoinedStroke(4.2f, "M14 9 Q56 8 55 50")
            .Joined("M10 6 L17 5 L17 13 L11 13 Z M51 47 L59 47 L58 54 L51 53 Z")
            .JoinedStroke(1.5f, "M13 10 L54 51")
            .At(31, 33, 45, 1.1f, Parts.Arrow),
        ["strength"] = cut => cut
            .Solid("M14 20 Q14 12 21 12 L46 12 Q53 12 53 20 L53 36 Q53 45 45 46 L45 58 L21 58 L21 46 Q13 42 13 34 Z")
            .Cut(1.9f, "M23 12.5 L23 27 M33 11 L33 27 M43 11 L43 27")
            .Solid("M17 27 Q40 25 46 29 Q49 34 43 37 L31 38 Q25 43 17 38 Z")
            .Cut(1.9f, "M20 49.5 L46 49.5"),
        ["wounds"] = cut => cut
            .At(32, 32, 0, 1, part => part.Solid(Parts.Heart)),
        ["initiative"] = cut => cut
            .Solid("M37 4 L14 35 L28 35 L21 60 L51 25 L36 26 L45 4 Z"),
        ["attacks"] = cut => cut
            .Around(32, 51, [-34, 34, 0], part => part
                .Solid("M-4 -12 L-3.4 -38 L0 -46 L3.4 -38 L4 -12 Z")
                .Cut(1.3f, "M0 -15 L0 -36")
                .Solid("M-7 -11 L7 -11 L7 -7.4 L-7 -7.4 Z")
                .Joined("M-2 -6 L2 -6 L2 4 L-2 4 Z"))
            .Disc(32, 55, 4.2f),
        ["leadership"] = cut => cut
            .Solid("M12 5 L16 5 L17 60 L12 60 Z")
            .Solid("M18 9 Q30 4 40 9 Q49 13 58 9 L51 21 L58 34 Q49 38 40 34 Q30 29 18 34 Z")
            .Hole(Parts.Star(36, 21, 7)),
        ["defence"] = cut => cut
            .Solid("M17 8 Q23 17 32 17 Q41 17 47 8 L57 15 Q52 24 52 35 Q51 45 46 50 Q32 45 18 50 Q13 45 12 35 Q12 24 7 15 Z")
            .Joined("M18 53 Q32 48 46 53 L44 60 Q32 55 20 60 Z")
            .Cut(1.6f, "M32 18 L32 46"),
        ["critical"] = cut => cut
            .Solid("M32 3 L38 19 L53 9 L46 25 L61 31 L46 37 L55 54 L38 45 L33 61 L27 45 L11 55 L18 38 L3 33 L18 26 L9 10 L26 19 Z")
            .RoundHole(32, 32, 8.2f)
            .JoinedDisc(32, 32, 4.6f),
        ["parry"] = cut => cut
            .At(32, 32, 0, 1, part => part.Solid(Parts.Shield))
            .At(30, 36, 45, 1, part => part.Solid("M-3.2 24 L-3.2 -30 L0 -38 L3.2 -30 L3.2 24 Z")),

        ["head"] = cut => cut
            .Solid("M10 35 Q9 8 32 6 Q55 8 54 35 L54 43 L42 43 L40 57 L34 58 L34 34 L30 34 L30 58 L24 57 L22 43 L10 43 Z")
            .Cut(1.8f, "M11 33 L29 33 M35 33 L53 33")
            .Hole("M15 36.2 L27 36.2 L27 39.6 L15 39.6 Z M37 36.2 L49 36.2 L49 39.6 L37 39.6 Z"),
        ["armour"] = cut => cut
            .Solid("M22 6 L27 6 Q32 11 37 6 L42 6 L53 13 L61 35 L53 39 L48 28 L48 37 L16 37 L16 28 L11 39 L3 35 L11 13 Z")
            .Joined("M15 40 L49 40 L49 45 L15 45 Z M15 48 L49 48 L53 60 L36 60 L32 53 L28 60 L11 60 Z")
            .Cut(1.5f, "M21 17 Q24 21 27 17 Q30 21 33 17 Q36 21 39 17 Q42 21 45 17 M19 25 Q22 29 25 25 Q28 29 31 25 Q34 29 37 25 Q40 29 43 25"),
        ["hand"] = cut => cut
            .Solid("M17 37 Q10 28 13 26 Q17 24 21 31 L22 13 Q22 9 25 9 Q28 9 28.5 13 L29 26 L30 8 Q30 4 33.5 4 Q37 4 37 8 L37 26 L39 10 "
                + "Q39.5 6.5 42.5 7 Q45.5 7.5 45 11 L44 28 L47 18 Q48 15 51 16 Q53 17 52 20 L48 41 Q46 49 41 52 L41 60 L24 60 L24 51 Q20 44 17 37 Z")
            .Cut(1.7f, "M24 54 L41 54"),
        ["buckler"] = cut => cut
            .Disc(32, 32, 27)
            .RoundHole(32, 32, 20.5f)
            .JoinedDisc(32, 32, 18.5f)
            .RoundHole(32, 32, 9.4f)
            .JoinedDisc(32, 32, 7.4f)
            .Around(32, 32, [30, 90, 150, 210, 270, 330], part => part.RoundHole(0, -23.9f, 1.5f)),
        ["pet"] = cut => cut
            .Solid("M32 30 Q42 30 48 42 Q52 54 42 56 Q36 56 32 54 Q28 56 22 56 Q12 54 16 42 Q22 30 32 30 Z")
            .At(12, 28, -24, 1, Toe).At(24, 16, -8, 1, Toe).At(40, 16, 8, 1, Toe).At(52, 28, 24, 1, Toe),
    };

    /// <summary>
    /// One toe of the "pet" paw, 12 units wide and 17 tall, drawn around (0, 0) so that At can turn
    /// it about its own middle before placing it. The four calls mirror each other about x = 32:
    /// centres 12 and 52 turn by -24 and 24 degrees, 24 and 40 by -8 and 8, so the tips fan
    /// outwards. The toes come after the pad because Solid clears its gap from whatever is already
    /// there; drawn first, they would be trimmed by the pad instead. It is passed as a method
    /// group, so its signature must stay that of Func&lt;Woodcut, Woodcut&gt;.
    /// </summary>
    static Woodcut Toe(Woodcut cut) => cut.Solid("M0 -9 Q6 -8 6 0 Q6 8 0 8 Q-6 8 -6 0 Q-6 -8 0 -9 Z");
}
