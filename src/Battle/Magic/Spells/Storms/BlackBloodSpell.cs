namespace Korvessa;

/// <summary>Whoever wounds this warrior should stand farther away: the blood waits, and then breaks out at everybody near.</summary>
[Kind(nameof(BlackBloodSpell))]
public sealed class BlackBloodSpell : Spell
{
    public int damage = 3;
    public float range = 1.5f;

    int hp;
    bool hasLostHP;

    public override bool IsInnate => true;

    public override void Init(Character owner)
    {
        base.Init(owner);
        hp = owner.GetStatLine().Wounds;
    }

    /// <summary>Any loss since it was last looked at counts, and is not forgotten until it is paid back.</summary>
    public override void Refresh()
    {
        hasLostHP |= owner.HitPoints < hp;
        hp = owner.HitPoints;
    }

    protected override bool HasTarget => hasLostHP && CatchesFoe;

    public override bool Catches(Character other) => StandsAround(other, range);

    public override float GetWeight(Character target, float startingWeight) => WeighCaught(startingWeight);

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        hasLostHP = false;
        foreach (var other in Caught) Hurt(record, other, damage);
        return Cast(record);
    }

    protected override IEnumerator<Wait> Show(BattleView view) => BreakOut(view);
}
