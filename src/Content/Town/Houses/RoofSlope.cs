namespace Korvessa.Content;

/// <summary>One slope of a roof. Its eaves run along x from its place; it rises towards +z.</summary>
public sealed class RoofSlope : Piece
{
    public float length, run, rise;
    public Roofing roofing = Roofing.Slates;
    /// <summary>How far each end leans inwards up to the ridge, where other slopes meet it; 0 at a gable.</summary>
    public float hip;
    /// <summary>Where it has fallen in, by the share of the length and of the slope; rafters show there.</summary>
    public Func<float, float, bool>? hole;

    float Slope => MathF.Sqrt(run * run + rise * rise);

    public override void Build(Bench bench)
    {
        var up = new Vector3(0, rise, run) / Slope;
        var outwards = new Vector3(0, run, -rise) / Slope;
        Boards(bench, up, outwards);
        if (hole != null) Rafters(bench, up, outwards);
        int row = 0;
        for (float upwards = 0.1f; upwards < Slope; upwards += roofing.Row, row++)
        {
            float inwards = hip * upwards / Slope;
            for (float x = inwards + row % 2 * roofing.Width / 2; x < length - inwards + 0.1f; x += roofing.Width)
                Lay(bench, Math.Clamp(x, inwards + 0.12f, Math.Max(length - inwards, inwards + 0.24f) - 0.12f), upwards, up, outwards);
        }
    }

    /// <summary>What the slates lie on, seen from above and from inside, with the shadow of the whole slope.</summary>
    void Boards(Bench bench, Vector3 up, Vector3 outwards)
    {
        var (across, along) = hole == null ? (1, 1) : ((int)(length / 0.25f), (int)(Slope / 0.25f));
        Func<float, float, Vector3> At(float depth) => (u, v) =>
            new Vector3(hip * v + u * (length - 2 * hip * v), 0, 0) + up * (v * Slope) - outwards * depth;
        var (above, below) = (At(0.02f), At(0.05f));
        Color Wood(Vector3 _) => Palette.Timber[2].Toned(0.65f);
        bench.Cover(across, along, above, Wood, Finish.WoodAlongX, hole);
        bench.Cover(across, along, (u, v) => below(1 - u, v), Wood, Finish.WoodAlongX, hole == null ? null : (u, v) => hole(1 - u, v));
        bench.CastCover(across, along, At(0.08f), hole);
    }

    void Rafters(Bench bench, Vector3 up, Vector3 outwards)
    {
        int rafters = Measures.Parts(length, 0.8f, least: 2);
        for (int i = 0; i <= rafters; i++)
        {
            var foot = new Vector3(0.35f + i * (length - 0.7f) / rafters, 0, 0) + up * 0.1f - outwards * 0.13f;
            bench.Lath(foot, foot + up * (Slope - 0.2f), 0.12f, 0.14f, bench.Chance.Pick(Palette.Timber));
        }
    }

    void Lay(Bench bench, float x, float upwards, Vector3 up, Vector3 outwards)
    {
        var chance = bench.Chance;
        if (hole != null && hole(x / length, upwards / Slope) || chance.Happens(0.012f)) return;
        float slip = chance.Happens(0.05f) ? chance.Either(0.25f) : chance.Either(0.03f);
        float slid = chance.Happens(0.04f) ? 0.12f : 0;
        var color = roofing.Pick(chance, bench.Noise(new(x, 0, upwards), 0.9f, shift: 21));
        // Each piece lies on the row below, so it is flatter than the roof.
        float flatter = 0.047f / roofing.Row, foot = upwards - 0.25f, high = Math.Min(roofing.Row + 0.14f, Slope + 0.1f - foot);
        var at = Matrix4x4.CreateFromYawPitchRoll(slip, flatter, 0)
            * Axes(Vector3.UnitX, outwards, up, new Vector3(x, 0, 0) + up * (foot + high / 2 - slid) + outwards * 0.03f);
        bench.Chip(at, new(roofing.Width - 0.02f, 0.045f, high), new(color.Toned(0.96f), roofing.Finish, 0.035f, 0.09f), skirts: 8);
    }
}

/// <summary>The round tiles that cover the line where two slopes meet, from one point to another.</summary>
public sealed class RidgeTiles(Vector3 from, Vector3 to, Roofing roofing) : Piece
{
    public override void Build(Bench bench)
    {
        var (tiles, each) = Measures.Divided(Vector3.Distance(from, to), 0.36f);
        for (int i = 0; i < tiles; i++)
        {
            Vector3 foot = from + (to - from) * (i / (float)tiles), head = from + (to - from) * ((i + 1f) / tiles);
            bench.Trim(Shape.Turned(5, new(-0.01f, 0.09f), new(each + 0.03f, 0.105f)), From(foot, head),
                new(bench.Chance.Pick(roofing.Colors).Toned(1.05f), Finish.Stone));
        }
    }
}
