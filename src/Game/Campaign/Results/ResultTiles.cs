namespace Korvessa;

/// <summary>
/// All who have fought, each with what has become of it. The one whose page is open stands out, and whoever is in a hurry presses a
/// later one.
/// </summary>
sealed class ResultTiles : Pile
{
    const float Width = 84, Height = 104, Raised = 10;

    static readonly Coat paper = new(SurfaceStyle.Parchment(shadow: 7, line: 0, darker: 0.1f), Inks.Ink, Inks.InkSoft);
    static readonly ButtonStyle plain = Look.CardButton with { Normal = paper, Disabled = paper, Padding = new(5) },
        fallen = Look.EmptyCardButton with { Disabled = Look.CardButton.Disabled, Padding = new(5) };
    static readonly PanelStyle learnt = new(new(SurfaceStyle.Flat(Inks.Good, 3), Inks.Pale, Inks.PaleSoft), new(4, 0));
    static readonly PanelStyle frame = new(new(SurfaceStyle.Flat(Inks.BrassBright, 3), Inks.Ink, Inks.InkSoft));

    readonly ResultsPage page;

    public ResultTiles(ResultsPage page, IReadOnlyList<BattleResult> results, Func<int> current)
    {
        this.page = page;
        var row = new Row { gap = 8 };
        Add(row);
        for (int i = 0; i < results.Count; i++)
            if (Aftermath.WarriorOf(GameController.ActiveWarband, results[i]) is { } warrior)
                row.Add(Tile(results[i], warrior, page.Host.Add(new HeadRenderer { place = i }), i, current));
    }

    Pile Tile(BattleResult result, CharacterData warrior, HeadRenderer head, int place, Func<int> current) => new()
    {
        width = Width, height = Height + Raised, children =
        {
            new Pile { ground = frame, at = new(left: -3, top: -3, right: -3), height = Height + 6, visible = () => current() == place },
            new Repeat<(bool IsOpen, bool IsDead)>(() => [(current() == place, result.dead)], now => new Button(() => page.TurnTo(place))
            {
                at = new(left: 0, top: now.IsOpen ? 0 : Raised, right: 0), height = Height, style = now.IsDead ? fallen : plain,
                enabled = () => page.MayTurnTo(place), children =
                {
                    new Portrait(head, () => warrior) { at = new(left: 0, top: 0, right: 0), height = 66 },
                    new Pile
                    {
                        ground = learnt, at = new(right: 0, top: 48), visible = () => !result.dead && result.xp > 0,
                        children = { new Label(new PlainText($"+{result.xp}")) { style = new("numbers", 15), lines = 1 } },
                    },
                    new Row { gap = 4, at = new(bottom: 2), children = { new Repeat<string>(() => Signs(result), Sign) } },
                },
            }),
        },
    };

    static Picture Sign(string name) => new(name)
    {
        width = 22, height = 22, color = name switch { "rating" => Inks.BrassDark, "injured" => Inks.Bad, _ => null },
    };

    static IEnumerable<string> Signs(BattleResult result)
    {
        if (result.dead) yield return "fallen";
        if (!result.dead && result.HasRisen) yield return "rating";
        if (!result.dead && (result.missBattles > 0 || result.injuries.Count > 0)) yield return "injured";
        if (result.gold > 0 || result.items.Count > 0) yield return "pouch";
    }
}
