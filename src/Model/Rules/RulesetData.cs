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
}
