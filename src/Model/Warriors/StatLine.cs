/*
 * Holds the numbers a warrior fights with, apart from the StatLineData they come from. Load fills
 * one array, and the indexer and the named properties read and write only that array, so nothing
 * flows back. The array, the words in statStrings and the values of Characteristic share one order
 * and have to change together.
 */
namespace Korvessa;

/// <summary>A warrior's characteristics during a battle; the saved record stays as it was.</summary>
public sealed class StatLine : Component
{
    /// <summary>
    /// Its length also sets Count, and with it the size of a new StatLineData and how far a short
    /// one is filled up.
    /// </summary>
    static readonly string[] statStrings =
    [
        "move", "weaponskill", "ballisticskill", "strength", "wounds", "initiative", "attacks", "leadership",
        "defence", "critical", "parry",
    ];

    readonly int[] stats = new int[statStrings.Length];

    public static int Count => statStrings.Length;

    public bool CanRun { get; private set; } = true;

    /// <summary>
    /// None is -1 and throws here, so a result of GetStatFromString has to be checked before it is
    /// used as an index.
    /// </summary>
    public int this[Characteristic stat]
    {
        get => stats[(int)stat];
        set => stats[(int)stat] = value;
    }

    public int Move { get => this[Characteristic.Move]; set => this[Characteristic.Move] = value; }
    public int WeaponSkill { get => this[Characteristic.WeaponSkill]; set => this[Characteristic.WeaponSkill] = value; }
    public int BallisticSkill { get => this[Characteristic.BallisticSkill]; set => this[Characteristic.BallisticSkill] = value; }
    public int Strength { get => this[Characteristic.Strength]; set => this[Characteristic.Strength] = value; }
    public int Wounds { get => this[Characteristic.Wounds]; set => this[Characteristic.Wounds] = value; }
    public int Initiative { get => this[Characteristic.Initiative]; set => this[Characteristic.Initiative] = value; }
    public int Attacks { get => this[Characteristic.Attacks]; set => this[Characteristic.Attacks] = value; }
    public int Leadership { get => this[Characteristic.Leadership]; set => this[Characteristic.Leadership] = value; }
    public int Defence { get => this[Characteristic.Defence]; set => this[Characteristic.Defence] = value; }
    public int CriticalHit { get => this[Characteristic.CriticalHit]; set => this[Characteristic.CriticalHit] = value; }

    /// <summary>How far below zero the wounds may fall before the warrior is out of action.</summary>
    public int KnockDownWounds => Wounds / 2;

    public void Load(StatLineData data)
    {
        // Get adds the history to the start value: 3 with changes of +1 and -2 loads as 2. Loading
        // again overwrites whatever the battle changed.
        for (int i = 0; i < stats.Length; i++) stats[i] = data.Get((Characteristic)i);
        CanRun = data.CanRun;
    }

    /// <summary>The characteristic that content calls by this word, or None.</summary>
    public static Characteristic GetStatFromString(string val) => (Characteristic)Array.IndexOf(statStrings, val);

    /// <summary>
    /// The reverse of GetStatFromString; None has no word and throws.
    /// </summary>
    public static string GetStringFromStat(Characteristic id) => statStrings[(int)id];
}
