namespace Korvessa;

/// <summary>What the pages behind the main menu share: a heading, the content below it, and commands at the foot.</summary>
static class MenuFrame
{
    const float Width = 1200;

    internal static Control With(string icon, Words title, Control content, params ReadOnlySpan<Control> commands)
    {
        var foot = new Row { at = new(left: 0, bottom: 16), gap = 14 };
        foreach (var command in commands) foot.Add(command);
        content.at = new(0, 82, 0, 84);
        return new Pile
        {
            new Pile { ground = Look.ShadeFromAbove, at = new(left: 0, right: 0, top: 0), height = 130 },
            new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 160 },
            new Pile
            {
                at = new(top: 0, bottom: 0), width = Width, children =
                {
                    new Row
                    {
                        at = new(left: 0, top: 20), gap = 16, entrance = Entrance.FromTop, children =
                        {
                            new Picture(icon) { width = 40, height = 40, color = Inks.BrassBright },
                            new Label(title) { style = Letters.ScreenTitle, lines = 1 },
                        },
                    },
                    content,
                    foot,
                },
            },
        };
    }
}
