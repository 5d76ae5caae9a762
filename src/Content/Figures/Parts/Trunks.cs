using static Korvessa.Content.Paints;

namespace Korvessa.Content;

static class Trunks
{
    /// <summary>A human's trunk, stretched to the build. What is worn over it calls this again, a little larger.</summary>
    static Shape TrunkShape(Build b, float waist = 1, float belly = 0)
    {
        float w = b.shoulder / 0.26f, h = b.torsoHeight / 0.44f, d = b.depth;
        return Shape.Loft(10, 0.28f,
        [
            new(-0.04f * h, 0.158f * w * waist, 0.118f * d * waist, 0, belly / 2), new(0.08f * h, 0.168f * w * waist, 0.13f * d * waist, 0, belly),
            new(0.22f * h, 0.212f * w, 0.158f * d, 0, belly / 2 + 0.008f), new(0.35f * h, 0.232f * w, 0.155f * d, 0, 0.003f),
            new(0.43f * h, 0.18f * w, 0.125f * d, 0, -0.005f), new(0.49f * h, 0.075f * w, 0.075f * d),
        ]);
    }

    public static void Trunk(this Figurine it, Paint paint, float waist = 1, float belly = 0) =>
        it.Add(Bone.Torso, TrunkShape(it.build, waist, belly), paint);

    /// <summary>Worn over the trunk, with a ridge down the middle that turns blades aside.</summary>
    public static void Breastplate(this Figurine it, Paint paint) =>
        it.Add(Bone.Torso, TrunkShape(it.build, 0.98f).Bent(at => new(
            1.06f * at.X, 0.93f * at.Y + 0.01f,
            1.13f * at.Z + (at.Z > 0 ? 0.035f * (1 - Math.Min(1, Math.Abs(at.X) * 6)) : 0))), paint with { Bevel = 0.016f });

    public static void Hips(this Figurine it, Paint cloth, Paint belt, Paint? buckle = null)
    {
        var b = it.build;
        float w = b.hip / 0.11f, d = b.depth, h = b.pelvisHeight;
        it.Add(Bone.Pelvis, Shape.Loft(10, 0.25f,
            [new(-h * 0.75f, 0.12f * w, 0.105f * d), new(-h * 0.15f, 0.178f * w, 0.145f * d), new(h * 0.5f, 0.168f * w, 0.135f * d)]), cloth);
        it.Add(Bone.Pelvis, Shape.Loft(10, 0.25f, [new(h * 0.28f, 0.186f * w, 0.152f * d), new(h * 0.66f, 0.182f * w, 0.147f * d)]), belt);
        if (buckle is { } metal)
            it.Add(Bone.Pelvis, Shape.Box(0.085f * w, 0.075f * w, 0.03f), metal, At(0, h * 0.47f, 0.152f * d));
    }

    /// <summary>Anything that hangs from the belt all round: coat tails, a robe, the foot of a mail shirt.</summary>
    /// <param name="flare">How much wider it is at its hem.</param>
    /// <param name="hem">Paint of a border along the foot, if it has one.</param>
    /// <param name="torn">Depth of the rips in it.</param>
    public static void Skirt(this Figurine it, Paint paint, float length, float flare, int folds = 8, Paint? hem = null, float torn = 0)
    {
        const int steps = 4;
        var b = it.build;
        float w = b.hip / 0.11f, d = b.depth, h = b.pelvisHeight;
        var rings = new Ring[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float down = 1 - i / (float)steps;
            rings[i] = new(0.35f * h - length * down, (0.185f + flare * down) * w, (0.15f + flare * down) * d);
        }
        var skirt = Shape.Loft(2 * folds, 0.1f, rings);
        for (int i = 0; i < skirt.corners.Length; i++)
        {
            float down = 1 - i / (2 * folds) / (float)steps, fold = 1 + (i % 2 == 0 ? 0.1f : -0.1f) * down;
            skirt.corners[i] *= new Vector3(fold, 1, fold);
            if (i < 2 * folds && i % 3 == 0) skirt.corners[i].Y += torn;
        }
        it.Add(Bone.Pelvis, skirt, paint with { Bevel = 0.014f });
        if (hem is { } border) it.Hem(skirt, border);
    }

    /// <summary>The lowest part of a skirt once more, a hair wider and in another paint.</summary>
    static void Hem(this Figurine it, Shape skirt, Paint paint)
    {
        int sides = Array.FindIndex(skirt.corners, corner => corner.Y > skirt.corners[0].Y + 1e-4f);
        var rings = new Vector3[2 * sides];
        for (int i = 0; i < sides; i++)
        {
            Vector3 low = skirt.corners[i], above = skirt.corners[i + sides];
            rings[i] = (low with { Y = low.Y - 0.004f }) * new Vector3(1.025f, 1, 1.025f);
            rings[i + sides] = (low + (above - low) * 0.55f) * new Vector3(1.025f, 1, 1.025f);
        }
        var faces = Enumerable.Range(0, sides).Select(i => new[] { i, (i + 1) % sides, (i + 1) % sides + sides, i + sides })
            .Append([.. Enumerable.Range(0, sides).Reverse()]).Append([.. Enumerable.Range(sides, sides)]);
        it.Add(Bone.Pelvis, new Shape(rings, [.. faces]), paint);
    }

    /// <summary>A tongue of cloth or leather that hangs from the belt in front.</summary>
    public static void Apron(this Figurine it, Paint paint, float width, float length, float tilt = -8, float outwards = 0, float aside = 0) =>
        it.Add(Bone.Pelvis, Shape.Box(new Vector3(width, length, 0.03f), 0.85f), paint,
            At(0, -length / 2, 0) * TurnX(tilt) * At(aside, 0.05f, 0.165f * it.build.depth + outwards));

    /// <summary>Seams of a padded coat.</summary>
    public static void Quilting(this Figurine it, Paint thread)
    {
        for (int i = 0; i < 4; i++)
            it.Add(Bone.Torso, Shape.Box(0.30f - 0.03f * Math.Abs(i - 2), 0.018f, 0.03f), thread, At(0, 0.06f + 0.085f * i, 0.142f));
    }

    /// <summary>A strap from one shoulder to the other hip.</summary>
    public static void Strap(this Figurine it, Paint paint, float width = 0.07f, int fromSide = 1, bool behind = true)
    {
        var b = it.build;
        float w = b.shoulder / 0.26f, h = b.torsoHeight;
        for (int face = behind ? -1 : 1; face <= 1; face += 2)
        {
            Vector3 top = new(fromSide * 0.14f * w, 0.98f * h, face * 0.10f * b.depth),
                chest = new(fromSide * 0.05f * w, 0.66f * h, face * 0.172f * b.depth);
            var hip = new Vector3(-fromSide * 0.15f * w, -0.05f * h, face * 0.135f * b.depth);
            it.Add(Bone.Torso, Band(top, chest, width), paint);
            it.Add(Bone.Torso, Band(chest, hip, width), paint);
        }
    }

    static Shape Band(Vector3 from, Vector3 to, float width)
    {
        float length = Vector3.Distance(from, to) + 0.02f;
        return Shape.Box(width, length, 0.03f).Placed(At(0, length / 2 - 0.01f, 0) * From(from, to));
    }

    /// <summary>A collar, ruff or neckcloth.</summary>
    public static void Collar(this Figurine it, Paint paint, float height = 0.05f, float width = 0.15f, float flare = 1.1f) =>
        it.Add(Bone.Torso, Shape.Turned(12,
            new(-0.035f, 0.92f * width, 0.88f * width, 0, 0.006f), new(height * 0.5f, width, 0.96f * width, 0, 0.008f),
            new(height, 0.74f * flare * width, 0.74f * flare * width, 0, 0.01f)), paint,
                At(0, it.build.torsoHeight + it.build.neck / 2, it.build.neckForward / 2));
}
