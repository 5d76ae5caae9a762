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
        ["key"] = Factions["grivnak"],
        ["soup_bowl"] = cut => cut
            .Solid("M4 32 L60 32 Q58 52 42 56 L42 60 L22 60 L22 56 Q6 52 4 32 Z")
            .Stroke(3.4f, "M22 27 Q16 20 22 14 Q27 9 22 4 M34 27 Q28 20 34 14 Q39 9 34 4 M46 27 Q40 20 46 14 Q51 9 46 4"),
        ["rat_tail"] = cut => cut
            .JoinedStroke(6.5f, "M14 58 Q8 36 26 34", round: true)
            .JoinedStroke(5, "M26 34 Q48 32 44 18", round: true)
            .JoinedStroke(3.2f, "M44 18 Q40 8 54 5", round: true)
            .Cut(1.5f, "M9 50 L17 47 M11 41 L18 43 M20 33 L22 39 M30 30 L31 37 M39 26 L43 31")
            .Plain(),
        ["service_bell"] = Factions["undead"],
        ["folded_napkin"] = cut => cut
            .Solid("M32 5 L58 50 L6 50 Z")
            .Solid("M18 30 L46 30 L58 50 L6 50 Z")
            .Cut(2, "M32 31 L32 49")
            .Solid("M10 53 L54 53 L54 59 L10 59 Z"),
        ["warrant"] = Factions["witchhunters"],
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

        ["ram"] = Factions["carrowfell"],
        ["sheep"] = cut => cut
            .Solid("M17 44 L23 44 L23 61 L17 61 Z M38 44 L44 44 L44 61 L38 61 Z")
            .Joined("M12 44 Q2 42 5 32 Q1 22 12 19 Q16 8 27 12 Q38 6 44 15 Q56 17 52 28 Q56 40 46 44 Q38 52 30 46 Q20 52 12 44 Z")
            .Solid("M42 20 L60 22 L61 32 L50 38 L42 33 Z")
            .RoundHole(51, 27, 2.4f),
        ["weathercock"] = cut => cut
            .Joined("M29.6 34 L34.4 34 L34.4 62 L29.6 62 Z M4 42 L48 42 L48 36 L62 45 L48 54 L48 48 L4 48 Z")
            .Joined("M17 34 L10 12 Q22 12 27 22 Q34 24 36 14 L34 6 L39 9 L42 4 L45 9 L50 6 L49 13 L56 17 L49 19 Q49 34 38 34 Z")
            .RoundHole(44.5f, 15, 1.9f)
            .Plain(),
        ["anchor"] = Factions["saltreach"],
        ["ship_wheel"] = cut => cut
            .Around(32, 32, [0, 45, 90, 135, 180, 225, 270, 315], spoke => spoke.JoinedStroke(4.6f, "M0 0 L0 -28", round: true))
            .JoinedRing(32, 32, 18, 6.4f)
            .JoinedDisc(32, 32, 7)
            .Plain(),
        ["goose"] = cut => cut
            .Joined("M2 12 L14 8 Q17 2 24 5 Q31 9 28 21 Q26 30 32 33 Q46 26 62 28 Q58 52 36 54 Q16 54 16 36 Q16 26 19 19 L14 14 Z")
            .RoundHole(20.5f, 10.5f, 2)
            .Cut(2.2f, "M32 41 Q44 42 54 35")
            .Solid("M30 54 L34 54 L34 62 L25 62 L25 59 L30 58 Z M40 53 L44 53 L44 62 L35.8 62 L35.8 59 L40 58 Z"),
        ["anvil"] = Factions["sisters"],
        ["mended_heart"] = cut => cut
            .At(32, 33, 0, 1.2f, heart => heart.Solid(Parts.Heart))
            .Cut(3, "M32 17 L27 27 L36 35 L29 44 L32 56 M22 25 L33 29 M24 37 L37 32 M24 44 L36 41")
            .Plain(),
        ["forge_fire"] = cut => cut
            .At(32, 26, 0, 0.92f, flame => flame.Solid(Parts.Flame))
            .Hole("M32 48 Q22 42 28 32 Q31 36 34 28 Q43 40 32 48 Z")
            .Solid("M6 48 L58 48 L48 61 L16 61 Z"),
        ["watching_cup"] = Factions["possessed"],
        ["well_bucket"] = cut => cut
            .JoinedStroke(4, "M14 28 Q14 4 32 4 Q50 4 50 28")
            .Solid("M7 25 L57 25 L50 61 L14 61 Z")
            .Cut(2.4f, "M10 36 L54 36 M13 50 L51 50"),
        ["whirl"] = cut => cut
            .JoinedStroke(6.4f, "M32 33 Q38 26 42 34 Q44 46 31 47 Q15 46 17 29 Q20 13 38 14 Q58 18 57 38 Q54 58 32 60", round: true)
            .Plain(),
        ["plumb_line"] = Factions["dwarfs"],
        ["cogwheel"] = cut => cut
            .Around(32, 32, [0, 45, 90, 135, 180, 225, 270, 315], tooth => tooth.Joined("M-6.4 -16 L-4.6 -29.5 L4.6 -29.5 L6.4 -16 Z"))
            .JoinedDisc(32, 32, 21)
            .RoundHole(32, 32, 9),
        ["brick_wall"] = cut => cut
            .Joined("M4 9 L36 9 L36 23 L4 23 Z M40 9 L60 9 L60 23 L40 23 Z M4 27 L20 27 L20 41 L4 41 Z M24 27 L60 27 L60 41 L24 41 Z")
            .Joined("M4 45 L36 45 L36 59 L4 59 Z M40 45 L60 45 L60 59 L40 59 Z"),
        ["white_glove"] = Factions["strigoi"],
        ["bat"] = cut => cut
            .Joined("M32 22 L27 12 L26 21 Q12 12 1 20 Q9 27 7 42 Q14 36 20 40 Q25 42 32 56 Q39 42 44 40 Q50 36 57 42 Q55 27 63 20 Q52 12 38 21 L37 12 Z")
            .Plain(),
        ["mask"] = cut => cut
            .Solid("M3 12 Q18 6 32 15 Q46 6 61 12 Q61 36 44 37 Q36 37 32 30 Q28 37 20 37 Q3 36 3 12 Z")
            .Hole("M11 20 Q20 15 27 24 Q18 30 11 20 Z M53 20 Q44 15 37 24 Q46 30 53 20 Z")
            .Stroke(4, "M53 34 L46 62", round: true),
        ["medal"] = Factions["orcs"],
        ["big_drum"] = cut => cut
            .Solid("M6 24 L58 24 L54 56 Q32 64 10 56 Z")
            .Cut(2.6f, "M8 30 L18 55 L26 32 L33 57 L40 32 L47 55 L56 30")
            .Solid("M5 18 Q32 8 59 18 L59 25 Q32 33 5 25 Z")
            .Stroke(4, "M14 13 L4 2 M50 13 L60 2", round: true),
        ["tent"] = cut => cut
            .Solid("M32 14 L61 40 L55 40 L55 60 L9 60 L9 40 L3 40 Z")
            .Hole("M32 32 L40 60 L24 60 Z")
            .Cut(2.2f, "M31 17 L19 40 M33 17 L45 40 M19 40 L19 58 M45 40 L45 58")
            .Joined("M30.6 2 L33.4 2 L33.4 16 L30.6 16 Z M33 2 L46 6 L33 10 Z"),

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
