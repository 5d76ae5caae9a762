namespace Korvessa;

/// <summary>A blade draws its way into the air.</summary>
[Kind("trail")]
public class TrailEffect : WeaponEffect
{
    /// <summary>It is gone before the weapon is drawn back, or that would look like a second blow.</summary>
    const float SwingSeconds = 0.4f, FadeSeconds = 0.25f;

    Trail? trail;

    private protected virtual Blade? Edge => Blade.Of(Model, Bone.Held, Bone.HandR);

    protected override void Created()
    {
        if (Edge is { } blade) Host.Add(trail = new Trail(blade.Now));
    }

    public override void Show()
    {
        if (!IsSeen || trail == null) return;
        trail.Play();
        trail.Fade(SwingSeconds);
    }

    public override void Hide() => trail?.Fade(FadeSeconds);
}

/// <summary>The other blade of a pair, which is one model with the first.</summary>
[Kind("second_trail")]
public sealed class DoubleWeaponEffect : TrailEffect
{
    private protected override Blade? Edge => Blade.Of(Model, Bone.HeldL, Bone.HandL);
}
