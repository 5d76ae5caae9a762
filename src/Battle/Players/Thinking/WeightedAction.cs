namespace Korvessa;

public enum BehaviourActions { None, Reload, Move, Fire, Charge, Attack, Spell }

public enum AIObjectiveType { Character, Map, Assist, Leader, Pickup, Friendly, Self }

/// <summary>Something that a warrior may care about: a foe, a friend, a place, a find.</summary>
public readonly record struct AIObjective(AIObjectiveType Type, SceneObject Target);

/// <summary>An action at a place for an objective, and how much the computer likes it.</summary>
/// <param name="Spell">The place of the spell in the warrior's list, or -1.</param>
public readonly record struct WeightedAction(BehaviourActions Action, float Weight, int Spell = -1)
{
    public AIObjective Objective { get; init; }
    public Vector3 Position { get; init; }
    /// <summary>The length of the way there.</summary>
    public float Length { get; init; }

    public Character? GetOpponent() => Objective.Type is AIObjectiveType.Character or AIObjectiveType.Friendly or AIObjectiveType.Self
        ? Objective.Target.Get<Character>() : null;
}
