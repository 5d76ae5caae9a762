namespace Korvessa;

/// <summary>Darkness in which one page makes way for the next. Whoever opens it closes it again.</summary>
public sealed class FadeCover : Screen
{
    /// <summary>How many seconds it takes until everything is dark.</summary>
    public const float Seconds = 0.25f;

    static readonly PanelStyle dark = new(new(SurfaceStyle.Flat(Inks.Night), Inks.Pale, Inks.PaleSoft));

    public override int Layer => ScreenLayer.Cover;

    public override bool IsDialog => true;

    protected override Control Layout() => new Pile
    {
        ground = dark, entrance = new Entrance(Vector2.Zero, Seconds), children = { LoadingScreen.Crystal() },
    };

    protected override void Started() => Host.KeepAcrossScenes();
}
