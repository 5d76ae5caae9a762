namespace Korvessa;

/// <summary>Takes wounds from somebody near, friends too, and gives them to the caster, more than it had.</summary>
[Kind(nameof(HealthDrainSpell))]
public sealed class HealthDrainSpell : AimedSpell
{
    public int range = 6, damageMin = 3, damageMax = 5;
    /// <summary>The kinds of warriors in whom there is nothing to take.</summary>
    public List<string> excludeList = [];
    public float drainDelay = 1;
    /// <summary>What is seen on the caster when it arrives.</summary>
    public string healthParticleEffect = "";

    public override bool Heals => true;

    public override bool CanTarget(Character caster, Character target) => target != owner && (IsFriend(target) || IsVisibleFoe(target))
        && !excludeList.Contains(target.data.ActiveTemplate) && IsInRange(target, range);

    public override bool Suits(Character target) => target.player != Side;

    /// <summary>The computer does so only in a fight, and leaves its friends alone.</summary>
    public override float GetWeight(Character target, float startingWeight) => owner.inCombat && target.player != Side ? startingWeight : Never;

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        if (!record.result) return Cast(record);
        int taken = Rules.GetRNG().Range(damageMin, damageMax + 1);
        if (Hurt(record, target, taken).attackResult != AttackResult.Resisted) record.endHP = owner.HitPoints = record.startHP + taken;
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        base.ApplyAction(record);
        if (record.result) owner.HitPoints = record.endHP;
    }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var (target, gain) = (view.Outcome.target, view.currentAction.endHP - view.currentAction.startHP);
        Gesture("cast_spell_2", target);
        yield return Wait.Seconds(drainDelay);
        yield return Wait.For(SpellEffects.Fly(view, activateParticleFX, target.Position + chest, owner.Position + chest));
        BattleView.Float(gain > 0 ? "t.battle.float.gain" : "t.battle.float.noeffect", owner, ("gain", gain));
        SpellEffects.Burst(healthParticleEffect, owner);
        owner.UpdateMarker();
        yield return Wait.For(view.DisplayAttackResult());
    }
}
