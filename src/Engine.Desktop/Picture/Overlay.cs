using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Paints over the solid things: marks on the ground, then specks in the air.</summary>
sealed class Overlay(Studio studio) : IDisposable
{
    [StructLayout(LayoutKind.Sequential)]
    record struct SparkCorner(Vector3 Position, Vector2 Corner, Vector2 Look, uint Paint);

    const float ThroughWalls = 0.5f;

    static readonly Vector2[] square = [new(-1, -1), new(1, -1), new(1, 1), new(-1, -1), new(1, 1), new(-1, 1)];

    readonly FreshBuffer<MarkCorner> marks = new((0, 3), (5, 0)), still = new((0, 3), (5, 0));
    readonly FreshBuffer<SparkCorner> sparks = new((0, 3), (3, 2), (4, 2), (5, 0));
    readonly List<SparkCorner> corners = [];

    /// <summary>Before the figures: what shines through walls, but not through warriors.</summary>
    public void DrawHidden(Shot shot)
    {
        if (shot.signs.corners.Count == 0) return;
        Begin(shot);
        Rlgl.DisableDepthTest();
        studio.marks.Set("strength", ThroughWalls);
        marks.Draw(shot.signs.corners.AsSpan());
        Rlgl.EnableDepthTest();
        End();
    }

    /// <param name="renewed">Where the town was laid anew: elsewhere what lies still can be seen already.</param>
    public void Draw(Shot shot, ReadOnlySpan<Area> renewed)
    {
        Begin(shot);
        studio.marks.Set("strength", 1f);
        DrawStill(shot, renewed);
        marks.Draw(shot.marks.corners.AsSpan());
        marks.Draw(shot.signs.corners.AsSpan());
        DrawSparks(shot);
        End();
    }

    void DrawStill(Shot shot, ReadOnlySpan<Area> renewed)
    {
        if (shot.still.corners.Count == 0) return;
        still.Fill(shot.still.corners.AsSpan());
        Rlgl.EnableScissorTest();
        foreach (var area in renewed)
        {
            Rlgl.Scissor(area.X, area.Y, area.Width, area.Height);
            still.Draw();
        }
        Rlgl.DisableScissorTest();
    }

    void Begin(Shot shot)
    {
        // What they cover keeps its glow.
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ONE, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        studio.marks.Use();
        studio.marks.Set("toPicture", shot.ToPicture);
    }

    static void End()
    {
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
    }

    void DrawSparks(Shot shot)
    {
        corners.Clear();
        foreach (ref readonly var spark in shot.sparks.AsSpan())
        {
            var (right, up) = spark.Reach(shot);
            uint paint = MeshCorner.Paint(spark.Color, spark.Color.a);
            foreach (var corner in square)
                corners.Add(new(spark.Position + right * corner.X + up * corner.Y, corner, new(spark.Softness, spark.Light), paint));
        }
        studio.sparks.Use();
        studio.sparks.Set("toPicture", shot.ToPicture);
        sparks.Draw(corners.AsSpan());
    }

    public void Dispose()
    {
        marks.Dispose();
        still.Dispose();
        sparks.Dispose();
    }
}
