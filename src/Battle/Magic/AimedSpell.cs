namespace Korvessa;

/// <summary>A spell that is nothing without somebody whom it means: whoever was picked, unless it finds him itself.</summary>
public abstract class AimedSpell : Spell
{
    public override SpellType Type => SpellType.Target;

    /// <summary>Whom it means, if the player has picked this one or nobody.</summary>
    protected virtual Character? Find(Character? picked) => picked;

    public sealed override ActionData Resolve(Character caster, Character? target) =>
        Resolve(Find(target) ?? throw new InvalidOperationException($"{caster.Name} casts {AssetName}, but there is nobody for it"));

    /// <summary>Casts it on him, queues what came of it and returns that record.</summary>
    protected abstract ActionData Resolve(Character target);
}
