namespace Korvessa.Engine;

/// <summary>The one light that throws shadows: a lantern held over the model city.</summary>
/// <param name="ToLight">The direction in which it hangs.</param>
/// <param name="Colour">Linear, times its strength.</param>
/// <param name="Middle">Where its pool of light lies, and how far that reaches before the table fades into the dark.</param>
public readonly record struct Light(Vector3 ToLight, Vector3 Colour, Vector3 Middle = default, float Reach = 45)
{
    /// <summary>How much more or less of each colour comes from everywhere else than from the lantern.</summary>
    public Vector3 Around { get; init; } = Vector3.One;

    /// <summary>How much of its paints' colours the town keeps: 1 is all, and figures stand out from less.</summary>
    public float Hue { get; init; } = 1;

    /// <summary>How much brighter figures are than the town.</summary>
    public float Lift { get; init; } = 1;

    public static readonly Light Lantern = new(Vector3.Normalize(new(0.56f, 0.92f, 0.40f)), new Vector3(1, 0.72f, 0.43f) * 1.75f);
}

/// <summary>Lights the scene otherwise than the lantern does by itself.</summary>
public sealed class LightView : View
{
    public Light light = Light.Lantern;

    protected internal override void Describe(Shot shot) => shot.light = light;
}
