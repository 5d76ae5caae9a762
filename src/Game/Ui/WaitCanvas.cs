namespace Korvessa;

/// <summary>
/// Covers everything while the game waits for a server or a disc. It isn't counted: one <see cref="Hide"/> ends it,
/// however often it was shown.
/// </summary>
public sealed class WaitCanvas : Screen
{
    const float PulseSeconds = 0.5f;

    static readonly WorldSlot<WaitCanvas> instance = new();

    readonly Group glow = new() { at = Anchor.Middle, children = { new Picture("loading") { width = 64, height = 64, color = Inks.BrassBright } } };

    public override int Layer => ScreenLayer.Busy;

    public override bool IsDialog => true;

    public static void Show()
    {
        if (instance.ValueOrNull is { IsClosing: false }) return;
        instance.Value = World.Current.Open(new WaitCanvas());
        instance.Value.Host.KeepAcrossScenes();
    }

    public static void Hide() => instance.ValueOrNull?.Close();

    protected override Control Layout() => glow;

    protected override void Update() =>
        glow.opacity = 0.65f + 0.35f * MathF.Sin((float)(World.clock.RealTime % (2 * PulseSeconds) / PulseSeconds) * MathF.PI);
}
