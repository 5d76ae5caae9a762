namespace Korvessa;

/// <summary>Walks, blows, shots and what they do to a warrior.</summary>
public sealed partial class BattleView
{
    static readonly Vector3 overhead = new(0, 3.5f, 0);

    IEnumerator<Wait> AnimateMoveAction()
    {
        if (currentAction.result)
        {
            if (currentAction.charging) SayOf("t.battle.msg.charge");
            yield return Wait.For(Travel(Actor.Move));
            Actor.StopMove();
            WarnOf(Actor);
            yield break;
        }
        if (currentAction.mentalState.HasFlag(MentalState.Fear)) ReportMentalState(MentalState.Fear);
        else Tell("t.battle.msg.leadership.failed");
        Float("t.battle.tale.refuses", Actor);
        yield return Wait.Seconds(1);
    }

    IEnumerator<Wait> AnimateAttackAction() => AnimateBlow(figure => figure.PlayAttackAnimation());

    /// <param name="strike">Begins the movement with which the actor strikes.</param>
    public IEnumerator<Wait> AnimateBlow(Action<AnimatedCharacter> strike)
    {
        var (actor, victim) = (Actor, Outcome.target);
        (actor.enemy, victim.enemy) = (victim, actor);
        TellInterruption();
        ReportMentalState(currentAction.mentalState, "t.battle.tale.afraid");
        actor.LookAt(victim.Position);
        victim.LookAt(actor.Position);
        yield return FollowBoth(actor, victim);
        yield return Wait.For(Play(actor, () =>
        {
            if (actor.GetAnimator() is { } figure) strike(figure);
        }));
        yield return Wait.For(DisplayAttackResult());
    }

    /// <param name="scared">What is said of whoever is afraid: it keeps him from coming, but not from striking.</param>
    void ReportMentalState(MentalState state, string scared = "t.battle.msg.scared")
    {
        if (!state.HasFlag(MentalState.Fear)) return;
        Tell(scared);
        BattleController.ShowHint("fear");
    }

    IEnumerator<Wait> AnimateRangeAttackAction()
    {
        var (shooter, victim) = (Actor, Outcome.target);
        (shooter.enemy, victim.enemy) = (victim, shooter);
        if (shooter.player.IsLocal && shooter.Hidden && shooter.noisyAction) BattleController.ShowHint("firewhenhidden");
        RevealActor();
        ShowToShooter(victim);
        TellInterruption();
        shooter.LookAt(victim.Position);
        var aim = victim.Position + (Outcome.attackResult == AttackResult.Miss ? overhead : chest);
        yield return FocusShot(shooter, victim);
        yield return Wait.For(Play(shooter, () => shooter.GetAnimator()?.PlayRangedAttackAnimation(aim)));
        yield return Wait.For(DisplayAttackResult());
    }

    /// <summary>Nobody shoots at somebody whom he can't see; but whoever runs past an ambush may be out of everybody's sight at the end of his way.</summary>
    static void ShowToShooter(Character victim)
    {
        victim.hiddenState = HiddenState.Visible; // until the shot is over
        victim.RefreshHiddenState();
    }

    IEnumerator<Wait> AnimateRecoverAction()
    {
        yield return FollowEnemy();
        Actor.UpdateMarker();
        bool stands = currentAction.result;
        if (stands) fallen.Remove(Actor);
        else
        {
            Hear("lie");
            SayOf(Tale + "lies");
        }
        Float(stands ? "t.battle.msg.recover" : "t.battle.msg.stunned", Actor);
        bool rises = stands && Actor.CanStun;
        if (rises)
        {
            SayOf(Tale + "risen");
            Actor.GetAnimator()?.SetTrigger("recover");
        }
        yield return Wait.Seconds(rises ? 2.5f : 1);
    }

    Wait FollowEnemy() => Actor.player.IsLocal ? atOnce : Follow(Actor);

    IEnumerator<Wait> AnimatePoisonAction()
    {
        Hear("poison");
        yield return FollowEnemy();
        bool resisted = currentAction.result;
        Float(resisted ? "t.battle.msg.poison.resist" : "t.battle.msg.poison.damage", Actor);
        yield return resisted ? Wait.Seconds(1) : Wait.For(DisplayAttackResult());
    }

    IEnumerator<Wait> AnimateReloadAction()
    {
        Hear("reload");
        Float("t.battle.msg.reload", Actor);
        yield return Wait.Seconds(1);
    }

    Spell? ShownSpell => currentAction.type == "spell" ? Actor.spells.ElementAtOrDefault(Actor.lastUsedSpell) : null;

    /// <summary>A spell shows itself.</summary>
    IEnumerator<Wait> AnimateSpellAction()
    {
        if (ShownSpell is not { } spell)
        {
            yield return Wait.Seconds(1);
            yield break;
        }
        yield return Wait.For(spell.Animate(this));
        TellEffect(spell);
    }
}
