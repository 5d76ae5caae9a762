using System.Globalization;

namespace Korvessa;

/// <summary>Counts frames a second in a corner, for testers.</summary>
public sealed class HUDFPS : Screen
{
    static readonly WorldSlot<HUDFPS> instance = new();

    /// <summary>Seconds between two counts.</summary>
    public float updateInterval = 0.5f;

    readonly Label label;
    float accum, timeleft;
    int frames;

    public HUDFPS() => label = new(() => Text) { at = new(right: 12, top: 1), style = Letters.Fine };

    public string Text { get; private set; } = "";

    public static HUDFPS? Instance => instance.ValueOrNull;

    /// <summary>Shows the counter from now on, if testers play.</summary>
    public static void ShowFPS()
    {
        if (Instance != null || ReleaseChannel.Name is not ("alpha" or "beta")) return;
        instance.Value = World.Current.Open(new HUDFPS());
        instance.Value.Host.KeepAcrossScenes();
    }

    protected override Control Layout() => label;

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
