/*
 * Holds a table of functions, each of which cuts one icon into a Woodcut, and the small shapes
 * that several of them repeat. Icons.All spreads the table with the others, and a function draws
 * only when it is run. Later parts lie over earlier ones, so what should be half hidden comes
 * first: the arrows are drawn before the quiver that covers their lower ends. Shapes centred on
 * (0, 0) are placed with At, whose scale also shrinks or widens their gaps and cuts. Plain may
 * stand anywhere in a chain, because it only sets a flag that Print reads before gouging the whole
 * block.
 */
namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>Things on the shelves of a shop.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> wares = new()
    {
        ["sword"] = cut => cut
            .At(27, 38, 42, 1.02f, Parts.Sword),
        ["axe"] = cut => cut
            .At(28, 35, 34, 1.02f, Parts.Axe),
        ["dagger"] = cut => cut
            .At(27, 37, 42, 1.22f, part => part
                .Solid("M-4.6 4 L-3.8 -20 L0 -29 L3.8 -20 L4.6 4 Z")
                .Cut(1.3f, "M0 2 L0 -18")
                .Solid("M-9 5 L9 5 L9 8.8 L-9 8.8 Z")
                .Joined("M-2.3 10 L2.3 10 L2 17 L-2 17 Z")
                .Disc(0, 19, 3.2f)),
        ["mace"] = cut => cut
            .At(30, 34, 40, 1, part => part
                .Solid("M-2.2 -12 L2.2 -12 L2.8 30 L-2.8 30 Z")
                .Around(0, -19, [0, 45, 90, 135, 180, 225, 270, 315], spike => spike.Joined("M-3 -8 L0 -16 L3 -8 Z"))
                .JoinedDisc(0, -19, 10.5f)
                .Disc(0, 25, 3.6f)),
        ["hammer"] = cut => cut
            .At(29, 36, 38, 1, part => part
                .Solid("M-2.3 -16 L2.3 -16 L2.9 30 L-2.9 30 Z")
                .Solid("M-17 -30 L13 -30 L20 -24 L20 -18 L13 -13 L-17 -13 Z")
                .Cut(1.8f, "M-10 -30 L-10 -13")),
        ["halberd"] = cut => cut
            .At(31, 33, 40, 1, part => part
                .Solid("M-1.9 -14 L1.9 -14 L2.2 36 L-2.2 36 Z")
                .Solid("M-2.6 -13 L0 -36 L2.6 -13 Z")
                .Solid("M2.6 -17 L9 -20 Q18 -22 20 -18 Q21 -8 15 0 L9 -4 L2.6 -5 Z")
                .Solid("M-2.6 -15 L-15 -10 L-2.6 -6 Z")),
        ["spear"] = cut => cut
            .At(31, 33, 42, 1, part => part
                .Solid("M-1.9 -16 L1.9 -16 L2.2 37 L-2.2 37 Z")
                .Solid("M0 -38 L7 -22 L2.4 -14 L-2.4 -14 L-7 -22 Z")
                .Cut(1.4f, "M0 -33 L0 -18")
                .Solid("M-4 -12 L4 -12 L4 -8 L-4 -8 Z")),
        ["bow"] = cut => cut
            .JoinedStroke(4.6f, "M17 6 Q60 12 58 47")
            .JoinedStroke(1.5f, "M17 6 L57 48")
            .Joined("M13 3 L20 3 L19 10 L14 10 Z M53 44 L61 45 L60 52 L54 51 Z")
            .Solid("M37 13 L46 21 L41 26 L32 18 Z"),
        ["pistol"] = cut => cut
            .At(32, 30, -18, 1, part => part
                .Solid("M-26 -9 L18 -9 L18 -2 L-26 -2 Z")
                .Solid("M-6 -1 L14 -1 Q24 2 27 18 Q27 25 20 24 Q15 12 4 8 L-6 6 Z")
                .Solid("M4 -10 L8 -19 L13 -18 L12 -10 Z")
                .JoinedRing(2, 10, 4.4f, 2.2f)),
        ["arrows"] = cut => cut
            .At(23, 17, -9, 1, Shaft).At(41, 17, 9, 1, Shaft).At(32, 17, 0, 1, Shaft)
            .Solid("M16 24 L48 24 L44 60 L20 60 Z")
            .Cut(1.8f, "M17 30 L47 30 M20 53 L44 53"),
        ["staff"] = cut => cut
            .At(30, 35, 28, 1, part => part
                .Solid("M-2 -16 L2 -16 L2.6 32 L-2.6 32 Z")
                .Ring(0, -25, 8.5f, 3.6f)
                .JoinedDisc(0, -25, 3.6f)),
        ["hat"] = cut => cut
            .Solid("M6 43 Q32 33 58 43 L60 50 Q32 41 4 50 Z")
            .Solid("M12 39 Q10 14 32 12 Q54 14 52 39 Q32 30 12 39 Z")
            .Solid("M40 16 Q52 2 61 8 Q58 18 45 25 Z"),
        ["cloak"] = cut => cut
            .Solid("M22 8 Q32 16 42 8 Q56 22 58 58 L42 54 L32 60 L22 54 L6 58 Q8 22 22 8 Z")
            .Disc(32, 15, 4.6f)
            .Cut(1.9f, "M24 22 L20 52 M32 24 L32 56 M40 22 L44 52")
            .Plain(),
        ["boots"] = cut => cut
            .At(-4, 2, 0, 0.95f, part => part.Solid("M14 6 L28 6 L28 34 Q30 40 38 42 Q44 44 44 52 L13 52 Z"))
            .At(14, 6, 0, 0.95f, part => part
                .Solid("M14 6 L30 6 L29 34 Q31 40 40 42 Q47 44 47 54 L13 54 Z")
                .Cut(1.7f, "M13 13 L31 13")),
        ["herb"] = cut => cut
            .JoinedStroke(2.4f, "M32 61 Q33 40 31 22", round: true)
            .At(32, 46, -62, 1, Leaf).At(32, 43, 62, 1, Leaf)
            .At(32, 33, -48, 0.95f, Leaf).At(32, 30, 48, 0.95f, Leaf).At(32, 22, 0, 1, Leaf),
        ["mandrake"] = cut => cut
            .At(32, 19, -52, 0.72f, Leaf).At(32, 19, 52, 0.72f, Leaf).At(32, 19, 0, 0.8f, Leaf)
            .JoinedStroke(3.4f, "M27 32 Q16 33 10 25", round: true).JoinedStroke(3.4f, "M37 32 Q48 33 54 25", round: true)
            .Solid("M32 17 Q43 20 41 33 Q40 40 43 47 Q47 55 50 62 Q40 59 32 47 Q24 59 14 62 Q17 55 21 47 Q24 40 23 33 Q21 20 32 17 Z")
            .RoundHole(28, 26, 1.9f).RoundHole(36, 26, 1.9f).Hole("M29 33 Q32 30 35 33 Q35 39 32 39 Q29 39 29 33 Z")
            .Plain(),
        ["mushroom"] = cut => cut
            .Solid("M25 34 L39 34 Q38 48 44 60 L20 60 Q26 48 25 34 Z")
            .Solid("M5 37 Q7 8 32 7 Q57 8 59 37 Q32 46 5 37 Z")
            .RoundHole(22, 24, 4.6f).RoundHole(38, 17, 3.4f).RoundHole(44, 30, 4),
        ["lotus"] = cut => cut
            .At(32, 50, -74, 1, Petal).At(32, 50, 74, 1, Petal).At(32, 50, -40, 1.15f, Petal).At(32, 50, 40, 1.15f, Petal).At(32, 51, 0, 1.3f, Petal)
            .JoinedStroke(2.6f, "M12 57 Q32 62 52 57", round: true),
        ["garlic"] = cut => cut
            .Solid("M29 4 L35 4 Q35 18 45 26 Q58 37 52 50 Q46 60 32 60 Q18 60 12 50 Q6 37 19 26 Q29 18 29 4 Z")
            .Cut(2, "M28 24 Q16 40 26 57 M36 24 Q48 40 38 57")
            .Plain(),
        ["phial"] = cut => cut
            .At(32, 32, 0, 1, Phial)
            .At(32, 44, 0, 0.6f, part => part.Hole(Parts.Drop)),
        ["blessed_water"] = cut => cut
            .At(32, 32, 0, 1, Phial)
            .Hole(Parts.Star(32, 42, 10, rays: 8)),
        ["fire_pot"] = cut => cut
            .Disc(28, 38, 21)
            .At(28, 38, 38, 1, part => part.Solid("M-6 -25 L6 -25 L6 -19 L-6 -19 Z"))
            .JoinedStroke(2.6f, "M43 18 Q48 9 54 12", round: true)
            .Solid(Parts.Star(56, 11, 7.5f, rays: 6)),
        ["mug"] = cut => cut
            .Joined("M10 19 Q8 9 17 10 Q22 3 29 8 Q38 4 42 12 Q48 13 46 20 Z")
            .Solid("M11 22 L45 22 L43 59 L13 59 Z")
            .JoinedStroke(4.6f, "M45 29 Q59 28 57 40 Q56 50 44 50")
            .Cut(1.9f, "M20 28 L21 53 M28 28 L28 53 M36 28 L35 53")
            .Plain(),
        ["lantern"] = cut => cut
            .JoinedStroke(2.6f, "M24 13 Q32 1 40 13")
            .Solid("M20 12 L44 12 L49 21 L15 21 Z")
            .Solid("M16 24 L48 24 L46 52 L18 52 Z")
            .Hole("M21 28 L43 28 L41.8 48 L22.2 48 Z")
            .At(32, 39, 0, 0.62f, part => part.Joined(Parts.Drop))
            .Solid("M14 54 L50 54 L50 60 L14 60 Z")
            .Plain(),
        ["rope"] = cut => cut
            .JoinedRing(32, 30, 19, 9)
            .Around(32, 30, [15, 45, 75, 105, 135, 165, 195, 225, 255, 285, 315, 345], part => part.Cut(1.7f, "M-1.5 -25 L1.5 -13"))
            .Stroke(5, "M45 44 Q54 52 50 61")
            .Plain(),
        ["amulet"] = cut => cut
            .JoinedStroke(2.2f, "M10 5 Q12 30 32 34 Q52 30 54 5")
            .Solid("M32 31 L46 44 L32 61 L18 44 Z")
            .Hole("M32 38 L39.5 44.5 L32 53.5 L24.5 44.5 Z")
            .JoinedDisc(32, 45, 3.4f),
        ["scroll"] = cut => cut
            .Solid("M14 7 L50 7 Q57 9 55 17 L48 17 L48 49 Q48 58 39 58 L12 58 Q6 56 8 48 L14 48 Z")
            .Cut(1.9f, "M21 18 L41 18 M21 26 L41 26 M21 34 L41 34 M21 42 L33 42")
            .Plain(),
    };

    /// <summary>
    /// An arrow for the quiver, standing upright. The chevron comes second, so it lies over the top
    /// of the shaft and clears a gap across it below the notch. "arrows" places the origin at y =
    /// 17, which puts the tip at 17 - 13 = 4 and the end of the shaft near 17 + 20 = 37. The quiver
    /// starts at y = 24 and is drawn later, so that end is hidden; a shaft shortened to less than
    /// about 7 units would show its end above the rim. The middle arrow is drawn last and overlaps
    /// the two that lean.
    /// </summary>
    static Woodcut Shaft(Woodcut cut) => cut
        .Solid("M-1.4 -2 L1.4 -2 L1.4 20 L-1.4 20 Z")
        .Solid("M0 -13 L5 -7 L5 5 L0 0 L-5 5 L-5 -7 Z");

    /// <summary>
    /// A petal with its base, not its middle, at (0, 0), so that At swings the tip around the point
    /// where the petals meet. It is 34 units long and 12 wide, since a quadratic curve reaches only
    /// half way to its control point at x = 12. In "lotus" the upright petal has scale 1.3 and
    /// stands at y = 51, so its tip reaches 51 - 34 * 1.3 = 6.8. That one is drawn last and the
    /// flattest pair first, so each petal nearer the middle overlaps its neighbours.
    /// </summary>
    static Woodcut Petal(Woodcut cut) => cut.Solid("M0 0 Q12 -14 0 -34 Q-12 -14 0 0 Z");

    /// <summary>
    /// The bottle shared by "phial" and "blessed_water", which both place it at (32, 32), so it
    /// fills the block from y = 3 to y = 60. The stopper ends at -22 and the neck begins at -20:
    /// the 2 units that Solid clears around the stopper just reach the neck without biting into it.
    /// The callers cut their emblem afterwards with Hole, near the widest part of the body at 32 +
    /// 11 = 43; a hole made before the bottle would be filled again. Moving the body means moving
    /// those emblems too.
    /// </summary>
    static Woodcut Phial(Woodcut cut) => cut
        .Solid("M-4 -20 L4 -20 L4 -9 Q18 -4 18 11 Q18 28 0 28 Q-18 28 -18 11 Q-18 -4 -4 -9 Z")
        .Solid("M-6 -29 L6 -29 L5 -22 L-5 -22 Z");

    /// <summary>
    /// A leaf that grows from (0, 0), so At takes the point on the stem and the angle swings the
    /// tip. In "herb" the leaf at (32, 43) turned by 62 degrees has its tip near (50.5, 33.1). The
    /// scale applies to everything inside: at 0.72, as in "mandrake", the gap shrinks from 2 to
    /// 1.44 units and the vein from 1.2 to about 0.86. The vein stops short of both ends so that it
    /// does not split the outline.
    /// </summary>
    static Woodcut Leaf(Woodcut cut) => cut
        .Solid("M0 0 Q10 -8 0 -21 Q-10 -8 0 0 Z")
        .Cut(1.2f, "M0 -4 L0 -15");
}
