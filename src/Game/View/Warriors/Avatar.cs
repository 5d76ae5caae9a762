namespace Korvessa;

/// <summary>A place in the scene behind a page where one warrior stands as a figure.</summary>
public sealed class Avatar : Component
{
    CharacterData? data;

    /// <summary>Whether the figure is there and stands as it should.</summary>
    public bool loaded { get; private set; }

    AnimatedCharacter? Figure => Host.GetBelow<AnimatedCharacter>(inactiveToo: true);

    protected override void Created() => Host.Tag = "Avatar";

    /// <summary>Makes room for a warrior, whom <see cref="LoadModel"/> then shows.</summary>
    public void Init(CharacterData warrior)
    {
        Clear();
        data = warrior;
    }

    public void Clear()
    {
        (data, loaded) = (null, false);
        Figure?.Host.DestroyNow();
    }

    /// <param name="visible">Otherwise the figure is there, but can't be seen yet.</param>
    public IEnumerator<Wait> LoadModel(bool visible)
    {
        loaded = false;
        if (data == null) yield break;
        yield return Wait.For(data.RefreshAttributes());
        yield return Wait.For(AnimatedCharacter.LoadRig(data, Host, active: false, trigger: null));
        if (Figure is { } figure)
        {
            yield return Wait.For(figure.LoadModels(data));
            for (int i = 0; i < data.customColors.Count; i++) figure.SetMaterialColor($"_CustomColor{i}", data.customColors[i].ToColor());
            figure.Host.IsActive = true;
            figure.SetVisible(visible);
        }
        loaded = true;
    }
}
