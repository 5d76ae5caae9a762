namespace Korvessa;

/// <summary>What the view of most spells begins, ends or fails with.</summary>
public partial class Spell
{
    protected static readonly Vector3 chest = new(0, 2, 0);

    /// <summary>What stands in those of its texts whose own name contains one of these words.</summary>
    public IEnumerable<string> NamedBy(params string[] words) =>
        from field in GetType().GetFields()
        where words.Any(word => field.Name.Contains(word, StringComparison.OrdinalIgnoreCase))
        select field.GetValue(this) as string into named
        where !string.IsNullOrEmpty(named)
        select named;

    /// <summary>All that most spells need: the caster is heard, named and looked at, then the spell is shown, or how it came to nothing.</summary>
    protected IEnumerator<Wait> AnimateCast(BattleView view, IEnumerator<Wait> success)
    {
        RefreshHidden(view);
        if (!IsBlow) view.TellSpell(this);
        if (view.currentAction.result)
        {
            yield return view.FocusCast();
            yield return Wait.For(success);
        }
        else yield return Wait.For(AnimateFail(view, Failure.movement, Failure.seconds));
    }

    /// <summary>Whoever casts can be heard. Call it when the spell is shown.</summary>
    protected static void RefreshHidden(BattleView view) => view.RevealActor();

    /// <summary>How its caster moves when it fails, and how long that is seen.</summary>
    protected virtual (string movement, float seconds) Failure => ("magic_fail", 1.5f);

    /// <summary>Shows how it came to nothing.</summary>
    /// <param name="state">The caster's movement, such as "magic_fail".</param>
    /// <param name="delay">How long that is seen, in seconds.</param>
    protected virtual IEnumerator<Wait> AnimateFail(BattleView view, string state, float delay)
    {
        yield return view.FocusCast();
        BattleView.Float("t.battle.float.failed", view.Actor);
        view.Actor.GetAnimator()?.SetTrigger(state);
        PlaySound("magic_fail");
        yield return Wait.Seconds(delay);
    }

    /// <summary>The caster turns to whom it means, moves and is heard.</summary>
    protected void Gesture(string movement, Character? meant = null)
    {
        if (meant != null && meant != owner) owner.LookAt(meant.Position);
        owner.GetAnimator()?.SetTrigger(movement);
        PlaySound(clip);
    }

    /// <summary>What has grown on its caster's body.</summary>
    protected MutationVisualController? Gifts => owner.GetAnimator()?.Gifts;

    /// <summary>Lets it be seen at somebody's feet.</summary>
    protected void Burst(Character where) => SpellEffects.Burst(activateParticleFX, where);

    protected void PlaySound(string sound, float delay = 0)
    {
        if (sound != "" && owner.Host.GetBelow<CharacterSound>() is { } source) Sounds.PlayOn(source, sound, delay);
    }

    /// <summary>Flies from the caster to the record's first target.</summary>
    protected IEnumerator<Wait> Throw(BattleView view, float delay, string hitClip = "")
    {
        var target = view.Outcome.target;
        Gesture("magic_attack_1", target);
        yield return Wait.Seconds(delay);
        yield return Wait.For(SpellEffects.Fly(view, activateParticleFX, owner.Position + chest + 2 * owner.Host.Forward, target.Position + chest));
        PlaySound(hitClip);
    }

    /// <summary>Breaks out around the caster, and strikes all whom the record names.</summary>
    protected IEnumerator<Wait> BreakOut(BattleView view)
    {
        Gesture("magic_area_2");
        Burst(owner);
        yield return Wait.Seconds(1.5f);
        view.ShowOutcomes("t.battle.float.noeffect");
        yield return Wait.Seconds(3);
    }
}
