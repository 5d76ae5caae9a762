namespace Korvessa;

/// <summary>Something that leaves the far end of a weapon.</summary>
public abstract class ShotEffect : WeaponEffect
{
    PlayedEffect? last;

    private protected Blade? Barrel => Blade.Of(Model, Bone.Held, Bone.HandR) ?? Blade.Of(Model, Bone.HeldL, Bone.HandL);

    /// <summary>Plays an effect that flies upwards by itself, so that it flies this way.</summary>
    protected void Play(string effect, Vector3 from, Vector3 way)
    {
        last = Effects.Play(effect, from);
        last.Aim(way);
    }

    /// <summary>What a weapon has made goes with it.</summary>
    protected override void Destroyed()
    {
        if (last.Exists()) last.Host.Destroy();
    }
}

/// <summary>Fire and smoke at the muzzle, more of both with fine powder.</summary>
[Kind("powder")]
public sealed class BlackpowderEffect : ShotEffect
{
    public override void Show()
    {
        if (!IsSeen || Barrel is not { } barrel) return;
        var (foot, tip) = barrel.Now();
        Play(Owner?.usedItems.Contains("human_powder") == true ? "fine_powder_flash" : "powder_flash", tip, tip - foot);
    }
}

/// <summary>Arrows beside the one that counts, all on their way to whoever is aimed at.</summary>
public abstract class VolleyEffect(float delay) : ShotEffect
{
    /// <summary>Above the target's feet.</summary>
    const float Height = 3;

    protected virtual bool IsReady(Character archer) => true;

    public override void Show()
    {
        if (IsSeen && Owner is { player.Target: { } target } archer && IsReady(archer)) Start(Fly(target.Position + new Vector3(0, Height, 0)));
    }

    IEnumerator<Wait> Fly(Vector3 aim)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        if (Barrel is not { } bow) yield break;
        var from = bow.Now().foot;
        Play(look, from, aim - from);
    }
}

[Kind("silver_volley")]
public sealed class SilverArrowsEffect() : VolleyEffect(delay: 0.1f);

[Kind("hunting_volley")]
public sealed class HuntingArrowsEffect() : VolleyEffect(delay: 0)
{
    protected override bool IsReady(Character archer) => archer.usedItems.Contains("human_arrows");
}
