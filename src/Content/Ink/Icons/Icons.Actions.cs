/*
 * Maps names to recipes that draw, on the woodcut handed to them, what a warrior can do. Nothing
 * is drawn when the table is built; a recipe runs only when called and must return the woodcut it
 * drew on, since the caller prints the result. Shapes are placed in a square of about 64 units
 * with its middle at (32, 32) and y growing downwards. Entries are set by indexer, so a repeated
 * name silently replaces the earlier recipe.
 */
namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What a warrior can do in his turn.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> actions = new()
    {
        ["walk"] = cut => cut
            .At(20, 42, -12, 1.02f, Footprint)
            .At(45, 27, 14, 1.02f, Footprint),
        ["attack"] = cut => cut
            .At(40, 41, -42, 0.98f, Parts.Sword)
            .At(24, 41, 42, 0.98f, Parts.Sword),
        ["charge"] = cut => cut
            .At(37, 27, 45, 0.95f, part => part
                .Solid("M-3.8 24 L-3.4 -24 L0 -33 L3.4 -24 L3.8 24 Z")
                .Solid("M-10 23 L10 23 L10 27 L-10 27 Z")
                .Joined("M-2 28 L2 28 L2 37 L-2 37 Z"))
            .Solid("M4 22 L22 19 L22 23 Z")
            .Solid("M9 11 L30 10 L30 14 Z")
            .Solid("M30 59 L40 41 L43 44 Z"),
        ["target"] = cut => cut
            .JoinedRing(32, 32, 20, 4.4f)
            .Around(32, 32, [0, 90, 180, 270], part => part.Solid("M-2.4 -29 L2.4 -29 L1.6 -12 L-1.6 -12 Z"))
            .Disc(32, 32, 4.2f),
        ["shoot"] = cut => cut
            .At(33, 32, 45, 1, part => part
                .Solid("M-3.4 -20 L3.4 -20 L3.8 27 L8 33 L-3.8 33 Z")
                .Solid("M-27 -4 Q-20 -19 0 -19 Q20 -19 27 -4 L23 -3 Q16 -12 0 -12 Q-16 -12 -23 -3 Z")
                .JoinedStroke(1.5f, "M-24 -4 L0 9 L24 -4")
                .Solid("M0 -35 L5 -25 L1.6 -26 L1.6 6 L-1.6 6 L-1.6 -26 L-5 -25 Z")),
        ["reload"] = cut => cut
            .JoinedStroke(4.8f, "M50 17 A23 23 0 1 0 55 34")
            .Solid("M42 6 L59 8 L50 24 Z")
            .At(31, 33, 20, 0.68f, Parts.Arrow),
        ["pouch"] = Parts.Pouch,
        ["magic"] = cut => cut
            .At(32, 18, 0, 0.57f, part => part.Solid(Parts.Flame).Hole("M0 2 Q9 11 4 20 Q-2 22 -5 16 Q-6 10 0 2 Z"))
            .At(32, 47, 0, 1, part => part.Solid(Parts.Hand)),
        ["end_turn"] = Parts.Hourglass,
        ["retreat"] = cut => cut
            .Solid("M13 4 L17 4 L20 61 L15 61 Z")
            .Solid("M19 8 Q30 3 39 8 Q48 12 57 8 L56 35 Q48 39 39 35 Q30 30 20 35 Z")
            .Hole("M23.5 12 Q31 8.5 38 12.5 Q46 16 53 13.5 L52.2 31 Q46 34 39 30.5 Q31 27 24 29.5 Z"),
        ["cancel"] = cut => cut
            .Solid("M10 15 L16 8 L32 25 L47 7 L56 14 L40 32 L57 49 L48 57 L32 40 L16 57 L8 49 L24 32 Z"),
    };

    /// <summary>
    /// Drawn around its own origin, so that "walk" can place the same print twice, turned by -12
    /// and 14 degrees. The sole ends at y 2 and the heel starts at 6, which leaves the gap of the
    /// arch. There is little room above: the toe at (0, -24) of the upper print lands near (51, 3).
    /// </summary>
    static Woodcut Footprint(Woodcut cut) => cut
        .Solid("M-7 -10 Q-8 -24 0 -24 Q8 -24 7 -10 Q6 -2 4 2 L-5 2 Q-7 -4 -7 -10 Z")
        .Joined("M-5 6 L4 6 Q5 15 0 15 Q-5 15 -5 6 Z");
}
