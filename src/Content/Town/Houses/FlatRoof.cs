namespace Korvessa.Content;

/// <summary>
/// Shingles that lie nearly level, from its place towards +x and +z, with boards along the ways that feet have worn;
/// soles stand at its own height.
/// </summary>
/// <param name="house">Roofs of one number are shingled alike.</param>
public sealed class FlatRoof(int house) : Piece
{
    const float Thickness = 0.05f, Lap = 0.05f;

    static readonly Color[][] woods =
    [
        Palette.Shingles, [.. Palette.Planks.Select(plank => plank.Toned(0.92f))],
        [.. Palette.Shingles.Select(shingle => Color.Mix(shingle, Palette.Brick, 0.35f))],
    ];

    readonly Roofing roofing = Roofing.Shingles with { Colors = woods[house % woods.Length], Width = 0.38f, Row = 0.42f, Moss = 0.5f };

    public float width, depth;

    public override void Build(Bench bench)
    {
        bench.Cover(1, 1, (u, v) => new(u * width, -Thickness - 0.02f, v * depth), _ => Palette.Timber[2].Toned(0.65f), Finish.WoodAlongX);
        var (rows, deep) = Measures.Divided(depth, roofing.Row);
        for (int row = 0; row < rows; row++)
        {
            var (shingles, wide) = Measures.Divided(width, roofing.Width);
            float shift = row % 2 * wide / 2;
            for (int i = 0; i <= shingles; i++)
            {
                float from = Math.Max(0, i * wide - shift), to = Math.Min(width, (i + 1) * wide - shift);
                if (to - from > 0.08f) Lay(bench, (from + to) / 2, (row + 0.5f) * deep, to - from, deep);
            }
        }
        bench.Floor(new(width / 2, 0, depth / 2), width, depth, thickness: 0.14f);
    }

    void Lay(Bench bench, float x, float z, float wide, float deep)
    {
        if (bench.Chance.Happens(0.015f)) return;
        var color = roofing.Pick(bench.Chance, bench.Noise(new(x, 0, z), 0.9f, shift: 21));
        // Each row lies on the one behind it.
        var at = TurnX(float.RadiansToDegrees(Lap / deep)) * TurnY(bench.Chance.Either(1.6f)) * At(x, -Thickness, z);
        bench.Chip(at, new(wide - 0.02f, Thickness, deep + 0.02f), new(color.Toned(0.96f), Finish.WoodAlongZ, 0.035f, 0.09f), skirts: 8);
    }
}
