namespace Korvessa;

/// <summary>A flask of blessed water, thrown at somebody who can't stand it. Armour and magic are no help, and the flask is gone.</summary>
[Kind(nameof(BlessedWaterSpell))]
public sealed class BlessedWaterSpell : AimedSpell
{
    const string Flask = "blessed_water";

    /// <summary>The hit rolls, and how much armour counts for nothing.</summary>
    public int damage = 4, defenceMod = 100;
    /// <summary>What is thrown, as "bundle,asset".</summary>
    public string itemModel = "";
    /// <summary>The kinds of warriors who burn from it.</summary>
    public List<string> validTargets = [];

    int uses;

    public override bool IsInnate => true;

    protected override bool HasTarget => uses < Enumerable.Range(0, EquipmentData.POUCH_COUNT).Count(IsFlask) && base.HasTarget;

    bool IsFlask(int pouch) => owner.GetPouchSlotItem(pouch)?.AssetName == Flask;

    /// <summary>One throws two steps for each full ten of Strength, measured from above.</summary>
    public override bool CanTarget(Character caster, Character target) =>
        IsVisibleFoe(target) && validTargets.Contains(target.data.ActiveTemplate)
        && MathF.Round(Exact.DistanceFromAbove(owner.Position, target.Position) / 2) <= owner.GetStrength() / 10 * 2 && Sees(target);

    public override int? GetToHit(Character target) => owner.GetBallisticSkill();

    public override bool HasImmunity(Character target) => false;

    /// <summary>The computer keeps its flasks.</summary>
    public override float GetWeight(Character target, float startingWeight) => Never;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        float defence = (100 - Math.Max(0, target.GetDefence(owner) - defenceMod)) * 0.01f;
        int hits = Rules.GetHits(damage, owner.GetBallisticSkill(), defence, out int stopped, RollsAgain(owner), RollsAgain(target));
        Hurt(record, target, hits, stopped);
        uses++;
        EmptyPouch(owner.data.items);
        return Cast(record);
    }

    static void EmptyPouch(EquipmentData items)
    {
        for (int i = 0; i < EquipmentData.POUCH_COUNT; i++)
            if (items.GetPouchItem(i) == Flask)
            {
                items.SetPouchItem(i, "");
                return;
            }
    }

    public override void ApplyAction(ActionData record)
    {
        base.ApplyAction(record);
        uses++;
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var target = view.Outcome.target;
        owner.LookAt(target.Position);
        owner.GetAnimator()?.SetTrigger("throw");
        yield return Wait.Seconds(0.625f);
        float height = view.Outcome.attackResult == AttackResult.Miss ? 3.5f : 2.5f; // it sails over him, or not
        yield return Wait.For(view.Throw(itemModel, owner.EyePoint, target.Position + new Vector3(0, height, 0)));
        Burst(target);
        PlaySound(clip);
        yield return Wait.For(view.DisplayAttackResult());
    }
}
