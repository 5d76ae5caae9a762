namespace Korvessa;

/// <summary>The first sight of the camp: its name, below which the story is told.</summary>
[Kind("intro_camp")]
public sealed class IntroCampPage : Page
{
    protected override IEnumerator<Wait> Init() => GameController.Instance.NeedSave();

    protected override IEnumerable<Control> Keys() => [];

    protected override Control Content() => new Pile
    {
        new Pile { ground = Look.ShadeFromAbove, at = new(left: 0, right: 0, top: 0), height = 170 },
        new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 280 },
        new Label(GameController.ActiveWarband.GetTemplate()?.campName ?? "")
        {
            style = Letters.ScreenTitle with { Size = 44 }, at = new(top: 54), lines = 1, entrance = Entrance.FromTop,
        },
    };

    protected override void Back() => QuitQuestion.Ask();
}
