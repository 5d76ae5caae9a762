namespace Korvessa;

/// <summary>Who sees, reaches or supports whom.</summary>
public sealed partial class Ruleset
{
    static readonly uint walls = Layers.Mask(Layers.Ground, Layers.Obstacles);

    // A line between cell centres runs exactly through corners and along walls. Moved by a hair, it is the same there and back.
    static readonly Vector3 hair = new(0.0137f, 0, 0.0071f);

    Physics Physics => World.Part<Physics>();

    public bool HasLineOfSight(Character character, Character opponent) => VisibilityCheck(character, opponent);

    /// <summary>Other warriors never block a view, so only what is built does. Who has no body is not seen.</summary>
    public bool VisibilityCheck(Character character, Character target) =>
        target.Collider is { IsEnabled: true } && IsClear(character.EyePoint, target.EyePoint);

    /// <summary>Whether a blow can go from one place to another, with nothing solid between them at the height of the chest.</summary>
    public bool AttackCheck(Vector3 from, Vector3 to)
    {
        var chest = new Vector3(0, 1.5f, 0);
        return IsClear(from + chest, to + chest);
    }

    bool IsClear(Vector3 from, Vector3 to) => Physics.IsClear(from + hair, to + hair, walls);

    /// <summary>Whether one of the walls beside the opponent lies between the two.</summary>
    public bool InCover(Character character, Character opponent)
    {
        Vector3 eye = character.EyePoint, line = opponent.EyePoint - eye;
        float length = line.Length();
        if (length == 0) return false;
        var way = line / length;
        foreach (ref readonly var plane in Map.GetCoverPlanes(opponent.Position))
            if (plane.IsMetBy(eye, way, out float distance) && distance < length) return true;
        return false;
    }

    public bool OpponentInCombatRange(Character attacker, Character defender) =>
        !defender.isOutOfAction() && CanStrikeFrom(attacker.Position, attacker, defender);

    /// <summary>Whether the defender could be struck from there, as at the end of a charge.</summary>
    public bool CanStrikeFrom(Vector3 place, Character attacker, Character defender) =>
        Vector3.Distance(place, defender.Position) <= attacker.GetAttackRange() + defender.GetRadius() && AttackCheck(place, defender.Position);

    public Character? FindOpponentInCombatRange(Character character) =>
        characters.Find(other => other.player != character.player && !other.isOutOfAction() && character.Reaches(other));

    /// <summary>A friend near enough to give courage.</summary>
    public Character? FindFriendlyInRange(Character character) => characters.Find(friend =>
        friend.player == character.player && friend != character && !friend.IsCreature && !friend.isOutOfAction() && !friend.isStunned()
        && Vector3.Distance(friend.Position, character.Position) <= MOVE_SCALE * Data.friendlyRange);
}
