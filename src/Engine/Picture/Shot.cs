namespace Korvessa.Engine;

/// <summary>A figure, or what one wears, in a shot.</summary>
/// <param name="FirstBone">Where the rows of its bones begin in <see cref="Shot.bones"/>; a body and what it wears share them.</param>
/// <param name="Low">With <paramref name="High"/> the box around it as it stands now.</param>
public readonly record struct ShownFigure(FigureView View, Figure Figure, int FirstBone, Vector3 Low, Vector3 High);

public readonly record struct ShownStage(StageView View, Stage Stage, Matrix4x4 Place);

/// <summary>All that one camera shows in one frame.</summary>
public sealed class Shot(Camera camera)
{
    static readonly Color Shade = Color.Hex("0604039E");

    public readonly Camera camera = camera;
    public readonly List<ShownStage> stages = [];

    /// <summary>Whoever shares bones stands side by side.</summary>
    public readonly List<ShownFigure> figures = [];

    /// <summary>Three rows a bone, from where a part was carved to its place in the world.</summary>
    public readonly List<Vector4> bones = [];

    /// <summary>Flat shapes on the ground and lines.</summary>
    public readonly Marks marks = new();

    /// <summary>Those that lie as they are for a while, so that they needn't be drawn in each frame.</summary>
    public readonly Marks still = new();

    /// <summary>The same, for what has to be found: it shines faintly through whatever stands before it.</summary>
    public readonly Marks signs = new();

    public readonly List<Spark> sparks = [];

    /// <summary>Lights that come and go. Of many, only the newest few are seen.</summary>
    public readonly List<ShownGleam> gleams = [];

    public Light light = Light.Lantern;

    /// <summary>For how many seconds the water has flowed.</summary>
    public float flow;

    /// <inheritdoc cref="Camera.ToPicture"/>
    public Matrix4x4 ToPicture { get; private set; }

    public Vector3 Eye { get; private set; }
    public Vector3 Forward { get; private set; }
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }

    /// <summary>Pixels that one unit covers at a distance of one unit.</summary>
    public float Zoom => camera.Size.Y / (2 * MathF.Tan(float.DegreesToRadians(camera.fieldOfView) / 2));

    public ReadOnlySpan<Vector4> BonesOf(in ShownFigure figure) => bones.AsSpan().Slice(figure.FirstBone, 3 * Build.Bones);

    internal void Take(List<View> views)
    {
        stages.Clear();
        figures.Clear();
        bones.Clear();
        marks.Clear();
        still.Clear();
        signs.Clear();
        sparks.Clear();
        gleams.Clear();
        light = Light.Lantern;
        flow = 0;
        ToPicture = camera.ToPicture;
        var eye = camera.Host;
        (Eye, Forward, Right, Up) = (eye.Position, eye.Forward, eye.Right, eye.Up);
        foreach (var view in views.AsSpan())
            try { if ((camera.layers >> view.Host.layer & 1) != 0) view.Describe(this); }
            catch (Exception error) { Log.Fault($"{view} can't be shown", error); }
    }

    /// <summary>Whether any of the box between two corners can be in the picture.</summary>
    public bool Sees(Vector3 low, Vector3 high) => Sees(low, high, ToPicture);

    /// <summary>The same for any picture, and for a box that is brought to it from a place of its own.</summary>
    public static bool Sees(Vector3 low, Vector3 high, in Matrix4x4 toPicture)
    {
        var middle = Vector4.Transform(new Vector4((low + high) / 2, 1), toPicture);
        var half = (high - low) / 2;
        var reach = Vector4.Abs(toPicture.X) * half.X + Vector4.Abs(toPicture.Y) * half.Y + Vector4.Abs(toPicture.Z) * half.Z;
        float depth = middle.W + reach.W;
        return depth > 0 && Math.Abs(middle.X) - reach.X < depth && Math.Abs(middle.Y) - reach.Y < depth;
    }

    internal void Add(FigureView view, Figure figure)
    {
        var body = view.Body;
        int place = figures.Count;
        while (place > 0 && figures[place - 1].View.Body != body) place--;
        int firstBone = place > 0 ? figures[place - 1].FirstBone : AddBones(body);
        var (low, high) = Around(figure.near, bones.AsSpan()[firstBone..]);
        figures.Insert(place > 0 ? place : figures.Count, new(view, figure, firstBone, low, high));
        if (view == body) DarkenGround(figure.skeleton.build, bones[firstBone], bones[firstBone + 1], bones[firstBone + 2]);
    }

    /// <summary>Without a soft shade under its base a figure seems to float. One that was knocked over has none.</summary>
    void DarkenGround(in Build build, Vector4 x, Vector4 y, Vector4 z)
    {
        if (y.Y < 0.9f * build.scale) return;
        float radius = build.baseRadius * build.scale;
        marks.Band(new(x.W, y.W, z.W), 0.9f * radius, 1.45f * radius, Shade, Shade with { a = 0 });
    }

    int AddBones(FigureView body)
    {
        int first = bones.Count;
        var place = Matrix4x4.Transpose(body.Host.ToWorld);
        var rows = body.Bones;
        for (int bone = 0; bone < rows.Length; bone += 3)
            for (int row = 0; row < 3; row++)
            {
                var carrier = place[row];
                bones.Add(rows[bone] * carrier.X + rows[bone + 1] * carrier.Y + rows[bone + 2] * carrier.Z + new Vector4(0, 0, 0, carrier.W));
            }
        return first;
    }

    static (Vector3 low, Vector3 high) Around(Mesh mesh, ReadOnlySpan<Vector4> rows)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        var boxes = mesh.BoxesByBone();
        for (int bone = 0; bone < boxes.Length; bone++)
        {
            var (from, to) = boxes[bone];
            if (from.X > to.X) continue;
            var (x, y, z) = (rows[3 * bone], rows[3 * bone + 1], rows[3 * bone + 2]);
            var middle = new Vector4((from + to) / 2, 1);
            var half = new Vector4((to - from) / 2, 0);
            var at = new Vector3(Vector4.Dot(x, middle), Vector4.Dot(y, middle), Vector4.Dot(z, middle));
            var reach = new Vector3(Vector4.Dot(Vector4.Abs(x), half), Vector4.Dot(Vector4.Abs(y), half), Vector4.Dot(Vector4.Abs(z), half));
            low = Vector3.Min(low, at - reach);
            high = Vector3.Max(high, at + reach);
        }
        return (low, high);
    }
}
