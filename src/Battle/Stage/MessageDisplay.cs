namespace Korvessa;

/// <summary>The lines that tell what happens in a battle. One comes after the other, and goes soon, or once it was read.</summary>
public sealed class MessageDisplay : Component
{
    /// <summary>A line on the screen.</summary>
    public sealed class Line(string text, Words words)
    {
        const float FadeSeconds = 0.25f, StandSeconds = 2;

        float left = FadeSeconds + StandSeconds + FadeSeconds;

        public string Text => text;

        /// <summary>The same, with names in the colours of their sides.</summary>
        public Words Words => words;

        /// <summary>Whether it hides something, and so goes as soon as it has had its time, whoever would still read it.</summary>
        public bool makesWay;

        internal bool IsOver => left <= 0;

        /// <summary>How much of it is to be seen: it comes, stands and goes.</summary>
        public float Share => Math.Clamp(Math.Min(left, 2 * FadeSeconds + StandSeconds - left) / FadeSeconds, 0, 1);

        internal void Pass(float seconds, bool mayGo)
        {
            if (mayGo || left > FadeSeconds) left -= seconds;
            if (!mayGo) left = Math.Max(left, FadeSeconds);
        }
    }

    sealed class Messages
    {
        public readonly List<string> shown = [];
        public readonly List<BattleLine> held = [];
        public MessageDisplay? display;
    }

    const int Kept = 50, MostRead = 3;

    /// <summary>Between two lines, so that each is noticed.</summary>
    const float Interval = 0.8f;

    static readonly WorldSlot<Messages> messages = new(() => new());

    readonly Queue<(string plain, Words coloured)> waiting = new();
    readonly List<Line> lines = [];
    float time = Interval;

    /// <summary>All that was told last in this battle, the newest at the end.</summary>
    public static IReadOnlyList<string> Shown => messages.Value.shown;

    /// <summary>What can be read now, the newest at the end.</summary>
    public IReadOnlyList<Line> Lines => lines;

    /// <summary>Whether somebody still wants to read what was told last, which then stays until there is news.</summary>
    public Func<bool> isWanted = () => false;

    protected override void Created()
    {
        if (messages.Value.display is { IsGone: false } older)
        {
            Log.Warning("only one Message Display object should be active in the scene");
            older.Destroy();
        }
        messages.Value.held.Clear(); // what an earlier battle never told
        messages.Value.shown.Clear();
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
        bool stays = isWanted();
        for (int i = 0; i < lines.Count; i++) lines[i].Pass(World.clock.FrameTime, mayGo: !stays || lines[i].makesWay || i < lines.Count - MostRead);
        lines.RemoveAll(line => line.IsOver);
        if (waiting.Count == 0) return;
        time += World.clock.FrameTime;
        if (time < Interval) return;
        var (plain, coloured) = waiting.Dequeue();
        lines.Add(new(plain, coloured));
        time = waiting.Count == 0 ? Interval : 0; // after a quiet moment the next comes at once
    }
}
