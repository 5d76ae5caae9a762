namespace Korvessa;

/// <summary>Walks, blows, shots and what they do to a warrior.</summary>
public sealed partial class BattleView
{
    static readonly Vector3 chest = new(0, 2.5f, 0), overhead = new(0, 3.5f, 0);

    void AnimateMoveAction()
    {
        if (currentAction!.result)
        {
            if (currentAction.charging) Tell("t.battle.msg.charge");
            SetupMove();
            return;
        }
        if (currentAction.mentalState.HasFlag(MentalState.Fear)) ReportMentalState(MentalState.Fear);
        else Tell("t.battle.msg.leadership.failed");
        DelayedFinish(1);
    }

    void SetupMove()
    {
        var (actor, player) = (Actor, Actor.player);
        var arrived = OfThisAction(() =>
        {
            actor.StopMove();
            FinishAction();
        });
        actor.GetMoveController().NotifyOnce(_ => arrived());
        bool hides = player.WillHide(actor, currentAction!.endPosition, out var seen);
        var before = actor.hiddenState;
        actor.Move(currentAction.endPosition);
        FollowMove(actor, before, seen);
        if (!hides) actor.Hidden = false;
        if (IsFirstSeen(player, before, seen)) AnimateEnemySpotted(player);
        actor.hiddenState = seen;
        actor.RefreshHiddenState();
    }

    static bool IsFirstSeen(Player player, HiddenState before, HiddenState now) =>
        !player.IsLocal && !IsReplay && before != HiddenState.Visible && now == HiddenState.Visible;

    /// <summary>Of an enemy who is only guessed at, now and then a sound gives a hint.</summary>
    void FollowMove(Character actor, HiddenState before, HiddenState seen)
    {
        if (actor.player.IsLocal || IsReplay) Camera?.SetTarget(actor.Host);
        else if (before != HiddenState.Visible && seen == HiddenState.Hint)
        {
            if (!RandomUtil.Chance(25)) return;
            Camera?.SetTarget((actor.Position + currentAction!.endPosition) / 2);
            battleController.BroadcastPositionToPlayers(actor, actor.player.GetDestination());
            BattleController.ShowHint("footprints");
        }
        else if (before != HiddenState.None && seen != HiddenState.None) Camera?.SetTarget(actor.Host);
    }

    public void AnimateAttackAction()
    {
        var (actor, victim) = (Actor, Outcome.target!);
        (actor.enemy, victim.enemy) = (victim, actor);
        ReportMentalState(currentAction!.mentalState);
        actor.LookAt(victim.Position);
        victim.LookAt(actor.Position);
        Camera?.SetTarget(actor.Host);
        After(actor, () => actor.GetAnimator()?.PlayAttackAnimation(), DisplayAttackResult);
    }

    void ReportMentalState(MentalState state)
    {
        if (state.HasFlag(MentalState.Fear))
        {
            Tell("t.battle.msg.scared");
            BattleController.ShowHint("fear");
        }
        if (state.HasFlag(MentalState.Frenzy)) Tell("t.battle.msg.frenzy");
    }

    void AnimateRangeAttackAction()
    {
        var (shooter, victim) = (Actor, Outcome.target!);
        (shooter.enemy, victim.enemy) = (victim, shooter);
        if (shooter.player.IsLocal && shooter.Hidden && shooter.noisyAction) BattleController.ShowHint("firewhenhidden");
        var before = shooter.hiddenState;
        shooter.player.UpdateHiddenState(shooter);
        if (IsFirstSeen(shooter.player, before, shooter.hiddenState)) AnimateEnemySpotted(shooter.player);
        shooter.LookAt(victim.Position);
        var aim = victim.Position + (Outcome.attackResult == AttackResult.Miss ? overhead : chest);
        var (from, to) = shooter.player.IsLocal ? (shooter, victim) : (victim, shooter);
        if (Camera is { } camera) camera.FocusFire(from.Position, to.Position + chest, OfThisAction(Shoot));
        else Later(Wait.Frame, Shoot);

        void Shoot() => After(shooter, () => shooter.GetAnimator()?.PlayRangedAttackAnimation(aim), DisplayAttackResult);
    }

    /// <summary>Shows on the target what the action did to it, and ends the action.</summary>
    public void DisplayAttackResult()
    {
        if (currentAction!.type is not ("attack" or "range" or "spell" or "poison")) Log.Error("invalid action data!");
        var (outcome, victim) = (Outcome, Outcome.target!);
        victim.UpdateMarker();
        Actor.UpdateMarker();
        if (outcome.critical) BattleController.ShowHint("critical");
        if (outcome.parried) BattleController.ShowHint("parry");
        if (outcome.attackResult == AttackResult.Stunned) BattleController.ShowHint("stun");
        InfoDisplay.ShowAttackInfo(victim.player, outcome, victim.Position);
        switch (outcome.attackResult)
        {
            case AttackResult.Hit or AttackResult.Deflected or AttackResult.Stunned:
                After(victim, () => victim.GetAnimator()?.SetTrigger("attacked 0"), FinishAction);
                break;
            case AttackResult.OutOfAction: After(victim, victim.Die, FinishAction); break;
            default: DelayedFinish(1); break;
        }
    }

    void AnimateRecoverAction()
    {
        FollowEnemy();
        Actor.UpdateMarker();
        bool stands = currentAction!.result;
        Float(stands ? "t.battle.msg.recover" : "t.battle.msg.stunned", Actor.Position);
        bool rises = stands && Actor.CanStun;
        if (rises) Actor.GetAnimator()?.SetTrigger("recover");
        DelayedFinish(rises ? 2.5f : 1);
    }

    void FollowEnemy()
    {
        if (!Actor.player.IsLocal && !Actor.Hidden) Camera?.SetTarget(Actor.Host);
    }

    void AnimatePoisonAction()
    {
        FollowEnemy();
        bool resisted = currentAction!.result;
        Float(resisted ? "t.battle.msg.poison.resist" : "t.battle.msg.poison.damage", Actor.Position + new Vector3(0, 2, 0));
        if (resisted) DelayedFinish(1);
        else DisplayAttackResult();
    }

    void AnimateReloadAction()
    {
        Float("t.battle.msg.reload", Actor.Position);
        DelayedFinish(1);
    }

    /// <summary>A spell shows itself, and ends the action too.</summary>
    void AnimateSpellAction()
    {
        var spells = Actor.spells;
        if ((uint)Actor.lastUsedSpell < spells.Count) spells[Actor.lastUsedSpell].Animate(this);
        else DelayedFinish(1);
    }
}
