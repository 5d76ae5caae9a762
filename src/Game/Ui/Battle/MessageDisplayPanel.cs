namespace Korvessa;

/// <summary>
/// The last lines of what happened, between the panels at the foot: the newest strong, the older ones paler. Once there is a newer one, a
/// line lets whoever stands behind it shine through, and doesn't stay for long.
/// </summary>
sealed class MessageDisplayPanel : Pile
{
    const float Aside = 384, Foot = 10, AboveKeys = 44, ThreeLines = 96;

    static readonly TextStyle style = new("strong", 17);

    static readonly float[] strengths = [1, 0.72f, 0.45f];

    readonly MessageDisplay messages;

    public MessageDisplayPanel(MessageDisplay messages)
    {
        this.messages = messages;
        messages.isWanted = () => LocalPlayer.CurrentOrNull is { HasPicked: false }; // whoever goes on choosing has read them
        Add(new Column { gap = 2, at = new(bottom: 0), children = { new Repeat<MessageDisplay.Line>(() => messages.Lines, Show) } });
    }

    /// <summary>The part of the screen that lines may take.</summary>
    internal static Rect Room(Interface ui)
    {
        float high = FootOn(ui) + ThreeLines;
        return new(Aside, ui.Size.Y - high, ui.Size.X - 2 * Aside, high);
    }

    static float FootOn(Interface ui) => ui.World.Part<Input>().IsSteered ? AboveKeys : Foot;

    protected override void Refresh()
    {
        at = new(left: Aside, right: Aside, bottom: FootOn(Ui));
        base.Refresh();
    }

    Group Show(MessageDisplay.Line line)
    {
        var words = new Group
        {
            align = Align.Middle, blocksPointer = false,
            ground = BattleLook.Pool, children = { new Label(line.Words) { style = style, lean = Align.Middle, lines = HasLargeLetters ? 0 : 1 } },
        };
        words.presence = () =>
        {
            line.makesWay = line.makesWay || line != messages.Lines.LastOrDefault() && HidesSomebody(words.Place); // for good, or it would flicker
            return line.Share * (line.makesWay ? strengths[^1] : StrengthOf(line));
        };
        return words;
    }

    /// <summary>A small window doesn't shrink letters as it does the room for them, so a sentence may need two lines.</summary>
    bool HasLargeLetters => Ui.TextSize(style.Size) > 1.1f * style.Size;

    bool HidesSomebody(Rect words) => Ruleset.CurrentOrNull?.Characters.Exists(warrior =>
        warrior.StandsInSight && Battleground.FigureOf(warrior, Ui.Scale)?.Overlaps(words) == true) == true;

    float StrengthOf(MessageDisplay.Line line)
    {
        var lines = messages.Lines;
        for (int age = 0; age < strengths.Length - 1 && age < lines.Count; age++)
            if (lines[^(age + 1)] == line) return strengths[age];
        return strengths[^1];
    }
}
