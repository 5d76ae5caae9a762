namespace Korvessa.Content;

static partial class Icons
{
    /// <summary>What each faction carries on its shield: the thing that all its people wear.</summary>
    public static Dictionary<string, Func<Woodcut, Woodcut>> Factions => new()
    {
        ["vandmark"] = wares["lantern"],
        ["grivnak"] = cut => cut
            .JoinedRing(32, 16, 10.5f, 6)
            .Solid("M29 28 L35 28 L35 61 L29 61 Z")
            .Joined("M35 43 L48 43 L48 49 L35 49 Z M35 53 L45 53 L45 60 L35 60 Z")
            .Plain(),
        ["undead"] = cut => cut
            .Solid("M10 46 Q10 18 32 18 Q54 18 54 46 Z")
            .Solid("M5 49 L59 49 L59 57 L5 57 Z")
            .Disc(32, 11, 5.4f)
            .Cut(2.2f, "M19 40 Q20 29 28 26"),
        ["witchhunters"] = cut => cut
            .Solid("M13 5 L51 5 L51 51 L13 51 Z")
            .Cut(2.4f, "M20 14 L44 14 M20 22 L44 22 M20 30 L34 30")
            .At(39, 45, 0, 0.5f, part => part.Solid("M-7 12 L7 12 L16 34 L5 29 L0 34 L-5 29 L-16 34 Z").Disc(0, 0, 24))
            .RoundHole(39, 45, 5.4f)
            .Plain(),
    };
}
