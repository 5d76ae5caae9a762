namespace Korvessa;

/// <summary>The middle of the camp, from which the warband sets out.</summary>
[Kind("warband")]
public sealed class WarbandPage : Page
{
    protected override IEnumerator<Wait> Init()
    {
        if (GameController.GetActiveWarband() == null) yield return Wait.For(GameController.Instance.LoadSave());
    }

    protected override Control Content() => new Pile
    {
        new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 210 },
        CampHeader.For(GameController.ActiveWarband),
        new Row
        {
            at = new(left: 24, right: 24, bottom: 54), gap = 14, maxWidth = Look.CampWidth, entrance = Entrance.FromBottom, children =
            {
                new Button("t.camp.menu", MenuButton.MainMenu) { icon = "back", style = Look.Back, minWidth = 168 },
                new Pile { grow = 1 },
                new Button("t.camp.fight", SetOut) { icon = "fight", style = Look.Main, isFirst = true, minWidth = 296 },
            },
        },
    };

    static void SetOut()
    {
        var warband = GameController.ActiveWarband;
        var mission = Scenario.Instance.PickMission(warband, warband.GetVolatilePowerLevel());
        mission.seed = GameRandom.GetSeedFromTime();
        Scenario.Create(mission);
        MenuButton.StartGame();
    }

    protected override void Back() => MenuButton.MainMenu();
}
