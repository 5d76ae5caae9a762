namespace Korvessa;

/// <summary>
/// Films a warrior's face for a panel. It stands on a stage that no other camera sees, and only while it is filmed.
/// </summary>
public sealed class HeadRenderer : Component
{
    /// <summary>Units of the picture's side. Nowhere is half of that to be seen, so edges are smooth.</summary>
    const int Size = 256;
    const float Apart = 20, HeadsAway = 3.5f, LargestHead = 0.8f, Aside = 24;

    static readonly Color oursBehind = Color.Hex("24484A"), theirsBehind = Color.Hex("5A2A1E"), theirCloth = Color.Hex("A63C28");

    readonly Camera renderCamera = new()
    {
        layers = Layers.Mask(Layers.Portrait), fieldOfView = 24, near = 1, far = 20, depth = -1, takesOne = true, softness = 0, IsEnabled = false,
    };
    readonly LightView light = new() { IsEnabled = false };
    readonly SceneObject stage = new("portrait");
    RunningTask? filming;
    (CharacterData? data, int side) shown;

    /// <summary>All portraits share one light, so one face is filmed after the other.</summary>
    sealed class Studio
    {
        internal bool isTaken;
    }

    static readonly WorldSlot<Studio> studio = new(() => new());

    /// <summary>Tells renderers of one scene apart, so that none films the other's warrior.</summary>
    public int place;
    public bool ours = true;
    /// <summary>Nobody changes clothes here, so each face is filmed once.</summary>
    public bool filmsOnce;
    /// <summary>Whoever was filmed, and whether as one of ours. Several renderers may share them.</summary>
    public Dictionary<(CharacterData, bool), Image> faces = [];

    /// <summary>Null until a face has been filmed.</summary>
    public Image? Picture { get; private set; }

    /// <summary>The same in pixels.</summary>
    int Side => (int)MathF.Ceiling(Size * World.Part<Interface>().Scale);

    public static Color Backdrop(bool ours) => ours ? oursBehind : theirsBehind;

    protected override void Created()
    {
        stage.LocalPosition = new(place * Apart, 0, 0);
        stage.layer = Layers.Portrait;
        var toLight = Vector3.Normalize(new(-0.45f, 0.45f, 0.75f)); // low enough to reach below a brim
        light.light = Light.Lantern with { Middle = stage.LocalPosition, ToLight = toLight };
        stage.Add(light);
        stage.Add(new SceneObject("eye") { renderCamera });
        World.Add(stage);
    }

    protected override void Destroyed() => stage.Destroy();

    /// <summary>
    /// Films this warrior, in what it wears now, unless it is on the picture already, and large enough for the window.
    /// Whoever was being filmed leaves the stage.
    /// </summary>
    public void Show(CharacterData? data)
    {
        if (shown == (data, Side)) return;
        filming?.Stop();
        shown = (data, Side);
        Picture = data == null ? null : faces.GetValueOrDefault((data, ours)); // until the new one is ready
        if (filmsOnce && Picture?.width >= Side) return;
        if (data != null && data.head != -1 && World.Part<Display>().isShown) filming = Start(AddHeadData(data));
    }

    /// <summary>Films these one after the other, until somebody is to be shown.</summary>
    public void FilmAhead(List<CharacterData> people)
    {
        if (World.Part<Display>().isShown) filming = Start(OneByOne());

        IEnumerator<Wait> OneByOne()
        {
            foreach (var data in people) yield return Wait.For(AddHeadData(data));
        }
    }

    public IEnumerator<Wait> AddHeadData(CharacterData data)
    {
        foreach (var before in stage.Children) if (before.Get<Camera>() == null) before.Destroy();
        var sitter = new SceneObject("sitter") { layer = Layers.Portrait };
        stage.Add(sitter);
        // Guides come just as they are described, and nobody has looked up their hats yet.
        if (data.items.GetSlotItem(ItemSlot.Head) is { Length: > 0 } hat && data.FindItemInCache(hat) == null) yield return Wait.For(data.RefreshAtOnce());
        yield return Wait.For(AnimatedCharacter.LoadRig(data, sitter, active: true, trigger: null));
        if (sitter.GetBelow<AnimatedCharacter>() is not { } figure) yield break;
        yield return Wait.For(figure.LoadModels(data));
        figure.SetItemVisibility(false, refresh: false); // a raised sword would hide the face
        if (!ours) figure.SetTeamColor(theirCloth);
        var picture = renderCamera.target = Image.Canvas(Side, Side);
        LookAt(figure);
        renderCamera.backdrop = Backdrop(ours);
        yield return Wait.For(Film(light, renderCamera));
        faces[(data, ours)] = picture;
        if (data == shown.data) Picture = picture;
        sitter.Destroy();
    }

    /// <summary>Takes one picture as soon as nobody else does.</summary>
    public static IEnumerator<Wait> Film(LightView light, Camera camera)
    {
        yield return Wait.Until(() => !studio.Value.isTaken);
        studio.Value.isTaken = light.IsEnabled = camera.IsEnabled = true;
        try { yield return Wait.Until(() => !camera.IsEnabled); }
        finally { studio.Value.isTaken = light.IsEnabled = camera.IsEnabled = false; }
    }

    void LookAt(AnimatedCharacter figure)
    {
        var (face, height) = figure.Face;
        height = Math.Min(height, LargestHead);
        face.Y -= height / 12; // and a little of the neck
        var eye = renderCamera.Host;
        eye.Position = face + Vector3.Transform(new(0, 0.3f, HeadsAway * height), Turns.AboutY(ours ? Aside : -Aside));
        eye.LookAt(face);
    }
}
