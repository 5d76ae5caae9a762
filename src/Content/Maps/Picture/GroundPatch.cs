namespace Korvessa.Content;

/// <summary>The open ground of a part of a map, in the axes of the map: earth, and what is laid, lies or grows on it.</summary>
public sealed class GroundPatch(MapPlan plan, MapFloor part) : Piece
{
    const float Thickness = 0.06f; // of paving; its top is where one stands
    const int Patches = 3; // along a cell

    readonly MapGround ground = new(plan);
    readonly int left = part.left, top = part.top, right = part.right, bottom = part.bottom;

    public override void Build(Bench bench)
    {
        for (int row = top; row < bottom; row++)
            for (int column = left; column < right; column++)
                if (IsOpen(column, row)) LayEarth(bench, column, row);
        LayRows(bench, 0.352f, Cobble);
        LayRows(bench, 0.5f * Measures.Cell, Flagstone);
        Scatter(bench);
    }

    bool IsOpen(int column, int row) => part[column, row] is { IsFloor: true, Ground: not '=' };

    float HeightAt(int column, int row) => plan.Bottom[column, row].Height * Measures.Step;

    void LayEarth(Bench bench, int column, int row)
    {
        float x = MapGround.X(column), z = MapGround.Z(row + 1), height = HeightAt(column, row) - Thickness - 0.02f;
        bench.Cover(Patches, Patches,
            (u, v) =>
            {
                var at = new Vector3(x + u * MapGround.Cell, height, z + v * MapGround.Cell);
                return at with { Y = height + 0.045f * Noise.At(at.X * 1.3f, at.Z * 1.3f) };
            },
            at => EarthAt(at.X, at.Z), Finish.Plaster);
    }

    Color EarthAt(float x, float z)
    {
        var soil = ground.SoilAt(x, z);
        float share = soil.IsPaved
            ? Math.Clamp((MapGround.Wear(x, z) - 0.72f) * 6, 0, 1)
            : Noise.At(x * 0.9f, z * 0.9f) * 0.75f + Noise.At(x * 3.1f, z * 3.1f) * 0.25f;
        var (column, row) = MapGround.CellAt(x, z);
        int depth = Math.Clamp(plan.Bottom.level - plan.Bottom[column, row].Height, -2, 4);
        var color = depth <= 0 ? soil.At(share) : Color.Mix(soil.At(share), Soil.Of("ore").At(share), 0.22f * depth);
        return color.Toned((1 - 0.08f * depth) * ReliefAt(x, z, column, row));
    }

    /// <summary>Pale above a drop that nobody can climb, and dark below it: so one sees from afar what lies high.</summary>
    float ReliefAt(float x, float z, int column, int row)
    {
        const float Rim = 0.7f, Pale = 1.35f, Dark = 0.66f;
        const int Climbable = 1;
        float west = x - MapGround.X(column), north = MapGround.Z(row) - z, relief = 1;
        foreach (var (aside, ahead, away) in
            (ReadOnlySpan<(int, int, float)>)[(-1, 0, west), (1, 0, MapGround.Cell - west), (0, -1, north), (0, 1, MapGround.Cell - north)])
            if (away < Rim && plan.Bottom[column + aside, row + ahead] is { IsFloor: true } beside)
            {
                int rise = beside.Height - plan.Bottom[column, row].Height;
                if (rise > Climbable) relief = Math.Min(relief, Dark);
                else if (rise < -Climbable && relief == 1) relief = Pale;
            }
        return relief;
    }

    /// <summary>Paving in rows that run through the whole map, so that no seam shows where patches meet.</summary>
    void LayRows(Bench bench, float row, Action<Bench, ChanceSource, float, float, int> lay)
    {
        for (int i = (int)MathF.Floor((MapGround.Z(bottom) + MapGround.Half) / row); i * row - MapGround.Half < MapGround.Z(top); i++)
        {
            var chance = new ChanceSource((ulong)(i * 31 + row * 1000));
            lay(bench, chance, (i + 0.5f) * row - MapGround.Half, row, i);
        }
    }

    bool Holds(float x, float z) => x >= MapGround.X(left) && x < MapGround.X(right) && z >= MapGround.Z(bottom) && z < MapGround.Z(top);

    /// <summary>Whether there is room for a stone of this width, and how high the ground lies there.</summary>
    bool Fits(float x, float z, float wide, Paving paving, out float height)
    {
        var (column, row) = MapGround.CellAt(x, z);
        height = 0;
        if (!Holds(x, z) || !IsOpen(column, row) || ground.SoilAt(x, z).Paving != paving) return false;
        height = HeightAt(column, row) - Thickness;
        foreach (int side in Sides)
        {
            var (beside, _) = MapGround.CellAt(x + side * wide * 0.4f, z);
            if (plan.Bottom[beside, row] is var other && (!other.IsFloor || other.Height != plan.Bottom[column, row].Height)) return false;
        }
        return true;
    }

    void Cobble(Bench bench, ChanceSource chance, float z, float deep, int number)
    {
        for (float x = -MapGround.Half - (number % 2 == 0 ? 0 : 0.17f); x < MapGround.Half;)
        {
            float wide = chance.Range(0.3f, 0.52f), middle = x + wide / 2, bend = 0.07f * MathF.Sin(middle * 0.8f), tone = chance.Range(0, 1f);
            var color = chance.Pick(Palette.Cobbles);
            x += wide + 0.02f;
            float wear = MapGround.Wear(middle, z);
            if (wear > 0.86f || wear > 0.79f && tone < 0.5f || !Fits(middle, z, wide, Paving.Cobbles, out float height)) continue;
            float dirt = Noise.At(middle * 0.35f + 3, z * 0.35f);
            color = Color.Mix(color, Palette.DryMud.Toned(0.9f), Math.Clamp(dirt * 1.7f - 0.7f, 0, 0.6f));
            bench.Chip(TurnY(bench.Chance.Either(3)) * At(middle, height, z + bend), new(wide, Thickness - 0.01f + 0.02f * tone, deep * 0.92f),
                new(color.Toned(0.7f + 0.2f * dirt), Finish.Stone, 0.07f, 0.09f));
        }
    }

    void Flagstone(Bench bench, ChanceSource chance, float z, float deep, int number)
    {
        // Slabs as wide as deep, some twice as wide; joints meet the borders of cells.
        for (float x = -MapGround.Half; x < MapGround.Half - 0.1f;)
        {
            int cells = (int)MathF.Round((x + MapGround.Half) / deep);
            float wide = cells % 2 == number / 2 % 2 && chance.Happens(0.4f) ? 2 * deep : deep;
            float middle = x + wide / 2, tone = chance.Range(0, 1f);
            var color = Color.Mix(chance.Pick(Palette.Stones), chance.Pick(Palette.Cobbles), 0.5f);
            x += wide;
            if (tone < 0.03f || Lay(middle, wide) || wide == deep) continue;
            // Where a long one would hang over an edge, the half that has ground below it is laid.
            Lay(middle - deep / 2, deep);
            Lay(middle + deep / 2, deep);

            bool Lay(float middle, float wide)
            {
                if (!Fits(middle, z, wide, Paving.Flagstones, out float height)) return false;
                bench.Chip(TurnY(bench.Chance.Either(0.9f)) * At(middle, height, z), new(wide - 0.04f, Thickness + 0.025f * tone, deep - 0.04f),
                    new(color.Toned(0.84f), Finish.Stone, 0.05f, 0.1f));
                return true;
            }
        }
    }

    void Scatter(Bench bench)
    {
        for (int row = top; row < bottom; row++)
            for (int column = left; column < right; column++)
            {
                if (!IsOpen(column, row)) continue;
                float height = HeightAt(column, row) - Thickness;
                for (int i = 0; i < 8; i++)
                {
                    float x = MapGround.X(column + bench.Chance.Range(0.06f, 0.94f)), z = MapGround.Z(row + bench.Chance.Range(0.06f, 0.94f));
                    var soil = ground.SoilAt(x, z);
                    if (bench.Chance.Happens(soil.Density * 0.5f * (0.4f + Noise.At(x * 0.8f, z * 0.8f + 9)))) Lay(bench, soil, new(x, height, z));
                }
            }
    }

    static void Lay(Bench bench, Soil soil, Vector3 at)
    {
        switch (soil.Paving)
        {
            case Paving.Stones:
                float size = bench.Chance.Range(0.1f, 0.26f);
                var color = bench.Chance.Happens(0.12f) ? Palette.Brick : bench.Chance.Pick(Palette.Stones);
                bench.Trim(Shape.Box(new Vector3(size * 1.3f, size * 0.7f, size), BoxSides.Below).Worn(bench.Chance, size * 0.18f),
                    TurnY(bench.Chance.Range(0f, 180f)) * At(at with { Y = at.Y + size * 0.15f }),
                        new(Color.Mix(color, soil.Light, 0.5f).Toned(0.85f), Finish.Stone, 0.03f));
                break;
            case Paving.Pebbles:
                float wide = bench.Chance.Range(0.08f, 0.18f);
                bench.Chip(TurnY(bench.Chance.Range(0f, 180f)) * At(at), new(wide, 0.055f, wide * 0.8f),
                    new(Color.Mix(soil.Light, bench.Chance.Pick(Palette.Stones), 0.4f), Finish.Stone, 0.03f, 0.12f));
                break;
            case Paving.Tufts when MapGround.Wear(at.X, at.Z) < 0.75f:
                for (int blade = 0; blade < 2; blade++)
                    Tuft.Blade(bench, at + new Vector3(bench.Chance.Either(0.08f), 0, bench.Chance.Either(0.08f)), soil);
                break;
        }
    }
}

/// <summary>Grass as a few flat blades, the cheapest thing that still looks like grass.</summary>
static class Tuft
{
    static readonly Topology faces = new(4, [[0, 1, 2], [0, 3, 1], [1, 3, 2]]);

    public static void Blade(Bench bench, Vector3 at, Soil soil)
    {
        const float half = 0.045f;
        var tip = new Vector3(bench.Chance.Either(0.11f), bench.Chance.Range(0.12f, 0.26f), bench.Chance.Either(0.11f));
        bench.Trim(new([new(-half, 0, -half), new(half, 0, -half), new(0, 0, half), tip], faces), at,
            new(soil.At(bench.Chance.Range(0.5f, 1.3f)), Variation: 0.1f));
    }
}
