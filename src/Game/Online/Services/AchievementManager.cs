namespace Korvessa;

/// <summary>Shows a player's achievements where his friends see them. It names them in its own way.</summary>
public interface IAchievementService
{
    bool IsSignedIn { get; }

    void LoadTitles(Action<IReadOnlyDictionary<string, string>> loaded);

    /// <param name="loaded">Gets how far each achievement has come, in percent.</param>
    void LoadProgress(Action<IReadOnlyDictionary<string, double>> loaded);

    /// <param name="reported">Told whether the service has noted it.</param>
    void Report(string id, double percent, Action<bool> reported);
}

/// <summary>Tells the player's platform what he has achieved. The desktop has none that would want to know.</summary>
public static partial class AchievementManager
{
    sealed class State(IAchievementService service)
    {
        internal readonly IAchievementService service = service;
        internal GameAchievements definitions = new();
        internal Dictionary<string, string> titles = [];
        internal Dictionary<string, double> progress = [];
    }

    static readonly WorldSlot<State> state = new();

    /// <summary>Achievements count from now on, as soon as the player has signed in.</summary>
    public static void Use(IAchievementService service) => state.Value = new State(service);

    public static IEnumerator<Wait> LoadAchievements()
    {
        if (state.ValueOrNull is { } known)
            yield return Wait.For(AssetLoader.LoadNeeded<GameAchievements>("core", "achievements", loaded => known.definitions = loaded));
    }

    /// <summary>The player has signed in: what has he achieved already?</summary>
    public static void LoadSocialAchievements()
    {
        if (state.ValueOrNull is not { } known) return;
        known.service.LoadProgress(progress => known.progress = new(progress));
        known.service.LoadTitles(titles => known.titles = new(titles));
    }

    public static void UnlockAchievement(string id)
    {
        if (Find(id, out var definition, out string platformId) is not { } known) return;
        known.progress[platformId] = 100;
        known.service.Report(platformId, 100, isReported =>
        {
            if (isReported) Tell(known, definition, platformId);
        });
    }

    /// <summary>Brings an achievement nearer that takes doing a thing more than once.</summary>
    public static void IncrementAchievement(string id, int amount)
    {
        if (Find(id, out var definition, out string platformId) is not { } known) return;
        // Rounded, or one of a hundred steps would stand still at 29: 0.29 * 100 is a little less.
        int count = (int)Math.Round(known.progress.GetValueOrDefault(platformId) * 0.01 * definition.amount);
        double percent = 100.0 * Math.Clamp(count + amount, 0, definition.amount) / definition.amount;
        known.service.Report(platformId, percent, isReported =>
        {
            if (!isReported) return;
            known.progress[platformId] = percent;
            if (percent >= 100) Tell(known, definition, platformId);
        });
    }

    /// <returns>Null if there is nothing to report: no service, no such achievement there, or it is complete.</returns>
    static State? Find(string id, out GameAchievement definition, out string platformId)
    {
        (definition, platformId) = (new(), "");
        if (state.ValueOrNull is not { service.IsSignedIn: true } known || known.definitions.list.Find(entry => entry.id == id) is not { } found) return null;
        definition = found;
        platformId = found.platforms.Find(entry => entry.platform == Client.GetSocialPlatform())?.id ?? "";
        return platformId != "" && known.progress.GetValueOrDefault(platformId) < 100 ? known : null;
    }

    static void Tell(State known, GameAchievement definition, string platformId) => Metrics.CustomEvent("achievement",
        ("achievementID", definition.id), ("achievementName", known.titles.GetValueOrDefault(platformId, "unknown")));
}
