namespace Korvessa.Content;

/// <summary>What stands on the buttons of gamepads: which sign each model has where, and the signs that are no letters.</summary>
public sealed class GlyphWorkshop : Workshop
{
    const int Size = 128;

    // They lie on round plates and keycaps, so they leave the corners free.
    static readonly Dictionary<string, Func<Woodcut, Woodcut>> signs = new()
    {
        ["cross"] = cut => cut.JoinedStroke(6, "M19 19 L45 45 M45 19 L19 45"),
        ["circle"] = cut => cut.JoinedRing(32, 32, 14, 6),
        ["square"] = cut => cut.JoinedStroke(6, "M19 19 L45 19 L45 45 L19 45 Z"),
        ["triangle"] = cut => cut.JoinedStroke(6, "M32 15 L48 42 L16 42 Z"),
        ["plus"] = cut => cut.JoinedStroke(7, "M32 16 L32 48 M16 32 L48 32"),
        ["minus"] = cut => cut.JoinedStroke(7, "M16 32 L48 32"),
        ["lines"] = cut => cut.JoinedStroke(5, "M17 21 L47 21 M17 32 L47 32 M17 43 L47 43"),
        ["sheets"] = cut => cut.JoinedStroke(4.5f, "M27 28 L47 28 L47 46 L27 46 Z M22 37 L17 37 L17 18 L38 18 L38 23"),
        ["rays"] = cut => cut.JoinedStroke(5, "M20 46 L20 30 M44 46 L44 30 M32 26 L32 13 M21 22 L13 14 M43 22 L51 14"),
        ["stick"] = cut => cut.JoinedDisc(32, 32, 13).Around(32, 32, [0, 90, 180, 270], parts => parts.Joined("M0 -25 L6 -17 L-6 -17 Z")),
        ["up"] = cut => Arm(cut, 0),
        ["right"] = cut => Arm(cut, 90),
        ["down"] = cut => Arm(cut, 180),
        ["left"] = cut => Arm(cut, 270),
        ["arrow_up"] = cut => Arrow(cut, 0),
        ["arrow_right"] = cut => Arrow(cut, 90),
        ["arrow_down"] = cut => Arrow(cut, 180),
        ["arrow_left"] = cut => Arrow(cut, 270),
    };

    public override string Bundle => "glyphs";

    public override IEnumerable<string> Sources => ["glyphs"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (string file in PlainData.FilesIn(content.Path("glyphs"))) content.AddData(bundle, $"glyphs/{Path.GetFileName(file)}");
        foreach (var (name, recipe) in signs)
        {
            using var cut = new Woodcut(bold: true);
            bundle.Add(name, new Engine.Image { width = Size, height = Size, shrinks = true, png = recipe(cut).Print(Size) });
        }
    }

    /// <summary>The cross under the left thumb, of which one arm is pressed.</summary>
    static Woodcut Arm(Woodcut cut, float degrees) => cut.At(32, 32, degrees, 1, parts => parts
        .Joined("M0 -21 L12 -4 L-12 -4 Z").JoinedDisc(-15, 5, 3.8f).JoinedDisc(15, 5, 3.8f).JoinedDisc(0, 16, 3.8f));

    /// <summary>As it stands on the keyboard.</summary>
    static Woodcut Arrow(Woodcut cut, float degrees) => cut.At(32, 32, degrees, 1, parts => parts
        .JoinedStroke(5.5f, "M0 15 L0 -12 M-10 -3 L0 -13 L10 -3"));
}
