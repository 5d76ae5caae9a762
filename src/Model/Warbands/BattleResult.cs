namespace Korvessa;

/// <summary>What the last battle did to one warrior, for the results screen.</summary>
public class BattleResult
{
    /// <summary>The warrior's id in its warband.</summary>
    public int character;
    public bool dead, healed, saved, promoted;
    public int missBattles;
    public int gold;
    public int startingXP, xp;
    public List<string> items = [];
    public List<string> injuries = [];
    public List<string> recovery = [];
    public List<string> xpAwards = [];
    public List<string> petResult = [];

    /// <summary>Whether what it learnt has brought the warrior to another level.</summary>
    public bool HasRisen => Experience.Level(startingXP + xp) > Experience.Level(startingXP);
}
