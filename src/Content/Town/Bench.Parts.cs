namespace Korvessa.Content;

/// <summary>Parts that most pieces are made of.</summary>
public sealed partial class Bench
{
    /// <summary>A squared timber. Its depth is measured upwards on a lying beam and along z on a standing one.</summary>
    public void Beam(Vector3 from, Vector3 to, float width, float depth, Color color, float bevel = 0.03f, float wear = 0.012f)
    {
        if (Timber(from, to, width, depth, wear) is not var (shape, at)) return;
        Add(shape, at, new(color, Finish.WoodUp, bevel, 0.07f));
    }

    /// <summary>A timber that stands between two things. Both its ends are in the dark, and without corners in between it would be black all along.</summary>
    public void Post(Vector3 foot, float height, float width, Color color)
    {
        const float Shade = 0.4f;
        float half = width / 2;
        Add(Shape.Loft(4, 1, [new(0, half), new(Shade, half), new(height - Shade, half), new(height, half)]).Worn(Chance, 0.012f), foot,
            new(color, Finish.WoodUp, 0.03f, 0.07f));
    }

    /// <summary>A timber that lies in a wall or on a floor and throws no shadow of its own.</summary>
    public void Lath(Vector3 from, Vector3 to, float width, float depth, Color color, float bevel = 0.03f, float wear = 0.012f)
    {
        if (Timber(from, to, width, depth, wear) is not var (shape, at)) return;
        Trim(shape, at, new(color, Finish.WoodUp, bevel, 0.07f));
    }

    (Shape, Matrix4x4)? Timber(Vector3 from, Vector3 to, float width, float depth, float wear)
    {
        float length = Vector3.Distance(from, to);
        return length < 0.05f ? null : (Shape.Box(width, length, depth).Worn(Chance, wear), Between(from, to));
    }

    /// <summary>A hewn stone with a shadow of its own.</summary>
    public void Stone(Vector3 middle, Vector3 size, Color color, float yaw = 0, float wear = 0.012f) =>
        Add(Shape.Box(size).Worn(Chance, wear), TurnY(yaw) * At(middle), Masonry(color));

    /// <summary>A stone among others, whose shadow is cast as a whole.</summary>
    public void Course(Vector3 middle, Vector3 size, Color color, float yaw = 0, float wear = 0.012f, BoxSides hidden = BoxSides.Below) =>
        Trim(Shape.Box(size, hidden).Worn(Chance, wear), TurnY(yaw) * At(middle), Masonry(color));

    public static Paint Masonry(Color color) => new(color, Finish.Stone, 0.035f, 0.06f);

    public static Paint Iron(float bevel = 0.012f) => new(Palette.Iron, Finish.Steel, bevel);
}
