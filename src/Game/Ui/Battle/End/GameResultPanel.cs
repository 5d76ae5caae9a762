namespace Korvessa;

/// <summary>The end: won or lost, in one sentence, and what it brings.</summary>
sealed class GameResultPanel : Pile
{
    const float StampSize = 44;

    static readonly TextStyle banner = new("title", 52) { Spacing = 1, LineHeight = 1.1f };

    readonly GameResultDisplay result;
    readonly Pile page;

    public GameResultPanel(GameResultDisplay result)
    {
        this.result = result;
        at = Anchor.Fill;
        ground = new(new(SurfaceStyle.Flat(Inks.Night.Faded(0.18f)), Inks.Pale, Inks.PaleSoft));
        visible = () => result.IsShown;
        var seal = new Seal(() => result.HasWon) { width = 112, height = 112, at = new(top: -30, right: -30) };
        Add(page = new Pile { entrance = Entrance.Dropped, children = { Page(result), seal } });
    }

    /// <summary>Places the result beside whoever decided the battle, not over him.</summary>
    protected override void Refresh()
    {
        page.at = result.LiesAtLeft ? new(left: 48) : new(right: 48);
        base.Refresh();
    }

    static Column Page(GameResultDisplay result) => new()
    {
        ground = Look.Card, width = 440, gap = 16, padding = new(30, 28, 30, 28), children =
        {
            Part(() => result.Banner, new Label(() => new Words(result.HasWon ? "t.battle.won" : "t.battle.lost"))
            {
                style = banner, lean = Align.Middle, lines = 1,
            }),
            new Pile { ground = Look.InkRule, width = 120, height = 1, align = Align.Middle },
            Part(() => result.Text, new Label(() => result.Result) { style = Letters.BodyLarge, lean = Align.Middle }),
            Part(() => result.ShardGroup, new Column
            {
                children =
                {
                    new ShardStamps(result) { height = 56 },
                    new Row
                    {
                        gap = 6, align = Align.Middle, children =
                        {
                            new Label(() => $"+{result.ShardCount}") { style = Letters.Strong, visible = () => result.ShardCount > 0 },
                            new Label("t.camp.quellite") { style = Letters.Second, lines = 1 },
                        },
                    },
                },
            }),
            Part(() => result.GoldGroup, new Row
            {
                gap = 10, at = Anchor.Middle, children =
                {
                    new MarkedGold(result.GoldStamp) { width = StampSize, height = StampSize },
                    new Counter(() => result.Gold) { style = Letters.Number, seconds = 0.6f },
                },
            }, () => result.HasGold),
            new KeyedButton("UISubmit", new Button("t.button.continue", result.Continue) { icon = "continue", style = Look.Main, isFirst = true })
            {
                visible = () => result.CanContinue,
            },
        },
    };

    /// <summary>Has its place on the page before it is to be seen.</summary>
    static Group Part(Func<float> presence, Control content, Func<bool>? visible = null) =>
        new() { presence = () => Math.Max(0.001f, presence()), visible = visible, children = { content } };

    /// <summary>The wax seal over the corner of the page, which says whether the battle was won.</summary>
    sealed class Seal(Func<bool> hasWon) : Control
    {
        protected override Vector2 MeasureContent(float room) => default;

        protected override void DrawContent(Pen pen)
        {
            pen.Picture("city,seal", Place, Color.White);
            pen.Picture(hasWon() ? "leader" : "rout", Rect.Around(Place.Centre, 44), Color.Hex("3F0D07"));
        }
    }

    /// <summary>The shards brought home, pressed onto the page one after the other.</summary>
    sealed class ShardStamps(GameResultDisplay result) : Control
    {
        const float Gap = 6;

        protected override Vector2 MeasureContent(float room) => new(room, StampSize);

        protected override void DrawContent(Pen pen)
        {
            bool stamps = result.Stamp.Share is > 0 and < 1;
            int count = result.ShardCount + (stamps ? 1 : 0);
            if (count == 0)
            {
                pen.Picture("quellite", Rect.Around(Place.Centre, StampSize), Inks.Ink.Faded(0.2f));
                return;
            }
            float each = Math.Min(StampSize + Gap, Place.Width / count), left = Place.Centre.X - (count - 1) * each / 2;
            for (int i = 0; i < count; i++)
            {
                bool falls = stamps && i == count - 1;
                Press(pen, "quellite", Inks.Quellite, new(left + i * each, Place.Centre.Y), falls ? result.Stamp.Size : 1, falls ? result.Stamp.Share : 1);
            }
        }
    }

    /// <summary>A coin, and for a moment the stamp on it.</summary>
    sealed class MarkedGold(Stamp stamp) : Control
    {
        protected override Vector2 MeasureContent(float room) => default;

        protected override void DrawContent(Pen pen)
        {
            pen.Picture("gold", Rect.Around(Place.Centre, 34), pen.Ink);
            if (stamp.Share > 0) Press(pen, "gold", Inks.BrassBright, Place.Centre, stamp.Size, stamp.Share);
        }
    }

    static void Press(Pen pen, string sign, Color ink, Vector2 middle, float size, float share)
    {
        pen.Surface(SurfaceStyle.Disc(oak: true, shadow: 4, color: Color.White.Faded(share)), Rect.Around(middle, StampSize * size));
        pen.Picture(sign, Rect.Around(middle, StampSize * size * 0.62f), ink.Faded(share));
    }
}
