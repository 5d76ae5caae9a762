using QN.Util;

namespace Korvessa;

public enum SpellType { Buff, Attack, Ranged, Target, Move }

/// <summary>
/// Whatever a warrior can do besides moving, fighting, shooting and using a pouch. Each warrior has a copy of its own
/// for the battle. Whoever casts rolls; replays and peers apply what the record says.
/// </summary>
[Kind("spell")]
public partial class Spell : SpellData
{
    /// <summary>The chance that practice adds for this copy's owner.</summary>
    internal int bonus;
    protected Character owner = null!;

    protected static BattleController Battle => BattleController.Current;

    /// <summary>A warrior's own copy.</summary>
    public static Spell? Get(SpellData? asset, Character owner)
    {
        if (asset is not Spell spell) return null;
        var copy = (Spell)spell.MemberwiseClone();
        copy.Init(owner);
        return copy;
    }

    public virtual SpellType Type => SpellType.Buff;

    public virtual void Init(Character owner) => this.owner = owner;

    /// <summary>The warrior has left the battle.</summary>
    public virtual void OwnerGone() { }

    public virtual void Refresh() { }
    public virtual void StartTurn() { }
    public virtual void Deactivate() { }

    public virtual bool IsAvailable() => !owner.HasUsedAction("spell");
    public virtual bool CanUse() => true;
    public virtual bool CanAttack(Character caster, Character target) => false;
    public virtual bool CanTarget(Character caster, Character target) => false;
    public virtual bool CanMove(Vector3 position) => false;

    /// <summary>How much the computer likes to cast it.</summary>
    public virtual float GetWeight(Character target, float startingWeight) => startingWeight;

    /// <summary>Casts it, queues what came of it and returns that record; none if nothing happened.</summary>
    public virtual ActionData? Resolve(Character caster, Character? target) => null;

    public virtual void ApplyAction(ActionData record) { }

    /// <summary>What a lasting spell does at the start of its caster's turn.</summary>
    public virtual ActionData? ResolveSpellState(Character caster, int index) => null;

    public virtual void ApplySpellState(ActionData record) { }

    /// <summary>Shows what it did: the task lasts as long as there is something to see.</summary>
    public virtual IEnumerator<Wait> Animate(BattleView view)
    {
        yield break;
    }
}
