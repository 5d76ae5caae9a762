namespace Korvessa;

/// <summary>The foes of the first battle. They take no decisions: what they do was written down.</summary>
[Kind("TutorialPlayer")]
public sealed class TutorialPlayer : Player
{
    const int KnifeThrower = 1;

    Stack<TutorialAction> actions = [];

    public override void Init(BattleController controller, WarbandData warband)
    {
        for (int i = 0; i < warband.characters.Count; i++) Arm(warband.characters[i].items, i == KnifeThrower ? KnifeOf(warband.race) : "");
        base.Init(controller, warband);
        actions = TutorialSequence.GetTutorialPlayerActions();
    }

    static void Arm(EquipmentData items, string left)
    {
        items.SetSlotItem(ItemSlot.LeftHand, left);
        items.SetSlotItem(ItemSlot.RightHand, "");
    }

    static string KnifeOf(string race) => race switch { "grivnak" => "grivnak_throwing_knife", "undead" => "", _ => "human_thrown_knife" };

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        ResolveRout();
        ShowOrGoOn();
        yield break;
    }

    /// <summary>Whoever is left to lead the others gives up, without a roll.</summary>
    protected override bool ResolveRout()
    {
        if (!CanRout || activeCharacter != Leader) return false;
        activeCharacter.ClearActions();
        SetRouted(true);
        battleController.AddAction(new ActionData("rout", activeCharacter) { result = true, clearActions = true });
        return true;
    }

    public override void CheckActions()
    {
        if (!ActivePlayer) return;
        if (activeCharacter.HasActions() && !IsRouted()) DoNext();
        if (battleController.ActionsQueued) battleController.ProcessActions();
        else base.CheckActions();
    }

    void DoNext()
    {
        // Whoever has no deed left ends his turn, or the battle would stand still.
        if (!actions.TryPeek(out var next) || next.index != characters.IndexOf(activeCharacter)) activeCharacter.ClearActions();
        else HandleAction(actions.Pop());
    }

    void HandleAction(TutorialAction action)
    {
        switch (action.type)
        {
            case Actions.Move when FindWay(action.position): Walk(); break;
            case Actions.RangeAttack when action.target is { } victim: Miss(victim); break;
            default: activeCharacter.ClearActions(); break;
        }
    }

    bool FindWay(Vector3 place) => pathfinder?.SearchPath(activeCharacter.NavAgent, place, 0.5f, out var path) == true && TakePath(path);

    void Walk()
    {
        BookMove();
        battleController.AddAction(ruleset.ResolveMove(activeCharacter, target));
    }

    void Miss(Character victim)
    {
        target = victim;
        BookRangeAttack();
        var shot = new ActionData("range", activeCharacter);
        shot.AddTarget(victim).attackResult = AttackResult.Miss;
        battleController.AddAction(shot);
    }
}
