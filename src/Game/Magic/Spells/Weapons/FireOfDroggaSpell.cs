namespace Korvessa;

/// <summary>Shoots fire, for one turn.</summary>
[Kind(nameof(FireOfDroggaSpell))]
public sealed class FireOfDroggaSpell : Spell
{
    public string item = "";

    readonly ConjuredWeapon fire = new();

    public override IEnumerator<Wait> Load() => fire.Load(item);

    protected override bool HasTarget => fire.Exists;

    public override float GetWeight(Character target, float startingWeight) => WeighShots(startingWeight);

    public override void ApplyAction(ActionData record)
    {
        active = record.result;
        if (active) fire.Give(owner);
    }

    public override void Deactivate() => ClearEffects();

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        fire.TakeBack();
        Tell("t.battle.msg.spell.stop");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => DrawWeapon(fire);
}
