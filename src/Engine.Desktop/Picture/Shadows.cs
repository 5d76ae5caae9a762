using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>
/// What the lantern sees, as depths. The town's part is drawn once and kept; each frame gives it back where figures
/// stood and draws them anew.
/// </summary>
sealed class Shadows(Studio studio, int size) : IDisposable
{
    /// <summary>From the nearest to the farthest depth, in units. The shaders' small offsets are parts of it.</summary>
    const float Reach = 175;

    readonly Target town = new(size, size, 0, depth: true), all = new(size, size, 0, depth: true);
    readonly List<Area> stained = [];
    Vector3 toLight;

    /// <summary>From the world to the shadow map, -1 to 1.</summary>
    public Matrix4x4 ToShadows { get; private set; }

    /// <summary>The side of the shadow map in texels.</summary>
    public int Size => size;

    public uint Depth => all.Depth;

    public void DrawTown(Shot shot)
    {
        toLight = shot.light.ToLight;
        ToShadows = Around(shot);
        Begin(town, studio.townShape);
        town.Clear(255, 255, 255, 255);
        foreach (var stage in shot.stages)
        {
            if (stage.View.liftedAbove < StageView.Whole) continue;
            studio.townShape.Set("place", stage.Place);
            foreach (var caster in stage.Stage.casters) studio.meshes.Of(caster).Draw();
        }
        stained.Clear();
        stained.Add(town.Whole);
    }

    /// <summary>Wipes out the last frame's figures. Copying waits for all that is being drawn, so it comes first.</summary>
    public void Restore()
    {
        foreach (var area in stained) Driver.CopyDepth(town, all, area);
        stained.Clear();
    }

    public void DrawFigures(Shot shot, ReadOnlySpan<ShownFigure> figures)
    {
        Begin(all, studio.figureShape);
        int bones = -1;
        Span<Vector3> corners = stackalloc Vector3[8];
        foreach (var figure in figures)
        {
            if (figure.FirstBone != bones) studio.figureShape.Set("bones", shot.BonesOf(figure));
            bones = figure.FirstBone;
            studio.meshes.Of(figure.Figure.shadow).Draw();
            Corners(figure.Low, figure.High, corners);
            stained.Add(all.Covering(ToShadows, corners));
        }
    }

    void Begin(Target target, Shader shader)
    {
        target.Begin();
        studio.BeginSolids();
        shader.Use();
        shader.Set("toPicture", ToShadows);
    }

    /// <summary>Looks down along the light at all that throws shadows, as closely as that allows.</summary>
    Matrix4x4 Around(Shot shot)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, -toLight));
        var up = Vector3.Cross(-toLight, right);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        Span<Vector3> corners = stackalloc Vector3[8];
        foreach (var stage in shot.stages)
            foreach (var caster in stage.Stage.casters)
            {
                Corners(caster.low, caster.high, corners);
                foreach (var corner in corners) Include(Vector3.Transform(corner, stage.Place));
            }
        if (shot.stages.Count == 0)
            foreach (var figure in shot.figures)
            {
                Include(figure.Low);
                Include(figure.High);
            }
        if (low.X > high.X) (low, high) = (-Vector2.One, Vector2.One);
        Vector2 middle = (low + high) / 2, half = (high - low) / 2 + Vector2.One;
        float depth = Vector3.Dot(shot.light.Middle, toLight);
        return new Matrix4x4(
            right.X / half.X, up.X / half.Y, -toLight.X * 2 / Reach, 0,
            right.Y / half.X, up.Y / half.Y, -toLight.Y * 2 / Reach, 0,
            right.Z / half.X, up.Z / half.Y, -toLight.Z * 2 / Reach, 0,
            -middle.X / half.X, -middle.Y / half.Y, depth * 2 / Reach, 1);

        void Include(Vector3 point)
        {
            var seen = new Vector2(Vector3.Dot(point, right), Vector3.Dot(point, up));
            low = Vector2.Min(low, seen);
            high = Vector2.Max(high, seen);
        }
    }

    public static void Corners(Vector3 low, Vector3 high, Span<Vector3> corners)
    {
        for (int i = 0; i < 8; i++)
            corners[i] = new((i & 1) == 0 ? low.X : high.X, (i & 4) == 0 ? low.Y : high.Y, (i & 2) == 0 ? low.Z : high.Z);
    }

    public void Dispose()
    {
        town.Dispose();
        all.Dispose();
    }
}
