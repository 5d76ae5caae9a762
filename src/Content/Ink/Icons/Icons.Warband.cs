namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What a warband owns, and what it fights for.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> warband = new()
    {
        ["gold"] = cut => cut
            .Solid("M6 47 Q6 41 22 41 Q38 41 38 47 L38 55 Q38 60 22 60 Q6 60 6 55 Z")
            .Cut(1.7f, "M7 50 Q22 57 37 50")
            .At(40, 24, 0, 0.73f, Parts.Coin),
        ["coin"] = cut => cut
            .At(32, 32, 0, 1, Parts.Coin),
        ["fate"] = cut => cut
            .At(32, 32, 32, 1, part => part
                .Solid("M-2.2 -31 L2.2 -31 L2.6 32 L-2.6 32 Z")
                .Solid("M0 -22 Q15 -10 13 3 Q10 13 0 16 Q-10 13 -13 3 Q-15 -10 0 -22 Z")
                .Cut(1.7f, "M-9.5 -9 L9.5 -14 M-12.5 -2 L12.5 -8 M-12 5 L13 -1 M-9 11 L11 5")
                .Solid("M-12 18 L12 18 L9 23.5 L-9 23.5 Z"))
            .Stroke(1.9f, "M44 17 Q58 14 58 28 Q57 40 48 44 Q40 50 50 58", round: true),
        ["quellite"] = cut => cut
            .Solid("M25 58 L20 24 L30 4 L40 21 L38 58 Z")
            .Solid("M41 58 L42 34 L50 22 L57 36 L51 58 Z")
            .Solid("M22 58 L18 36 L11 29 L6 42 L13 58 Z")
            .Cut(1.7f, "M30 6 L31 26 L31 57 M20.5 24.5 L31 27 L39.5 21.5 M50 24 L49 38 L47 57"),
        ["experience"] = cut => cut
            .Solid("M20 4 L30 4 L35 24 L27 28 Z")
            .Solid("M44 4 L34 4 L29 24 L37 28 Z")
            .At(32, 42, 0, 0.67f, Parts.Coin),
        ["rating"] = cut => cut
            .Solid(Parts.Star(32, 34, 29)),
        ["leader"] = cut => cut
            .Solid("M6 17 L20 31 L32 9 L44 31 L58 17 L53 48 L11 48 Z")
            .Solid("M11 51 L53 51 L53 57 L11 57 Z")
            .JoinedDisc(6.5f, 14, 4)
            .JoinedDisc(32, 7, 4.4f)
            .JoinedDisc(57.5f, 14, 4),
        ["rout"] = cut => cut
            .Disc(35, 10, 6.8f)
            .Solid("M27 20 L42 17 L50 24 L57 15 L61 19 L52 32 L44 28 L45 39 L56 45 L55 60 L48 60 L48 49 L37 45 L30 54 L15 56 L15 49 L25 47 "
                + "L29 37 L28 29 L20 37 L15 33 Z")
            .Joined("M2 22 L20 20.5 L20 23.5 Z M1 41 L14 39.5 L14 42.5 Z M8 12 L24 10.8 L24 13.4 Z"),
        ["quellite_hunt"] = cut => cut
            .Solid("M26 37 L22 17 L31 3 L41 15 L38 37 Z")
            .Cut(1.7f, "M31 5 L32 19 L32 36 M22.5 17.5 L32 20 L40.5 15.5")
            .At(32, 47, 0, 1.12f, part => part.Solid(Parts.Hand)),
        ["treasure"] = cut => cut
            .Solid("M6 27 Q7 11 20 11 L44 11 Q57 11 58 27 Z")
            .Solid("M6 31 L58 31 L58 55 L6 55 Z")
            .Cut(1.8f, "M16 11 L16 55 M48 11 L48 55")
            .Solid("M26 25 L38 25 L38 40 L26 40 Z")
            .RoundHole(32, 31, 2.4f)
            .Cut(1.8f, "M32 32 L32 36.5"),
        ["occupy"] = cut => cut
            .Solid("M30 3 L34 3 L34 52 L30 52 Z")
            .Solid("M13 9 L51 9 L51 12.5 L13 12.5 Z")
            .Solid("M15 14 L49 14 L49 42 L40.5 36 L32 42 L23.5 36 L15 42 Z")
            .Hole(Parts.Star(32, 25, 8))
            .Solid("M8 60 Q14 49 32 50 Q50 49 56 60 Z"),
        ["breakthrough"] = cut => cut
            .Solid("M5 60 L5 8 L13 8 L13 14 L20 14 L20 8 L29 8 L29 14 L35 14 L35 8 L44 8 L44 14 L51 14 L51 8 L59 8 L59 60 L46 60 L46 42 Q45 "
                + "29 32 29 Q19 29 18 42 L18 60 Z")
            .Solid("M32 34 L42 46 L36 46 L36 60 L28 60 L28 46 L22 46 Z"),
        ["skirmish"] = cut => cut
            .At(25, 34, -34, 0.84f, Parts.Axe)
            .At(39, 34, 34, 0.84f, Parts.Axe),
    };
}
