namespace Korvessa;

/// <summary>Shows films that reward whoever sees them to the end.</summary>
public interface IAdvertising
{
    bool IsReady { get; }

    /// <param name="ended">Told whether the film was seen to its end.</param>
    void Show(Action<bool> ended);
}

/// <summary>Once for each free gift, a film shortens the wait for the next. The desktop shows none.</summary>
public static class Advertising
{
    static readonly WorldSlot<IAdvertising> service = new();

    public static void Use(IAdvertising advertising) => service.Value = advertising;

    public static bool ShortensWait => service.ValueOrNull is { IsReady: true } && AccountData.Account.canReduce
        && BlessingsApi.HasBlessing(Blessing.DonationCooldown);

    public static void ShortenWait()
    {
        if (!ShortensWait) return;
        service.Value.Show(isSeen =>
        {
            if (isSeen) FateApi.ReduceDonateCooldown(err => { if (err == null) BlessingsApi.FetchBlessings(); });
        });
    }
}
