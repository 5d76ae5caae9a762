namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What each faction carries on its shield: the thing that all its people wear.</summary>
    public static Dictionary<string, Func<Woodcut, Woodcut>> Factions => new()
    {
        ["vandmark"] = wares["lantern"],
        ["grivnak"] = cut => cut
            .JoinedRing(32, 16, 10.5f, 6)
            .Solid("M29 28 L35 28 L35 61 L29 61 Z")
            .Joined("M35 43 L48 43 L48 49 L35 49 Z M35 53 L45 53 L45 60 L35 60 Z")
            .Plain(),
        ["undead"] = cut => cut
            .Solid("M10 46 Q10 18 32 18 Q54 18 54 46 Z")
            .Solid("M5 49 L59 49 L59 57 L5 57 Z")
            .Disc(32, 11, 5.4f)
            .Cut(2.2f, "M19 40 Q20 29 28 26"),
        ["witchhunters"] = cut => cut
            .Solid("M13 5 L51 5 L51 51 L13 51 Z")
            .Cut(2.4f, "M20 14 L44 14 M20 22 L44 22 M20 30 L34 30")
            .At(39, 45, 0, 0.5f, part => part.Solid("M-7 12 L7 12 L16 34 L5 29 L0 34 L-5 29 L-16 34 Z").Disc(0, 0, 24))
            .RoundHole(39, 45, 5.4f)
            .Plain(),
        ["carrowfell"] = cut => RamsHorn(cut.Solid("M23 17 L41 17 L43 32 L37 60 L27 60 L21 32 Z"))
            .At(64, 0, 0, 1, right => right.Mirrored(RamsHorn))
            .Hole("M25 31 L30 34 L29 37 L25 35 Z M39 31 L34 34 L35 37 L39 35 Z"),
        ["saltreach"] = cut => cut
            .JoinedRing(32, 10, 6, 4.6f)
            .Joined("M28.8 15 L35.2 15 L35.2 58 L28.8 58 Z M17 20 L47 20 L47 26.4 L17 26.4 Z")
            .JoinedStroke(6.6f, "M10 38 Q12 57 32 57.5 Q52 57 54 38")
            .Joined("M1 43 L9 28 L19 41 Z M63 43 L55 28 L45 41 Z")
            .Plain(),
        ["sisters"] = cut => cut
            .Solid("M4 13 L60 13 L60 25 Q46 27 42 38 L42 45 L53 51 L53 60 L11 60 L11 51 L22 45 L22 38 Q14 34 4 22 Z")
            .Cut(2.2f, "M20 19 L56 19"),
        ["possessed"] = cut => cut
            .Solid("M9 6 L55 6 Q56 34 37 40 L37 49 L48 53 L48 60 L16 60 L16 53 L27 49 L27 40 Q8 34 9 6 Z")
            .Hole("M16 20 Q32 6 48 20 Q32 34 16 20 Z")
            .JoinedDisc(32, 20, 4.6f),
        ["dwarfs"] = cut => cut
            .Solid("M12 3 L52 3 L52 10 L12 10 Z")
            .JoinedStroke(4, "M32 9 L32 24")
            .Solid("M17 23 L47 23 L47 33 L17 33 Z")
            .Solid("M19 36 L45 36 L32 63 Z"),
        ["strigoi"] = cut => cut
            .JoinedStroke(7.6f, "M20 34 L17 14 M29 32 L28 7 M38 32 L40 8 M46 35 L51 17 M20 43 L7 31", round: true)
            .Joined("M16.5 31 L50 31 L46 49 L20 49 Z")
            .Solid("M17 52 L49 52 L52 62 L14 62 Z")
            .Plain(),
        ["orcs"] = cut => cut
            .Solid("M9 3 L25 3 L37 26 L24 32 Z M55 3 L39 3 L27 26 L40 32 Z")
            .Disc(32, 43, 19)
            .Hole("M28 34 L35 31 L35 51 L39 51 L39 55 L26 55 L26 51 L30 51 L30 37.5 L27 38.6 Z")
            .Plain(),
    };

    /// <summary>The left one of a ram, wound up beside its cheek.</summary>
    static Woodcut RamsHorn(Woodcut cut) => cut.JoinedStroke(7.4f, "M27 17 Q11 1 5 20 Q2 41 15 40 Q24 36 17 27", round: true);
}
