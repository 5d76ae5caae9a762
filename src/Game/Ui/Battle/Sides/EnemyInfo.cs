namespace Korvessa;

/// <summary>What a match against another player promises, told when he is seen for the first time, and when he asks for one.</summary>
public static class EnemyInfo
{
    public static void Show(BattleController battle, Player enemy)
    {
        var mission = Scenario.Instance.GetMission();
        if (mission.online && battle.GetLocalPlayer() is { } local)
            InstructionText.ShowInstruction(Tell(mission, enemy.warbandData.name, battle.GetAverageOpponentRating(local)));
    }

    /// <summary>What the player's warband can win against somebody of this power.</summary>
    internal static RichText Tell(MissionData mission, string name, int theirs, string place = "")
    {
        var warband = GameController.ActiveWarband;
        int rating = warband.GetVolatilePowerLevel(), shards = ShardReward.Potential(warband, mission);
        return Tell(name, theirs, shards, Ruleset.GetXPBonus(rating, theirs) - 1, Ruleset.IsUnderDogInjury(rating, theirs), place);
    }

    /// <param name="place">Where he wants to fight, if it is an invitation.</param>
    public static RichText Tell(string name, int rating, int shards, int bonus, bool hurtsLess, string place = "")
    {
        string opponent = $"__name__ ({rating})";
        string text = place == "" ? opponent : Localisation.GetString("t.pvp.label", ("warband", opponent), ("location", place));
        text += "\n";
        if (shards > 0) text += $"{Localisation.GetString("t.campaign.info.shards", ("count", shards))}\n";
        if (bonus > 0) text += Good(Localisation.GetString("t.campaign.info.bonus", ("bonus", bonus)));
        if (hurtsLess) text += Good(Localisation.GetString("t.campaign.info.underdog"));
        return new(text, ("name", name)); // as its player typed it

        static string Good(string line) => $"<color=green>{line}</color>\n";
    }
}
