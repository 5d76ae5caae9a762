namespace Korvessa;

/// <summary>The lines that tell what happens in a battle, in words that are translated already. One comes after the other, and soon goes.</summary>
public sealed class MessageDisplay : Component
{
    /// <summary>A line on the screen.</summary>
    /// <param name="Since">When it came, in game time.</param>
    public readonly record struct Line(string Text, double Since)
    {
        const float FadeSeconds = 0.25f, StandSeconds = 2;

        internal const float Seconds = FadeSeconds + StandSeconds + FadeSeconds;

        /// <summary>How much of it is to be seen: it comes, stands and goes.</summary>
        public float ShareAt(double now)
        {
            float age = (float)(now - Since);
            return Math.Clamp(Math.Min(age, Seconds - age) / FadeSeconds, 0, 1);
        }
    }

    sealed class Messages
    {
        public readonly List<string> shown = [], held = [];
        public MessageDisplay? display;
    }

    const int Kept = 50;

    /// <summary>Between two lines, so that each is noticed.</summary>
    const float Interval = 0.8f;

    static readonly WorldSlot<Messages> messages = new(() => new());

    readonly Queue<string> waiting = new();
    readonly List<Line> lines = [];
    float time = Interval;

    /// <summary>All that was told last, the newest at the end.</summary>
    public static IReadOnlyList<string> Shown => messages.Value.shown;

    /// <summary>What can be read now, the newest at the end.</summary>
    public IReadOnlyList<Line> Lines => lines;

    protected override void Created()
    {
        if (messages.Value.display is { IsGone: false } older)
        {
            Log.Warning("only one Message Display object should be active in the scene");
            older.Destroy();
        }
        messages.Value.held.Clear(); // what an earlier battle never told
        messages.Value.display = this;
    }

    public static void Show(string text)
    {
        var shown = messages.Value.shown;
        if (shown.Count == Kept) shown.RemoveAt(0);
        shown.Add(text);
        if (messages.Value.display is { IsGone: false } display) display.waiting.Enqueue(text);
    }

    /// <summary>Keeps a line for <see cref="ShowQueue"/>.</summary>
    public static void QueueMessage(string text) => messages.Value.held.Add(text);

    public static void ShowQueue()
    {
        foreach (string text in messages.Value.held) Show(text);
        messages.Value.held.Clear();
    }

    protected override void Update()
    {
        double now = World.clock.Time;
        while (lines.Count > 0 && now - lines[0].Since >= Line.Seconds) lines.RemoveAt(0);
        if (waiting.Count == 0) return;
        time += World.clock.FrameTime;
        if (time < Interval) return;
        lines.Add(new(waiting.Dequeue(), now));
        time = waiting.Count == 0 ? Interval : 0; // after a quiet moment the next comes at once
    }
}
