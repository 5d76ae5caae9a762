/*
 * Builds three kinds of low barrier whose sizes the caller sets before Build. Both fences start at
 * their origin and run along x, centred on z = 0, while Hedge fills a block towards +x and +z.
 * Visible parts are laid first, then simple boxes for Cast and Stop, so gaps in the boards or
 * between the bars do not change what those receive. IronFence puts a StoneWall under its bars,
 * and Hedge makes its five faces with one shared method.
 */
namespace Korvessa.Content;

/// <summary>Boards on posts, breast-high. They run along x from their place.</summary>
public sealed class PlankFence : Piece
{
    public float length, height = Measures.Low;

    public override void Build(Bench bench)
    {
        int posts = Measures.Parts(length, Measures.Cell);
        // posts counts the bays, so the loop includes its end: three bays need four posts.
        for (int i = 0; i <= posts; i++)
            bench.Lath(new(i * length / posts, 0, 0), new(i * length / posts, height + 0.05f, 0), 0.13f, 0.13f, bench.Chance.Pick(Palette.Timber));
        int boards = 4;
        float each = (height - 0.1f) / boards;
        for (int i = 0; i < boards; i++)
            for (int bay = 0; bay < posts; bay++)
            {
                // A missing board leaves only a visible gap; Cast and Stop below still span the
                // whole length.
                if (bench.Chance.Happens(0.04f)) continue;
                float middle = (bay + 0.5f) * length / posts, tilt = bench.Chance.Either(0.012f);
                // A board is as long as its bay, so neighbours meet in the middle of a post, whose
                // 0.13 width covers the joint.
                bench.Trim(Shape.Box(length / posts, each - 0.035f, 0.06f),
                    Matrix4x4.CreateRotationZ(tilt) * At(middle, 0.06f + (i + 0.5f) * each, 0),
                    new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.02f, 0.1f));
            }
        bench.Cast(Shape.Box(length, height - 0.1f, 0.05f), new Vector3(length / 2, height / 2, 0));
        bench.Stop(new(length / 2, height / 2, 0), new(length, height, 0.14f));
    }
}

/// <summary>Iron bars with points on a low wall. They run along x from their place.</summary>
public sealed class IronFence : Piece
{
    public float length, height = Measures.Low;

    public override void Build(Bench bench)
    {
        const float foot = 0.42f, gap = 0.19f;
        // A row as high as the wall asks for a single course of blocks. The wall builds its own
        // body, separate from the Stop box below.
        bench.Put(new StoneWall { length = length, height = foot, thickness = 0.28f, row = 0.42f }, Place.Origin);
        int bars = Measures.Parts(length, gap, least: 2);
        for (int i = 0; i < bars; i++)
        {
            // Half a gap is left at both ends, so two fences set end to end keep an even rhythm of
            // bars.
            float x = (i + 0.5f) * length / bars;
            bench.Trim(Shape.Turned(4, new(foot, 0.022f), new(height - 0.1f, 0.022f), new(height - 0.08f, 0.04f), new(height + 0.06f, 0.003f)),
                new Vector3(x, 0, 0), Bench.Iron(0.008f));
        }
        // The rails lie at 0.54 and at height - 0.2, so height must stay above 0.74 for them to
        // keep their order.
        foreach (float rail in new[] { foot + 0.12f, height - 0.2f })
            bench.Trim(Shape.Box(length, 0.05f, 0.05f), new Vector3(length / 2, rail, 0), Bench.Iron());
        bench.Cast(Shape.Box(length, 0.05f, 0.05f), new Vector3(length / 2, height - 0.2f, 0));
        bench.Stop(new(length / 2, height / 2, 0), new(length, height, 0.28f));
    }
}

/// <summary>Clipped green, from its place towards +x and +z.</summary>
public sealed class Hedge : Piece
{
    static readonly Color dark = Color.Hex("27331F"), light = Color.Hex("52623A");

    public float width, depth, height = Measures.Low;

    public override void Build(Bench bench)
    {
        Vector3 a = new(0, 0, 0), b = new(width, 0, 0), c = new(width, 0, depth), d = new(0, 0, depth), up = new(0, height, 0);
        // The order of corners matters: Side takes its outward direction from upwards cross along.
        // For this face that is y cross x, or -z, away from the hedge; swapping the two would push
        // the leaves inwards. The underside gets no face.
        Side(bench, a, b - a, up);
        Side(bench, b, c - b, up);
        Side(bench, c, d - c, up);
        Side(bench, d, a - d, up);
        Side(bench, up, b - a, d - a);
        bench.Cast(Shape.Box(width - 0.12f, height - 0.06f, depth - 0.12f), new Vector3(width, height, depth) / 2);
        bench.Stop(new Vector3(width, height, depth) / 2, new(width, height, depth));
    }

    /// <summary>One face, rough with leaves; its corners are rounded off.</summary>
    static void Side(Bench bench, Vector3 from, Vector3 along, Vector3 upwards)
    {
        const float leaf = 0.2f;
        // Needs two edges with length, since a zero width or depth would leave nothing to
        // normalize and give NaN.
        var outwards = Vector3.Normalize(Vector3.Cross(upwards, along));
        int across = Measures.Parts(along.Length(), leaf, least: 2), up = Measures.Parts(upwards.Length(), leaf, least: 2);
        bench.Cover(across, up, (u, v) =>
        {
            var at = from + along * u + upwards * v;
            bool isRim = u is < 0.001f or > 0.999f || v is < 0.001f or > 0.999f;
            // Rim points are all drawn in by 0.035 to round the edges. Inside, a Speck of 0 lies
            // 0.02 deep and one of 0.5 stands out 0.015.
            return at + outwards * (isRim ? -0.035f : Speck(at) * 0.07f - 0.02f);
        }, at => Color.Mix(dark, light, 0.15f + 0.85f * Speck(at * 1.7f) * (0.6f + 0.4f * bench.Noise(at, 0.9f))), Finish.Plaster);
    }

    /// <summary>
    /// Depends on position alone, so a point gets the same roughness whichever face asks. Height
    /// enters both coordinates, or the pattern would run in vertical streaks.
    /// </summary>
    static float Speck(Vector3 at) => Noise.At(at.X * 6.1f + at.Y * 3.3f, at.Z * 6.1f + at.Y * 4.7f);
}
