namespace Korvessa;

/// <summary>What a battle teaches those who live through it. Each warrior's battle result tells why.</summary>
public static class ExperienceReward
{
    public static void Pay(BattleController battle, Player side)
    {
        int rating = side.GetRating(), theirs = battle.GetAverageOpponentRating(side);
        int bonus = Ruleset.GetXPBonus(WarbandApi.WarbandThresholding(rating), theirs);
        foreach (var warrior in side.GetSentient())
            if (!warrior.HasTag("noxp") && warrior.injuryResult != BaseResult.Dead) Teach(warrior, bonus, rating < theirs ? "underdog" : "small");
    }

    /// <param name="cause">Why there is more than for a fair fight: the others were stronger, or the warband has much to learn yet.</param>
    static void Teach(Character warrior, int bonus, string cause)
    {
        var report = ReportOn(warrior);
        int gain = bonus;
        if (bonus > 0) report.xpAwards.Add(Reason("survived"));
        if (bonus > 1) report.xpAwards.Add(Reason(cause, bonus - 1));
        if (warrior == warrior.ownSide.StartingLeader && warrior.ownSide.isWinner)
        {
            report.xpAwards.Add(Reason("victory"));
            gain++;
        }
        if (warrior.AdjustedKillsXP > 0)
        {
            report.xpAwards.Add(Reason(warrior.AdjustedKillsXP > warrior.kills ? "strong" : "kills", warrior.AdjustedKillsXP, warrior.kills));
            gain += warrior.AdjustedKillsXP;
            if (World.Current.log.IsHeard) Log.Info($"<color=blue> Adjusted XP: </color>{warrior.AdjustedKillsXP} {warrior.Name}");
        }
        gain += ForGoal(warrior);
        if (gain > 0 && BlessingsApi.HasBlessing("xpBlessing"))
        {
            report.xpAwards.Add(Reason("blessing", gain));
            gain *= 2;
        }
        report.xp += gain;
        warrior.data.GainExperience(gain);
    }

    /// <summary>What the battle's goal taught a warrior.</summary>
    public static int ForGoal(Character warrior)
    {
        if (warrior.HasTag("noxp")) return 0;
        var (xp, goal) = Scenario.Instance.type switch
        {
            ScenarioType.Breakthrough when !warrior.ownSide.defender && Scenario.HasBrokenThrough(warrior) => (1, "breakthrough"),
            ScenarioType.QuelliteHunt when warrior.GetCollectedItems().Exists(item => item.Contains("quellite")) => (1, "quellite"),
            ScenarioType.HiddenTreasure when warrior.CarriesTreasure => (2, "treasure"),
            _ => (0, ""),
        };
        if (xp > 0) ReportOn(warrior).xpAwards.Add(Reason(goal, xp));
        return xp;
    }

    static string Reason(string why, int xp = 1, int kills = 0) => Localisation.GetString("t.results.xp." + why, ("xp", xp), ("kills", kills));

    static BattleResult ReportOn(Character warrior) => warrior.ownSide.warbandData.GetBattleResult(warrior.data.id);
}
