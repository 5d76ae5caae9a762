namespace Korvessa;

/// <summary>Warbands among all others that the game server knows.</summary>
public static class WarbandApi
{
    /// <summary>What a warband counts for when it is compared: the weak count for less.</summary>
    public static int WarbandThresholding(int power) => power >= 100 ? power : (int)(0.6f * power);
}
