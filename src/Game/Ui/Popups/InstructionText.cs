namespace Korvessa;

/// <summary>
/// A lesson, a hint or a piece of news that lies over the page until it was read. Several lie below each other; the key
/// that is shown on them dismisses the uppermost.
/// </summary>
public sealed class InstructionText
{
    static readonly ButtonStyle strip = Look.Invisible with { Cue = "card" };

    readonly string dismissLine;
    readonly double since = World.Current.clock.Time;
    internal readonly bool isTask;

    /// <summary>Whether something comes of pressing it, so that it is more than advice.</summary>
    internal readonly bool leadsOn;
    Action? action;

    internal readonly Words text;

    InstructionText(Words text, Action? callback, string label, bool isTask = false) =>
        (this.text, action, leadsOn, dismissLine, this.isTask) =
            (text, callback, callback != null, label == "" ? "t.tutorial.label.dismiss" : label, isTask);

    /// <param name="text">A key, or what has been translated already.</param>
    /// <param name="callback">Told once, when the player has dismissed it.</param>
    /// <param name="label">What the player says with that: a key with the place __icon__; the same with ".button" has the place __button__.</param>
    public static InstructionText ShowInstruction(Words text, Action? callback = null, string label = "")
    {
        var popup = new InstructionText(text, callback, label);
        PopupBoard.Current.popups.Add(popup);
        return popup;
    }

    /// <summary>Says what the player is asked to do, and how it is pressed. It stays until whoever asks removes it.</summary>
    public static void ShowTask(Words text)
    {
        PopupBoard.Current.popups.Add(new(text, null, "t.tutorial.label.press", isTask: true));
        World.Current.Part<Interface>().Tell("task_given");
    }

    /// <summary>The key of what the player is asked to do now, if anything.</summary>
    public static string? Task => PopupBoard.CurrentOrNull?.popups.Find(popup => popup.isTask)?.text.Key;

    /// <summary>Whether anything lies there.</summary>
    public static bool AreShown => PopupBoard.CurrentOrNull is { popups.Count: > 0 };

    /// <summary>Takes away all that lie there, and tells nobody.</summary>
    public static void RemoveAll() => PopupBoard.CurrentOrNull?.popups.Clear();

    /// <summary>Takes away what has been shown long enough to be read, because the player goes on. What asks something of him stays.</summary>
    public static void LetGo()
    {
        const float ReadSeconds = 5;
        double before = World.Current.clock.Time - ReadSeconds;
        PopupBoard.CurrentOrNull?.popups.RemoveAll(popup => popup is { isTask: false, leadsOn: false } && popup.since < before);
    }

    /// <summary>Dismisses all as a player would.</summary>
    public static void HideAll()
    {
        foreach (var popup in PopupBoard.CurrentOrNull?.popups.ToList() ?? []) popup.OnTextClick();
    }

    /// <summary>Whether the player has it before him still.</summary>
    public bool IsShown => PopupBoard.CurrentOrNull?.popups.Contains(this) == true;

    public void Remove() => PopupBoard.CurrentOrNull?.popups.Remove(this);

    public void OnTextClick()
    {
        if (isTask) return;
        var told = action;
        action = null;
        told?.Invoke();
        Metrics.CustomEvent("uiInteraction", ("UIAction", "Clicked"), ("UILocation", "Tutorial"), ("UIName", "Hide"), ("UIType", "TextBox"));
        Remove();
    }

    /// <summary>The popup as a sheet of paper. A task vanishes at once, for the next one comes to the same place.</summary>
    internal Control Sheet() => isTask
        ? new Pile { ground = Look.Card, padding = PopupBoard.sheet.Padding, entrance = Entrance.Unrolled, children = { Lines() } }
        : new Button(OnTextClick) { style = PopupBoard.sheet, isOnce = true, entrance = Entrance.Unrolled, exit = Entrance.Faded, children = { Lines() } };

    /// <summary>The popup as a line of text along the lower edge of a page.</summary>
    internal Control Strip() => new Button(OnTextClick)
    {
        style = strip, isOnce = true, entrance = Entrance.FromBottom, exit = Entrance.Faded, children =
        {
            new Row
            {
                gap = 12, at = Anchor.Fill, children =
                {
                    new Picture("candle") { width = 28, height = 28, align = Align.Middle, color = Inks.BrassBright },
                    new Label(text) { style = Letters.Body, grow = 1, lines = 2, align = Align.Middle },
                    new GlyphText(() => PopupBoard.ActionName, dismissLine + ".button", dismissLine)
                    {
                        style = Letters.Second with { KeepsSize = true }, align = Align.Middle,
                    },
                },
            },
        },
    };

    Row Lines() => new()
    {
        gap = 14, at = Anchor.Fill, children =
        {
            new Picture("candle") { width = 30, height = 30, align = Align.Start },
            new Column
            {
                grow = 1, gap = 8, children =
                {
                    new Label(text) { style = Letters.Body },
                    new GlyphText(() => isTask ? PopupBoard.SubmitName : PopupBoard.ActionName, dismissLine + ".button", dismissLine)
                    {
                        style = Letters.Second, lean = Align.End,
                    },
                },
            },
        },
    };
}
