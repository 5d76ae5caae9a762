namespace Korvessa;

/// <summary>The eye over the battlefield. Whoever waits for it is told once it has settled, on a later frame at the earliest.</summary>
public sealed class CameraScript : Component
{
    static readonly WorldSlot<CameraScript> current = new();

    const float SettleSeconds = 0.5f;

    SceneObject? followed;

    public static CameraScript? Current => current.ValueOrNull is { IsGone: false } camera ? camera : null;

    /// <summary>What it looks at.</summary>
    public Vector3 Focus { get; private set; }

    protected override void Created() => current.Value = this;

    public void SetTarget(SceneObject thing) => followed = thing;

    public void SetTarget(Vector3 point) => (followed, Focus) = (null, point);

    /// <summary>Frames a shot from one point to another.</summary>
    public void FocusFire(Vector3 from, Vector3 to, Action settled)
    {
        SetTarget((from + to) / 2);
        Start(Settle(settled));
    }

    static IEnumerator<Wait> Settle(Action settled)
    {
        yield return Wait.Seconds(SettleSeconds);
        settled();
    }

    protected override void LateUpdate()
    {
        if (followed.Exists()) Focus = followed.Position;
    }
}
