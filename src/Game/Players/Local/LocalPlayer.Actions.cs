using QN.Util;

namespace Korvessa;

/// <summary>What was chosen begins: the offer goes, and the rules take over.</summary>
public sealed partial class LocalPlayer
{
    void BeginDeed()
    {
        Script?.BeginDeed();
        HintManager.LetGo();
        CloseOffer();
    }

    void CloseOffer()
    {
        ClearMoveTimer();
        hasPath = false;
        CurrentActionState = ActionState.None;
        (Buttons, Resting, Described, followUp, TargetInfo, Line) = ([], [], null, null, null, null);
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
}
