namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What stands on buttons: places to go to, and orders to the game itself.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> commands = new()
    {
        ["camp"] = cut => cut
            .Solid("M32 7 L60 57 L4 57 Z")
            .Hole("M32 25 L42 57 L22 57 Z")
            .Joined("M32 33 L36 57 L28 57 Z")
            .Stroke(3, "M28 3 L36 13 M36 3 L28 13"),
        ["roster"] = cut => cut
            .At(14, 34, 0, 0.95f, Parts.Person)
            .At(50, 34, 0, 0.95f, Parts.Person)
            .At(32, 38, 0, 1.35f, Parts.Person),
        ["hire"] = cut => cut
            .Solid("M8 8 Q20 3 32 8 L50 8 Q56 8 56 14 L50 14 L50 50 Q50 58 42 58 L16 58 Q9 58 10 50 L14 50 L14 14 Q8 14 8 8 Z")
            .Cut(2.1f, "M20 20 L44 20 M20 28 L44 28 M20 36 L36 36")
            .RoundHole(41, 47, 6.4f)
            .JoinedDisc(41, 47, 4.5f)
            .Plain(),
        ["shop"] = cut => cut
            .Solid("M30 4 L34 4 L35 54 L48 54 L48 60 L16 60 L16 54 L29 54 Z")
            .Solid("M8 13 Q32 8 56 13 L56 17 Q32 12 8 17 Z")
            .JoinedStroke(1.6f, "M11 16 L4 36 M11 16 L19 36 M53 16 L45 36 M53 16 L60 36")
            .Solid("M2 36 L21 36 Q19 46 11.5 46 Q4 46 2 36 Z M43 36 L62 36 Q60 46 52.5 46 Q45 46 43 36 Z"),
        ["brush"] = cut => cut
            .At(33, 31, 40, 1, part => part
                .Solid("M-2.6 -31 L2.6 -31 L4.6 2 L-4.6 2 Z")
                .Joined("M-6 3.5 L6 3.5 L6.6 11 L-6.6 11 Z")
                .Joined("M-6.6 12.6 L6.6 12.6 Q9.5 23 0 33 Q-9.5 23 -6.6 12.6 Z")),
        ["skills"] = cut => cut
            .Solid("M31 14 Q20 6 4 9 L4 50 Q20 47 31 55 Z")
            .Solid("M33 14 Q44 6 60 9 L60 50 Q44 47 33 55 Z")
            .Cut(1.8f, "M38 22 Q46 18 55 18 M38 30 Q46 26 55 26 M38 38 Q46 34 55 34"),
        ["campaign"] = cut => cut
            .Solid("M4 12 L22 6 L22 52 L4 58 Z")
            .Solid("M24 6 L41 12 L41 58 L24 52 Z")
            .Solid("M43 12 L60 6 L60 52 L43 58 Z")
            .Cut(2, "M10 44 L15 39 M19 36 L28 33 M33 30 L39 24")
            .Hole("M47 14 L50 17 L54 13 L56.5 16 L53 20 L56 24 L53.5 26.5 L50 23 L46.5 27 L44 24 L47.5 20 L44.5 16.5 Z"),

        ["continue"] = cut => cut
            .Joined("M12 5 L16 5 L17 60 L12 60 Z")
            .Solid("M19 8 L58 21 L19 36 Z"),
        ["new"] = cut => cut
            .At(32, 32, 0, 1, part => part.Solid(Parts.Shield))
            .Hole(Parts.Star(32, 31, 13)),
        ["load"] = cut => cut
            .Solid("M12 8 L52 8 Q58 8 58 14 Q58 20 52 20 L12 20 Q6 20 6 14 Q6 8 12 8 Z")
            .Solid("M12 22 L52 22 L52 46 L12 46 Z")
            .Solid("M12 48 L52 48 Q58 48 58 53 Q58 58 52 58 L12 58 Q6 58 6 53 Q6 48 12 48 Z")
            .Cut(1.9f, "M19 29 L45 29 M19 35 L45 35 M19 41 L36 41"),
        ["options"] = cut => cut
            .Around(32, 32, [0, 45, 90, 135, 180, 225, 270, 315], part => part.Joined("M-5.5 -18 L-4 -29 L4 -29 L5.5 -18 Z"))
            .JoinedDisc(32, 32, 21)
            .RoundHole(32, 32, 8.5f),
        ["history"] = cut => cut
            .Solid("M16 47 L54 47 L54 50 L17 50 Q14 53 17 56 L54 56 L54 60 L16 60 Q9 59 9 53 Q9 47 16 47 Z")
            .Solid("M16 4 L54 4 L54 45 L16 45 Q11 45 9 48 L9 11 Q9 4 16 4 Z")
            .Cut(1.7f, "M16 6 L16 44")
            .At(35, 27, 0, 0.62f, Parts.Sword),
        ["credits"] = cut => cut
            .Solid("M58 4 Q34 8 22 26 Q14 38 15 47 L20 42 Q40 42 48 26 Q43 27 39 26 Q54 18 58 4 Z")
            .Cut(1.7f, "M51 10 Q32 22 19 43")
            .JoinedStroke(3, "M17 43 L7 59", round: true)
            .Solid("M20 56 L57 56 L57 60 L20 60 Z"),
        ["quit"] = cut => cut
            .Solid("M8 60 L8 30 Q9 5 32 5 Q55 5 56 30 L56 60 L49 60 L49 31 Q48 12 32 12 Q16 12 15 31 L15 60 Z")
            .Joined("M18 60 L18 31 Q19 15 32 15 L40 17 L40 60 Z")
            .RoundHole(34, 39, 2.3f)
            .Cut(1.7f, "M18 27 L31 27 M18 50 L31 50"),
        ["loading"] = Parts.Hourglass,
        ["candle"] = cut => cut
            .Solid("M24 30 L40 30 L40 52 L24 52 Z")
            .Cut(1.7f, "M30 30 L30 38 M35 30 L35 34")
            .Solid("M10 53 L54 53 Q52 60 44 60 L20 60 Q12 60 10 53 Z")
            .At(32, 17, 0, 0.92f, part => part.Solid(Parts.Drop)),

        ["full_screen"] = cut => cut
            .Solid("M4 7 L24 7 L24 13 L11 13 L11 24 L4 24 Z M60 7 L60 24 L53 24 L53 13 L40 13 L40 7 Z")
            .Solid("M4 57 L4 40 L11 40 L11 51 L24 51 L24 57 Z M60 57 L40 57 L40 51 L53 51 L53 40 L60 40 Z")
            .Solid("M17 19 L47 19 L47 45 L17 45 Z"),
        ["window"] = cut => cut
            .Solid("M24 7 L24 24 L4 24 L4 18 L17 18 L17 7 Z M40 7 L47 7 L47 18 L60 18 L60 24 L40 24 Z")
            .Solid("M24 57 L17 57 L17 46 L4 46 L4 40 L24 40 Z M40 57 L40 40 L60 40 L60 46 L47 46 L47 57 Z")
            .Solid("M27 27 L37 27 L37 37 L27 37 Z"),
        ["sound_on"] = cut => Horn(cut)
            .JoinedStroke(3.6f, "M47 22 Q53 32 47 42 M54 14 Q65 32 54 50"),
        ["sound_off"] = cut => Horn(cut)
            .Solid("M45 24 L48.5 21 L61 40 L57.5 43 Z M57.5 21 L61 24 L48.5 43 L45 40 Z"),

        ["back"] = cut => cut.Solid("M46 6 L14 32 L46 58 L40 32 Z"),
        ["next"] = cut => cut.Solid("M18 6 L50 32 L18 58 L24 32 Z"),
        ["more"] = cut => cut.Solid("M6 18 L32 50 L58 18 L32 24 Z"),
        ["done"] = cut => cut.Solid("M5 34 L14 25 L25 38 Q36 17 56 6 L60 12 Q40 27 28 58 Z"),
        ["all"] = cut => cut
            .Joined("M7 7 h21 v21 h-21 Z M36 7 h21 v21 h-21 Z M7 36 h21 v21 h-21 Z M36 36 h21 v21 h-21 Z"),
    };

    /// <summary>A herald's horn, its bell to the right.</summary>
    static Woodcut Horn(Woodcut cut) => cut
        .Solid("M14 25 Q30 22 39 6 L43 8 L43 56 L39 58 Q30 42 14 39 Z")
        .Cut(1.7f, "M36 11 L36 53")
        .Solid("M4 28 L12 26 L12 38 L4 36 Z");
}
