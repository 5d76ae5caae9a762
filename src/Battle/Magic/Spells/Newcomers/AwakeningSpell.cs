namespace Korvessa;

/// <summary>The nearest enemy who has died here gets up, and serves. Such a servant can be had in the camp from then on.</summary>
[Kind(nameof(AwakeningSpell))]
public sealed class AwakeningSpell : AimedSpell
{
    /// <summary>What the dead become, and what the caster's warband gets for it.</summary>
    public string templateName = "zombie", itemName = "undead_zombie";

    Character? Closest => Rules.Characters.Where(CanResurrect).MinBy(dead => Vector3.Distance(dead.Position, owner.Position));

    bool CanResurrect(Character target) => target.player != Side && !target.IsCreature && target.injuryResult == BaseResult.Dead && target.LiesHere;

    public override SpellType Type => SpellType.Buff;

    protected override Character? Find(Character? picked) => Closest;

    protected override bool NeedsTarget => true;

    /// <summary>Most of those who lie there only wait until it is over.</summary>
    protected override string Missing => "dead";

    protected override bool HasTarget => Closest != null && Newcomer.KindFor(owner, templateName) != null;

    public override float GetWeight(Character target, float startingWeight) => owner.inCombat ? Never : 10;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (BattleController.tutorialBattle)
        {
            record.result = true;
            owner.ClearActions();
        }
        record.AddTarget(target);
        if (record.result) Side.warbandData.AddItem(itemName, SlotData.NoTheme);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record) { }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var dead = view.Outcome.target;
        Gesture("cast_spell", dead);
        view.Follow(dead);
        dead.Vanish();
        Burst(dead);
        yield return Wait.For(Newcomer.Arrive(owner, templateName, FreeCells.Nearest(dead.Position), "resurrect"));
        yield return Wait.Seconds(3);
        view.Follow(owner);
    }
}
