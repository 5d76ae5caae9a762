namespace Korvessa;

/// <summary>The last lines of what happened, between the panels at the foot: the newest strong, the older ones paler.</summary>
sealed class MessageDisplayPanel : Pile
{
    static readonly float[] strengths = [1, 0.72f, 0.45f];

    readonly MessageDisplay messages;

    public MessageDisplayPanel(MessageDisplay messages)
    {
        this.messages = messages;
        messages.isWanted = () => LocalPlayer.CurrentOrNull is { HasPicked: false }; // whoever goes on choosing has read them
        at = new(left: 384, right: 384, bottom: 44);
        Add(new Column { gap = 2, at = new(bottom: 0), children = { new Repeat<MessageDisplay.Line>(() => messages.Lines, Show) } });
    }

    Group Show(MessageDisplay.Line line) => new()
    {
        presence = () => line.Share * StrengthOf(line), align = Align.Middle, blocksPointer = false,
        ground = BattleLook.Pool, children = { new Label(line.Words) { style = new("strong", 17), lean = Align.Middle, lines = 1 } },
    };

    float StrengthOf(MessageDisplay.Line line)
    {
        var lines = messages.Lines;
        for (int age = 0; age < strengths.Length && age < lines.Count; age++)
            if (lines[^(age + 1)] == line) return strengths[age];
        return 0;
    }
}
