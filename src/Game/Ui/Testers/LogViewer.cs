namespace Korvessa;

/// <summary>What the game has told its log, the newest first, for testers who wonder what went wrong.</summary>
public sealed class LogViewer : Sheet
{
    /// <summary>One line, and not another that says the same.</summary>
    sealed class Entry(LogLine line)
    {
        internal readonly LogLine line = line;
        internal readonly string heading = line.Text.Split('\n', 2)[0];
    }

    static readonly (LogLevel level, string name)[] levels =
        [(LogLevel.Error, "t.developer.log.errors"), (LogLevel.Warning, "t.developer.log.warnings"), (LogLevel.Info, "t.developer.log.notes")];

    readonly List<Entry> written = [];
    readonly HashSet<LogLevel> hidden = [];
    List<Entry> shown = [];
    string sought = "";
    Entry? read;

    public override int Layer => ScreenLayer.Testers;

    protected override Control Layout()
    {
        var choice = new Row { gap = 20 };
        foreach (var (level, name) in levels)
            choice.Add(new Toggle(new(name), () => !hidden.Contains(level), on => Show(level, on)) { style = Look.InkSwitch });
        choice.Add(new TextField(() => sought, Seek) { hint = new("t.developer.log.search"), grow = 1 });
        choice.Add(new Button("t.button.close", Close) { isFirst = true, style = Look.Back });
        return new Pile
        {
            ground = Look.DialogFrame, at = new(24, 24, 24, 24), entrance = Entrance.Dropped, children =
            {
                new Column
                {
                    ground = Look.DialogSheet, at = Anchor.Fill, gap = 12, children =
                    {
                        choice,
                        new Scroll { grow = 1, children = { new LongList<Entry>(() => shown, Row) { rowHeight = 26, gap = 2 } } },
                        new Scroll
                        {
                            maxHeight = 200, visible = () => read != null, children =
                            {
                                new Label(() => read?.line.Text ?? "") { style = Letters.Fine },
                            },
                        },
                    },
                },
            },
        };
    }

    Button Row(Entry entry) => new(() => read = read == entry ? null : entry)
    {
        style = Look.Row with { Height = 26, Padding = new(8, 0) }, chosen = () => read == entry, children =
        {
            new Label(new PlainText(entry.heading)) { style = Letters.Fine, lines = 1, at = new(left: 0, right: 0), color = ColourOf(entry.line.Level) },
        },
    };

    static Color ColourOf(LogLevel level) => level switch
    {
        LogLevel.Error => Inks.Bad,
        LogLevel.Warning => Inks.BrassDark,
        _ => Inks.Ink,
    };

    protected override void Opened()
    {
        base.Opened();
        foreach (var line in World.log.Lines) written.Add(new(line));
        World.log.Written += Add;
        Choose();
    }

    protected override void Closed() => World.log.Written -= Add;

    void Add(LogLine line)
    {
        var entry = new Entry(line);
        written.Add(entry);
        if (IsSought(entry)) shown.Insert(0, entry);
    }

    void Show(LogLevel level, bool on)
    {
        if (on) hidden.Remove(level);
        else hidden.Add(level);
        Choose();
    }

    void Seek(string text)
    {
        sought = text;
        Choose();
    }

    void Choose()
    {
        shown = written.FindAll(IsSought);
        shown.Reverse();
    }

    bool IsSought(Entry entry) => !hidden.Contains(entry.line.Level) && entry.line.Text.Contains(sought, StringComparison.OrdinalIgnoreCase);
}
