namespace Korvessa;

/// <summary>A service that counts how a game is played.</summary>
public interface IAnalytics
{
    /// <summary>Until then events are dropped.</summary>
    bool HasStarted { get; }

    /// <param name="isLive">Whether players rather than testers are counted.</param>
    void Start(bool isLive);

    void Record(string name, IReadOnlyList<(string name, object value)> values);
}

/// <summary>Tells a service how the game is played, where there is one. The desktop has none.</summary>
public static class Metrics
{
    static readonly WorldSlot<IAnalytics> service = new();

    /// <summary>Starts to count from now on.</summary>
    public static void Use(IAnalytics analytics)
    {
        service.Value = analytics;
        analytics.Start(isLive: CurrentBundleVersion.channel == "prod");
    }

    public static bool HasStarted => service.ValueOrNull is { HasStarted: true };

    /// <summary>Tells this installation from others, and says nothing about its player.</summary>
    public static string UserId
    {
        get
        {
            if (GameSettings.GetString("ddna", "") == "") GameSettings.SetString("ddna", $"{Guid.NewGuid()}");
            return GameSettings.GetString("ddna", "");
        }
    }

    /// <summary>Each event also tells how strong the player's warband is.</summary>
    public static void CustomEvent(string name, params ReadOnlySpan<(string name, object value)> values)
    {
        if (service.ValueOrNull is { HasStarted: true } analytics)
            analytics.Record(name, [.. values, ("userScore", GameController.GetActiveWarband()?.GetTotalPowerLevel() ?? 0)]);
    }

    /// <param name="type">What it was spent on: "warrior", "weapon", "armour", "item" or "donation".</param>
    public static void GoldSpent(int amount, string type, string id, string name, string itemType) => CustomEvent("goldSpent",
        ("goldAmount", amount), ("itemID", id), ("itemName", name), ("itemType", itemType), ("goldType", type),
        ("totalGold", GameController.GetActiveWarband()?.gold ?? 0));

    public static void GoldSpent(int amount, ItemData item) => GoldSpent(amount, item switch
    {
        ArmourItemData => "armour",
        CombatItemData => "weapon",
        _ => "item",
    }, item.AssetName, item.GetLocalisedName(), item.type);

    public static void ItemCollected(string name, string type) =>
        CustomEvent("itemCollected", ("reward", new Dictionary<string, string> { ["rewardName"] = "Pickup", [name] = type }));

    /// <summary>Tells how far players get in the first lessons.</summary>
    public static void TutorialProgress(string step) => CustomEvent("tutorialProgress", (step, true));

    /// <summary>Tells how far players get before the game has begun.</summary>
    public static void Progress(string step) => CustomEvent("initialLoadProgress", (step, true));
}
