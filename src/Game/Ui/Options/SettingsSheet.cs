namespace Korvessa;

/// <summary>The settings above a battle that waits.</summary>
public sealed class SettingsSheet : Sheet
{
    readonly SettingsPanel settings = new();

    public override int Layer => ScreenLayer.Pause;

    protected override Control Layout() => new Pile
    {
        ground = Look.DialogFrame, at = Anchor.Middle, width = 620, entrance = Entrance.Dropped, children =
        {
            new Column
            {
                padding = new(16, 8), gap = 18, children =
                {
                    settings.Content(),
                    new Button("t.button.close", Close) { isFirst = true, align = Align.Middle, minWidth = 220 },
                },
            },
        },
    };

    protected override void Closed() => settings.UploadSettings();
}
