namespace Korvessa;

/// <summary>Before a battle: where it is fought, what happened, and how to win it.</summary>
sealed class MapInfoPanel : Pile
{
    /// <summary>How many of the last seconds are counted on the button, which then presses itself. Before that one reads in peace.</summary>
    const float LastSeconds = 10;

    public MapInfoPanel(MapInfo info)
    {
        Add(new Group { presence = () => info.Share, blocksPointer = false, children = { new GoalNames() } });
        Add(new Group
        {
            presence = () => info.Share, at = new(left: 16, bottom: 16), children =
            {
                new Column
                {
                    ground = Look.Card, width = 460, gap = 12, padding = new(26, 22, 26, 22), children =
                    {
                        new Label(() => info.Place) { style = Letters.DialogTitle, lines = 1 },
                        new Label(() => info.Flavour) { style = new("italic", 17) { LineHeight = 1.36f } },
                        new Pile { ground = Look.InkRule, height = 1 },
                        new ConditionLines(info),
                        new KeyedButton("UISubmit", new Button(() => Begin(info), info.Continue)
                        {
                            icon = "continue", style = Look.Main, isFirst = true, enabled = () => info.CanContinue,
                        }),
                    },
                },
            },
        });
    }

    static LiveText Begin(MapInfo info) => info.SecondsLeft is > 0 and < LastSeconds
        ? new PlainText($"{Localisation.GetString("t.battle.button.begin")} ({MathF.Ceiling(info.SecondsLeft.Value)})")
        : new Words("t.battle.button.begin");
}

/// <summary>The ways to win, below their title.</summary>
sealed class ConditionLines : Pile
{
    public ConditionLines(MapInfo info) => Add(new Column
    {
        gap = 4, children =
        {
            new Repeat<string>(() => info.Conditions, line => new Label(new RichText(line))
            {
                style = line == info.Conditions[0] ? Letters.Strong with { Size = 17 } : Letters.Body,
            }),
        },
    });
}
