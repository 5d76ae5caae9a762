namespace Korvessa;

/// <summary>A service that wants to know where players come from.</summary>
public interface IAttribution
{
    void Start(string userId);
}

/// <summary>Such a service starts after the one that counts, and knows an installation by the same number.</summary>
public static class Attribution
{
    public static void Use(IAttribution service) => Scheduler.StartRoutine(Begin(service));

    static IEnumerator<Wait> Begin(IAttribution service)
    {
        yield return Wait.Until(() => Metrics.HasStarted);
        service.Start(Metrics.UserId);
    }
}
