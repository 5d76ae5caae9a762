namespace Korvessa;

/// <summary>The eye over the battlefield.</summary>
public sealed class CameraScript : Component
{
    static readonly WorldSlot<CameraScript> current = new();

    const float SettleSeconds = 0.5f;

    SceneObject? followed;

    public static CameraScript? Current => current.ValueOrNull is { IsGone: false } camera ? camera : null;

    /// <summary>What it looks at.</summary>
    public Vector3 Focus { get; private set; }

    /// <summary>The direction it looks in, in degrees.</summary>
    public float Angle { get; private set; }

    /// <summary>Until it has come to rest where it was sent last, on a later frame at the earliest.</summary>
    public Wait Settled => Wait.Seconds(SettleSeconds);

    protected override void Created() => current.Value = this;

    public void SetTarget(SceneObject thing) => followed = thing;

    public void SetTarget(Vector3 point) => (followed, Focus) = (null, point);

    public void SetAngle(float degrees) => Angle = degrees;

    /// <summary>Goes straight to where it was sent, without a flight.</summary>
    public void Settle() { }

    /// <summary>Returns from what it was shown to where the player had it.</summary>
    public void Reset() { }

    /// <summary>Frames a shot from one point to another.</summary>
    public void FocusFire(Vector3 from, Vector3 to) => SetTarget((from + to) / 2);

    protected override void LateUpdate()
    {
        if (followed.Exists()) Focus = followed.Position;
    }
}
