using QN.Util;

namespace Korvessa;

/// <summary>A turn as the player goes through it.</summary>
public sealed partial class LocalPlayer
{
    const float LeaveSeconds = 1;

    public override void StartTurn()
    {
        isLeaving = false;
        lastTarget = null;
        base.StartTurn();
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        BeganInFight = activeCharacter.inCombat;
        if (!activeCharacter.IsCreature) Shown = new(activeCharacter);
        battleController.GetCharacterHUD(this)?.Hide();
        LookAtActive();
        if (Pickup.IsPayLeft) BattleController.ShowHint("finds"); // first of all, or one walks past it
        if (!activeCharacter.IsCreature && activeCharacter.HasAction("move")) BattleController.ShowHint("move");
        BattleController.ShowHint("turnorder");
        if (!activeCharacter.IsCreature)
        {
            BattleController.ShowHint("playerselect");
            if (World.Part<Input>().LastDevice == Device.Mouse) BattleController.ShowHint("view"); // keys stand at the foot
            if (SkipDelays) BattleController.ShowHint("delayturn");
        }
        if (Shown != null && Script == null) GameUI.Current?.ShowInfo(activeCharacter.Name, activeCharacter.Position);
        TakeStartTests();
        Shown?.RefreshMind();
        ShowOrGoOn();
        EventManager.Trigger("finish_start_turn", this);
        yield break;
    }

    /// <summary>Offers what is left to do; after a blow or a shot, first of all the same again.</summary>
    public override void CheckActions()
    {
        if (isLeaving) return;
        if (ActivePlayer && Script?.IsTurnOver == true)
        {
            EndTurn();
            return;
        }
        (target, moveAttack) = (null, false);
        Shown?.RefreshHealth();
        Shown?.RefreshCover();
        Hindrance? whyNoShot = null;
        if (activeRangedItem != null)
        {
            FindRangedOpponents(activeCharacter);
            if (!Prospects.HasShot && !activeCharacter.HasAction("move"))
            {
                bool couldShoot = activeCharacter.HasAction("range")
                    || BeganInFight && activeCharacter.lastAction != Actions.Attack && !activeCharacter.HasUsedAction("recover");
                if (couldShoot && Prospects.FoesInSight.Any()) whyNoShot = Prospects.WhyNoShot(Choice.Whom) ?? new("t.battle.street.far");
                activeCharacter.ClearAction("range");
            }
        }
        bool couldStrike = activeCharacter.LastUsedAction() == "attack" && activeCharacter.UsedActionCount("attack") < activeCharacter.GetAttacks();
        base.CheckActions();
        bool lostBlow = couldStrike && !activeCharacter.HasAction("attack");
        if ((isLeaving || lostBlow) && Shown != null && Script == null)
        {
            (lostBlow ? new(WhyNoBlow) : whyNoShot)?.Tell(activeCharacter);
            if (isLeaving && lostBlow && activeCharacter.lastMoveRate == MoveRate.None) BattleView.Say("t.battle.tale.rooted", ("name", activeCharacter));
        }
        Shown?.RefreshBlows();
        if (!isLeaving && ActivePlayer && (Scenario.Instance.HasReachedGoal(activeCharacter) || HasOnlyToCheer)) EndTurn(); // that decides the battle
        if (isLeaving || !ActivePlayer) return;
        if (isLedByComputer || AIControlled(activeCharacter))
        {
            Think();
            return;
        }
        time.Begin();
        if (activeCharacter.HasAction("range") && activeCharacter.lastAction == Actions.RangeAttack
            && lastTarget != null && lastTarget == GetRangedOpponent()) FocusRangeTarget();
        else if (activeCharacter.LastUsedAction() is not ("attack" or "spell") || !OfferLastTarget()) RefreshActions();
        if (IsAtALoss) EndTurn();
    }

    /// <summary>The side has won, and who can't fetch anything any more would only keep the victory waiting with a prayer or a herb.</summary>
    bool HasOnlyToCheer => Script == null && !activeCharacter.HasAction("move")
        && (Scenario.Instance.HasAllQuellite(this) || battleController.GetPlayers().TrueForAll(side => side == this || Scenario.IsBeaten(side)));

    /// <summary>Some strike once more only among several enemies.</summary>
    string WhyNoBlow => activeCharacter.UsedActionCount("attack") < activeCharacter.GetAttacks() ? "t.battle.street.nobody" : "t.battle.street.few";

    /// <summary>Shows the end of the turn for a moment, in which nothing can be chosen any more.</summary>
    public override void EndTurn()
    {
        if (isLeaving) return;
        (isLeaving, hasEndedByItself) = (true, true);
        CloseOffer();
        if (!IsRouted()) RefreshHiding();
        Record("finish");
        Start(Leave());
    }

    void RefreshHiding()
    {
        UpdateHiddenState(activeCharacter);
        Shown?.RefreshStatus();
        Shown?.RefreshMind();
        if (!activeCharacter.Hidden) return;
        BattleController.ShowHint("hidden");
        EventManager.Trigger("show_hidden", activeCharacter.Position);
    }

    IEnumerator<Wait> Leave()
    {
        yield return Wait.Seconds(LeaveSeconds); // in which one sees what came of the last deed
        cam.Reset();
        Shown = null;
        base.EndTurn();
    }
}
