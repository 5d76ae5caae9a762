namespace Korvessa;

/// <summary>How much of something is to be seen, 0 to 1, as it comes and goes with the game's time.</summary>
public sealed class Visibility(float share = 0)
{
    float from = share, to = share, seconds;
    double since;

    static double Time => World.Current.clock.Time;

    public float Share => seconds == 0 ? to : from + (to - from) * (float)Math.Clamp((Time - since) / seconds, 0, 1);

    /// <returns>Until it has come or gone.</returns>
    public Wait Fade(float share, float within)
    {
        (from, to, seconds, since) = (Share, share, within, Time);
        return Wait.Seconds(within);
    }
}
