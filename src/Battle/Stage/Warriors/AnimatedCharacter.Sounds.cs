namespace Korvessa;

/// <summary>What the movements let be heard.</summary>
public sealed partial class AnimatedCharacter
{
    /// <summary>How a movement in content/poses.txt asks for a sound by its name, as "PlaySound climb".</summary>
    const string ByName = "PlaySound ";

    /// <summary>The share by which steps, and what is asked for by name, are played higher or lower.</summary>
    const float Spread = 0.25f;

    /// <summary>Looks for the warrior's sources of sound again.</summary>
    public void RefreshSoundSource() => source = Host.Parent?.GetBelow<CharacterSound>();

    protected override void Started() => RefreshSoundSource();

    void Hear(string moment)
    {
        switch (moment)
        {
            case "FootstepLeft": PlaySoundEffect(SoundType.FootstepLeft); break;
            case "FootstepRight": PlaySoundEffect(SoundType.FootstepRight); break;
            case "PlayHitSound": PlayOwn<OwnHit>(Host.GetAbove<Character>()?.enemy?.GetAnimator(), SoundType.Hit); break;
            case "PlayFallSound": PlaySoundEffect(SoundType.Fall); break;
            case "PlayFireSound" when inUse.Exists(): PlayOwn<OwnShot>(this, SoundType.Fire); break;
            case "PlayAttackSound": PlaySoundEffect(SoundType.Attack); break;
            case "RefreshSoundSource": RefreshSoundSource(); break;
            default:
                if (moment.StartsWith(ByName)) Play(moment[ByName.Length..]);
                break;
        }
    }

    void Play(string sound)
    {
        if (source != null) Sounds.PlayOn(source, sound, pitch: RandomPitch());
    }

    static float RandomPitch() => 1 + RandomUtil.Range(-Spread, Spread);

    /// <summary>Plays the sound that somebody's weapon brings along or, if it has none, one that fits its type.</summary>
    void PlayOwn<T>(AnimatedCharacter? user, SoundType otherwise) where T : WeaponEffect
    {
        if (user?.WeaponEffects.OfType<T>().FirstOrDefault() is { } own) Play(own.look);
        else PlaySoundEffect(otherwise);
    }

    public void PlaySoundEffect(SoundType type)
    {
        if (source == null || SoundManager.RequestSound(type, Host.GetAbove<Character>()) is not { } clip) return;
        bool isStep = type is SoundType.FootstepLeft or SoundType.FootstepRight;
        source.PlaySound(clip, isStep ? RandomPitch() : 1, 0);
    }
}
