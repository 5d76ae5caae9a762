namespace Korvessa;

/// <summary>
/// Covers everything while the game waits for a server or a disc. It isn't counted: one <see cref="Hide"/> ends it,
/// however often it was shown.
/// </summary>
public sealed class WaitCanvas : Screen
{
    static readonly WorldSlot<WaitCanvas> instance = new();

    public override int Layer => ScreenLayer.Busy;

    public override bool IsDialog => true;

    public static void Show()
    {
        if (instance.ValueOrNull is { IsClosing: false }) return;
        instance.Value = World.Current.Open(new WaitCanvas());
        instance.Value.Host.KeepAcrossScenes();
    }

    public static void Hide() => instance.ValueOrNull?.Close();

    protected override Control Layout() => new Pulse
    {
        at = Anchor.Middle, seconds = 0.5f, children = { new Picture("loading") { width = 64, height = 64, color = Inks.BrassBright } },
    };
}
