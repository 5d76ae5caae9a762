namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What warbands choose for their shields: things that somebody once came home with, or didn't.</summary>
    public static Dictionary<string, Func<Woodcut, Woodcut>> Emblems => new()
    {
        ["open_door"] = cut => cut
            .Solid("M8 60 L8 22 Q8 4 32 4 Q56 4 56 22 L56 60 L48 60 L48 23 Q48 12 32 12 Q16 12 16 23 L16 60 Z")
            .Solid("M19 22 L40 14 L40 62 L19 56 Z")
            .Disc(35, 38, 2.6f)
            .Plain(),
        ["lantern"] = wares["lantern"],
        ["boot"] = values["move"],
        ["empty_chest"] = cut => cut
            .Solid("M8 30 L56 30 L56 58 L8 58 Z")
            .Solid("M8 26 L14 6 L50 6 L56 26 L50 26 L46 13 L18 13 L14 26 Z")
            .Solid("M27 33 L37 33 L37 43 L27 43 Z")
            .Cut(2, "M16 31 L16 57 M48 31 L48 57"),
        ["key"] = cut => cut
            .JoinedRing(32, 16, 10.5f, 6)
            .Solid("M29 28 L35 28 L35 61 L29 61 Z")
            .Joined("M35 43 L48 43 L48 49 L35 49 Z M35 53 L45 53 L45 60 L35 60 Z")
            .Plain(),
        ["soup_bowl"] = cut => cut
            .Solid("M4 32 L60 32 Q58 52 42 56 L42 60 L22 60 L22 56 Q6 52 4 32 Z")
            .Stroke(3.4f, "M22 27 Q16 20 22 14 Q27 9 22 4 M34 27 Q28 20 34 14 Q39 9 34 4 M46 27 Q40 20 46 14 Q51 9 46 4"),
        ["rat_tail"] = cut => cut
            .JoinedStroke(6.5f, "M14 58 Q8 36 26 34", round: true)
            .JoinedStroke(5, "M26 34 Q48 32 44 18", round: true)
            .JoinedStroke(3.2f, "M44 18 Q40 8 54 5", round: true)
            .Cut(1.5f, "M9 50 L17 47 M11 41 L18 43 M20 33 L22 39 M30 30 L31 37 M39 26 L43 31")
            .Plain(),
        ["service_bell"] = cut => cut
            .Solid("M10 46 Q10 18 32 18 Q54 18 54 46 Z")
            .Solid("M5 49 L59 49 L59 57 L5 57 Z")
            .Disc(32, 11, 5.4f)
            .Cut(2.2f, "M19 40 Q20 29 28 26"),
        ["folded_napkin"] = cut => cut
            .Solid("M32 5 L58 50 L6 50 Z")
            .Solid("M18 30 L46 30 L58 50 L6 50 Z")
            .Cut(2, "M32 31 L32 49")
            .Solid("M10 53 L54 53 L54 59 L10 59 Z"),
        ["question"] = cut => cut
            .Solid("M6 8 L58 8 L58 46 L34 46 L20 60 L21 46 L6 46 Z")
            .Hole("M22 21 Q23 13 32 13 Q42 13 42 21 Q42 26 35.5 29 L35.5 33 L29 33 L29 26 Q36 24 35.5 21 Q35 18.5 32 18.5 Q29 18.5 28.6 21.5 Z")
            .RoundHole(32.3f, 38.5f, 3.2f)
            .Plain(),
        ["sealed_file"] = cut => cut
            .Solid("M6 14 L24 14 L29 20 L58 20 L58 56 L6 56 Z")
            .Cut(2, "M12 28 L52 28 M12 35 L40 35")
            .Disc(42, 45, 9)
            .Hole(Parts.Star(42, 45.4f, 5)),
        ["cheese"] = cut => cut
            .Solid("M4 34 L44 8 Q58 14 60 34 Z")
            .Solid("M4 37 L60 37 L60 56 L4 56 Z")
            .RoundHole(18, 46, 4).RoundHole(36, 50, 3.2f).RoundHole(48, 43, 4.4f).RoundHole(42, 24, 4),
        ["raven"] = cut => cut
            .Solid("M4 24 L17 17 Q22 6 33 10 Q40 13 40 24 Q54 32 60 58 L46 50 L42 56 Q22 56 18 38 Q17 30 17 26 Z")
            .RoundHole(26, 18, 2.4f)
            .Cut(2.2f, "M30 34 Q42 36 50 50")
            .Solid("M26 57 L30 57 L30 62 L22 62 Z M36 57 L40 57 L40 62 L32 62 Z"),
        ["broken_clock"] = cut => cut
            .Solid("M32 4 Q60 6 60 32 Q60 44 51 52 L42 42 L36 50 L32 60 Q4 58 4 32 Q4 6 32 4 Z")
            .RoundHole(32, 32, 19)
            .JoinedStroke(4, "M32 33 L32 18 M32 33 L43 38", round: true)
            .Solid("M46 54 L54 50 L56 58 L49 61 Z")
            .Plain(),
        ["first_night"] = cut => cut
            .Solid("M40 4 Q18 8 18 30 Q18 50 44 54 Q34 62 22 58 Q4 50 4 30 Q6 4 40 4 Z")
            .Solid(Parts.Star(44, 26, 14)),
        ["tournament_cup"] = cut => cut
            .Solid("M16 6 L48 6 Q48 34 36 38 L36 48 L46 52 L46 59 L18 59 L18 52 L28 48 L28 38 Q16 34 16 6 Z")
            .JoinedStroke(4, "M16 11 L6 11 Q6 27 19 28 M48 11 L58 11 Q58 27 45 28")
            .Hole(Parts.Star(32, 20, 8)),
    };
}
