namespace Korvessa.Content;

/// <summary>
/// A playing piece on the carver's bench: parts in metres, each in the space of the bone that carries it, x to the
/// figure's right. Heads and hats are carved for a human, weapons upright with the fist at the origin.
/// </summary>
public sealed class Figurine(Build build, ulong seed)
{
    record struct Part(Bone Bone, Shape Shape, Matrix4x4 Place, Paint Paint, Vector3 Low, Vector3 High);

    readonly List<Part> parts = [];
    readonly ChanceSource chance = new(seed);

    public readonly Build build = build;
    /// <summary>How far up a weapon the left hand holds it too; none if the weapon needs one hand.</summary>
    public Vector3? secondGrip;
    /// <summary>The hand that holds what is carved next.</summary>
    public Bone fist = Bone.Held;
    /// <summary>The layer of movements that suits what it holds.</summary>
    public string stance = "";
    /// <summary>For a weapon: the triggers of the movements in which it strikes or shoots.</summary>
    public string[] attacks = [];
    /// <summary>For a weapon: the marks of what is seen when it is used, as "trail" or "bullet arrow".</summary>
    public string[] effects = [];
    /// <summary>What can't be seen, or held, together with it: "hair", "head" or "hand", the other one.</summary>
    public string[] covers = [];
    /// <summary>For a head: the cuts of hair that fit it, by their numbers.</summary>
    public string[] hair = [];
    /// <summary>The share of a step that long clothes let one see.</summary>
    public float stride = 1;
    /// <summary>What the carver would choose for two kinds of cloth and for hair.</summary>
    public string firstColor = "FFFFFF", secondColor = "FFFFFF", hairColor = "4A2E1E";
    /// <summary>Of the face, and so of the hands.</summary>
    public Color skinColor = Color.Hex(Paints.Skin);

    public void Add(Bone bone, Shape shape, Paint paint, Matrix4x4? place = null)
    {
        var at = place ?? Matrix4x4.Identity;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in shape.corners)
        {
            var moved = Vector3.Transform(corner, at);
            low = Vector3.Min(low, moved);
            high = Vector3.Max(high, moved);
        }
        parts.Add(new(bone, shape, at, paint.Toned(1 + chance.Either(0.02f)), low, high));
    }

    /// <summary>Changes what is worn and held, but not the base on which it all stands.</summary>
    public void Repaint(Func<Paint, Paint> change)
    {
        foreach (ref var part in parts.AsSpan())
            if (part.Bone != Bone.Body) part.Paint = change(part.Paint);
    }

    /// <summary>Carves the same part once for each side, mirrored.</summary>
    public void AddPair(Bone right, Shape shape, Paint paint, Matrix4x4? place = null)
    {
        var mirror = Grown(-1, 1, 1);
        foreach (int side in Places.Sides)
            Add(right is < Bone.ArmR or > Bone.FootL ? right : right.On(side), shape, paint,
                side > 0 ? place : (place ?? Matrix4x4.Identity) * mirror);
    }

    /// <param name="rest">The pose in which shade gathers in its folds.</param>
    public Figure Finish(in Pose rest)
    {
        var skeleton = new Skeleton
        {
            build = build.InUnits() with { stride = stride },
            secondGrip = secondGrip is { } grip ? Carving.ToUnits(grip) : null,
        };
        var pose = new Matrix4x4[Build.Bones];
        skeleton.Stand(rest, pose);
        foreach (ref var place in pose.AsSpan()) place.Translation /= Carving.Metre;

        var near = Carve(plain: false, part => part.Shape);
        var far = Carve(plain: true, part => IsFine(part) ? null : part.Shape.Coarser(0.02f, part.Bone == Bone.Head ? 7 : 5));
        var shadow = Carve(plain: true, part => HardlyShows(part) || IsFine(part) || LiesOnTheGround(part) ? null : part.Shape.Coarser(0.04f, 4));
        var voxels = Voxels.Around(near, Occlusion.Figure.Cell, pose);
        Occlusion.Figure.Bake(near, voxels, pose);
        Occlusion.Figure.Bake(far, voxels, pose);
        return new Figure
        {
            near = near.ToMesh(), far = far.ToMesh(), shadow = shadow.ToMesh(), skeleton = skeleton,
            stance = stance, attacks = attacks, effects = effects, covers = covers, hair = hair,
            colors = [Color.Hex(firstColor), Color.Hex(secondColor), Color.Hex(hairColor), skinColor],
        };
    }

    Carving Carve(bool plain, Func<Part, Shape?> shapeOf)
    {
        var carving = new Carving(seed) { chiselLines = true, plain = plain };
        foreach (var part in parts)
            if (shapeOf(part) is { } shape)
                carving.Add(shape, part.Place, plain ? part.Paint with { Variation = 0 } : part.Paint, (int)part.Bone);
        return carving;
    }

    /// <summary>Whether it is thinner than a pixel at the game's distance: freckles, whiskers, seams.</summary>
    static bool IsFine(Part part)
    {
        var size = part.High - part.Low;
        float largest = Math.Max(size.X, Math.Max(size.Y, size.Z)), smallest = Math.Min(size.X, Math.Min(size.Y, size.Z));
        return size.X + size.Y + size.Z - largest - smallest < 0.0125f;
    }

    static bool LiesOnTheGround(Part part) => part.Bone == Bone.Body && part.High.Y < 0.08f;

    /// <summary>Whether a part hardly sticks out of a bigger one on the same bone, so that nobody misses its shadow.</summary>
    bool HardlyShows(Part part)
    {
        var slack = new Vector3(0.04f);
        foreach (var other in parts)
            if (other.Bone == part.Bone && Vector3.Distance(other.Low, other.High) > 1.02f * Vector3.Distance(part.Low, part.High)
                && Vector3.Min(part.Low, other.Low - slack) == other.Low - slack
                && Vector3.Max(part.High, other.High + slack) == other.High + slack) return true;
        return false;
    }
}
