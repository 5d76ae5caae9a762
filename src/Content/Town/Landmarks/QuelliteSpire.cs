namespace Korvessa.Content;

/// <summary>What the First Well asked for, and got: crystals from its bottom up through both bridges, and out above the roofs.</summary>
public sealed class QuelliteSpire : Landmark
{
    const float Street = 8 * Measures.Step;

    public override (int columns, int rows) Cells => (2, 2);

    public override IEnumerable<(Vector3 middle, Vector3 size)> Bulk => [(new(0, 6.3f, 0), new(1.5f, 3.4f, 1.5f))];

    public override void Build(Bench bench)
    {
        Quellite.Crystal(bench, new(0.06f, 0, 0), 0.4f, lean: 0.02f, length: 9.2f, thickness: 0.5f, paleness: 0.3f);
        for (int i = 0; i < 9; i++)
        {
            float angle = i * 2.4f;
            Quellite.Crystal(bench, Around(angle, 0.5f + 0.03f * i), angle, lean: 0.03f + 0.012f * i, length: 8.2f - 0.5f * i, thickness: 0.36f - 0.015f * i,
                paleness: 0.2f + 0.09f * i);
        }
        // Young ones break out of it where it comes through the upper bridge.
        for (int i = 0; i < 16; i++)
            Quellite.Crystal(bench, Around(i * 2.4f, 0.44f) with { Y = Street - 0.4f + 0.09f * i }, i * 2.4f, bench.Chance.Range(0.3f, 0.9f),
                bench.Chance.Range(0.9f, 1.5f), bench.Chance.Range(0.09f, 0.16f));
        for (int i = 0; i < 60; i++)
            Quellite.Splinter(bench, Around(i * 2.4f, bench.Chance.Range(0.6f, 1.7f)) with { Y = bench.Chance.Range(Street, Street + 6) });
        // One on each floor.
        foreach (float height in new[] { 1.2f, 3.9f, 6.5f }) bench.Light(new(0.9f, height, 0.9f), 8, 3.2f, cold: true);
    }

    static Vector3 Around(float angle, float away) => new(MathF.Cos(angle) * away, 0, MathF.Sin(angle) * away);
}
