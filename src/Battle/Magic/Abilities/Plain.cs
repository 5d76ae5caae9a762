namespace Korvessa;

/// <summary>Adds to characteristics, always and everywhere.</summary>
[Kind(nameof(SimpleStatAbility))]
public sealed class SimpleStatAbility : Ability
{
    public List<AbilityStat> stats = [];

    public override int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val)
    {
        foreach (var entry in stats)
            if (entry.stat == stat) return val + entry.bonus;
        return val;
    }
}

/// <summary>Answers one question of the rules, whatever others have answered before.</summary>
[Kind(nameof(SimpleBoolAbility))]
public sealed class SimpleBoolAbility : Ability
{
    public Question<bool> key = new("");
    public bool value;

    public override bool Apply(Character owner, Question<bool> asked, bool val) => asked == key ? value : val;
}

/// <summary>Answers one question by a roll.</summary>
[Kind(nameof(RandomBoolAbility))]
public sealed class RandomBoolAbility : Ability
{
    public Question<bool> key = new("");
    public int chance;

    public override bool AnswersByChance => true;

    public override bool Apply(Character owner, Question<bool> asked, bool val) =>
        asked == key ? Dice.ClampedChance(chance, owner.ApplyAbilities(Question.BlessedSight, false)) : val;
}

/// <summary>The rules know it by its id.</summary>
[Kind(nameof(NoPoisonAbility))]
public sealed class NoPoisonAbility : Ability;

/// <summary>The rules know it by its id.</summary>
[Kind(nameof(AnimosityAbility))]
public sealed class AnimosityAbility : Ability;
