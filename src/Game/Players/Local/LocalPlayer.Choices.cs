using QN.Util;

namespace Korvessa;

/// <summary>Choices that take a second step: whom to shoot, what to use, whether to give up.</summary>
public sealed partial class LocalPlayer
{
    static readonly Vector3 chest = new(0, 2.5f, 0);

    void FocusRangeTarget()
    {
        actionList.Clear();
        infoPanel.Close();
        var opponent = GetRangedOpponent();
        SetRangeTarget(opponent);
        radialMenu.GetTargetSelector().Display(RangedOpponents, opponent, SetRangedOpponent);
        PopulateButtons(force: true);
        EventManager.Trigger("focus_range_target");
    }

    public void SetRangedOpponent(Character character)
    {
        if (!MayChoose || !RangedOpponents.Contains(character)) return;
        currentRangedOpponent = character;
        targetInfo.ClearTarget();
        FocusRangeTarget();
    }

    void SetRangeTarget(Character? opponent)
    {
        if (opponent == null || !activeCharacter.HasAction("range")) return;
        CurrentActionState = ActionState.Shoot;
        Aim(opponent, enemy: true, RadialActions.Shoot, RadialActions.Cancel);
        targetInfo.ShowRangeHitChance(ruleset.GetRangeToHit(activeCharacter, opponent));
        cam.FocusFire(activeCharacter.Position, opponent.Position + chest);
    }

    void PouchAction()
    {
        CurrentActionState = ActionState.Pouch;
        infoPanel.Close();
        ClearOffer();
        for (int i = 0; i < EquipmentData.POUCH_COUNT; i++)
            if (activeCharacter.GetPouchSlotItem(i) is { } item && !(item is ConsumableItemData && activeCharacter.GetPouchSlotState(i)))
                radialMenu.AddItemButton(i, item.icon, ItemAction);
        actionList.Add(RadialActions.Cancel);
        AddButton(RadialActions.Cancel);
        radialMenu.Show();
    }

    void ItemAction(int index)
    {
        if (!MayChoose || activeCharacter.GetPouchSlotItem(index) is not { } item) return;
        if (index != described)
        {
            infoPanel.ShowItem(index, item, ClosePanel);
            Flash(index);
            return;
        }
        infoPanel.Close();
        if (item is ConsumableItemData) StartItemUse(index);
    }

    void Flash(int index)
    {
        described = index;
        radialMenu.FlashByIndex(index);
    }

    void MagicAction(int index)
    {
        if (!MayChoose) return;
        if (index != described)
        {
            infoPanel.ShowSpell(index, activeCharacter.spells[index], ClosePanel);
            Flash(index);
            return;
        }
        infoPanel.Close();
        StartMagicUse(index);
    }

    void ClosePanel() => described = -1;

    void RetreatAction()
    {
        int turn = CurrentTurn;
        DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.confirm"), Localisation.GetString("t.battle.dialog.retreat"),
            DialogType.OkCancel, answer =>
            {
                if (battleController.GetState() == GameState.Playing) GameController.SetControllerMode(ControllerMode.Game);
                if (!MayChoose || CurrentTurn != turn) return; // the time ran out before the answer came
                if (answer == DialogResult.Ok) Surrender();
                else Cancel();
            });
    }

    void Surrender()
    {
        ClearMoveTimer();
        var leader = Leader!;
        battleController.Perform(ruleset.ResolveRout(leader, force: true));
        cam.SetTarget(leader.Host);
        HideInfo();
        activeCharacter.ClearActions();
        battleController.ProcessActions();
    }
}
