namespace Korvessa;

/// <summary>What the difference between two warbands is worth, in whole numbers.</summary>
public static class Ratings
{
    const int Underdog = 76;

    /// <summary>A rating that counts for so many percent more.</summary>
    public static float Raised(int rating, int percent) => (percent + 100) * 0.01f * rating;

    public static bool IsUnderdog(int rating) => rating < Underdog;

    public static bool IsLocked(int power, int opponentPower, int unlockMod) =>
        power < opponentPower && Raised(power, unlockMod) <= opponentPower;
}

public sealed partial class Ruleset
{
    public static int GetXPBonus(int rating, int opponentRating) =>
        ExperienceReward.ForSurviving(rating, opponentRating, Data.UnderdogXPMod, Data.OverdogXPMod);

    public static bool IsUnderDogRating(int rating) => Ratings.IsUnderdog(rating);

    public static bool IsUnderDogInjury(int rating, int opponentRating) => Ratings.IsUnderdog(rating) || rating < opponentRating;

    public static bool IsCampaignMissionLocked(int power, int opponentPower) =>
        Ratings.IsLocked(power, opponentPower, Data.campaignUnlockMod);
}
