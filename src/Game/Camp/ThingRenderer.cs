namespace Korvessa;

/// <summary>Films a thing as it was carved, for the card on which it is sold. Long things lie, others stand; small ones are seen from above.</summary>
public sealed class ThingRenderer : Component
{
    const int Width = 736, Height = 336;
    const float FieldOfView = 16, Margin = 1.12f, Small = 0.5f;

    static readonly Vector3 apart = new(0, -60, 0);

    readonly Camera camera = new()
    {
        layers = Layers.Mask(Layers.Portrait), fieldOfView = FieldOfView, near = 0.4f, far = 90, depth = -1,
        takesOne = true, softness = 0, backdrop = Color.Hex("1C130D"), IsEnabled = false,
    };
    readonly LightView light = new() { IsEnabled = false };
    readonly SceneObject stage = new("thing") { LocalPosition = apart, layer = Layers.Portrait };
    readonly Dictionary<string, Image> pictures = [];
    RunningTask? filming;
    string shown = "";

    /// <summary>Null until it has been filmed.</summary>
    public Image? Picture { get; private set; }

    protected override void Created()
    {
        light.light = Light.Lantern with { Middle = apart, ToLight = Vector3.Normalize(new(-0.5f, 0.7f, 0.75f)) };
        stage.Add(light);
        stage.Add(new SceneObject("eye") { camera });
        World.Add(stage);
    }

    protected override void Destroyed() => stage.Destroy();

    /// <param name="model">Its bundle and name, as items tell them.</param>
    public void Show(string model)
    {
        if (model == shown) return;
        filming?.Stop();
        shown = model;
        Picture = pictures.GetValueOrDefault(model);
        if (Picture != null || model.Split(',') is not [var bundle, var asset] || !World.Part<Display>().isShown) return;
        filming = Start(Film(World.Part<Assets>().Load(bundle, asset), model));
    }

    IEnumerator<Wait> Film(AssetLoad load, string model)
    {
        foreach (var before in stage.Children) if (before.Get<Camera>() == null) before.Destroy();
        yield return Wait.For(load);
        if (load.Asset is not Figure figure) yield break;
        var view = new FigureView { figure = figure };
        var thing = new SceneObject("model") { layer = Layers.Portrait };
        thing.Add(view);
        stage.Add(thing);
        Turn(view, figure);
        var picture = camera.target = Image.Canvas(Width, Height);
        LookAt(view, figure);
        yield return Wait.For(HeadRenderer.Film(light, camera));
        Picture = pictures[model] = picture;
        thing.Destroy();
    }

    /// <summary>What hangs on one bone was carved upright, however that bone stands.</summary>
    static void Turn(FigureView view, Figure figure)
    {
        var carrying = Carrying(figure).ToList();
        bool isHeld = carrying is [var only] && only.bone != Bone.Head;
        if (!isHeld)
        {
            view.Host.Rotation = Turns.AboutX(8) * Turns.AboutY(-24);
            return;
        }
        Matrix4x4.Decompose(view.PlaceOf(carrying[0].bone), out _, out var turned, out _);
        var size = carrying[0].high - carrying[0].low;
        float largest = Math.Max(size.Y, Math.Max(size.X, size.Z));
        var way = carrying[0].bone == Bone.Held && largest > Small ? Turns.AboutZ(78) * Turns.AboutY(-90)
            : largest > Small ? Turns.AboutY(-20) : Turns.AboutX(30) * Turns.AboutY(-30);
        view.Host.Rotation = way * Quaternion.Conjugate(turned);
    }

    static IEnumerable<(Bone bone, Vector3 low, Vector3 high)> Carrying(Figure figure) =>
        figure.near.BoxesByBone().Select((box, bone) => ((Bone)bone, box.low, box.high)).Where(box => box.low.X <= box.high.X);

    /// <summary>Of a suit one sees the better half.</summary>
    static bool IsBelowTheBelt(Bone bone) => bone is Bone.Body or (>= Bone.LegR and <= Bone.FootL);

    void LookAt(FigureView view, Figure figure)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (bone, from, to) in Carrying(figure).Where(box => !IsBelowTheBelt(box.bone)))
            for (int corner = 0; corner < 8; corner++)
            {
                var carved = new Vector3((corner & 1) == 0 ? from.X : to.X, (corner & 2) == 0 ? from.Y : to.Y, (corner & 4) == 0 ? from.Z : to.Z);
                var at = Vector3.Transform(carved, view.PlaceOf(bone));
                (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
            }
        var (middle, half) = ((low + high) / 2, (high - low) / 2);
        float seen = Margin * Math.Max(half.Y, half.X * Height / Width);
        camera.Host.Position = middle + new Vector3(0, 0, half.Z + Math.Max(0.5f, seen / MathF.Tan(float.DegreesToRadians(FieldOfView / 2))));
        camera.Host.LookAt(middle);
    }
}
