namespace Korvessa;

/// <summary>The caster flies to a place that it could also walk to. That is no step: it may still walk from there, shoot and strike.</summary>
[Kind(nameof(FlightSpell))]
public sealed class FlightSpell : Spell
{
    static readonly Vector3 aloft = new(0, 1, 0);

    public float range = 12, riseTime = 0.25f;

    /// <summary>Where it would land, while the player thinks about it.</summary>
    public Vector3? Landing { get; private set; }

    public override SpellType Type => SpellType.Move;

    public override void Refresh() => Landing = null;

    public override bool CanMove(Vector3 position)
    {
        Landing = null;
        if (FreeCells.TryFind(position, owner, out var cell) && Vector3.Distance(owner.Position, cell) <= 2 * range
            && Side.Pathfinder?.SearchPath(owner.NavAgent, cell, 0.5f, out var path) == true && path.Status == PathStatus.Complete) Landing = cell;
        return Landing != null;
    }

    public override bool CanUse() => Landing != null;

    public override ActionData Resolve(Character caster, Character? target)
    {
        var record = Attempt();
        if (record.result) record.endPosition = Landing ?? owner.Position;
        Landing = null;
        return Cast(record);
    }

    public override void ApplyAction(ActionData record) { }

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        PlaySound(clip);
        SpellEffects.Stay(activateParticleFX, owner);
        yield return Wait.For(Rise(Vector3.Zero, aloft));
        yield return Wait.For(view.Travel(place => owner.Move(place, runs: true)));
        owner.StopMove();
        yield return Wait.For(Rise(aloft, Vector3.Zero));
        SpellEffects.End(activateParticleFX, owner);
    }

    /// <summary>Only the figure leaves the ground.</summary>
    IEnumerator<Wait> Rise(Vector3 from, Vector3 to)
    {
        if (owner.GetAnimator() is not { } figure) yield break;
        for (float share = 0; share < 1; share += figure.World.clock.FrameTime / riseTime)
        {
            figure.Host.LocalPosition = from + (to - from) * share;
            yield return Wait.Frame;
        }
        figure.Host.LocalPosition = to;
    }
}
