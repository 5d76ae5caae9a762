namespace Korvessa;

/// <summary>What the difference between two warbands is worth, in whole numbers.</summary>
public static class Ratings
{
    const int Underdog = 76;

    /// <summary>A rating that counts for so many percent more.</summary>
    public static float Raised(int rating, int percent) => (percent + 100) * 0.01f * rating;

    /// <summary>Small warbands count for less.</summary>
    public static int Threshold(int power) => power >= 100 ? power : (int)(0.6f * power);

    /// <summary>Experience for having survived: nothing against the weak, up to 11 against the mighty.</summary>
    public static int ForSurviving(int rating, int opponentRating, int underdogMod, int overdogMod)
    {
        if (rating == opponentRating) return 1;
        if (rating > opponentRating) return rating <= Raised(opponentRating, overdogMod) ? 1 : 0;
        float threshold = Raised(rating, underdogMod);
        return opponentRating <= threshold ? 1 : 1 + (int)Math.Min(10, opponentRating / threshold);
    }

    public static bool IsUnderdog(int rating) => rating < Underdog;

    public static bool IsLocked(int power, int opponentPower, int unlockMod) =>
        power < opponentPower && Raised(power, unlockMod) <= opponentPower;
}

public sealed partial class Ruleset
{
    public static int GetXPBonus(int rating, int opponentRating) =>
        Ratings.ForSurviving(rating, opponentRating, Data.UnderdogXPMod, Data.OverdogXPMod);

    public static bool IsUnderDogRating(int rating) => Ratings.IsUnderdog(rating);

    public static bool IsUnderDogInjury(int rating, int opponentRating) => Ratings.IsUnderdog(rating) || rating < opponentRating;

    public static bool IsCampaignMissionLocked(int power, int opponentPower) =>
        Ratings.IsLocked(power, opponentPower, Data.campaignUnlockMod);
}
