namespace Korvessa.Engine;

/// <summary>What a drop-down offers, below it or, for want of room, above. A press beside it changes nothing.</summary>
sealed class ChoiceSheet(Control owner) : Screen
{
    internal readonly Column choices = new() { gap = 2 };

    public override int Layer => owner.Screen.Layer;
    public override bool IsDialog => true;
    protected internal override bool Dims => false;

    protected override Control Layout() => new Hanging(owner, this)
    {
        new Pile { ground = owner.Ui.skin.Options, entrance = Entrance.Unrolled, children = { new Scroll { choices } } },
    };

    internal void Choose(Action choice)
    {
        if (IsClosing) return; // the second half of a double click
        Close();
        choice();
    }

    protected override bool Cancel()
    {
        Ui.Tell("back");
        Close();
        return true;
    }
}
