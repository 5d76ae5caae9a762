namespace Korvessa;

/// <summary>
/// Covers everything while the game waits for a server or a disc. It isn't counted: one <see cref="Hide"/> ends it,
/// however often it was shown.
/// </summary>
public sealed class WaitCanvas : Screen
{
    static readonly WorldSlot<WaitCanvas> instance = new();

    Words? why;

    public override int Layer => ScreenLayer.Busy;

    public override bool IsDialog => true;

    /// <param name="why">If it may take longer than a moment.</param>
    public static void Show(Words? why = null)
    {
        if (instance.ValueOrNull is not { IsClosing: false })
        {
            instance.Value = World.Current.Open(new WaitCanvas());
            instance.Value.Host.KeepAcrossScenes();
        }
        instance.Value.why = why;
    }

    public static void Hide() => instance.ValueOrNull?.Close();

    protected override Control Layout() => new Pile
    {
        new Pulse { at = Anchor.Middle, seconds = 0.5f, children = { new Picture("loading") { width = 64, height = 64, color = Inks.BrassBright } } },
        new Pile
        {
            at = Anchor.Middle, padding = new(0, 130, 0, 0), visible = () => why != null, children =
            {
                new Label(() => why ?? "") { style = Letters.Body, lean = Align.Middle, maxWidth = 560 },
            },
        },
    };
}
