using System.Reflection;
using System.Text.Json.Serialization;

namespace Korvessa;

/// <summary>Something that the rules ask a warrior's abilities. Each question stands here once, and content names it by its text.</summary>
public abstract class Question(string text)
{
    public static readonly Question<bool>
        AloneTest = new("alonetest"),
        Ambush = new("ambush") { AskedOnce = true },
        AutoLeadership = new("autoleadership") { AskedOnce = true, UsesUp = true },
        BlessedSight = new("blessedsight"),
        ChargeFear = new("chargeFear"),
        ChargeTest = new("chargetest") { AskedOnce = true },
        CombatBreak = new("combatbreak") { AskedOnce = true },
        DodgeWound = new("dodgewound") { AskedOnce = true, UsesUp = true },
        DoubleAttacks = new("double_attacks"),
        ExtraTurn = new("extra_turn"),
        FearReroll = new("fearreroll") { AskedOnce = true },
        GreatGrudge = new("greatgrudge"),
        InjuryReroll = new("injuryreroll") { AskedOnce = true },
        MagicHatred = new("magichatred"),
        MagicImmune = new("magicimmune"),
        MindControlled = new("mindcontrolled"),
        NoParry = new("noparry"),
        Psych = new("psych"),
        Reaction = new("reaction") { AskedOnce = true },
        Recover = new("recover"),
        Reroll = new("reroll"),
        RighteousFury = new("righteousfury"),
        RoutReroll = new("routreroll") { AskedOnce = true },
        StepAside = new("stepaside"),
        Stun = new("stun"),
        Torment = new("torment") { UsesUp = true },
        Venom = new("venom");

    public static readonly Question<int>
        Ammo = new("ammo"),
        ArmourPenalty = new("armour_penalty"),
        AttackerSkill = new("attackerwsmod"),
        Awareness = new("awareness"),
        AxeMaster = new("axemaster"),
        Cover = new("cover"),
        DefenceMax = new("defence_max"),
        DefenceMin = new("defence_min"),
        Dodge = new("dodge"),
        EnemyDefence = new("enemy_defence"),
        Hits = new("hits"),
        ItemCost = new("itemcost"),
        ItemRarity = new("itemrarity"),
        LeaderRange = new("leaderrange"),
        MechanicalEngineer = new("mechanicalengineer"),
        Mental = new("mental"),
        MentalUpdate = new("mentalupdate"),
        MoveAndFire = new("moveandfire"),
        Range = new("range"),
        RangedStrength = new("ranged_strength"),
        Reload = new("reload"),
        ShardCount = new("shardcount"),
        ShardScore = new("shardscore"),
        Shots = new("shots"),
        SpellBonus = new("spell_bonus"),
        TreasureGold = new("treasure_gold"),
        Visual = new("visual"),
        Weight = new("weight");

    public static readonly Question<float> Distance = new("distancemod");

    // Below the questions, or it would find none.
    private protected static readonly Dictionary<string, Question> all = typeof(Question).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(field => (Question)field.GetValue(null)!).ToDictionary(question => question.text);

    public readonly string text = text;

    /// <summary>Asked only while an action or a test is resolved, so that chance may answer.</summary>
    public bool AskedOnce { get; init; }

    /// <summary>The ability that helps is taken from its warrior. It has to be called like the question.</summary>
    public bool UsesUp { get; init; }

    /// <summary>Whether the rules know it; content may name one that nobody asks.</summary>
    public bool IsAsked => all.GetValueOrDefault(text) == this;

    public override string ToString() => text;
}

/// <typeparam name="T">What abilities answer: yes or no, a number or a distance.</typeparam>
[JsonConverter(typeof(QuestionText))]
public sealed class Question<T>(string text) : Question(text)
{
    /// <summary>The one that the rules ask, or a new one that nobody asks.</summary>
    public static Question<T> Named(string text) => all.GetValueOrDefault(text) as Question<T> ?? new(text);
}
