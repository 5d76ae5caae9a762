namespace Korvessa;

/// <summary>A club for the warrior's hand, until something hurts it more than it can forget by its next turn.</summary>
[Kind(nameof(ClubbaSpell))]
public sealed class ClubbaSpell : Spell
{
    public string item = "";

    readonly ConjuredWeapon club = new();
    int startingHP;

    public override IEnumerator<Wait> Load() => club.Load(item);

    public override bool IsAvailable() => club.Exists && MayStillFight && base.IsAvailable();

    public override float GetWeight(Character target, float startingWeight) => !HasFoeInRunRange() ? 0
        : startingWeight + (owner.inCombat ? 0.5f + 0.2f * owner.GetCombatantCount() : 2);

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        startingHP = owner.HitPoints;
        club.Give(owner, freesHands: true);
    }

    public override ActionData ResolveSpellState(Character caster, int index)
    {
        bool isHurt = owner.HitPoints < startingHP;
        startingHP = owner.HitPoints;
        return Decide(index, active && isHurt);
    }

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        club.TakeBack();
        Tell("t.battle.msg.spell.stop");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => DrawWeapon(club);
}
