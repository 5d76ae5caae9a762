namespace Korvessa;

/// <summary>
/// A lasting habit, gift or flaw that answers questions of the rules. One instance serves every warrior that has
/// it, so it keeps nothing from one question to the next.
/// </summary>
[Kind("ability")]
public class Ability : Asset
{
    public bool persistent;
    /// <summary>It helps only now and then, and counts half towards a warrior's power.</summary>
    public bool conditional;
    public string desc = "";
    public int power;

    public virtual void Init() { }

    /// <param name="owner">The warrior in battle; none when the camp asks.</param>
    public virtual int ApplyToStat(Character? owner, CharacterData data, Characteristic stat, int val) => val;

    public virtual int GetStatBonus(Characteristic stat) => 0;

    /// <summary>Called when an item or a drink grants the ability in battle; true if the warrior is to keep it.</summary>
    public virtual bool Activate(Character? owner) => true;

    public virtual int Apply(Character? owner, CharacterData data, string type, int val) => val;

    public virtual float Apply(Character owner, string type, float val) => val;

    public virtual bool Apply(Character owner, string type, bool val) => val;

    public virtual int GetPowerStatBonus(CharacterData data, Characteristic stat, int val)
    {
        int bonus = ApplyToStat(null, data, stat, val);
        return conditional ? bonus / 2 : bonus;
    }
}

/// <summary>What an ability adds to a characteristic.</summary>
public class AbilityStat
{
    public Characteristic stat;
    public int bonus;
}
