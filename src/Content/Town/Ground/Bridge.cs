/*
 * Builds an arched bridge whose near end is at z = 0 and whose middle line is x = 0. Build lays
 * the paving and the parapets row by row, then gives each side its ring of wedges, its end posts
 * and one block against walking off, and last puts sloping floors under the feet. What is seen and
 * what is walked on are made apart, and agree because both take their height from HeightAt.
 */
namespace Korvessa.Content;

/// <summary>An arch of stone along z, from its place to its far end, with a parapet on both sides.</summary>
public sealed class Bridge : Piece
{
    const float Parapet = 0.62f, ParapetWidth = 0.3f;

    public float width = 2.6f, length = 3.4f, rise = 0.42f;
    /// <summary>The share of the right parapet that has fallen into the water at the far end.</summary>
    public float fallen;

    /// <summary>
    /// Zero at both ends and highest in the middle: with a rise of 0.42 a share of 0.25 gives 0.30,
    /// and 0.5 gives 0.42.
    /// </summary>
    float HeightAt(float share) => rise * MathF.Sin(share * MathF.PI);

    public override void Build(Bench bench)
    {
        int rows = Measures.Parts(length, 0.38f, least: 2);
        for (int i = 0; i < rows; i++) LayRow(bench, (i + 0.5f) / rows, length / rows);
        foreach (int side in Sides)
        {
            // Only the side towards +x can have fallen: with fallen = 0.25 and a length of 3.4,
            // 2.55 m of it stand.
            float standing = side > 0 ? 1 - fallen : 1;
            Arch(bench, side);
            // The near post stays; the far one goes as soon as 5 cm or more of the parapet have
            // fallen.
            foreach (float end in new[] { -0.25f, length + 0.25f })
                if (end < length * standing + 0.3f) EndPost(bench, new(side * (width / 2 + 0.14f), 0, end));
            // One upright box from 0 to the parapet's top at mid-arch, so it stands higher above
            // the paving towards the ends.
            bench.Stop(new(side * (width / 2 + 0.14f), (rise + Parapet) / 2, length * standing / 2),
                new(ParapetWidth, rise + Parapet, length * standing));
        }
        Floors(bench);
    }

    void LayRow(Bench bench, float share, float deep)
    {
        float height = HeightAt(share);
        var (stones, each) = Measures.Divided(width, 0.65f);
        // The middle lies half a stone's thickness below the arch, which brings the upper face to
        // HeightAt, where Floors puts the soles.
        for (int i = 0; i < stones; i++)
            bench.Course(new((i + 0.5f) * each - width / 2, height - 0.1f, share * length), new(each - 0.03f, 0.2f, deep),
                Color.Mix(bench.Chance.Pick(Palette.Stones), bench.Chance.Pick(Palette.Cobbles), 0.4f), wear: 0.01f);
        foreach (int side in Sides)
        {
            if (side > 0 && share > 1 - fallen) continue;
            var foot = new Vector3(side * (width / 2 + 0.14f), height, share * length);
            // Reaches from 0.11 below the paving to 0.51 above it; the coping overlaps it by 1 cm
            // and ends at 0.62, which is Parapet.
            bench.Stone(foot with { Y = height + 0.2f }, new(ParapetWidth, Parapet, deep + 0.01f), bench.Chance.Pick(Palette.Stones), wear: 0.015f);
            bench.Stone(foot with { Y = height + 0.56f }, new(0.4f, 0.12f, deep + 0.02f), bench.Chance.Pick(Palette.Stones).Toned(1.08f), wear: 0.01f);
        }
    }

    /// <summary>What one sees from the water: a ring of wedges, and the wall above it.</summary>
    void Arch(Bench bench, int side)
    {
        const int stones = 9;
        const float ring = 0.3f, foot = -0.95f, high = 1.02f;
        float reach = length * 0.36f;
        // A point on the half ellipse, moved outwards by so much: share 0 is the near foot, 0.5
        // the crown, at 0.07 inside and 0.37 outside the ring.
        Vector3 At(float share, float outwards)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * share);
            return new(0, foot + sin * (high + outwards), length / 2 - cos * (reach + outwards));
        }
        for (int i = 0; i < stones; i++)
        {
            Vector3 from = At((float)i / stones, 0), to = At((i + 1f) / stones, 0), above = At((i + 0.5f) / stones, ring);
            // The outer edge is longer than the inner one; their ratio widens the box upwards into
            // a wedge, so that neighbours meet.
            float inner = Vector3.Distance(from, to), outer = Vector3.Distance(At((float)i / stones, ring), At((i + 1f) / stones, ring));
            var up = Vector3.Normalize(above - (from + to) / 2);
            bench.Trim(Shape.Box(new Vector3(0.34f, ring, inner - 0.02f), topDepth: outer / inner),
                Axes(Vector3.UnitX, up, Vector3.Cross(Vector3.UnitX, up), (from + to) / 2 + up * ring / 2 + new Vector3(side * (width / 2 + 0.1f), 0, 0)),
                Bench.Masonry(bench.Chance.Pick(Palette.Stones)));
        }
    }

    static void EndPost(Bench bench, Vector3 at)
    {
        bench.Stone(at with { Y = 0.45f }, new(0.46f, 0.95f, 0.46f), bench.Chance.Pick(Palette.Stones));
        bench.Add(Shape.Loft(4, 1, [new(0, 0.3f), new(0.08f, 0.3f), new(0.22f, 0.08f)]), at with { Y = 0.92f },
            Bench.Masonry(bench.Chance.Pick(Palette.Stones).Toned(1.05f)));
        bench.Stop(at with { Y = 0.55f }, new(0.46f, 1.1f, 0.46f));
    }

    /// <summary>The arch as a few straight pieces, as feet feel it, with mortar below the stones.</summary>
    void Floors(Bench bench)
    {
        // The more pieces, the closer to the curve; without a rise one flat piece is exact.
        int parts = rise > 0 ? 4 : 1;
        for (int i = 0; i < parts; i++)
        {
            float from = (float)i / parts, to = (i + 1f) / parts;
            // For the first of four pieces at the default size: climb 0.30 over a run of 0.85, a
            // slope of about 19 degrees.
            float climb = HeightAt(to) - HeightAt(from), run = (to - from) * length, slope = MathF.Atan2(climb, run);
            var middle = new Vector3(0, (HeightAt(from) + HeightAt(to)) / 2, (from + to) / 2 * length);
            var size = new Vector3(width, 0.1f, MathF.Sqrt(run * run + climb * climb));
            bench.Floor(middle, size.X, size.Z, float.RadiansToDegrees(slope));
            // Turned by the negative angle, since a positive one about x would lower the far end.
            // The mortar's top is 6 cm below the soles, so it shows only in the joints.
            bench.Trim(Shape.Box(size), Matrix4x4.CreateRotationX(-slope) * At(middle with { Y = middle.Y - 0.11f }),
                new(Palette.Joints, Finish.Stone));
        }
    }
}
