namespace Korvessa.Engine.Desktop;

/// <summary>The way from light to the screen that the shaders go in "develop" and "pack", backwards and forwards.</summary>
static class Film
{
    /// <summary>The packed light that is developed to a colour.</summary>
    public static Vector3 LightOf(Color color) => new(LightOf(color.r), LightOf(color.g), LightOf(color.b));

    static float LightOf(float seen)
    {
        // develop: seen = x (6.2 x + 0.5) / (x (6.2 x + 1.7) + 0.06), solved for x.
        float y = Math.Clamp(seen, 0, 0.98f), a = 6.2f * (1 - y), b = 0.5f - 1.7f * y, c = -0.06f * y;
        float light = (-b + MathF.Sqrt(b * b - 4 * a * c)) / (2 * a) + 0.004f;
        return MathF.Sqrt(light / (light + 1));
    }
}
