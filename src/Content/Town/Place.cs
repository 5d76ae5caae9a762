namespace Korvessa.Content;

/// <summary>Where a piece stands, in metres; at yaw 0 its own axes are those of the site.</summary>
/// <param name="Size">How much larger than life it is built.</param>
public readonly record struct Place(float X, float Z, float Yaw = 0, float Y = 0, float Size = 1)
{
    public static readonly Place Origin = new(0, 0);

    /// <summary>For pieces that run along their own x, such as walls: from one point towards another.</summary>
    public static Place Along(Vector3 from, Vector3 to) =>
        new(from.X, from.Z, float.RadiansToDegrees(MathF.Atan2(from.Z - to.Z, to.X - from.X)), from.Y);

    public Matrix4x4 Matrix
    {
        get
        {
            var (sin, cos) = SinCos;
            return new(Size * cos, 0, -Size * sin, 0, 0, Size, 0, 0, Size * sin, 0, Size * cos, 0, X, Y, Z, 1);
        }
    }

    /// <summary>How often it is turned by a right angle, or -1.</summary>
    public int QuarterTurns
    {
        get
        {
            float quarters = Yaw / 90;
            return quarters == MathF.Round(quarters) ? ((int)quarters % 4 + 4) % 4 : -1;
        }
    }

    /// <summary>Exact for right angles: what stands in a warrior's way must be the same on every machine.</summary>
    (float sin, float cos) SinCos => QuarterTurns switch
    {
        0 => (0, 1), 1 => (1, 0), 2 => (0, -1), 3 => (-1, 0), _ => MathF.SinCos(float.DegreesToRadians(Yaw)),
    };

    /// <summary>The point of the site at which a point of the piece lies.</summary>
    public Vector3 ToSite(Vector3 local)
    {
        var (sin, cos) = SinCos;
        local *= Size;
        return new(X + local.X * cos + local.Z * sin, Y + local.Y, Z - local.X * sin + local.Z * cos);
    }

    /// <summary>The place on the site of something placed within this piece.</summary>
    public Place ToSite(Place inner)
    {
        var at = ToSite(new Vector3(inner.X, inner.Y, inner.Z));
        return new(at.X, at.Z, Yaw + inner.Yaw, at.Y, Size * inner.Size);
    }
}
