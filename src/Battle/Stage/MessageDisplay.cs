namespace Korvessa;

/// <summary>The lines that tell what happens in a battle. One comes after the other, and soon goes.</summary>
public sealed class MessageDisplay : Component
{
    /// <summary>A line on the screen.</summary>
    /// <param name="since">When it came, in game time.</param>
    public sealed class Line(string text, Words words, double since)
    {
        const float FadeSeconds = 0.25f, StandSeconds = 2;

        internal const float Seconds = FadeSeconds + StandSeconds + FadeSeconds;

        public string Text => text;

        /// <summary>The same, with names in the colours of their sides.</summary>
        public Words Words => words;

        internal bool IsOver(double now) => now - since >= Seconds;

        /// <summary>How much of it is to be seen: it comes, stands and goes.</summary>
        public float ShareAt(double now)
        {
            float age = (float)(now - since);
            return Math.Clamp(Math.Min(age, Seconds - age) / FadeSeconds, 0, 1);
        }
    }

    sealed class Messages
    {
        public readonly List<string> shown = [];
        public readonly List<BattleLine> held = [];
        public MessageDisplay? display;
    }

    const int Kept = 50;

    /// <summary>Between two lines, so that each is noticed.</summary>
    const float Interval = 0.8f;

    static readonly WorldSlot<Messages> messages = new(() => new());

    readonly Queue<(string plain, Words coloured)> waiting = new();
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

    public static void Show(string text) => Show(new BattleLine(text));

    /// <summary>A line about warriors, who are given as its values.</summary>
    public static void Tell(string key, params (string name, object value)[] values) => Show(new BattleLine(Localisation.GetString(key), values));

    public static void Show(BattleLine line)
    {
        var (shown, told) = (messages.Value.shown, line.Read());
        if (shown.Count == Kept) shown.RemoveAt(0);
        shown.Add(told.Plain);
        if (messages.Value.display is { IsGone: false } display) display.waiting.Enqueue(told);
    }

    /// <summary>Keeps a line for <see cref="ShowQueue"/>.</summary>
    public static void QueueMessage(string text) => messages.Value.held.Add(new(text));

    /// <summary>The same about warriors, if they can be seen then.</summary>
    public static void QueueTale(string key, params (string name, object value)[] values) =>
        messages.Value.held.Add(new(Localisation.GetString(key), values));

    public static void ShowQueue()
    {
        foreach (var line in messages.Value.held)
            if (line.IsSeen) Show(line);
        messages.Value.held.Clear();
    }

    protected override void Update()
    {
        double now = World.clock.Time;
        while (lines.Count > 0 && lines[0].IsOver(now)) lines.RemoveAt(0);
        if (waiting.Count == 0) return;
        time += World.clock.FrameTime;
        if (time < Interval) return;
        var (plain, coloured) = waiting.Dequeue();
        lines.Add(new(plain, coloured, now));
        time = waiting.Count == 0 ? Interval : 0; // after a quiet moment the next comes at once
    }
}
