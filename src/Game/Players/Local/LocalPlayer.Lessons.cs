namespace Korvessa;

/// <summary>The first battle: a guide fights at the player's side, and a script says what can be done.</summary>
public sealed partial class LocalPlayer
{
    static TutorialSequence? Script => TutorialSequence.Instance;

    public override void Init(BattleController controller, WarbandData warband)
    {
        base.Init(controller, warband);
        if (!BattleController.tutorialBattle) return;
        TutorialSequence.AddSequence(Host, warband.type);
        var faction = warband.NeedTemplate();
        var agent = faction.NeedWarriorTemplate("agent");
        var guide = faction.GenerateCharacter(agent, GameController.GetRNG());
        guide.nick = Localisation.GetString("t.guide.name." + warband.type); // as the camp knows him
        agent.WearFirstColours(guide);
        AddGuest(agent, guide);
    }

    public override int[]? WrittenOrder => Script?.GetTurnOrder();

    protected override ActionData ResolveBlow() => Script?.HandleChargeAttack() ?? base.ResolveBlow();

    protected override ActionData ResolveShot() => Script?.HandleRangeAttack() ?? base.ResolveShot();

    /// <summary>Where nothing is left to tap or to press, nobody could end the turn.</summary>
    bool IsAtALoss => Script != null && Buttons.Count == 0 && !activeCharacter.HasAction("move") && !activeCharacter.HasAction("attack");
}
