namespace Korvessa;

public enum SpellType { Buff, Attack, Ranged, Target, Move }

/// <summary>
/// Whatever a warrior can do besides moving, fighting, shooting and using a pouch. Each warrior has a copy of its own
/// for the battle: what is public comes from the content, what is not is the warrior's. Whoever casts rolls, and replays
/// apply what the record says.
/// </summary>
/// <remarks>
/// A new spell is one class: whom it can mean (<see cref="CanTarget"/> or <see cref="HasTarget"/>), what it does
/// (<see cref="ApplyAction"/>, or <see cref="Resolve"/> where dice decide more than whether it works), and how that
/// looks (<see cref="Show"/>). What always means somebody is an <see cref="AimedSpell"/>.
/// </remarks>
[Kind("spell")]
public partial class Spell : SpellData
{
    /// <summary>What is heard with it, and what is seen.</summary>
    public string clip = "", activateParticleFX = "";
    /// <summary>The id of the ability that it gives.</summary>
    public string ability = "";

    /// <summary>The chance that practice adds for this copy's owner.</summary>
    internal int bonus;

    /// <summary>The skill that taught it to this copy's owner, if it isn't read on a thing.</summary>
    public SkillData? Lesson { get; internal set; }

    /// <summary>One spell may be taught under several names: each warrior calls it as it was learnt.</summary>
    public string NameKey => Lesson != null ? "t.skills.name." + Lesson.id : "t.spell.name." + AssetName;

    protected Character owner { get => field ?? throw new InvalidOperationException($"{AssetName} belongs to nobody yet"); private set; }
    /// <summary>It lasts, and can't be cast again until it ends.</summary>
    protected bool active;
    /// <summary>It works once a battle, and has.</summary>
    protected bool used;

    protected static BattleController Battle => BattleController.Current;
    protected static Ruleset Rules => Battle.GetRuleset();

    /// <summary>A warrior's own copy.</summary>
    public static Spell? Get(SpellData? asset, Character owner)
    {
        if (asset is not Spell spell) return null;
        var copy = (Spell)spell.Copy();
        copy.Init(owner);
        return copy;
    }

    public virtual SpellType Type => SpellType.Buff;

    /// <summary>Whether it is no magic to whoever looks on, but a blow.</summary>
    public virtual bool IsBlow => false;

    /// <summary>Whether it restores wounds of its owner's side.</summary>
    public virtual bool Heals => false;

    public virtual void Init(Character owner) => this.owner = owner;

    /// <summary>Loads what it can't do without, with the battle.</summary>
    public virtual IEnumerator<Wait> Load()
    {
        yield break;
    }

    /// <summary>The warrior has left the battle.</summary>
    public virtual void OwnerGone() { }

    /// <summary>Whether it was cast since its owner's turn began. The computer tries nothing twice.</summary>
    internal bool IsTried { get; private set; }

    /// <summary>How often it was cast in this battle.</summary>
    internal int TimesTried { get; private set; }

    internal void Try()
    {
        IsTried = true;
        TimesTried++;
    }

    internal void BeginTurn()
    {
        IsTried = false;
        StartTurn();
    }

    public virtual void Refresh() { }
    public virtual void StartTurn() { }
    public virtual void Deactivate() { }

    public virtual bool IsAvailable() => !active && !used && !owner.HasUsedAction(IsInnate ? AssetName : "spell")
        && (ability == "" || AbilityManager.Get(ability) != null) && HasTarget;

    /// <summary>Whether there is anybody for it now.</summary>
    protected virtual bool HasTarget => Type != SpellType.Target || Rules.Characters.Exists(other => CanTarget(owner, other));

    /// <summary>Whether it fits what the player has picked: a warrior, a place or, for most that need no target, nothing.</summary>
    public virtual bool CanUse() => Type switch
    {
        SpellType.Buff => IsNothingPicked,
        SpellType.Target => Side.Target is { } target && CanTarget(owner, target),
        _ => true,
    };

    protected bool IsNothingPicked => Side.Target == null && !owner.spells.Exists(spell => spell.Type == SpellType.Move && spell.CanUse());

    public virtual bool CanAttack(Character caster, Character target) => false;
    public virtual bool CanTarget(Character caster, Character target) => false;
    public virtual bool CanMove(Vector3 position) => false;

    /// <summary>How much the computer likes to cast it.</summary>
    public virtual float GetWeight(Character target, float startingWeight) => startingWeight;

    /// <summary>Casts it, queues what came of it and returns that record; none if nothing happened.</summary>
    public virtual ActionData? Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        if (Type == SpellType.Target) record.AddTarget(target ?? caster);
        ApplyAction(record);
        return Cast(record);
    }

    /// <summary>Does what a record says. Most records say whom it has hurt.</summary>
    public virtual void ApplyAction(ActionData record)
    {
        if (record.result) ApplyWounds(record);
    }

    /// <summary>Takes back all that it gave, from whoever got it. Its caster has fallen, or it ends by itself.</summary>
    public virtual void ClearEffects() { }

    /// <summary>What a lasting spell does at the start of its caster's turn.</summary>
    public virtual ActionData? ResolveSpellState(Character caster, int index) => null;

    public virtual void ApplySpellState(ActionData record)
    {
        if (record.result) ClearEffects();
    }

    /// <summary>Shows what it did: the task lasts as long as there is something to see.</summary>
    public virtual IEnumerator<Wait> Animate(BattleView view) => Show(view) is { } success ? AnimateCast(view, success) : Nothing();

    /// <summary>How it looks when it works.</summary>
    protected virtual IEnumerator<Wait>? Show(BattleView view) => null;

    static IEnumerator<Wait> Nothing()
    {
        yield break;
    }
}
