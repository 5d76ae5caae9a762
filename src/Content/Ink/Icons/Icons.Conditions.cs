/*
 * Maps names to recipes for what can befall a warrior, in the same units as the actions: a square
 * of about 64 with its middle at (32, 32). The order of calls within a recipe matters, because a
 * hole takes away only what is already there: "fearless" lays a flame, takes a heart of scale 0.5
 * out of it and sets one of 0.35 into the gap, so that a dark line stays between them.
 * IconWorkshop runs the recipes it prints in parallel and twice each, at 256 and 64 pixels, so a
 * recipe should touch no shared state and its details must bear the small size.
 */
namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What can befall a warrior.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> conditions = new()
    {
        ["stunned"] = cut => cut
            .JoinedStroke(4.2f, "M32 38 Q30 33 35 32 Q42 32 41 39 Q39 47 30 46 Q20 44 21 34 Q24 23 36 23 Q50 25 50 39 Q48 56 31 56 Q16 56 11 44", round: true)
            .Solid(Parts.Star(13, 23, 8))
            .Solid(Parts.Star(31, 11, 8.5f))
            .Solid(Parts.Star(51, 14, 8)),
        ["poisoned"] = cut => cut
            .Solid("M32 3 Q52 29 52 42 Q51 60 32 60 Q13 60 12 42 Q12 29 32 3 Z")
            .Hole("M32 27 Q43 28 43 38 Q43 42 39 44 L39 49 L25 49 L25 44 Q21 42 21 38 Q21 28 32 27 Z")
            .JoinedDisc(27.4f, 38, 3.1f)
            .JoinedDisc(36.6f, 38, 3.1f)
            .JoinedStroke(1.3f, "M29.6 45 L29.6 49 M34.4 45 L34.4 49"),
        ["afraid"] = cut => cut
            .Solid("M9 9 Q32 18 55 9 Q61 36 32 60 Q3 36 9 9 Z")
            .Hole("M16 25 Q22 21 28 28 Q24 33 19 31 Q16 29 16 25 Z M48 25 Q42 21 36 28 Q40 33 45 31 Q48 29 48 25 Z M21 48 Q24 38 32 38 Q40 "
                + "38 43 48 Q38 43 32 43 Q26 43 21 48 Z")
            .Cut(1.7f, "M15 20 L25 20 M49 20 L39 20"),
        ["fearless"] = cut => cut
            .At(32, 32, 0, 1, part => part.Solid(Parts.Flame))
            .At(32, 42, 0, 0.5f, part => part.Hole(Parts.Heart))
            .At(32, 42, 0, 0.35f, part => part.Joined(Parts.Heart)),
        ["witless"] = cut => cut
            .Solid("M5 56 Q8 48 20 49 L44 49 Q51 47 50 36 Q49 30 53 27 Q60 27 59 36 Q59 56 45 58 L6 59 Z")
            .JoinedStroke(2, "M53 27 L50 16 M57 27 L60 17", round: true)
            .JoinedDisc(50, 15, 2.4f)
            .JoinedDisc(60, 16, 2.4f)
            .Disc(27, 30, 19.5f)
            .Cut(2.2f, "M27 31 Q25 27 29 26 Q35 26 34 32 Q32 38 25 37 Q17 35 19 27 Q22 18 31 19 Q41 21 40.5 32")
            .Plain(),
        ["frenzy"] = cut => cut
            .Solid("M6 12 Q32 2 58 12 L55 29 L49 22 L45 36 L39 23 L35 27 L32 23 L29 27 L25 23 L19 36 L15 22 L9 29 Z")
            .Solid("M10 52 Q32 63 54 52 L52 37 L46 44 L42 33 L37 45 L32 41 L27 45 L22 33 L18 44 L12 37 Z"),
        ["hatred"] = cut => cut
            .At(32, 32, 0, 1, part => part.Solid(Parts.Heart))
            .Hole("M37 6 L27 24 L36 29 L25 41 L33 45 L29 58 L41 43 L34 38 L45 27 L35 22 L42 6 Z"),
        ["hidden"] = cut => cut
            .Solid("M32 4 Q52 8 54 34 L60 60 L4 60 L10 34 Q12 8 32 4 Z")
            .Hole("M32 15 Q44 19 45 35 Q44 48 32 50 Q20 48 19 35 Q20 19 32 15 Z")
            .Joined("M21.5 34 L30 36 L29 39.5 L23 38.5 Z M42.5 34 L34 36 L35 39.5 L41 38.5 Z"),
        ["seen"] = cut => cut
            .Solid("M3 32 Q16 13 32 13 Q48 13 61 32 Q48 51 32 51 Q16 51 3 32 Z")
            .Hole("M9.5 32 Q20 18.5 32 18.5 Q44 18.5 54.5 32 Q44 45.5 32 45.5 Q20 45.5 9.5 32 Z")
            .JoinedDisc(32, 32, 11)
            .RoundHole(28.6f, 28.4f, 3.2f),
        ["beyond"] = cut => cut
            .Solid("M2 6 L16 6 L36 32 L16 58 L2 58 L20 32 Z")
            .Solid("M28 6 L42 6 L62 32 L42 58 L28 58 L46 32 Z"),
        ["broken"] = cut => cut
            .Solid("M9 60 L13 60 L21 34 L25 38 L23 30 L18 29 L16 33 Z")
            .Solid("M27 33 L24 26 L20 24 L28 4 L32 5.5 Z")
            .Solid("M31 8 Q42 7 48 16 Q53 23 61 24 L50 31 L51 43 Q42 41 38 34 Q34 28 24 28 Z")
            .Cut(1.9f, "M39 10 L41 18 L37 22 L40 33"),
        ["cover"] = cut => cut
            .Solid("M4 27 L17 27 L17 19 L30 22 L30 29 L41 29 L41 36 L60 36 L60 59 L4 59 Z")
            .Cut(1.9f, "M4 37 L41 37 M4 48 L60 48 M17 27 L17 37 M30 29 L30 37 M11 37 L11 48 M24 37 L24 48 M38 37 L38 48 M50 37 L50 48 M18 "
                + "48 L18 59 M32 48 L32 59 M45 48 L45 59")
            .At(49, 17, 135, 0.55f, Parts.Arrow)
            .Plain(),
        ["injured"] = cut => cut
            .At(32, 32, -45, 1, part => part
                .Solid("M-22 -5 L22 -5 L22 5 L-22 5 Z")
                .JoinedDisc(-24, -5.5f, 6.4f).JoinedDisc(-24, 5.5f, 6.4f)
                .JoinedDisc(24, -5.5f, 6.4f).JoinedDisc(24, 5.5f, 6.4f)
                .Solid("M-11 -9 L9 -9 L11 9 L-9 9 Z")
                .Cut(1.8f, "M-5 -10 L-3 10 M2 -10 L4 10")
                .Solid("M8 7 L15 18 L9 20 L5 9 Z")),
        ["burning"] = cut => cut
            .At(32, 32, 0, 1, part => part.Solid(Parts.Flame))
            .Hole("M32 29 Q36 36 40 41 Q43 48 38 52 Q33 55 28 52 Q22 48 25 41 Q28 43 30 42 Q29 36 32 29 Z"),
        ["blessed"] = cut => cut
            .Solid("M25 30 L39 30 L39 57 L25 57 Z")
            .Solid("M17 57 L47 57 L47 61 L17 61 Z")
            .At(32, 20.5f, 0, 0.8f, part => part.Solid(Parts.Drop))
            .Around(32, 20, [-78, -52, -26, 26, 52, 78], part => part.Joined("M-1.5 -13 L0 -24 L1.5 -13 Z")),
        ["held"] = cut => cut
            .At(15, 15, 45, 1, ChainLink).At(32, 32, 45, 1, ChainLink).At(49, 49, 45, 1, ChainLink)
            .Plain(),
        ["fallen"] = cut => cut
            .At(32, 32, 0, 1, Parts.Skull),
        ["healed"] = cut => cut
            .Solid("M24 4 L40 4 L40 9 L37 11 L37 22 Q53 29 53 44 Q52 60 32 60 Q12 60 11 44 Q11 29 27 22 L27 11 L24 9 Z")
            .At(32, 43, 0, 0.5f, part => part.Hole(Parts.Heart)),
        ["locked"] = cut => cut
            .JoinedStroke(5.4f, "M19 31 L19 20 Q20 7 32 7 Q44 7 45 20 L45 31")
            .Solid("M10 29 L54 29 L54 58 L10 58 Z")
            .RoundHole(32, 40, 4.2f)
            .Hole("M30.2 41 L33.8 41 L35.4 51 L28.6 51 Z"),
    };

    /// <summary>
    /// One link around its own origin, 26 long and 16 high; the hole of 16 by 6 leaves 5 units of
    /// metal on every side. "held" sets three of them 17 apart on both axes, about 24 along the
    /// diagonal, so neighbours overlap by some 2 units and only in their rims. Below 21 (13 + 8)
    /// along the diagonal, a new link would cover the end of the previous hole and its own hole
    /// would bite into the previous link; from 26 on, the chain would fall apart. On each axis that
    /// means a step between about 14.9 and 18.4.
    /// </summary>
    static Woodcut ChainLink(Woodcut cut) => cut
        .Solid("M-13 0 Q-13 -8 -5 -8 L5 -8 Q13 -8 13 0 Q13 8 5 8 L-5 8 Q-13 8 -13 0 Z")
        .Hole("M-8 0 Q-8 -3 -5 -3 L5 -3 Q8 -3 8 0 Q8 3 5 3 L-5 3 Q-8 3 -8 0 Z");
}
