namespace Korvessa;

/// <summary>One warrior's page: what the battle has taught and brought him. Of the fallen it says no more than that.</summary>
sealed class ResultPaper : Pile
{
    static readonly PanelStyle mourning = new(new(SurfaceStyle.Flat(Inks.Night, 4), Inks.Ink, Inks.InkSoft), new(11)),
        findTile = Look.Card with { Padding = new(6, 8) };

    static readonly TextStyle mourned = Letters.BodyLarge with { Size = 20 };

    readonly BattleResult result;
    readonly IReadOnlyList<ResultLine> told;
    readonly double since;

    /// <param name="told">The lines that can be read already.</param>
    /// <param name="since">When its bar began to fill.</param>
    /// <param name="help">What fate can do.</param>
    public ResultPaper(BattleResult result, string name, IReadOnlyList<ResultLine> told, double since, Control help)
    {
        (this.result, this.told, this.since, entrance) = (result, told, since, Entrance.Dealt);
        if (result.dead) Add(new Pile { ground = mourning, at = Anchor.Fill, children = { Obituary(name, help) } });
        else
        {
            Add(Report(name, help));
            Add(new Repeat<int>(() => [Learnt.Level], Seal));
        }
    }

    Column Report(string name, Control help) => new()
    {
        ground = Look.Card, padding = new(26, 22), gap = 12, children =
        {
            new Label(new PlainText(name)) { style = Letters.ScreenTitle with { Size = 36 }, lines = 1 },
            Experience(),
            new Pile { ground = Look.InkRule, height = 1, visible = () => told.Count > 0 },
            new Scroll
            {
                maxHeight = 380,
                children = { new Column { gap = 10, padding = new(0, 0, 0, 10), children = { new Repeat<ResultLine>(() => told, Line) } } },
            },
            help,
        },
    };

    /// <summary>Nothing but who it was, what is left, and what fate can do.</summary>
    Column Obituary(string name, Control help) => new()
    {
        ground = Look.Card, padding = new(36, 52), gap = 22, children =
        {
            new Picture("fallen") { width = 92, height = 92, align = Align.Middle },
            new Label(new Words("t.results.msg.dead", ("name", name))) { style = Letters.ScreenTitle, lean = Align.Middle, lines = 2 },
            new Pile { ground = Look.InkRule, width = 140, height = 1, align = Align.Middle },
            new Repeat<ResultLine>(() => told, line => new Label(new PlainText(line.Text)) { style = mourned, lean = Align.Middle }),
            help,
        },
    };

    /// <summary>As far as the bar has told it.</summary>
    ExperienceShow Learnt => ExperienceShow.At(result.startingXP, result.xp, (float)(Ui.World.clock.RealTime - since));

    Row Experience() => new()
    {
        gap = 12, children =
        {
            new Picture("experience") { width = 28, height = 28 },
            new Bar(() => Learnt.Fill) { height = 16, grow = 1 },
            new Label(() => $"{Learnt.Amount}") { style = Letters.Number },
            new Label(() => $"+{result.xp}") { style = Letters.Strong with { Size = 18 }, color = Inks.Good, visible = () => result.xp > 0 },
            new Pile { width = 44 }, // for the seal
        },
    };

    /// <summary>Red wax with the level, pressed on anew when it rises.</summary>
    static Pile Seal(int level) => new()
    {
        at = new(right: -18, top: -20), width = 112, height = 112, entrance = new Entrance(new Vector2(0, -40), 0.3f) { Settles = true, Turn = 14 }, children =
        {
            new Picture("city,seal") { width = 112, height = 112, color = Color.White },
            new Label(new PlainText($"{level}")) { style = Letters.Number with { Size = 40 }, color = Color.Hex("3F0D07"), at = Anchor.Middle },
        },
    };

    static Color? InkOf(ResultLine line) => line.IsGlad ? Inks.BrassDark : null;

    static Column Line(ResultLine line) => new()
    {
        gap = 8, entrance = Entrance.Dealt, children =
        {
            new Row
            {
                gap = 14, children =
                {
                    new Picture(line.Icon) { width = 30, height = 30, align = Align.Start, color = InkOf(line) },
                    new Label(new PlainText(line.Text))
                    {
                        style = line.IsGlad ? Letters.CardTitle : Letters.Body, color = InkOf(line), grow = 1, align = Align.Middle,
                    },
                    new Label(new PlainText(line.Amount)) { style = Letters.Number with { Size = 20 }, color = Inks.Good, align = Align.Middle },
                },
            },
            Finds(line.Finds ?? []),
        },
    };

    static Grid Finds(IReadOnlyList<string> finds)
    {
        var tiles = new Grid(3) { gap = 8, visible = () => finds.Count > 0 };
        foreach (string find in finds)
            tiles.Add(new Column
            {
                ground = findTile, gap = 2, children =
                {
                    new Picture(() => Equipment.GetItemDataAsync(find)?.Asset?.icon ?? "pouch") { width = 48, height = 48, align = Align.Middle },
                    new Label("t.item.name." + find) { style = Letters.Fine, lines = 2, lean = Align.Middle },
                },
            });
        return tiles;
    }
}
