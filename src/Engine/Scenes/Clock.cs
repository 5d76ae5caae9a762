namespace Korvessa.Engine;

/// <summary>A world's time. Nothing in a world reads any other clock.</summary>
public sealed class Clock
{
    /// <summary>Game seconds since the world was made; slowed and stopped by <see cref="timeScale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Real seconds since the world was made; virtual too when the world runs without a window.</summary>
    public double RealTime { get; private set; }

    /// <summary>Game seconds that this frame lasts.</summary>
    public float FrameTime { get; private set; }

    /// <summary>Real seconds that this frame lasts.</summary>
    public float RealFrameTime { get; private set; }

    public int Frame { get; private set; }

    public float timeScale = 1;

    /// <summary>The player's calendar. Without one the world begins with the year 2026, and its days pass with <see cref="RealTime"/>.</summary>
    public TimeProvider? calendar;

    public DateTime UtcNow =>
        calendar?.GetUtcNow().UtcDateTime ?? new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddSeconds(RealTime);

    public DateTime Now => UtcNow.ToLocalTime();

    internal void Advance(double realSeconds)
    {
        Frame++;
        RealFrameTime = (float)realSeconds;
        FrameTime = (float)(realSeconds * timeScale);
        RealTime += realSeconds;
        Time += realSeconds * timeScale;
    }
}
