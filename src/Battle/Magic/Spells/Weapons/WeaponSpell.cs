namespace Korvessa;

/// <summary>
/// Calls a weapon into its caster's hand, where it stays until the spell ends: as a rule when the caster fails to keep his mind
/// on it.
/// </summary>
public abstract class WeaponSpell : Spell
{
    /// <summary>The weapon's id.</summary>
    public string item = "";

    protected readonly ConjuredWeapon weapon = new();

    /// <summary>What the battle's messages say when it ends.</summary>
    protected virtual string Farewell => "t.battle.msg.spell.stop";

    public override IEnumerator<Wait> Load() => weapon.Load(item);

    public override bool IsAvailable() => weapon.Exists && MayStillFight && base.IsAvailable();

    public override float GetWeight(Character target, float startingWeight) => !HasFoeInRunRange() ? 0
        : startingWeight + (owner.inCombat ? 0.5f + 0.2f * owner.GetCombatantCount() : 2);

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        TakeUp();
    }

    protected virtual void TakeUp() => weapon.Give(owner, freesHands: true);

    public override ActionData ResolveSpellState(Character caster, int index) => KeepInMind(index);

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        PutAway();
        Tell(Farewell);
    }

    protected virtual void PutAway() => weapon.TakeBack();

    protected override IEnumerator<Wait> Show(BattleView view) => DrawWeapon(weapon);
}
