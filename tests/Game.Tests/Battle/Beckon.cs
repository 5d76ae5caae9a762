namespace Korvessa.Tests.Battle;

/// <summary>Pulls whoever it is aimed at to its caster.</summary>
sealed class Beckon : Spell
{
    public override SpellType Type => SpellType.Target;

    public bool isBlind;

    public override bool CanTarget(Character caster, Character target) => !isBlind;

    public override ActionData Resolve(Character caster, Character? target)
    {
        target!.Position = caster.Position + new Vector3(0, 0, 2);
        return Battle.AddAction(Attempt());
    }
}
