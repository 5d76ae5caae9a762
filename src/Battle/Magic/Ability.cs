namespace Korvessa;

/// <summary>
/// A lasting habit, gift or flaw that answers questions of the rules. One instance serves every warrior that has
/// it, so it keeps nothing from one question to the next.
/// </summary>
[Kind("ability")]
public class Ability : AbilityData
{
    /// <summary>Each question rolls anew, so it may answer only what is asked once.</summary>
    public virtual bool AnswersByChance => false;

    /// <summary>What it may answer, by its settings.</summary>
    public IEnumerable<Question> Questions => GetType().GetFields().Select(setting => setting.GetValue(this)).OfType<Question>();

    /// <summary>Whether it restores wounds when it is activated.</summary>
    public virtual bool Heals => false;

    public virtual void Init() { }

    /// <param name="owner">The warrior in battle; none when the camp asks.</param>
    public virtual int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) => val;

    public virtual int GetStatBonus(Characteristic stat) => 0;

    /// <summary>Called when an item or a drink grants the ability in battle; true if the warrior is to keep it.</summary>
    public virtual bool Activate(Character? owner) => true;

    public virtual int Apply(Character? owner, CharacterData data, Question<int> asked, int val) => val;

    public virtual float Apply(Character owner, Question<float> asked, float val) => val;

    public virtual bool Apply(Character owner, Question<bool> asked, bool val) => val;

    public sealed override int ApplyAtRest(CharacterData warrior, Characteristic stat, int val) => ApplyToStat(null, warrior, stat, val);

    public sealed override int ApplyAtRest(CharacterData warrior, Question<int> asked, int val) => Apply(null, warrior, asked, val);

    /// <summary>The stream of the battle in progress.</summary>
    protected static GameRandom Dice => Ruleset.Current.GetRNG();

    /// <summary>Outside battle a warrior is taken at its best, which is in a charge.</summary>
    protected static bool IsCharging(Character? owner) => owner == null || owner.charging;

    /// <summary>The type of what the warrior has in this place, or nothing.</summary>
    protected static string Holds(CharacterData data, ItemSlot slot) => data.FindItemInSlot(slot)?.type ?? "";

    protected static int StatOf(CharacterData data, ItemSlot slot, Characteristic stat) =>
        data.FindItemInSlot(slot) is { } item ? item.GetStat(stat, data.GetItemLevel(item.type)) : 0;

    /// <summary>Shown once the action that granted the ability is seen.</summary>
    protected static void Tell(string key, Character owner, string placeholder = "name") =>
        MessageDisplay.QueueTale(key, (placeholder, owner));
}

/// <summary>What an ability adds to a characteristic.</summary>
public class AbilityStat
{
    public Characteristic stat;
    public int bonus;
}
