namespace Korvessa;

/// <summary>What the model is made of, and how much of it is seen.</summary>
public sealed partial class AnimatedCharacter
{
    /// <summary>Puts the body of a warrior's kind below an object.</summary>
    public static IEnumerator<Wait> LoadRig(CharacterData data, SceneObject parent, bool active, string? trigger)
    {
        var poses = AssetLoader.LoadAsync<ClipBook>("figures", "poses");
        if (poses != null) yield return Wait.For(poses);
        if (poses?.GetAsset<ClipBook>() is not { } clips)
        {
            Log.Error($"failed to load {data.ActiveTemplate} from figures bundle");
            yield break;
        }
        var rig = new SceneObject("model") { new FigureView(), new Animator(clips), new AnimatedCharacter() };
        rig.IsActive = active;
        parent.Add(rig);
        if (!string.IsNullOrEmpty(trigger)) rig.Get<AnimatedCharacter>()!.SetTrigger(trigger);
    }

    /// <summary>Puts head, arms and clothes onto the body.</summary>
    public IEnumerator<Wait> LoadModels(CharacterData data) { yield break; }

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

    public void SetVisible(bool visible)
    {
        foreach (var part in Parts) part.IsEnabled = visible;
    }

    /// <param name="refresh">Gives the hands their things back when the warrior stands idle again.</param>
    public void SetItemVisibility(bool visible, bool refresh) { }

    /// <summary>A blow with what the right hand holds.</summary>
    public void PlayAttackAnimation() => SetTrigger("sword 0");

    /// <summary>A shot with what the left hand holds.</summary>
    public void PlayRangedAttackAnimation(Vector3 target) => SetTrigger("range 0");
}
