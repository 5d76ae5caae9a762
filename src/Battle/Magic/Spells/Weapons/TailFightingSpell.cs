namespace Korvessa;

/// <summary>One blow more, with the tail. Who strikes with it stays where he is.</summary>
[Kind(nameof(TailFightingSpell))]
public sealed class TailFightingSpell : AimedSpell
{
    public string tailData = "";

    readonly ConjuredWeapon tail = new();

    public override SpellType Type => SpellType.Attack;

    public override bool IsInnate => true;

    public override bool IsBlow => true;

    public override IEnumerator<Wait> Load() => tail.Load(tailData);

    protected override bool HasTarget => tail.Exists && Rules.FindOpponentInCombatRange(owner) != null;

    public override bool CanUse() => Side.Target is { } target && CanAttack(owner, target);

    public override bool CanAttack(Character caster, Character target) =>
        IsVisibleFoe(target) && Rules.OpponentInCombatRange(owner, target);

    public override int? GetToHit(Character target) => tail.Try(owner, () => Rules.GetMeleeToHit(owner, target));

    protected override ActionData Resolve(Character target)
    {
        owner.ClearAction("move");
        tail.Give(owner);
        var record = Rules.ResolveAttack(owner, target);
        tail.TakeBack();
        (record.type, record.spell, record.result) = ("spell", AssetName, true);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        owner.ClearAction("move");
        tail.Give(owner);
        Rules.ApplyAttackAction(record);
        tail.TakeBack();
    }

    public override IEnumerator<Wait> Animate(BattleView view) => view.AnimateBlow(figure => figure.SetTrigger("attack tail"));
}
