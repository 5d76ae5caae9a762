namespace Korvessa;

/// <summary>Keeps all magic from the caster, until it loses the thread.</summary>
[Kind(nameof(ShieldOfFaithSpell))]
public sealed class ShieldOfFaithSpell : Spell
{
    /// <summary>What is seen as long as it lasts.</summary>
    public string active_effect = "";

    public override bool IsAvailable() => MayStillFight && base.IsAvailable();

    /// <summary>Worth something only against those who know magic and don't pray.</summary>
    public override float GetWeight(Character target, float startingWeight)
    {
        const WarbandType praying = WarbandType.WitchHunters | WarbandType.Sisters;
        int casters = Rules.Characters.Where(other => other.player != Side && !other.isOutOfAction() && (other.data.warband & praying) == 0)
            .Sum(other => other.data.TreeTypes.Count(tree => tree.type == SkillTreeType.Magic));
        return casters == 0 ? 0 : startingWeight + 1 + casters;
    }

    public override void ApplyAction(ActionData record)
    {
        if (!record.result) return;
        active = true;
        Give(owner);
    }

    public override ActionData ResolveSpellState(Character caster, int index) => KeepInMind(index);

    public override void ClearEffects()
    {
        if (!active) return;
        active = false;
        TakeBack(owner);
        SpellEffects.End(active_effect, owner);
        Tell("t.battle.msg.spell.aura.off");
    }

    protected override IEnumerator<Wait> Show(BattleView view) => Pray(active_effect, "t.battle.msg.spell.aura");
}
