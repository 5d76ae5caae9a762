namespace Korvessa;

/// <summary>The nearest servant who lies here fights on, unhurt. What its fall has cost it tomorrow, it still costs.</summary>
[Kind(nameof(ReviveSpell))]
public sealed class ReviveSpell : AimedSpell
{
    /// <summary>The kinds of warriors who can be called back.</summary>
    public List<string> validTemplates = [];

    Character? Closest => Rules.Characters.Where(friend => friend.player == Side && friend.LiesHere && validTemplates.Contains(friend.data.ActiveTemplate))
        .MinBy(friend => Vector3.Distance(friend.Position, owner.Position));

    public override bool Heals => true;

    public override SpellType Type => SpellType.Buff;

    protected override Character? Find(Character? picked) => Closest;

    protected override bool NeedsTarget => true;

    protected override bool HasTarget => Closest != null;

    public override float GetWeight(Character target, float startingWeight) => owner.inCombat ? Never : 6;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        record.AddTarget(target);
        ApplyAction(record);
        return Cast(record);
    }

    /// <summary>Whether its turn of this round had come or not, it has one at the end.</summary>
    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        var friend = record.targets[0].target;
        friend.HitPoints = friend.GetStatLine().Wounds;
        foreach (var turn in Rules.GetCharacterTurns(friend)) turn.ended = true;
        Rules.AddToTurnSequence(friend);
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var friend = view.Outcome.target;
        Gesture("cast_spell", friend);
        view.Follow(friend);
        yield return Wait.For(friend.StandUp(FreeCells.Nearest(friend.Position, friend)));
        friend.GetAnimator()?.SetTrigger("resurrect");
        Burst(friend);
        yield return Wait.Seconds(3);
        view.Follow(owner);
    }
}
