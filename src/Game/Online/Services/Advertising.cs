namespace Korvessa;

/// <summary>Shows films that reward whoever sees them to the end.</summary>
public interface IAdvertising
{
    bool IsReady { get; }

    /// <param name="ended">Told whether the film was seen to its end.</param>
    void Show(Action<bool> ended);
}

/// <summary>A film heals, and once for each free gift it shortens the wait for the next. The desktop shows none.</summary>
public static class Advertising
{
    static readonly WorldSlot<IAdvertising> service = new();

    public static void Use(IAdvertising advertising) => service.Value = advertising;

    public static bool HasFilm => service.ValueOrNull is { IsReady: true };

    /// <param name="seen">What follows if the player has seen it to its end.</param>
    public static void Show(Action seen)
    {
        if (HasFilm) service.Value.Show(isSeen => { if (isSeen) seen(); });
    }

    public static bool ShortensWait => HasFilm && AccountData.Account.canReduce
        && BlessingsApi.HasBlessing(Blessing.DonationCooldown);

    public static void ShortenWait()
    {
        if (ShortensWait) Show(() => FateApi.ReduceDonateCooldown(err => { if (err == null) BlessingsApi.FetchBlessings(); }));
    }
}
