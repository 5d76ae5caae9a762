namespace Korvessa.Content;

public sealed partial class Carving
{
    /// <summary>An open, smoothly bent surface such as earth, plaster or water.</summary>
    /// <param name="at">Its place for shares from 0 to 1; it is seen from the side to which v × u points.</param>
    /// <param name="paint">Asked with the same places.</param>
    /// <param name="hole">Where patches are left out, asked with the shares of their middles.</param>
    public void AddSurface(int across, int along, Func<float, float, Vector3> at, Matrix4x4 place,
        Func<Vector3, Color> paint, Finish finish, Func<float, float, bool>? hole = null)
    {
        const float step = 0.01f;
        int first = corners.Count;
        for (int u = 0; u <= across; u++)
            for (int v = 0; v <= along; v++)
            {
                float x = u / (float)across, y = v / (float)along;
                var position = at(x, y);
                var normal = Direction(Vector3.Cross(at(x, y + step) - at(x, y - step), at(x + step, y) - at(x - step, y)), place);
                Corner(new()
                {
                    position = Vector3.Transform(position, place), normal = normal, rounded = normal,
                    paint = paint(position), finish = finish, edges = new(NoEdge),
                });
            }
        for (int u = 0; u < across; u++)
            for (int v = 0; v < along; v++)
            {
                if (hole != null && hole((u + 0.5f) / across, (v + 0.5f) / along)) continue;
                int corner = first + u * (along + 1) + v;
                Triangle(corner, corner + 1, corner + along + 2);
                Triangle(corner, corner + along + 2, corner + along + 1);
            }
    }

    /// <summary>
    /// The upper face of a cobble, slab or slate of which nobody sees the underside. Locally y points out of the
    /// surface on which it lies.
    /// </summary>
    /// <param name="skirts">Which of its sides are closed, as seen from above: 1 is -x, 2 is +z, 4 is +x, 8 is -z.</param>
    public void AddChip(Matrix4x4 place, Vector3 size, Paint paint, int skirts = 0, float wear = 0.012f)
    {
        float tiltX = chance.Either(0.05f), tiltZ = chance.Either(0.05f);
        paint = paint.Toned(1 + chance.Either(paint.Variation));
        Span<Vector3> top = stackalloc Vector3[4], outwards = stackalloc Vector3[4];
        ReadOnlySpan<Vector2> signs = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)];
        for (int i = 0; i < 4; i++)
        {
            float x = signs[i].X * size.X / 2 + chance.Either(wear), z = signs[i].Y * size.Z / 2 + chance.Either(wear);
            top[i] = new(x, size.Y + x * tiltX + z * tiltZ, z);
            outwards[i] = Direction(new(x / size.X, 0.42f, z / size.Z), place);
        }
        var up = Direction(new(-tiltX, 1, -tiltZ), place);
        int first = corners.Count;
        for (int i = 0; i < 4; i++)
        {
            var edges = new Vector4(i < 2 ? 0 : size.X, i is 1 or 2 ? 0 : size.Z, i > 1 ? 0 : size.X, i is 3 or 0 ? 0 : size.Z);
            Corner(new()
            {
                position = Vector3.Transform(top[i], place), normal = up, rounded = outwards[i],
                paint = paint.Color, finish = paint.Finish, edges = edges / Bevel(paint.Bevel),
            });
        }
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
        for (int side = 0; side < 4; side++)
            if ((skirts >> side & 1) != 0) AddSkirt(place, top, outwards, side, size.Y, paint);
    }

    void AddSkirt(Matrix4x4 place, ReadOnlySpan<Vector3> top, ReadOnlySpan<Vector3> rounded, int side, float height, Paint paint)
    {
        int next = (side + 1) % 4;
        var outwards = side switch { 0 => -Vector3.UnitX, 1 => Vector3.UnitZ, 2 => Vector3.UnitX, _ => -Vector3.UnitZ };
        // Lit nearly as its top: from afar these low edges are thinner than a pixel, and dark ones would flicker.
        var normal = Direction(outwards * 0.5f + Vector3.UnitY, place);
        var down = new Vector3(0, -height - 0.02f, 0);
        var rim = new CarvedCorner { normal = normal, finish = paint.Finish, paint = paint.Color, edges = new(0, NoEdge, NoEdge, NoEdge) };
        var foot = rim with { rounded = normal, paint = paint.Color.Toned(0.75f), edges = rim.edges with { X = height / Bevel(paint.Bevel) } };
        int first = Corner(rim with { position = Vector3.Transform(top[side], place), rounded = rounded[side] });
        Corner(rim with { position = Vector3.Transform(top[next], place), rounded = rounded[next] });
        Corner(foot with { position = Vector3.Transform(top[next] + down, place) });
        Corner(foot with { position = Vector3.Transform(top[side] + down, place) });
        Triangle(first, first + 3, first + 2);
        Triangle(first, first + 2, first + 1);
    }

    static Vector3 Direction(Vector3 way, in Matrix4x4 place) => Vector3.Normalize(Vector3.TransformNormal(way, place));
}
