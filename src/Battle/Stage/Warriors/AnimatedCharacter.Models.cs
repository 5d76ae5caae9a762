namespace Korvessa;

/// <summary>What the model is made of: a body as its armour dresses it, a head with its hair, and what it wears and holds.</summary>
public sealed partial class AnimatedCharacter
{
    static readonly HashSet<string> fishTypes =
        ["twohammer", "sword", "twosword", "axe", "morningstar", "twomace", "hammer", "twoaxe", "dagger", "flail", "mace", "halberd"];

    /// <summary>Whoever is called so has a head to match.</summary>
    const string SwollenName = "Pumpkin";
    const float SwollenSize = 1.5f, NeckEnd = -0.05f;

    class Taste
    {
        internal bool forceFish;
    }

    /// <summary>Shows plain weapons for close combat as fish.</summary>
    public static bool ForceFish
    {
        get => taste.Value.forceFish;
        set => taste.Value.forceFish = value;
    }

    public static bool ValidFishType(string type) => fishTypes.Contains(type);

    /// <summary>Puts the body of a warrior below an object: as its armour shows it or, without one, as its kind looks.</summary>
    /// <param name="trigger">Played at once, as when somebody rises from the dead.</param>
    public static IEnumerator<Wait> LoadRig(CharacterData data, SceneObject parent, bool active, string? trigger) =>
        LoadRig(BodyOf(data), parent, active, trigger);

    /// <param name="model">The body, as "bundle,asset".</param>
    public static IEnumerator<Wait> LoadRig(string model, SceneObject parent, bool active, string? trigger)
    {
        var poses = AssetLoader.LoadFromBundleAsync<ClipBook>("figures", "poses");
        var body = LoadFigure(model);
        yield return Wait.For(poses);
        if (body != null) yield return Wait.For(body);
        var rig = new SceneObject("model")
        {
            new FigureView { figure = Carved(body, model) ?? Figure.StandIn },
            new Animator(poses.GetAsset<ClipBook>() ?? new()), new AnimatedCharacter(),
        };
        (rig.layer, rig.IsActive) = (parent.layer, active);
        parent.Add(rig);
        if (!string.IsNullOrEmpty(trigger)) rig.Need<AnimatedCharacter>().SetTrigger(trigger);
    }

    static string BodyOf(CharacterData data)
    {
        if (data.items.GetSlotItem(ItemSlot.Armour) is not "" and var worn && data.FindItemInCache(worn) is { } armour
            && ModelOf(armour, data, data.items.GetSlotItemTheme(ItemSlot.Armour)) is not "" and var dressed) return dressed;
        return $"{data.Kind?.bodyBundle},{data.Kind?.body}";
    }

    /// <summary>The model of an item for this kind of warrior in this faction, in the look that was paid for.</summary>
    static string ModelOf(ItemData item, CharacterData data, string theme)
    {
        string[] keys = [data.ActiveTemplate, WarbandTemplate.GetWarbandStringFromType(data.warband)];
        if (theme != SlotData.NoTheme && item.GetVariantSet(keys)?.FindThemeData(theme) is { } look
            && (look.name != SlotData.NoTheme || item.slot == ItemSlot.Armour)) return look.location;
        return item.GetModelVariant(keys);
    }

    static AssetLoadRequest? LoadFigure(string model)
    {
        if (model.Split(',') is [not "" and var bundle, not "" and var asset]) return AssetLoader.LoadFromBundleAsync<Figure>(bundle, asset);
        Log.Error($"a model is named as bundle,asset, not \"{model}\"");
        return null;
    }

    /// <summary>What has been loaded; null, and a line in the log, if nobody has carved it.</summary>
    static Figure? Carved(AssetLoadRequest? load, string model)
    {
        var figure = load?.GetAsset<Figure>();
        if (figure == null) Log.Once(LogLevel.Error, $"the model \"{model}\" is missing, so a piece of wood stands for it");
        return figure;
    }

    /// <summary>Puts the mark of its kind, head, hair, dark gifts and items onto the body, in the warband's own colours.</summary>
    public IEnumerator<Wait> LoadModels(CharacterData data)
    {
        var things = AskForItems(data); // on their way while the rest is put on
        yield return Wait.For(LoadMark(data.Kind?.body ?? ""));
        yield return Wait.For(LoadHead(data));
        yield return Wait.For(LoadGifts(data));
        yield return Wait.For(Dress(things));
        Dye(data);
    }

    /// <summary>Wears the colours that the warrior's owner has chosen.</summary>
    public void Dye(CharacterData data)
    {
        for (int i = 0; i < Math.Min(3, data.customColors.Count); i++) SetMaterialColor($"_CustomColor{i}", data.customColors[i].ToColor());
    }

    /// <param name="kind">The name of its body, without the bundle.</param>
    /// <param name="which">"_foe" for the toothed rim of a foe's base; the mark of the warrior's kind without it.</param>
    public IEnumerator<Wait> LoadMark(string kind, string which = "")
    {
        if (kind == "") yield break;
        var load = AssetLoader.LoadFromBundleAsync<Figure>("marks", kind + which);
        yield return Wait.For(load);
        if (load.GetAsset<Figure>() is not { near.triangles.Length: > 0 } mark) yield break;
        Wear(mark, Host);
        if (which == "" && body.figure is { } suit) body.figure = suit.Built(SizeOf(mark.skeleton.build, suit.skeleton.build));
    }

    /// <summary>A suit is cut for a whole folk. The largest of them stay so in it, and a long skirt over it still allows small steps only.</summary>
    static Build SizeOf(Build kind, Build suit) => suit with { scale = kind.scale, stride = Math.Min(kind.stride, suit.stride) };

    IEnumerator<Wait> LoadHead(CharacterData data)
    {
        if (data.Kind?.GetHeadAsset(data.head) is not { } entry) yield break;
        string model = $"{entry.bundle},{entry.visual}";
        var load = LoadFigure(model);
        if (load != null) yield return Wait.For(load);
        var face = Carved(load, model) ?? Figure.PlainHead;
        foreach (var part in Parts) part.skin = face.colors[3];
        head = Wear(face, headJoint);
        body.headSize = data.nick == SwollenName ? SwollenSize : 1;
        if ((uint)data.hair < face.hair.Length) yield return Wait.For(LoadHair(entry.bundle, face.hair[data.hair]));
    }

    IEnumerator<Wait> LoadHair(string bundle, string cut)
    {
        var load = AssetLoader.LoadFromBundleAsync<Figure>(bundle, cut);
        yield return Wait.For(load);
        if (load.GetAsset<Figure>() is { } figure) hair = Wear(figure, headJoint);
    }

    /// <summary>Hangs a carved part on the body, whose bones move it from now on.</summary>
    SceneObject Wear(Figure figure, SceneObject mount)
    {
        var part = new SceneObject(figure.AssetName)
        {
            new FigureView
            {
                figure = figure, wearer = body, IsEnabled = body.IsEnabled,
                team = body.team, first = body.first, second = body.second, third = body.third, skin = body.skin, greyness = body.greyness,
                showsThroughWalls = body.showsThroughWalls, isHatched = body.isHatched, rim = body.rim, shade = body.shade,
            },
        };
        part.layer = Host.layer; // no eye sees half a figure, while it is dressed either
        mount.Add(part);
        return part;
    }

    /// <summary>Where one looks who looks the warrior in the face, and how high that is.</summary>
    public (Vector3 middle, float height) Face
    {
        get
        {
            var carved = head?.Need<FigureView>().figure ?? Figure.PlainHead;
            var (low, high) = carved.near.BoxesByBone()[(int)Bone.Head];
            low.Y = Math.Max(low.Y, NeckEnd); // a beard may hang to the belt
            var middle = new Vector4((low + high) / 2, 1);
            var rows = body.Bones.AsSpan(3 * (int)Bone.Head, 3);
            var carried = new Vector3(Vector4.Dot(rows[0], middle), Vector4.Dot(rows[1], middle), Vector4.Dot(rows[2], middle));
            return (Vector3.Transform(carried, Host.ToWorld), high.Y - low.Y);
        }
    }

    /// <summary>The radius of the base on which the piece stands.</summary>
    public float BaseRadius => body.figure is { skeleton.build: var build } ? build.baseRadius * build.scale : 0;

    public Color TeamColor => body.team;

    /// <summary>How a line of sight passes the figure with all that it wears and holds now.</summary>
    public Glimpse GlimpsedBy(Gaze gaze) => Host.GetAll<FigureView>().Select(gaze.At).DefaultIfEmpty(Glimpse.Nothing).Min();

    /// <summary>What hides whoever stands behind it.</summary>
    public IEnumerable<Limb> Limbs => Host.GetAll<FigureView>().SelectMany(Limb.Of);

    IEnumerable<FigureView> Parts => Host.GetAll<FigureView>(inactiveToo: true);

    public void SetMaterialFloat(string name, float value)
    {
        if (name != "_GreyscaleFactor") return;
        foreach (var part in Parts) part.greyness = value;
    }

    public void SetMaterialColor(string name, Color color)
    {
        foreach (var part in Parts)
            switch (name)
            {
                case "_CustomColor0": part.first = color; break;
                case "_CustomColor1": part.second = color; break;
                case "_CustomColor2": part.third = color; break;
            }
    }

    /// <summary>Paints the rim of the base, and one piece of cloth, in the colour of the warrior's side.</summary>
    public void SetTeamColor(Color color)
    {
        foreach (var part in Parts) part.team = color;
    }

    /// <summary>Whether its shape is seen on whatever hides it.</summary>
    public bool ShowsThroughWalls
    {
        get => body.showsThroughWalls;
        set
        {
            if (body.showsThroughWalls == value) return;
            foreach (var part in Parts) part.showsThroughWalls = value;
        }
    }

    /// <summary>Whether only its hatched shape is seen.</summary>
    public bool IsHatched
    {
        get => body.isHatched;
        set
        {
            if (body.isHatched == value) return;
            foreach (var part in Parts) part.isHatched = value;
        }
    }

    /// <summary>Of the line round its shape, by which one finds it in a crowd: it lies over whoever stands before it.</summary>
    public Color? Rim
    {
        get => body.rim;
        set
        {
            if (body.rim == value) return;
            foreach (var part in Parts) part.rim = value;
        }
    }

    /// <summary>How much it stands back for others, who matter more: 0 to 1.</summary>
    public float Shade
    {
        get => body.shade;
        set
        {
            if (body.shade == value) return;
            foreach (var part in Parts) part.shade = value;
        }
    }

    /// <summary>Whether it was taken away with the floor on which it lies, for an eye that looks at what is below.</summary>
    public bool IsLiftedOff
    {
        get => body.isLiftedOff;
        set => body.isLiftedOff = value;
    }

    public bool IsVisible => body.IsEnabled;

    public void SetVisible(bool visible)
    {
        foreach (var part in Parts) part.IsEnabled = visible;
    }
}
