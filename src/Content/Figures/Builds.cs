using System.Globalization;

namespace Korvessa.Content;

/// <summary>The five builds, in metres. Heads, hands and feet are a third too big on purpose: they carry the pose from afar.</summary>
public static class Builds
{
    public static readonly Build Human = new()
    {
        thigh = 0.33f, shin = 0.32f, footHeight = 0.10f, footLength = 0.30f, footWidth = 0.145f,
        hip = 0.115f, pelvisHeight = 0.16f, torsoHeight = 0.44f, shoulder = 0.27f,
        upperArm = 0.28f, foreArm = 0.26f, hand = 0.165f, headSize = 1, neck = 0.03f, neckForward = 0.015f,
        stoop = 0, limbs = 1.08f, depth = 1.05f, baseRadius = 0.46f, baseHeight = 0.115f, stride = 1, scale = 1,
    };

    public static readonly Build Dwarf = Human with
    {
        thigh = 0.19f, shin = 0.20f, footHeight = 0.11f, footLength = 0.30f, footWidth = 0.17f,
        hip = 0.145f, pelvisHeight = 0.17f, torsoHeight = 0.42f, shoulder = 0.32f,
        upperArm = 0.25f, foreArm = 0.24f, hand = 0.19f, headSize = 1.05f, neck = 0, neckForward = 0.03f,
        stoop = 4, limbs = 1.38f, depth = 1.30f,
    };

    public static readonly Build Large = Human with
    {
        thigh = 0.42f, shin = 0.40f, footHeight = 0.14f, footLength = 0.38f, footWidth = 0.21f,
        hip = 0.19f, pelvisHeight = 0.24f, torsoHeight = 0.66f, shoulder = 0.45f,
        upperArm = 0.46f, foreArm = 0.46f, hand = 0.24f, headSize = 0.92f, neck = -0.06f, neckForward = 0.17f,
        stoop = 14, limbs = 1.80f, depth = 1.55f, baseRadius = 0.62f, scale = 1.14f,
    };

    public static readonly Build Hunched = Human with
    {
        thigh = 0.30f, shin = 0.29f, footHeight = 0.09f, footLength = 0.33f, footWidth = 0.12f,
        hip = 0.12f, pelvisHeight = 0.14f, torsoHeight = 0.46f, shoulder = 0.22f,
        upperArm = 0.30f, foreArm = 0.31f, hand = 0.15f, headSize = 0.80f, neck = -0.02f, neckForward = 0.10f,
        stoop = 52, limbs = 0.88f, depth = 1.00f, baseRadius = 0.42f,
    };

    public static readonly Build Small = Human with
    {
        thigh = 0.25f, shin = 0.23f, footHeight = 0.08f, footLength = 0.22f, footWidth = 0.11f,
        hip = 0.085f, pelvisHeight = 0.12f, torsoHeight = 0.31f, shoulder = 0.19f,
        upperArm = 0.20f, foreArm = 0.19f, hand = 0.11f, headSize = 0.77f, neck = 0.02f, neckForward = 0.01f,
        stoop = 6, limbs = 0.80f, depth = 0.85f, baseRadius = 0.36f,
    };

    /// <summary>Large, but for the head.</summary>
    static readonly Build orc = Large with { headSize = 0.8f, shoulder = 0.47f, neck = 0.04f, neckForward = 0.1f, stoop = 7, scale = 0.98f };

    /// <summary>Long legs and no waist: the suit was there first.</summary>
    static readonly Build courtier = Human with
    {
        thigh = 0.37f, shin = 0.36f, footWidth = 0.125f, hip = 0.088f, shoulder = 0.285f, torsoHeight = 0.46f,
        upperArm = 0.29f, foreArm = 0.28f, limbs = 0.94f, depth = 0.95f,
    };

    /// <summary>Still bent double, and no cellar holds it any more.</summary>
    static readonly Build outgrown = Hunched with
    {
        thigh = 0.37f, shin = 0.35f, footHeight = 0.12f, footLength = 0.40f, footWidth = 0.18f,
        hip = 0.17f, pelvisHeight = 0.20f, torsoHeight = 0.60f, shoulder = 0.39f,
        upperArm = 0.43f, foreArm = 0.44f, hand = 0.22f, headSize = 1.05f, neckForward = 0.16f,
        stoop = 42, limbs = 1.55f, depth = 1.45f, baseRadius = 0.50f,
    };

    /// <summary>On all fours; what would be its arms are its forelegs.</summary>
    public static readonly Build Beast = Human with
    {
        thigh = 0.22f, shin = 0.20f, footHeight = 0.05f, footLength = 0.15f, footWidth = 0.09f,
        hip = 0.085f, pelvisHeight = 0.14f, torsoHeight = 0.50f, shoulder = 0.095f,
        upperArm = 0.27f, foreArm = 0.26f, hand = 0.09f, headSize = 0.88f, neck = 0.03f, neckForward = -0.04f,
        stoop = 80, limbs = 0.74f, depth = 0.9f, baseRadius = 0.44f, fourLegged = 1,
    };

    /// <summary>Two feet, and arms that are only there to be folded.</summary>
    static readonly Build goose = Small with
    {
        thigh = 0.08f, shin = 0.09f, footHeight = 0.04f, hip = 0.07f, pelvisHeight = 0.1f, torsoHeight = 0.3f, stoop = 62, headSize = 1, baseRadius = 0.32f,
    };

    static readonly Dictionary<string, Build> all = new()
    {
        ["human"] = Human, ["dwarf"] = Dwarf, ["large"] = Large, ["hunched"] = Hunched, ["small"] = Small, ["beast"] = Beast,
        ["outgrown"] = outgrown, ["orc"] = orc, ["courtier"] = courtier, ["goose"] = goose,
    };

    /// <summary>As content tells it: one of these, and where somebody differs, "hunched stoop=34 shoulder=0.26".</summary>
    internal static Build Named(string written)
    {
        string[] words = written.Split(' ');
        object build = all.TryGetValue(words[0], out var known) ? known : throw new FormatException($"nobody is built \"{words[0]}\"");
        foreach (string[] pair in words.Skip(1).Select(word => word.Split('=')))
            (typeof(Build).GetField(pair[0]) ?? throw new FormatException($"a build has no \"{pair[0]}\""))
                .SetValue(build, float.Parse(pair[1], CultureInfo.InvariantCulture));
        return (Build)build;
    }

    /// <summary>The same build in the game's units.</summary>
    public static Build InUnits(this Build metres) => metres with
    {
        thigh = metres.thigh * Carving.Metre, shin = metres.shin * Carving.Metre,
        footHeight = metres.footHeight * Carving.Metre, footLength = metres.footLength * Carving.Metre, footWidth = metres.footWidth * Carving.Metre,
        hip = metres.hip * Carving.Metre, pelvisHeight = metres.pelvisHeight * Carving.Metre,
        torsoHeight = metres.torsoHeight * Carving.Metre, shoulder = metres.shoulder * Carving.Metre,
        upperArm = metres.upperArm * Carving.Metre, foreArm = metres.foreArm * Carving.Metre, hand = metres.hand * Carving.Metre,
        neck = metres.neck * Carving.Metre, neckForward = metres.neckForward * Carving.Metre,
        baseRadius = metres.baseRadius * Carving.Metre, baseHeight = metres.baseHeight * Carving.Metre,
    };
}
