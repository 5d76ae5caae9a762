namespace Korvessa.Content;

/// <summary>The tools with which a piece is built, in its own axes and metres.</summary>
public sealed partial class Bench(Site site, Place place)
{
    readonly Matrix4x4 matrix = place.Matrix;

    public ChanceSource Chance => site.solids.chance;

    /// <summary>Adds a part with its shadow.</summary>
    public void Add(Shape shape, Matrix4x4 at, Paint paint)
    {
        Trim(shape, at, paint);
        Cast(shape.Coarser(0.04f, 4), at);
    }

    public void Add(Shape shape, Vector3 at, Paint paint) => Add(shape, At(at), paint);

    /// <summary>Adds a part that is too small or too flat for a shadow of its own. Wood grain follows the part's own axes.</summary>
    public void Trim(Shape shape, Matrix4x4 at, Paint paint)
    {
        at *= matrix;
        site.solids.Add(shape, at, paint with { Finish = Grain(paint.Finish, at) });
    }

    public void Trim(Shape shape, Vector3 at, Paint paint) => Trim(shape, At(at), paint);

    /// <summary>Adds only a shadow: one plain shape in place of many small parts.</summary>
    public void Cast(Shape shape, Matrix4x4 at) => site.casters.Add(shape, at * matrix, new Paint(Color.Black, Variation: 0));

    public void Cast(Shape shape, Vector3 at) => Cast(shape, At(at));

    /// <summary>Adds an open surface, seen from the side to which v × u points.</summary>
    public void Cover(int across, int along, Func<float, float, Vector3> at, Func<Vector3, Color> paint, Finish finish,
        Func<float, float, bool>? hole = null) =>
        site.solids.AddSurface(across, along, at, matrix, paint, Grain(finish, matrix), hole);

    public void CastCover(int across, int along, Func<float, float, Vector3> at, Func<float, float, bool>? hole = null) =>
        site.casters.AddSurface(across, along, at, matrix, _ => Color.Black, Finish.Paint, hole);

    /// <summary>Level water from a corner towards +x and +z.</summary>
    public void Water(Vector3 from, float width, float depth) =>
        site.water.AddSurface(Math.Max(2, (int)(width * 2)), Math.Max(2, (int)(depth * 2)),
            (u, v) => from + new Vector3(u * width, 0, v * depth), matrix, Palette.WaterAt, Finish.Water);

    public void Chip(Matrix4x4 at, Vector3 size, Paint paint, int skirts = 0) => site.solids.AddChip(at * matrix, size, paint, skirts);

    public void Put(Piece piece, Place inner) => site.Put(piece, place.ToSite(inner));

    public void Put(Piece piece, float x, float z, float yaw = 0, float y = 0) => Put(piece, new Place(x, z, yaw, y));

    public void Light(Vector3 at, float radius, float power, bool cold = false) => site.lamps.Add(new(place.ToSite(at), radius, power, cold));

    /// <summary>A light in a room that nobody enters.</summary>
    public void Candle(Vector3 at, float radius, float power) => site.lamps.Add(new(place.ToSite(at), radius, power, IsShutIn: true));

    public void Mark(string name, Vector3 at, float yaw = 0) => site.Mark(name, place.ToSite(at), place.Yaw + yaw);

    /// <summary>Noise that runs on from piece to piece.</summary>
    public float Noise(Vector3 at, float scale, float shift = 0)
    {
        var there = place.ToSite(at) * scale;
        return Content.Noise.At(there.X + shift, there.Z + there.Y);
    }

    /// <summary>The shaders know wood by the axis of the site along which it grew.</summary>
    static Finish Grain(Finish finish, in Matrix4x4 at)
    {
        if (finish is not (Finish.WoodUp or Finish.WoodAlongX or Finish.WoodAlongZ)) return finish;
        var own = finish switch { Finish.WoodUp => Vector3.UnitY, Finish.WoodAlongX => Vector3.UnitX, _ => Vector3.UnitZ };
        var way = Vector3.Abs(Vector3.TransformNormal(own, at));
        return way.Y > way.X && way.Y > way.Z ? Finish.WoodUp : way.X > way.Z ? Finish.WoodAlongX : Finish.WoodAlongZ;
    }
}
