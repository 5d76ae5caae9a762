/*
 * Turns named moments of an animation into sounds. Hear maps the name to a sound type, and
 * PlaySoundEffect asks SoundManager for a clip and hands it to the source cached by
 * RefreshSoundSource. That cache must be refreshed when the parent's CharacterSound is replaced.
 */
namespace Korvessa;

/// <summary>What the movements let be heard.</summary>
public sealed partial class AnimatedCharacter
{
    const float StepSpread = 0.25f;

    CharacterSound? source;

    /// <summary>Looks for the warrior's sources of sound again.</summary>
    public void RefreshSoundSource() => source = Host.Parent?.GetBelow<CharacterSound>();

    protected override void Started() => RefreshSoundSource();

    /// <summary>
    /// A name without a case here is silently ignored.
    /// </summary>
    void Hear(string moment)
    {
        switch (moment)
        {
            case "FootstepLeft": PlaySoundEffect(SoundType.FootstepLeft); break;
            case "FootstepRight": PlaySoundEffect(SoundType.FootstepRight); break;
            case "PlayHitSound": PlaySoundEffect(SoundType.Hit); break;
            case "PlayFallSound": PlaySoundEffect(SoundType.Fall); break;
            case "PlayFireSound": PlaySoundEffect(SoundType.Fire); break;
            case "PlayAttackSound": PlaySoundEffect(SoundType.Attack); break;
            case "RefreshSoundSource": RefreshSoundSource(); break;
        }
    }

    public void PlaySoundEffect(SoundType type)
    {
        // Without a source or a clip nothing is heard, and that is no error.
        if (source == null || SoundManager.RequestSound(type, Host.GetAbove<Character>()) is not { } clip) return;
        bool isStep = type is SoundType.FootstepLeft or SoundType.FootstepRight;
        // Steps pass a random factor from 0.75 to 1.25, so they don't all sound alike; other
        // sounds pass 1.
        source.PlaySound(clip, isStep ? 1 + RandomUtil.Range(-StepSpread, StepSpread) : 1, 0);
    }
}
