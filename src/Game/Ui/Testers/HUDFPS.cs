using System.Globalization;

namespace Korvessa;

/// <summary>Counts frames a second in a corner, for testers. Pressed, it opens the log.</summary>
public sealed class HUDFPS : Screen
{
    static readonly WorldSlot<HUDFPS> instance = new();

    /// <summary>Seconds between two counts.</summary>
    public float updateInterval = 0.5f;

    readonly Label label;
    float accum, timeleft;
    int frames;

    LogViewer? log;

    public HUDFPS() => label = new(() => Text) { style = Letters.Fine };

    public string Text { get; private set; } = "";

    public static HUDFPS? Instance => instance.ValueOrNull;

    /// <summary>Shows the counter from now on, if testers play.</summary>
    public static void ShowFPS()
    {
        if (Instance != null || ReleaseChannel.Name is not ("alpha" or "beta")) return;
        instance.Value = World.Current.Open(new HUDFPS());
        instance.Value.Host.KeepAcrossScenes();
    }

    public override int Layer => ScreenLayer.Testers;

    protected override bool TakesFocus => false;

    protected override bool HeedsLessons => false;

    protected override Control Layout() => new Button(ShowLog)
    {
        at = new(right: 12, top: 1), style = Look.Invisible with { Height = 0, Padding = default }, enabled = () => !log.Exists(), children = { label },
    };

    void ShowLog() => log = World.Open(new LogViewer());

    protected override void Started() => timeleft = updateInterval;

    protected override void Update()
    {
        timeleft -= World.clock.RealFrameTime;
        if (World.clock.FrameTime > 0) accum += 1 / World.clock.RealFrameTime; // nothing moves in a world that stands still
        frames++;
        if (timeleft > 0) return;
        float count = accum / frames;
        Text = string.Create(CultureInfo.InvariantCulture, $"{count:F2} FPS");
        label.color = count < 10 ? Inks.TheirsBright : count < 30 ? Inks.BrassBright : Inks.Health;
        (accum, frames, timeleft) = (0, 0, updateInterval);
    }
}
