namespace Korvessa.Engine;

/// <summary>A line on the ground through points of the world.</summary>
public sealed class LineView : View
{
    public readonly List<Vector3> points = [];
    public float width = 0.15f;
    public Color start = Color.White, end = Color.White;

    protected internal override void Describe(Shot shot) => shot.marks.Line(points.AsSpan(), width, start, end);
}
