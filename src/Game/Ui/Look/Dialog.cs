namespace Korvessa;

/// <summary>What a player can answer in a dialog, and what then happens, after the dialog has closed.</summary>
/// <param name="IsGrave">Can't be taken back, or costs what nobody expects, so it is red and never has the focus at first.</param>
public sealed record Answer(Words Text, Action? Then = null, string? Icon = null, bool IsGrave = false);

/// <summary>
/// A sheet in an oak frame that asks or tells one thing, and lets nothing below it be pressed. The key for going back
/// gives the last harmless answer; the first one, which the player has just asked for, has the focus.
/// </summary>
public sealed class Dialog(Words title, Words text, params Answer[] answers) : Screen
{
    public override bool IsDialog => true;

    public override int Layer => ScreenLayer.Dialog;

    /// <summary>Whether it lies above questions that are open already, for it is asked because of what the player does now.</summary>
    internal bool isUrgent;

    /// <summary>Whether nobody has asked for it, so that whatever is pressed at that moment was meant for something else.</summary>
    internal bool comesByItself;

    protected override bool WaitsItsTurn => !isUrgent;

    protected override bool IsExpected => !comesByItself && base.IsExpected;

    Answer Expected => answers.FirstOrDefault(answer => !answer.IsGrave) ?? answers[^1];

    Answer Harmless => answers.LastOrDefault(answer => !answer.IsGrave) ?? answers[^1];

    protected override Control Layout() => DialogSheet.With(new Label(title),
        new Label(text) { style = Letters.BodyLarge, lean = Align.Middle }, Answers());

    Row Answers()
    {
        var row = new Row { gap = 14, padding = new(0, 8, 0, 0) };
        foreach (var answer in answers)
            row.Add(new Button(answer.Text, () => Choose(answer))
            {
                grow = 1, icon = answer.Icon, isFirst = answer == Expected, style = answer.IsGrave ? Look.Main : Look.Plain,
            });
        return row;
    }

    protected override void Opened() => World.Part<Interface>().Tell("dialog");

    protected override bool Cancel()
    {
        World.Part<Interface>().Tell("back");
        Choose(Harmless);
        return true;
    }

    /// <summary>Gives the last harmless answer, as the key for going back does.</summary>
    internal void Dismiss() => Choose(Harmless);

    void Choose(Answer answer)
    {
        if (IsClosing) return; // the second half of a double click
        Close();
        answer.Then?.Invoke();
    }
}
