namespace Korvessa.Content;

/// <summary>A heap of fallen stones, bricks and splintered beams.</summary>
public sealed class Rubble : Piece
{
    public float radius = 0.9f, height = 0.3f;

    public override void Build(Bench bench)
    {
        var chance = bench.Chance;
        for (int i = (int)(radius * 20); i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(chance.Range(0, MathF.Tau));
            float away = MathF.Sqrt(chance.Range(0f, 1f)), inner = 1 - away;
            float size = chance.Range(0.12f, 0.34f) * (0.7f + inner * 0.6f);
            var at = Matrix4x4.CreateFromYawPitchRoll(chance.Range(0f, 6f), chance.Either(0.7f), chance.Either(0.7f))
                * At(cos * away * radius, inner * height * chance.Range(0.3f, 1f) + size * 0.25f, sin * away * radius);
            if (chance.Happens(0.14f))
                bench.Add(Shape.Box(chance.Range(0.6f, 1.3f), 0.12f, 0.1f), at, new(chance.Pick(Palette.Timber), Finish.WoodAlongX));
            else
                bench.Add(Shape.Box(size * chance.Range(0.8f, 1.6f), size * 0.8f, size).Worn(chance, size * 0.14f), at,
                    new(chance.Happens(0.2f) ? Palette.Brick : chance.Pick(Palette.Stones), Finish.Stone, 0.03f));
        }
        if (height > 0.5f) bench.Stop(new(0, height / 2, 0), new(radius * 1.4f, height, radius * 1.4f));
    }
}
