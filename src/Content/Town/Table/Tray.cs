/*
 * Builds the frame and the table round a city that spans 0 to width in x and 0 to depth in z.
 * Build sets four corners half a rail outside that rectangle, walks them as a closed ring to lay
 * the rails, and covers the joints with brass. TableTop then lays planks outside the rectangle and
 * splits those that would run under the city. Width and depth must be set before Build, since the
 * corners and planks are measured from them.
 */
namespace Korvessa.Content;

/// <summary>The oak frame that holds the city, from its place towards +x and +z, on a dark table.</summary>
public sealed class Tray : Piece
{
    /// <summary>How far the table top lies below the streets.</summary>
    public const float TableLevel = -1.7f;
    const float Half = 0.3f;

    public float width, depth;

    public override void Build(Bench bench)
    {
        Vector3 a = new(-Half, 0, -Half), b = new(width + Half, 0, -Half), c = new(width + Half, 0, depth + Half), d = new(-Half, 0, depth + Half);
        foreach (var (from, to) in new[] { (a, b), (b, c), (c, d), (d, a) }) Rail(bench, from, to);
        foreach (var corner in new[] { a, b, c, d }) Brass(bench, corner);
        TableTop(bench);
    }

    /// <summary>A moulded rail; its flat side looks at the city.</summary>
    static void Rail(Bench bench, Vector3 from, Vector3 to)
    {
        var along = Vector3.Normalize(to - from);
        // The length runs Half past both corners, so that neighbouring rails overlap there instead
        // of leaving a notch; the brass hides the crossing.
        var profile = Shape.Prism(Vector3.Distance(from, to) + 2 * Half, new(-0.3f, TableLevel), new(0.34f, TableLevel), new(0.34f, -1.2f), new(0.26f, -1.05f),
            new(0.26f, -0.2f), new(0.34f, -0.05f), new(0.34f, 0.16f), new(0.2f, 0.24f), new(-0.3f, 0.24f));
        bench.Add(profile, Axes(Vector3.Cross(along, Vector3.UnitY), Vector3.UnitY, along, (from + to) / 2),
            new(Palette.Tray, Finish.WoodAlongZ, 0.035f, 0.03f));
    }

    static void Brass(Bench bench, Vector3 corner)
    {
        var brass = new Paint(Palette.Brass, Finish.Steel, 0.03f);
        bench.Trim(Shape.Box(0.86f, 0.1f, 0.86f), corner with { Y = 0.25f }, brass);
        bench.Trim(Shape.Box(0.78f, 1, 0.78f), corner with { Y = -0.3f }, brass);
        bench.Trim(Shape.Turned(8, new(0, 0.13f), new(0.05f, 0.11f), new(0.08f, 0.05f)), corner with { Y = 0.29f }, brass with { Bevel = 0.015f });
    }

    /// <summary>Planks around the tray; nobody sees the table below it.</summary>
    void TableTop(Bench bench)
    {
        const float plank = 4.6f, beyond = 58;
        // Rounds down, so the far edge may end up to one plank short: a depth of 40 gives 156 /
        // 4.6, hence 33 planks.
        int planks = (int)((depth + 2 * beyond) / plank);
        for (int i = 0; i < planks; i++)
        {
            var color = Palette.Table.Toned(0.82f + 0.36f * Noise.Speck(i, 77));
            float from = -beyond + i * plank, to = from + plank;
            // A plank wholly before or behind the city runs through in one piece; the others are
            // cut. Plank 12 spans z -2.8 to 1.8, so it gets a left piece, a right piece and a
            // strip from -2.8 to 0.
            if (to <= 0 || from >= depth) Lay(-beyond, width + beyond, from, to);
            else
            {
                Lay(-beyond, 0, from, to);
                Lay(width, width + beyond, from, to);
                if (from < 0) Lay(0, width, from, 0);
                if (to > depth) Lay(0, width, depth, to);
            }

            // These from and to hide those of the loop, because a cut strip ends at the city's
            // edge and not at the plank's.
            void Lay(float left, float right, float from, float to)
            {
                bench.Cover(Math.Max(2, (int)((right - left) / 4)), 1,
                    (u, v) => new(left + u * (right - left), TableLevel, from + 0.05f + v * (to - from - 0.1f)),
                    at => color.Toned(0.9f + 0.2f * Noise.At(at.X * 0.15f, at.Z * 0.5f + i * 9)), Finish.WoodAlongX);
                // A dark sheet just below fills the 0.05 left free along both edges, which makes
                // the seams between planks.
                bench.Cover(1, 1, (u, v) => new(left + u * (right - left), TableLevel - 0.05f, from + v * (to - from)), _ => Palette.Table.Toned(0.55f),
                    Finish.Paint);
            }
        }
    }
}
