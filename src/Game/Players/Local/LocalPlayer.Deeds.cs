using QN.Util;

namespace Korvessa;

/// <summary>From a press to the deed: the offer goes, and the rules take over.</summary>
public sealed partial class LocalPlayer
{
    /// <summary>Does what the choice has come to: a second click on the street, or on its coin, and the main key.</summary>
    public void Confirm()
    {
        if (HasNoticed && Choice.Deed is { } deed) Press(deed);
    }

    /// <summary>Presses a coin of the ring. One that has a card is used only when that lies open.</summary>
    public void Press(RadialButton button)
    {
        if (!MayChoose) return;
        Report(button.Index >= 0 ? "Pouch" : $"{button.Action}", "RadialButton");
        if (!button.IsOffered && !Resting.Contains(button))
        {
            if (button.Action == RadialActions.Cancel) TakeBack(); // the ring has one for whoever has begun to choose
            return;
        }
        if (button.IsDescribed && button != Choice.Card)
        {
            Open(button);
            return;
        }
        if (button.IsForNobody) Cancel(); // then it is offered
        else if (button.IsDescribed) ClosePanel();
        if (button.CanBeUsed) Do(button);
        else if (!button.IsDescribed) Choice.WhyNoShot?.Float(activeCharacter.Position);
    }

    /// <summary>Lets the player read what a thing, a spell or a wait comes to.</summary>
    internal void Open(RadialButton button)
    {
        if (MayChoose) Choice = Choice with { Opened = button };
    }

    /// <summary>The player has read enough of an item or spell.</summary>
    public void ClosePanel() => Choice = Choice with { Opened = null };

    void Do(RadialButton button)
    {
        switch (button.Action)
        {
            case RadialActions.Skip or RadialActions.Finish: EndByHand(button); break;
            case RadialActions.Cancel: Cancel(); break;
            case RadialActions.Move: StartMove(); break;
            case RadialActions.Attack when moveAttack: StartMove(); break;
            case RadialActions.Attack: StartAttack(); break;
            case RadialActions.Target: FocusRangeTarget(); break;
            case RadialActions.Shoot: StartRangeAttack(); break;
            case RadialActions.Reload: StartReload(); break;
            case RadialActions.Pouch when button.Item != null: StartItemUse(button.Index); break;
            case RadialActions.Pouch: PouchAction(); break;
            case RadialActions.Magic: StartMagicUse(button.Index); break;
            case RadialActions.Retreat: AskToRetreat(); break;
        }
    }

    void EndByHand(RadialButton button)
    {
        if (button.Action == RadialActions.Skip) StartSkip();
        else EndTurn();
        hasEndedByItself = false;
    }

    /// <summary>
    /// Whether the player may still mean the warrior before: its turn has ended by itself, and he presses where he would have ended it.
    /// </summary>
    internal bool MayMeanLast => hasEndedByItself && Script == null && Shown is { IsFamiliar: false } && activeCharacter.LastUsedAction() == "";

    /// <summary>Whether the player has begun to choose.</summary>
    public bool HasPicked => MayChoose && (CurrentActionState != ActionState.Base || Choice is not { Whom: null, Next: null });

    /// <summary>
    /// Whether there is anything to go back from: a card, a place where nothing can be done, or a choice. Whoever points where the guide
    /// wants him to has had none.
    /// </summary>
    public bool MayTakeBack => Choice.Opened != null || Cursor.PointsInVain
        || HasPicked && (CurrentActionState != ActionState.Base || Script?.Marked == null);

    /// <summary>Goes back one step.</summary>
    /// <returns>False if nothing was chosen yet.</returns>
    public bool TakeBack()
    {
        if (!MayTakeBack) return false;
        bool closesCard = Choice.Opened is { } open && open != Choice.Next; // otherwise the same one would lie there still
        ClosePanel();
        if (!closesCard) Cancel();
        Cursor.GoHome();
        return true;
    }

    /// <summary>Takes everything back that was tapped and opened, and offers the usual.</summary>
    void Cancel()
    {
        ThinkAfresh();
        lastTarget = null;
        activeCharacter.ResetSpells();
        RefreshActions();
    }

    void BeginDeed()
    {
        Script?.BeginDeed();
        InstructionText.LetGo();
        CloseOffer();
    }

    void CloseOffer()
    {
        time.Stop();
        CurrentActionState = ActionState.None;
        (Buttons, Resting, Choice) = ([], [], new());
    }

    public override void StartMove()
    {
        EventManager.Trigger("start_move");
        cam.Reset();
        BeginDeed();
        Shown?.ClearStatus();
        if (activeRangedItem != null) BattleController.ShowHint("shootmoverate");
        base.StartMove();
    }

    public override void StartAttack()
    {
        cam.Reset();
        BeginDeed();
        base.StartAttack();
    }

    public override void StartRangeAttack()
    {
        BeginDeed();
        base.StartRangeAttack();
    }

    public override void StartReload()
    {
        BeginDeed();
        base.StartReload();
    }

    /// <summary>What was drunk or thrown is gone from the warband as well.</summary>
    public override void StartItemUse(int index)
    {
        BeginDeed();
        activeCharacter.data.items.SetPouchItem(index, "");
        base.StartItemUse(index);
    }

    public override void StartMagicUse(int index)
    {
        EventManager.Trigger("start_magic_use");
        BeginDeed();
        base.StartMagicUse(index);
    }

    protected override void CompulsoryCharge(Character opponent, Vector3 position, float length)
    {
        base.CompulsoryCharge(opponent, position, length);
        lastTarget = opponent;
    }

    /// <summary>Whether the leader may call everybody home now.</summary>
    internal bool MayRetreat => MayChoose && CanRetreat;

    bool CanRetreat => CanRout && activeCharacter == Leader;

    internal void AskToRetreat()
    {
        int turn = CurrentTurn;
        Buttons = []; // he is asked once, and the answer brings them back
        DialogBox.Ask("t.dialog.title.confirm", "t.battle.dialog.retreat", () => GoOn(Surrender), declined: () => GoOn(Cancel),
            ok: "t.battle.action.retreat", isGrave: true);

        void GoOn(Action chosen)
        {
            if (battleController.GetState() == GameState.Playing) GameController.SetControllerMode(ControllerMode.Game);
            if (MayChoose && CurrentTurn == turn) chosen(); // the time may have run out before the answer came
        }
    }

    void Surrender()
    {
        CloseOffer();
        if (Leader != null) cam.SetTarget(Leader.Host);
        GiveUp();
    }
}
