namespace Korvessa;

/// <summary>Tells a service how the game is played, where there is one.</summary>
public static class Metrics
{
    public static void CustomEvent(string name, params ReadOnlySpan<(string name, object value)> values) { }

    /// <summary>Tells how far players get in the first lessons.</summary>
    public static void TutorialProgress(string step) => CustomEvent("tutorialProgress", (step, true));

    /// <summary>Tells how far players get before the game has begun.</summary>
    public static void Progress(string step) => CustomEvent("initialLoadProgress", (step, true));
}
