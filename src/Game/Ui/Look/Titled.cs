namespace Korvessa;

/// <summary>Things that belong together, below a heading with a line.</summary>
static class Titled
{
    internal static Column Group(Words title, params ReadOnlySpan<Control> rows)
    {
        var group = new Column { gap = 2, children = { Heading(title) } };
        foreach (var row in rows) group.Add(row);
        return group;
    }

    internal static Row Heading(Words title) => new()
    {
        new Label(title) { style = Letters.GroupTitle, lines = 1 }, new Pile { ground = Look.BrassRule, height = 1, grow = 1 },
    };
}
