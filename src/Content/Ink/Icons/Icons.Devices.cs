namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>Parts of mouse and gamepad, for the key help. What bears a letter is a keycap or disc with text instead.</summary>
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> devices = new()
    {
        ["mouse_left"] = cut => Mouse(cut).Joined("M12 25 Q13 5 30 4.5 L30 28 L12 28 Z").Plain(),
        ["mouse_right"] = cut => Mouse(cut).Joined("M52 25 Q51 5 34 4.5 L34 28 L52 28 Z").Plain(),
        ["mouse_wheel"] = cut => Mouse(cut).Joined("M28 9 L36 9 L36 24 L28 24 Z").Plain(),
        ["stick"] = cut => cut
            .JoinedRing(32, 32, 25, 5)
            .JoinedDisc(32, 32, 14)
            .Plain(),
        ["cross"] = cut => cut
            .Solid("M23 5 L41 5 L41 23 L59 23 L59 41 L41 41 L41 59 L23 59 L23 41 L5 41 L5 23 L23 23 Z")
            .Hole("M32 10 L37 17 L27 17 Z M32 54 L37 47 L27 47 Z M10 32 L17 27 L17 37 Z M54 32 L47 27 L47 37 Z")
            .Plain(),
        ["gamepad"] = cut => cut
            .Solid("M16 14 L48 14 Q56 15 59 32 Q63 52 55 53 Q49 53 43 42 L21 42 Q15 53 9 53 Q1 52 5 32 Q8 15 16 14 Z")
            .Hole("M17 21 L21 21 L21 26 L26 26 L26 30 L21 30 L21 35 L17 35 L17 30 L12 30 L12 26 L17 26 Z")
            .RoundHole(45, 23, 2.6f).RoundHole(45, 33, 2.6f).RoundHole(40, 28, 2.6f).RoundHole(50, 28, 2.6f)
            .Plain(),
    };

    /// <summary>Only the outline: the part to use is then filled in.</summary>
    static Woodcut Mouse(Woodcut cut) => cut
        .JoinedStroke(3.6f, "M12 25 Q13 4 32 4 Q51 4 52 25 L52 40 Q51 60 32 60 Q13 60 12 40 Z M12 29 L52 29 M32 5 L32 28");
}
