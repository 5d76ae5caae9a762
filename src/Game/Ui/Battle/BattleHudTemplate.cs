namespace Korvessa;

/// <summary>Everything around a battle that only a player needs: an eye, taps, and the frame.</summary>
[Kind("battle/BattleHud")]
public sealed class BattleHudTemplate : Template
{
    /// <summary>Whoever looks farther out sees more table than town. By itself the eye stays nearer to the middle, if it can.</summary>
    static readonly Vector3 nearMiddle = new(27, 0, 27);

    const float Inner = 15;

    /// <summary>The camera's least distance. It goes so near to a melee by itself, and must not fall back when the player zooms there.</summary>
    const float Nearest = 20;

    public override SceneObject Build() => new("hud")
    {
        Part("MainCamera", new Camera { softness = 0.3f, layers = ~Layers.Mask(Layers.Portrait), IsEnabled = false },
            new CameraScript { limits = nearMiddle, inner = Inner, minDistance = Nearest }, new ClearView(), new MeleeLines()),
        Part("InputHandler", new InputHandler()),
        Part("GameUI",
            new MapInfo(), new MessageDisplay(), new InfoDisplay(), new HiddenOverlayEffect(), new RadialMenu(), new GameResultDisplay(), new GameUI()),
        Part("UICanvas", new BattleScreen()),
        Part("MoveLine", new ReachMark(), new WayMark(), new LandingMark()), Part("MoveMarkerUI", new MoveMarker()), Part("MoveHint", new LessonMark()),
        Part("Effects", new FootstepEffectManager(), new PickupEffectManager()),
    };

    static SceneObject Part(string tag, params ReadOnlySpan<Component> components) => new SceneObject(tag) { Tag = tag }.With(components);
}
