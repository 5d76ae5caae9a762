namespace Korvessa;

/// <summary>Calls creatures to the caster's side, once a battle.</summary>
[Kind(nameof(CreatureSpawnSpell))]
public sealed class CreatureSpawnSpell : Spell
{
    /// <summary>The kind of creature, among those of the caster's own faction.</summary>
    public string template = "giant_rat";
    public int min = 1, max = 3;

    protected override bool HasTarget => Newcomer.KindFor(owner, template) != null;

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        if (record.result) record.spawnCount = Rules.GetRNG().Range(Math.Max(1, min), Math.Max(1, max + 1));
        ApplyAction(record);
        return Cast(record);
    }

    public override void ApplyAction(ActionData record) => used = record.result;

    public override string? FindFault(ActionData record) =>
        record.spawnCount < 0 || record.spawnCount > Math.Max(1, max) ? $"it calls {record.spawnCount} creatures, not up to {max}" : null;

    protected override (string movement, float seconds) Failure => ("magic_fail", 2);

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        Gesture("cast_spell");
        yield return Wait.Seconds(0.6f);
        for (int left = view.currentAction.spawnCount; left > 0; left--)
        {
            var place = FreeCells.All().MinBy(cell => Nearness(cell, owner.Position));
            if (owner.IsSeen) SpellEffects.Burst(activateParticleFX, place);
            yield return Wait.Seconds(0.5f);
            yield return Wait.For(Newcomer.Arrive(owner, template, place));
        }
        yield return Wait.Seconds(2);
    }

    /// <summary>They come in squares around the caster that grow by a cell; in each from the west, from the south and from above.</summary>
    static (float, float, float, float) Nearness(Vector3 cell, Vector3 middle)
    {
        const float Smallest = 4;
        float away = Math.Max(MathF.Abs(cell.X - middle.X), MathF.Abs(cell.Z - middle.Z));
        return (Math.Max(Smallest, MathF.Round(away)), cell.X, cell.Z, -cell.Y);
    }
}
