namespace Korvessa;

/// <summary>A bow with silver arrows, for one turn.</summary>
[Kind(nameof(SilverArrowsSpell))]
public sealed class SilverArrowsSpell : Spell
{
    public string item = "";

    readonly ConjuredWeapon bow = new();

    public override IEnumerator<Wait> Load() => bow.Load(item);

    protected override bool HasTarget => bow.Exists;

    public override float GetWeight(Character target, float startingWeight) => WeighShots(startingWeight);

    public override void ApplyAction(ActionData record)
    {
        active = record.result;
        if (active) bow.Give(owner);
    }

    public override void Deactivate() => ClearEffects();

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        bow.TakeBack();
        Tell("t.battle.msg.spell.stop");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => DrawWeapon(bow);
}
