namespace Korvessa;

/// <summary>What a match against another player promises, told when he is seen for the first time.</summary>
public static class EnemyInfo
{
    public static void Show(BattleController battle, Player enemy)
    {
        if (!Scenario.Instance.GetMission().online || battle.GetLocalPlayer() is not { } local) return;
        var warband = GameController.ActiveWarband;
        int rating = warband.GetVolatilePowerLevel(), theirs = battle.GetAverageOpponentRating(local);
        int shards = GameController.Instance.GetPotentialShards(warband.characters.Count(warrior => warrior.IsFit)) + 1;
        InstructionText? popup = null;
        popup = InstructionText.ShowInstruction(
            Tell(enemy.warbandData.name, theirs, shards, Ruleset.GetXPBonus(rating, theirs) - 1, Ruleset.IsUnderDogInjury(rating, theirs)), () => popup?.Remove());
        popup.hideOnClick = false;
    }

    public static RichText Tell(string name, int rating, int shards, int bonus, bool hurtsLess)
    {
        string text = $"__name__({rating})\nShards: {shards}\n";
        if (bonus > 0) text += $"<color=green>XP Survival Bonus: {bonus}</color>\n";
        if (hurtsLess) text += "<color=green>Reduced Injury Chance</color>\n";
        return new(text, ("name", name)); // as its player typed it
    }
}
