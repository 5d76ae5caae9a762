namespace Korvessa;

/// <summary>Whom a spell can mean. Its range counts steps of two units.</summary>
public partial class Spell
{
    /// <summary>The weight of what the computer must not do.</summary>
    protected const float Never = float.MinValue;

    /// <summary>For whom its owner fights now.</summary>
    protected Player Side => owner.player;

    protected bool IsFriend(Character other) => other.player == Side && !other.isOutOfAction();

    protected bool IsVisibleFoe(Character other) =>
        other.player != Side && !other.isOutOfAction() && other.hiddenState == HiddenState.Visible;

    /// <summary>For what is aimed at somebody: to the hair.</summary>
    protected bool IsInRange(Character other, float range) => Vector3.Distance(owner.Position, other.Position) <= 2 * range;

    /// <summary>For what spreads around its caster: only whole units count.</summary>
    protected bool IsAround(Character other, float range) => IsAround(owner, other, range);

    protected static bool IsAround(Character middle, Character other, float range) =>
        (int)Vector3.Distance(middle.Position, other.Position) <= 2 * range;

    /// <summary>Whether somebody who only points at him may mean it for him: to hurt a friend, or to bless a foe, has to be asked for.</summary>
    public virtual bool Suits(Character target) => true;

    protected bool Sees(Character other) => other == owner || Rules.HasLineOfSight(owner, other);

    /// <summary>The nearest visible enemy in sight, if he is in range. Nobody farther away is ever chosen.</summary>
    protected Character? FindClosestOpponent(int range)
    {
        Character? closest = null;
        float least = float.MaxValue;
        foreach (var foe in Rules.Characters)
            if (IsVisibleFoe(foe) && Vector3.Distance(owner.Position, foe.Position) is var distance && distance < least && Sees(foe))
                (closest, least) = (foe, distance);
        return least <= 2 * range ? closest : null;
    }

    /// <summary>Whether it would strike somebody only for standing there.</summary>
    public virtual bool Catches(Character other) => false;

    /// <summary>Whether it is somebody else in sight around the caster. Friends are, too.</summary>
    protected bool StandsAround(Character other, float range) => other != owner && !other.isOutOfAction() && IsAround(other, range) && Sees(other);

    protected List<Character> Caught => Rules.Characters.FindAll(Catches);

    /// <summary>
    /// For what would hurt friends, too: with nobody else near, it isn't even offered. Nor may the offer betray an enemy whom the
    /// player doesn't see.
    /// </summary>
    protected bool CatchesFoe => Caught.Exists(other => other.player != Side && (other.IsSeen || !Side.IsLocal));

    /// <summary>Whether it would strike mightier enemies than friends, and by how much.</summary>
    /// <param name="care">Counts on both sides, so that a single enemy is not worth everything.</param>
    protected float WeighCaught(float startingWeight, float care = 0)
    {
        float friends = care, foes = care;
        foreach (var other in Caught)
            if (other.player == Side) friends += other.data.GetPowerLevel();
            else foes += other.data.GetPowerLevel();
        return foes > friends ? (foes - friends) / friends + 1 + startingWeight : Never;
    }

    /// <summary>What a bow for one turn is worth: more with every enemy whom it could reach.</summary>
    protected float WeighShots(float startingWeight)
    {
        const float Reach = 12;
        int foes = owner.inCombat ? 0 : Rules.Characters.Count(foe => IsVisibleFoe(foe) && IsInRange(foe, Reach));
        return foes == 0 ? 0 : startingWeight + 0.3f * foes;
    }

    /// <summary>Whether its owner has not struck yet in this turn.</summary>
    protected bool MayStillFight => owner.HasAction("attack") && !owner.HasUsedAction("attack");

    /// <summary>Whether an enemy could be upon its owner soon, or its owner upon him.</summary>
    protected bool HasFoeInRunRange(int more = 2) => HasFoeInRunRange(owner, more);

    protected bool HasFoeInRunRange(Character friend, int more = 2) => Rules.Characters.Exists(foe =>
        IsVisibleFoe(foe) && Vector3.Distance(friend.Position, foe.Position) <= friend.GetRun() + more);
}
