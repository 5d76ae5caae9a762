using QN.Util;

namespace Korvessa;

/// <summary>A sign that rises from whoever ends its turn hidden, swells and fades.</summary>
public sealed class HiddenOverlayEffect : Component
{
    const float RiseSeconds = 0.25f, AppearSeconds = 0.125f, SwellAfter = 0.25f, SwellSeconds = 1.73f, FadeSeconds = 1, Rise = 5;

    Vector3 start;
    double since = double.NegativeInfinity;

    float Age => (float)(World.clock.Time - since);

    public Vector3 Place => start + new Vector3(0, Rise * Easing.OutCubic(Age / RiseSeconds), 0);

    public float Scale => Easing.Spring(Age / AppearSeconds) + Easing.Linear((Age - SwellAfter) / SwellSeconds);

    /// <summary>How much of it is to be seen.</summary>
    public float Share => 1 - Easing.InCubic((Age - SwellAfter) / FadeSeconds);

    protected override void Created() => EventManager.Subscribe("show_hidden", ShowEffect);

    protected override void Destroyed() => EventManager.Unsubscribe("show_hidden", ShowEffect);

    void ShowEffect(object[] args) => (start, since) = ((Vector3)args[0], World.clock.Time);
}
