namespace Korvessa;

/// <summary>Lies above the page to which it belongs, to be filled in or read. The key for going back closes it.</summary>
public abstract class Sheet : Screen
{
    public sealed override bool IsDialog => true;

    public override int Layer => ScreenLayer.Sheet;

    protected override void Opened() => World.Part<Interface>().Tell("dialog");

    protected override bool Cancel()
    {
        World.Part<Interface>().Tell("back");
        Close();
        return true;
    }
}
