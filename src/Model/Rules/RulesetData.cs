namespace Korvessa;

/// <summary>The numbers of the battle rules.</summary>
[Kind("rules")]
public class RulesetData : Asset
{
    /// <summary>Each round leaves a side a little less courage.</summary>
    public bool routReducePerTurn = true;
    public int meleeBase = 50, rangedBase = 50;
    /// <summary>The share of its wounds at which a side may rout.</summary>
    public float hpThreshold;
    public int coverMod, moveMod, defMoveMod, defRunMod;
    public int parryHitsReduction;
    public int friendlyRange;
    public int BaseRecoverChance, BaseInjuryChance, BaseDeadChance;
    public int UnderdogRecoverChance, UnderdogInjuryChance, UnderdogDeadChance;
    public int UnderdogInjuryMod, UnderdogXPMod, OverdogXPMod;
    public int multipleShotMod;
    public int campaignUnlockMod;
    public Judgement judgement = new();
}

/// <summary>What the computer's warriors make of things, where every kind of them agrees. Compare the weights in src/Battle/Players/Thinking.</summary>
public class Judgement
{
    /// <summary>What each unit of the way to a goal takes from its weight, and the most that a long way takes.</summary>
    public float wayCost, wayCostMost;
    /// <summary>The weight of quellite that can't be reached in this turn.</summary>
    public float farFind;
    /// <summary>The weight of loading an empty weapon.</summary>
    public float reload;
    /// <summary>How much of its care for enemy marksmen a warrior loses in each round without a blow or a shot.</summary>
    public float impatience;
    /// <summary>What it costs to go back where one has just come from.</summary>
    public float wayBack;
    /// <summary>How much nearer another foe has to be before it is followed in place of the chosen one.</summary>
    public float fickleness;
    /// <summary>From how many turns before he would win a foe is chased, and from how many he is stopped before all else.</summary>
    public float alarm, lastChance;
}
