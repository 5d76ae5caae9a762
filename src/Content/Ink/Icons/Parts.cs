/*
 * Supplies shapes to the icon tables in two forms: path strings, which the caller hands to Solid,
 * Joined or Hole, and extension methods that cut a finished object and return the block. Most are
 * centred near (0, 0) and need At to bring them into the block. Pouch and Hourglass are instead
 * written in block coordinates, and Star takes its centre as arguments.
 */
namespace Korvessa.Content;

/// <summary>Parts that several icons share. They stand upright around (0, 0), their tips up.</summary>
static class Parts
{
    /// <summary>
    /// Bare outlines, so the caller decides what they do: Drop is a hole in the phial but joined
    /// wood in the lantern.
    /// </summary>
    public const string
        Shield = "M-22 -22 Q-11 -19 0 -25 Q11 -19 22 -22 Q25 8 0 26 Q-25 8 -22 -22 Z",
        Heart = "M0 24 Q-24 7 -24 -10 Q-23 -23 -12 -23 Q-3 -23 0 -14 Q3 -23 12 -23 Q23 -23 24 -10 Q24 7 0 24 Z",
        Flame = "M1 -27 Q5 -16 14 -8 Q23 2 18 14 Q13 26 0 27 Q-13 26 -18 14 Q-21 3 -13 -6 Q-11 1 -6 2 Q-9 -14 1 -27 Z",
        Drop = "M0 -15 Q9 -3 6 5 Q0 11 -6 5 Q-9 -3 0 -15 Z",
        Hand = "M-24 -13 Q-19 -17 -15 -11 L-8 -5 Q0 -9 9 -5 L15 -11 Q20 -17 24 -13 Q22 -2 12 6 L12 13 L-12 13 L-12 6 Q-22 -2 -24 -13 Z";

    /// <summary>
    /// Walks 2 * rays corners clockwise from the top, alternating between radius and radius *
    /// inner. Star(32, 34, 29) starts with "M32 5", then the inner corner at 36 degrees gives
    /// "L39.16 24.15".
    /// </summary>
    public static string Star(float x, float y, float radius, int rays = 5, float inner = 0.42f)
    {
        var path = new System.Text.StringBuilder();
        for (int i = 0; i < 2 * rays; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / rays);
            float length = i % 2 == 0 ? radius : radius * inner;
            // Invariant formatting keeps the decimal point; a decimal comma would change how the
            // path is read.
            path.Append(FormattableString.Invariant($"{(i == 0 ? 'M' : 'L')}{x + sin * length:0.##} {y - cos * length:0.##} "));
        }
        return path.Append('Z').ToString();
    }

    public static Woodcut Sword(this Woodcut cut) => cut
        .Solid("M-3.4 6 L-3 -38 L0 -44 L3 -38 L3.4 6 Z")
        .Cut(1.4f, "M0 3 L0 -33")
        .Solid("M-10.5 5 Q0 9 10.5 5 L10.5 9.2 Q0 12.6 -10.5 9.2 Z")
        .Joined("M-2.2 11.5 L2.2 11.5 L2 19 L-2 19 Z")
        .Disc(0, 21, 3.7f);

    /// <summary>
    /// Blade and lug each clear 2 units into the handle, leaving it 1 unit wide between them, from
    /// -0.5 to 0.5. Moving either inwards can sever it.
    /// </summary>
    public static Woodcut Axe(this Woodcut cut) => cut
        .Solid("M-2.2 -26 L2.2 -26 L2.6 27 L-2.6 27 Z")
        .Solid("M2.5 -22 L8 -23 Q20 -30 23 -27 Q27 -14 21 -2 Q18 0 8 -9 L2.5 -9 Z")
        .Cut(1.5f, "M19.5 -24 Q22 -14 18 -5.5")
        .Solid("M-2.5 -20 L-8 -19 L-8 -12 L-2.5 -11 Z");

    public static Woodcut Arrow(this Woodcut cut) => cut
        .Solid("M-1.5 18 L-1.5 -17 L1.5 -17 L1.5 18 Z")
        .Joined("M0 -26 L5.5 -14 L0 -17 L-5.5 -14 Z")
        .Solid("M0 10 L5.5 16 L5.5 26 L0 20 L-5.5 26 L-5.5 16 Z")
        .Cut(1.2f, "M0 13 L0 19");

    public static Woodcut Skull(this Woodcut cut) => cut
        .Solid("M0 -26 Q22 -25 23 -4 Q23 5 16 10 L15 19 Q8 24 0 24 Q-8 24 -15 19 L-16 10 Q-23 5 -23 -4 Q-22 -25 0 -26 Z")
        .Hole("M-17 -2 Q-14 -9 -5 -6 Q-3 2 -8 6 Q-16 6 -17 -2 Z M17 -2 Q14 -9 5 -6 Q3 2 8 6 Q16 6 17 -2 Z M0 4 L4 12 L0 11 L-4 12 Z")
        .Cut(1.6f, "M-6 16 L-6 23 M0 16 L0 24 M6 16 L6 23");

    /// <summary>
    /// The star sits 0.8 low because its lower points reach only 10.1 below its centre; it then
    /// spans -11.7 to 10.9.
    /// </summary>
    public static Woodcut Coin(this Woodcut cut) => cut
        .Disc(0, 0, 28)
        .RoundHole(0, 0, 22.5f)
        .JoinedDisc(0, 0, 20)
        .Hole(Star(0, 0.8f, 12.5f));

    public static Woodcut Pouch(this Woodcut cut) => cut
        .Solid("M24 19 Q10 32 10 45 Q11 58 32 58 Q53 58 54 45 Q54 32 40 19 Z")
        .Solid("M22 13 Q32 19 42 13 L46 5 Q39 9 36 5 Q32 9 28 5 Q24 9 18 5 Z")
        .Solid("M21 15.5 L43 15.5 L43 20 L21 20 Z")
        .Stroke(2, "M42 19 Q50 22 48 30", round: true);

    public static Woodcut Hourglass(this Woodcut cut) => cut
        .Solid("M12 5 L52 5 L52 11 L12 11 Z M12 53 L52 53 L52 59 L12 59 Z")
        .Joined("M17 13 L47 13 Q47 25 36 32 Q47 39 47 51 L17 51 Q17 39 28 32 Q17 25 17 13 Z")
        .Hole("M21.5 15 L42.5 15 Q42 19 39.5 22 L24.5 22 Q22 19 21.5 15 Z")
        .Hole("M32 34 Q42 39 43 46 L36 46 L32 41 L28 46 L21 46 Q22 39 32 34 Z");

    public static Woodcut Person(this Woodcut cut) => cut
        .Disc(0, -12, 7)
        .Solid("M-12 14 Q-12 -2 0 -2 Q12 -2 12 14 Z");
}
