namespace Korvessa;

/// <summary>What the view of most spells begins, ends or fails with.</summary>
public partial class Spell
{
    static readonly Vector3 overhead = new(0, 3, 0);

    /// <summary>All that most spells need: the caster is heard and looked at, then the spell is shown, or how it came to nothing.</summary>
    protected IEnumerator<Wait> AnimateCast(BattleView view, IEnumerator<Wait> success, float failSeconds = 1.5f)
    {
        RefreshHidden(view);
        if (view.currentAction.result)
        {
            yield return view.Focus(view.Actor.Position + overhead);
            yield return Wait.For(success);
        }
        else yield return Wait.For(AnimateFail(view, "magic_fail", failSeconds));
    }

    /// <summary>Whoever casts can be heard. Call it when the spell is shown.</summary>
    protected static void RefreshHidden(BattleView view) => view.RevealActor();

    /// <summary>Shows how it came to nothing.</summary>
    /// <param name="state">The caster's movement, such as "magic_fail".</param>
    /// <param name="delay">How long that is seen, in seconds.</param>
    protected virtual IEnumerator<Wait> AnimateFail(BattleView view, string state, float delay)
    {
        yield return view.Focus(view.Actor.Position + overhead);
        InfoDisplay.ShowInfo("Failed", view.Actor.Position);
        view.Actor.GetAnimator()?.SetTrigger(state);
        yield return Wait.Seconds(delay);
    }

    protected void PlaySound(SoundClip? clip, float delay) => owner.Host.GetBelow<CharacterSound>()?.PlaySound(clip, 1, delay);
}
