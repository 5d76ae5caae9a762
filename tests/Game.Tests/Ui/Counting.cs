namespace Korvessa.Tests;

/// <summary>Counts how the game is played.</summary>
sealed class Counting : IAnalytics
{
    internal readonly List<string> told = [];

    /// <summary>How far the player has come in the lessons, each step once.</summary>
    internal readonly List<string> steps = [];

    public bool HasStarted => true;

    public void Start(bool isLive) { }

    public void Record(string name, IReadOnlyList<(string name, object value)> values)
    {
        told.Add($"{name} {string.Join(' ', values.SkipLast(1).Select(entry => entry.value))}");
        if (name == "tutorialProgress" && !steps.Contains(values[0].name)) steps.Add(values[0].name);
    }
}
