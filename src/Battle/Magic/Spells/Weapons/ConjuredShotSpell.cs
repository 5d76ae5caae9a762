namespace Korvessa;

/// <summary>Something to shoot with, for one turn: fire from the hand, or a bow with silver arrows.</summary>
[Kind(nameof(ConjuredShotSpell))]
public sealed class ConjuredShotSpell : Spell
{
    public string item = "";

    readonly ConjuredWeapon weapon = new();

    public override IEnumerator<Wait> Load() => weapon.Load(item);

    protected override bool HasTarget => weapon.Exists;

    public override float GetWeight(Character target, float startingWeight) => WeighShots(startingWeight);

    public override void ApplyAction(ActionData record)
    {
        active = record.result;
        if (active) weapon.Give(owner);
    }

    public override void Deactivate() => ClearEffects();

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        weapon.TakeBack();
        Tell("t.battle.msg.spell.stop");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => DrawWeapon(weapon);
}
