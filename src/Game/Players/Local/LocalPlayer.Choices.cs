using QN.Util;

namespace Korvessa;

/// <summary>Choices that take a second step: whom to shoot, what to use, whether to give up.</summary>
public sealed partial class LocalPlayer
{
    static readonly Vector3 chest = new(0, 2.5f, 0);

    void FocusRangeTarget()
    {
        if (GetRangedOpponent() is { } opponent && activeCharacter.HasAction("range")) AimShot(opponent);
        ShowOffer();
        EventManager.Trigger("focus_range_target");
    }

    void AimShot(Character opponent)
    {
        CurrentActionState = ActionState.Shoot;
        Line = null; // nobody runs there first
        Aim(opponent, RadialActions.Shoot, RadialActions.Cancel);
        ShowTarget(opponent, ruleset.GetRangeToHit(activeCharacter, opponent));
        cam.FocusFire(activeCharacter.Position, opponent.Position + chest);
    }

    public void SetRangedOpponent(Character character)
    {
        if (!MayChoose || !RangedOpponents.Contains(character)) return;
        currentRangedOpponent = character;
        FocusRangeTarget();
    }

    void PouchAction()
    {
        CurrentActionState = ActionState.Pouch;
        List<RadialButton> buttons = [new(this, RadialActions.Cancel)];
        for (int i = 0; i < EquipmentData.POUCH_COUNT; i++)
            if (activeCharacter.GetPouchSlotItem(i) is { } item && !(item is ConsumableItemData && activeCharacter.GetPouchSlotState(i)))
                buttons.Add(new(this, RadialActions.Pouch, i, Item: item));
        Show(buttons);
    }

    /// <summary>Does what has been described. Not everything in a pouch can be used.</summary>
    void Use(RadialButton button)
    {
        ClosePanel();
        if (!button.CanBeUsed) return;
        if (button.Spell != null) StartMagicUse(button.Index);
        else if (button.Item != null) StartItemUse(button.Index);
        else Choose(button.Action);
    }

    /// <summary>The player has read enough of an item or spell.</summary>
    public void ClosePanel() => Described = null;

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
