namespace Korvessa;

/// <summary>A sword of fire, until the caster loses the thread.</summary>
[Kind(nameof(FlamingSwordSpell))]
public sealed class FlamingSwordSpell : Spell
{
    public string item = "";

    readonly ConjuredWeapon sword = new();

    public override IEnumerator<Wait> Load() => sword.Load(item);

    public override bool IsAvailable() => sword.Exists && MayStillFight && base.IsAvailable();

    public override float GetWeight(Character target, float startingWeight) => !HasFoeInRunRange() ? 0
        : startingWeight + (owner.inCombat ? 0.5f + 0.2f * owner.GetCombatantCount() : 2);

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        sword.Give(owner, freesHands: true);
    }

    public override ActionData ResolveSpellState(Character caster, int index) => KeepInMind(index);

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        sword.TakeBack();
        Tell("t.battle.msg.spell.stop");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => DrawWeapon(sword);
}
