namespace Korvessa.Engine;

/// <summary>
/// What keeps feet away, seen from above: a rectangle that already includes the room that a walker's middle keeps
/// from it. So a walker is a point, and turns round its corners.
/// </summary>
readonly struct Barrier
{
    // Its sides may be walked along, whatever rounding makes of them.
    public const float Skin = 2e-3f;

    readonly Vector2 centre, half;
    readonly Vector2 along; // its own x axis
    readonly float low, high;

    /// <summary>How high a floor may lie below its top for a walker just to step onto it.</summary>
    readonly float step;

    public Barrier(Vector2 centre, Vector2 half, Vector2 along, float low, float high, float step)
    {
        this.centre = centre;
        this.half = half + new Vector2(Ground.Clearance);
        (this.along, this.low, this.high, this.step) = (along, low, high, step);
    }

    /// <summary>Whether it is in the way of somebody who stands at this height.</summary>
    public bool Obstructs(float height) => low < height + Ground.BodyHeight && high > height + step;

    public (Vector2 low, Vector2 high) Area
    {
        get
        {
            var reach = new Vector2(
                MathF.Abs(along.X) * half.X + MathF.Abs(along.Y) * half.Y, MathF.Abs(along.Y) * half.X + MathF.Abs(along.X) * half.Y);
            return (centre - reach, centre + reach);
        }
    }

    Vector2 ToOwn(Vector2 way) => new(way.X * along.X + way.Y * along.Y, way.Y * along.X - way.X * along.Y);

    Vector2 FromOwn(Vector2 own) => new(own.X * along.X - own.Y * along.Y, own.X * along.Y + own.Y * along.X);

    public bool Contains(Vector2 point)
    {
        var own = Vector2.Abs(ToOwn(point - centre));
        return own.X < half.X - Skin && own.Y < half.Y - Skin;
    }

    /// <summary>Whether a part of a straight way, given by its shares of the whole, leads through.</summary>
    public bool Blocks(Vector2 from, Vector2 way, float enters, float leaves)
    {
        var (own, ownWay) = (ToOwn(from - centre), ToOwn(way));
        return Narrow(own.X, ownWay.X, half.X - Skin, ref enters, ref leaves) && Narrow(own.Y, ownWay.Y, half.Y - Skin, ref enters, ref leaves);
    }

    /// <summary>Which part of a straight way leads through, in shares of the whole.</summary>
    public bool Covers(Vector2 from, Vector2 way, out float first, out float last)
    {
        var (own, ownWay) = (ToOwn(from - centre), ToOwn(way));
        (first, last) = (0, 1);
        return Narrow(own.X, ownWay.X, half.X - Skin, ref first, ref last) && Narrow(own.Y, ownWay.Y, half.Y - Skin, ref first, ref last);
    }

    static bool Narrow(float from, float way, float half, ref float enters, ref float leaves)
    {
        if (way == 0) return from > -half && from < half && enters < leaves;
        float first = (-half - from) / way, second = (half - from) / way;
        enters = float.MaxNative(enters, float.MinNative(first, second));
        leaves = float.MinNative(leaves, float.MaxNative(first, second));
        return enters < leaves;
    }

    public Corner Corner(int number)
    {
        float x = number % 2 == 0 ? -1 : 1, y = number / 2 == 0 ? -1 : 1;
        return new(centre + FromOwn(new(half.X * x, half.Y * y)), FromOwn(new(x, 0)), FromOwn(new(0, y)));
    }

    /// <summary>The nearest point on the line of one of the four sides.</summary>
    public Vector2 OnSide(int number, Vector2 point)
    {
        var own = ToOwn(point - centre);
        float side = number % 2 == 0 ? -1 : 1;
        own = number / 2 == 0 ? new(half.X * side, own.Y) : new(own.X, half.Y * side);
        return centre + FromOwn(own);
    }
}
