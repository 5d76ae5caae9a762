namespace Korvessa;

/// <summary>A place in the scene behind a page where one warrior stands as a figure.</summary>
public sealed class Avatar : Component
{
    CharacterData? data;
    SceneObject? stand; // bears the figure
    RunningTask? dressing;

    public bool Shows(CharacterData warrior) => data == warrior;

    /// <summary>Whether the figure is there and stands as it should.</summary>
    public bool loaded { get; private set; }

    AnimatedCharacter? Figure => stand?.GetBelow<AnimatedCharacter>(inactiveToo: true);

    protected override void Created() => Host.Tag = "Avatar";

    /// <summary>Gives the place to a warrior, whom <see cref="LoadModel"/> then shows. Whoever stands there stays until that one is dressed.</summary>
    public void Init(CharacterData warrior) => data = warrior;

    /// <summary>Shows a warrior as soon as it is dressed. The last call counts.</summary>
    public void Show(CharacterData warrior)
    {
        dressing?.Stop();
        Init(warrior);
        dressing = Start(LoadModel(visible: true));
    }

    public void Clear()
    {
        dressing?.Stop();
        (data, loaded) = (null, false);
        stand?.DestroyNow();
        stand = null;
    }

    /// <param name="visible">Otherwise the figure is there, but can't be seen yet.</param>
    public IEnumerator<Wait> LoadModel(bool visible)
    {
        loaded = false;
        if (data is not { } warrior) yield break;
        yield return Wait.For(warrior.RefreshAttributes());
        var next = new SceneObject("figure") { IsActive = false };
        Host.Add(next);
        try
        {
            yield return Wait.For(AnimatedCharacter.LoadRig(warrior, next, active: true, trigger: null));
            if (next.GetBelow<AnimatedCharacter>(inactiveToo: true) is { } figure) yield return Wait.For(Dress(figure, warrior));
            stand?.DestroyNow();
            (stand, next) = (next, null);
        }
        finally { next?.DestroyNow(); } // somebody else is wanted here already
        stand.IsActive = true;
        Figure?.SetVisible(visible);
        loaded = true;
    }

    static IEnumerator<Wait> Dress(AnimatedCharacter figure, CharacterData warrior)
    {
        yield return Wait.For(figure.LoadModels(warrior));
        foreach (var part in figure.Host.GetAll<FigureView>(inactiveToo: true)) part.isGhost = warrior.dead;
    }

    /// <summary>Dyes the clothes of whoever stands there.</summary>
    public void Paint(int index, Color colour) => Figure?.SetMaterialColor($"_CustomColor{index}", colour);
}
