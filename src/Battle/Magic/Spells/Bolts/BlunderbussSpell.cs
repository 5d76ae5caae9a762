namespace Korvessa;

/// <summary>One shot a battle, at an enemy and everybody else along that line, however far. Friends too.</summary>
[Kind(nameof(BlunderbussSpell))]
public sealed class BlunderbussSpell : AimedSpell
{
    /// <summary>Its reach, the hit rolls for each warrior, and what each step of distance takes from the chance to hit.</summary>
    public int range = 16, damage = 3, accuracy = 1;
    /// <summary>How far from the line one is still hit, in steps.</summary>
    public float beamWidth = 1;
    /// <summary>The weapon that is shown.</summary>
    public string item = "";

    readonly ConjuredWeapon weapon = new();

    public override IEnumerator<Wait> Load() => weapon.Load(item);

    protected override bool HasTarget => weapon.Exists && base.HasTarget;

    public override bool CanTarget(Character caster, Character target) => IsVisibleFoe(target) && IsInRange(target, range) && Sees(target);

    public override int? GetToHit(Character target) => Rules.GetShotChance(owner, target, accuracy);

    public override bool HasImmunity(Character target) => false;

    List<Character> FindInBeam(Character target) =>
        [target, .. Rules.Characters.Where(other => other != target && other != owner && !other.isOutOfAction() && IsInBeam(other, target) && Sees(other))];

    bool IsInBeam(Character other, Character target)
    {
        Vector3 aim = target.Position - owner.Position, way = other.Position - owner.Position;
        return Vector3.Dot(aim, way) >= 0 && Vector3.Cross(way, aim).Length() <= beamWidth * 2 * aim.Length();
    }

    /// <summary>The computer waits until it hits more enemies than friends besides the one it means.</summary>
    public override float GetWeight(Character target, float startingWeight)
    {
        int more = FindInBeam(target).Sum(other => other.player == Side ? -1 : 1) - 1;
        return more > 0 ? more + startingWeight : 0;
    }

    protected override ActionData Resolve(Character target)
    {
        var record = Attempt();
        used = record.result;
        if (record.result)
            foreach (var other in FindInBeam(target)) Strike(record, other, damage, Rules.GetShotChance(owner, other, accuracy));
        return Cast(record);
    }

    public override void ApplyAction(ActionData record)
    {
        base.ApplyAction(record);
        used |= record.result;
    }

    protected override (string movement, float seconds) Failure => ("attacked 0", 2);

    protected override IEnumerator<Wait> Show(BattleView view)
    {
        var target = view.Outcome.target;
        owner.LookAt(target.Position);
        yield return weapon.Show(owner);
        yield return view.FocusShot(owner, target);
        yield return Wait.For(view.Play(owner, () => owner.GetAnimator()?.PlayRangedAttackAnimation(target.Position + chest)));
        view.ShowOutcomes("t.battle.hitinfo.miss");
        yield return Wait.Seconds(2);
        owner.ShowItem(ItemSlot.LeftHand);
        yield return Wait.Seconds(1);
    }
}
