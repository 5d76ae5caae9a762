namespace Korvessa;

/// <summary>What the view of most spells begins, ends or fails with.</summary>
public partial class Spell
{
    /// <summary>Whoever casts can be heard. Call it when the spell is shown.</summary>
    protected static void RefreshHidden(BattleView view)
    {
        var caster = view.currentAction!.character!;
        var (side, before) = (caster.player, caster.hiddenState);
        side.UpdateHiddenState(caster);
        bool comesIntoView = before != HiddenState.Visible && caster.hiddenState == HiddenState.Visible;
        if (comesIntoView && !side.IsLocal && BattleController.playbackMode == PlaybackMode.Normal) view.AnimateEnemySpotted(side);
    }

    /// <summary>Shows how it came to nothing, and ends the action after the delay.</summary>
    /// <param name="state">The caster's movement, such as "magic_fail".</param>
    protected virtual void AnimateFail(BattleView view, string state, float delay)
    {
        var caster = view.currentAction!.character!;
        CameraScript.Current?.SetTarget(caster.Position + new Vector3(0, 3, 0));
        InfoDisplay.ShowInfo("Failed", caster.Position);
        caster.GetAnimator()?.SetTrigger(state);
        view.DelayedFinish(delay);
    }

    protected void PlaySound(SoundClip? clip, float delay) => owner.Host.GetBelow<CharacterSound>()?.PlaySound(clip, 1, delay);
}
