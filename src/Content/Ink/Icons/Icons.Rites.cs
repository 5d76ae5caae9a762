/*
 * Holds the pictures for rites and gifts, as drawing functions that run only when invoked with a
 * Woodcut. The dictionary is a static field, built once and shared by all its readers. Pictures
 * that differ only in a count or a size go through two extension methods, Cup and Parcel, which
 * draw a common shape and then loop over offsets from the middle line at x 32. The others spell
 * out their own outlines, and gift_all also borrows the Eye outline that the spells use.
 */
namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What the Guests drink from, and what comes of it. Gifts that strike look like their spells.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> rites = new()
    {
        ["rite_first"] = cut => cut.Cup(0),
        ["rite_second"] = cut => cut.Cup(-5, 5),
        ["rite_last"] = cut => cut.Cup(-10, 0, 10),

        ["gift_lesser"] = cut => cut.Parcel(20, 0),
        ["gift_greater"] = cut => cut.Parcel(28, -10, 10),
        ["gift_all"] = cut => cut // somebody is at home
            .Solid("M32 3 L61 29 L53 29 L53 61 L11 61 L11 29 L3 29 Z").At(32, 31, 0, 0.66f, part => part.Hole(Eye)).JoinedDisc(32, 31, 5)
                .Hole("M25 44 L39 44 L39 61 L25 61 Z"),

        ["gift_hoofs"] = cut => cut.Solid("M21 2 L43 2 L46 22 L18 22 Z").Cut(1.8f, "M27 3 L26 21 M37 3 L38 21")
            .Solid("M17 25 L30 25 L30 61 L5 61 Q6 38 17 25 Z").Solid("M34 25 L47 25 Q58 38 59 61 L34 61 Z"),
        ["gift_soul"] = cut => cut.At(25, 44, 0, 1.3f, Parts.Person) // and who looks over its shoulder
            .Solid("M47 3 Q61 4 61 19 L61 45 L55 39 L50 45 L45 38 L40 42 Q42 30 36 25 Q33 4 47 3 Z").RoundHole(43, 16, 3).RoundHole(53, 16, 3),
        ["gift_face"] = cut => cut.Solid("M32 3 Q57 4 57 28 Q57 61 32 61 Q7 61 7 28 Q7 4 32 3 Z")
            .RoundHole(20, 22, 6).RoundHole(43, 18, 4.4f).RoundHole(45, 31, 3.4f).JoinedDisc(20, 22, 2.4f)
                .Hole("M14 43 Q32 38 50 43 Q46 54 32 55 Q18 54 14 43 Z").Joined("M20 41 L26 40 L23 49 Z M30 40 L36 40 L33 50 Z M40 40 L46 41 L42 49 Z"),
        ["gift_claw"] = cut => cut.Solid("M24 61 L22 42 Q2 34 8 12 Q12 3 22 2 Q16 14 23 22 L30 29 Q34 20 38 14 Q44 4 56 6 Q62 26 44 41 L42 61 Z")
            .Cut(1.9f, "M23 49 L43 49 M26 36 Q32 41 40 36"),
    };

    /// <param name="drops">Where each round that was drunk is marked on the bowl.</param>
    static Woodcut Cup(this Woodcut cut, params ReadOnlySpan<float> drops)
    {
        // The bowl must be laid down before the loop, because the drops are holes and need
        // something solid to be cut from. With no drops at all, this plain cup is the whole
        // result.
        cut = cut.Solid("M11 5 L53 5 Q55 32 36 37 L36 49 L48 55 L48 61 L16 61 L16 55 L28 49 L28 37 Q9 32 11 5 Z").Cut(1.9f, "M13 11 L51 11");
        // Offsets count from the middle, so Cup(-5, 5) puts holes at x 27 and 37. They have a
        // radius of 3.6, so offsets less than 7.2 apart would merge: here 10 apart leaves 2.8 of
        // bowl between them. At y 22 the bowl reaches from about x 12.4 to 51.6, so an offset
        // beyond about 16 either way would break through its side.
        foreach (float x in drops) cut = cut.RoundHole(32 + x, 22, 3.6f);
        return cut;
    }

    /// <param name="size">Half of its width.</param>
    /// <param name="eyes">What looks out of it.</param>
    static Woodcut Parcel(this Woodcut cut, float size, params ReadOnlySpan<float> eyes)
    {
        // The box is centred on x 32 and stands on y 61, so a larger size grows it outwards and
        // upwards. Size 20 gives left 12, right 52 and top 32, while size 28 gives left 4, right
        // 60 and top about 20.8. The bow needs nearly 15 more units above the top, and a size over
        // 32 would make left negative.
        float left = 32 - size, right = 32 + size, top = 60 - 1.4f * size;
        // The numbers are written into path text, so they must be formatted with the invariant
        // culture. Under a culture with a decimal comma, a top of 20.8 would come out as 20,8 and
        // be read as two coordinates. The bow is drawn from (0, 0) and placed at the middle of the
        // lid, so it follows top without any change to its own path.
        cut = cut.Solid(FormattableString.Invariant($"M{left} {top} L{right} {top} L{right} 61 L{left} 61 Z"))
            .At(32, top, 0, 1, part => part.JoinedStroke(4, "M0 0 Q-18 -2 -15 -11 Q-9 -17 0 0 Q9 -17 15 -11 Q18 -2 0 0", round: true));
        // Each eye is a hole of radius 5.6 with a pupil of 2.2 put back in it, and in the other
        // order the hole would swallow the pupil. The height follows the size and lies 1.5 below
        // the middle of the box: size 20 gives y 48, size 28 about 42.4. Below a size of about 9.5
        // the hole would run out through the bottom edge. The loop reads the span directly, since
        // a lambda may not capture one.
        foreach (float x in eyes) cut = cut.RoundHole(32 + x, 62 - 0.7f * size, 5.6f).JoinedDisc(32 + x, 62 - 0.7f * size, 2.2f);
        return cut;
    }
}
