namespace Korvessa;

/// <summary>The blessings that lie on the player, each with the time it had left when the server last told.</summary>
static class BlessingStrip
{
    internal static Row New() => new()
    {
        at = new(left: 32, bottom: 14), gap = 22, children =
        {
            new Repeat<(string id, int seconds)>(() => BlessingsApi.GetBlessings().Select(blessing => (blessing.Key, blessing.Value)), Box),
        },
    };

    static Row Box((string id, int seconds) blessing) => new()
    {
        gap = 8, children =
        {
            new Picture(IconOf(blessing.id)) { width = 26, height = 26, color = Inks.BrassBright },
            new Label(new PlainText(FormatTime(blessing.seconds))) { style = Letters.Second, lines = 1 },
            new Button("t.temple.donate.shorten", Advertising.ShortenWait)
            {
                visible = () => blessing.id == Blessing.DonationCooldown && Advertising.ShortensWait,
            },
        },
    };

    static string IconOf(string id)
    {
        if (id == Blessing.DonationCooldown) return "gold";
        if (ProductCatalogue.GetGameProducts().Find(product => product.iap.id == id) is { } product) return product.icon;
        Log.Once(LogLevel.Warning, $"nobody has drawn the blessing \"{id}\", so a candle stands for it");
        return "candle";
    }

    /// <summary>Days, hours and minutes; what is less is left out.</summary>
    internal static string FormatTime(int seconds)
    {
        var left = TimeSpan.FromSeconds(seconds);
        string unit = left.Days > 0 ? "days" : left.Hours > 0 ? "hours" : "minutes";
        return Localisation.GetString($"t.blessing.left.{unit}", ("days", left.Days), ("hours", left.Hours), ("minutes", left.Minutes));
    }
}
