namespace Korvessa;

/// <summary>How much of a side still stands, in its corner of the screen. At the mark its courage begins to fail.</summary>
sealed class StatusBarPanel : Pile
{
    const float TroughWidth = 130, Inset = 6;

    static readonly TextStyle wordStyle = new("strong", 13);

    public StatusBarPanel(StatusBar bar, Func<bool> isKnown)
    {
        bool ours = bar.side.Team == 0;
        ground = BattleLook.Plate;
        (width, height) = (262, 62);
        at = ours ? new(left: 16, top: 14) : new(right: 16, top: 14);

        var emblem = new Pile
        {
            new Crest(ours) { width = 34, height = 40 },
            new Picture(() => bar.side.warbandData.GetIcon()) { width = 20, height = 20, at = Anchor.Middle, color = Inks.Pale, visible = isKnown },
        };
        var lean = ours ? Align.Start : Align.End;
        var figures = new Row { gap = 8 };
        figures.children.AddRange(ours ? [Trough(bar, ours), Percent(bar)] : [Percent(bar), Trough(bar, ours)]);
        var words = new Column
        {
            gap = 4, grow = 1, children =
            {
                new Label(() => isKnown() || Scenario.IsLive ? bar.side.GetWarbandName() : (LiveText)new Words("t.battle.unknown"))
                {
                    style = new("strong", 16), lines = 1, lean = lean,
                },
                figures,
            },
        };
        var row = new Row { gap = 10 };
        row.children.AddRange(ours ? [emblem, words] : [words, emblem]);
        Add(row);
        Add(new Pile
        {
            ground = BattleLook.Slip, width = 262, at = ours ? new(left: -12, top: 62) : new(right: -12, top: 62), visible = () => Ui.IsHovered(this),
            children = { new Label("t.battle.courage.help") { style = Letters.Fine, lean = Align.Middle } },
        });
    }

    static Label Percent(StatusBar bar) =>
        new(() => $"{new Percent(MathF.Ceiling(100 * Math.Clamp(bar.amount, 0, 1)))}") { style = BattleLook.Share, lean = Align.End, minWidth = 52 };

    Pile Trough(StatusBar bar, bool ours) => new()
    {
        new Bar(() => bar.amount) { width = TroughWidth, height = 18, at = new(left: 0), color = () => PaintOf(bar, ours) },
        new Pile
        {
            ground = new(new(SurfaceStyle.Flat(Color.Hex("FFD36B")), Inks.Pale, Inks.Pale)), width = 2, height = 22,
            at = new(left: TroughWidth * StatusBar.Threshold - 1),
        },
        new Label(() => new Words(bar.IsLow ? "t.battle.courage.low" : "t.battle.courage"))
        {
            style = wordStyle, color = Inks.Pale, lines = 1, at = new(left: Inset, right: Inset), lean = Align.End,
            visible = () => bar.IsLow || LeavesMarkFree("t.battle.courage"),
        },
    };

    /// <summary>In a small window a long word would lie over the mark. One that says that courage fails may, for then the mark has had its say.</summary>
    bool LeavesMarkFree(string word) =>
        Ui.Font(wordStyle.Face).Width(Localisation.GetString(word), Ui.TextSize(wordStyle.Size)) < TroughWidth * (1 - StatusBar.Threshold) - Inset;

    /// <summary>The bar's colour, which flashes once the side's courage is below the mark.</summary>
    static Color PaintOf(StatusBar bar, bool ours)
    {
        var (plain, bright) = ours ? (Inks.Ours, Inks.OursBright) : (Inks.Theirs, Inks.TheirsBright);
        double time = World.Current.clock.RealTime;
        return bar.IsLow && time % 0.8 < 0.4 ? bright : plain;
    }

    /// <summary>The shield behind a side's sign.</summary>
    sealed class Crest(bool ours) : Control
    {
        protected override Vector2 MeasureContent(float room) => default;

        protected override void DrawContent(Pen pen) => pen.Surface(SurfaceStyle.Emblem(ours ? Inks.Ours : Inks.Theirs), Place);
    }
}
