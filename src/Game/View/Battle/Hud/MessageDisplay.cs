namespace Korvessa;

/// <summary>The lines that tell what happens in a battle, in words that are translated already.</summary>
public static class MessageDisplay
{
    sealed class Messages
    {
        public readonly List<string> shown = [], held = [];
    }

    const int Kept = 50;

    static readonly WorldSlot<Messages> messages = new(() => new());

    /// <summary>The last lines, the newest at the end.</summary>
    public static IReadOnlyList<string> Shown => messages.Value.shown;

    public static void Show(string text)
    {
        var shown = messages.Value.shown;
        if (shown.Count == Kept) shown.RemoveAt(0);
        shown.Add(text);
    }

    /// <summary>Keeps a line for <see cref="ShowQueue"/>.</summary>
    public static void QueueMessage(string text) => messages.Value.held.Add(text);

    public static void ShowQueue()
    {
        foreach (string text in messages.Value.held) Show(text);
        messages.Value.held.Clear();
    }
}
