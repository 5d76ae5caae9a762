namespace Korvessa;

/// <summary>The end: won or lost, in one sentence, and what it brings.</summary>
sealed class GameResultPanel : Pile
{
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
        Add(page = new Pile { children = { Page(result), seal } });
    }

    /// <summary>Places the result beside whoever decided the battle, not over him.</summary>
    protected override void Refresh()
    {
        page.at = result.LiesAtLeft ? new(left: 48) : new(right: 48);
        base.Refresh();
    }

    static Column Page(GameResultDisplay result) => new()
    {
        ground = Look.Card, width = 440, gap = 16, padding = new(30, 28, 30, 28), entrance = Entrance.Dropped, children =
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
            new Row
            {
                visible = () => result.GoldGroup > 0,
                gap = 10, at = Anchor.Middle, children =
                {
                    new Picture("gold") { width = 34, height = 34 },
                    new Counter(() => result.Gold) { style = Letters.Number },
                },
            },
            new KeyedButton("UISubmit", new Button("t.button.continue", result.Continue) { icon = "continue", style = Look.Main, isFirst = true })
            {
                visible = () => result.CanContinue,
            },
        },
    };

    static Group Part(Func<float> presence, Control content) => new() { presence = () => Math.Max(0.001f, presence()), children = { content } };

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
        const float Size = 44, Gap = 6;

        protected override Vector2 MeasureContent(float room) => new(room, Size);

        protected override void DrawContent(Pen pen)
        {
            bool stamps = result.Stamp.Share is > 0 and < 1;
            int count = result.ShardCount + (stamps ? 1 : 0);
            if (count == 0)
            {
                pen.Picture("quellite", Rect.Around(Place.Centre, Size), Inks.Ink.Faded(0.2f));
                return;
            }
            float each = Math.Min(Size + Gap, Place.Width / count), left = Place.Centre.X - (count - 1) * each / 2;
            for (int i = 0; i < count; i++)
            {
                bool falls = stamps && i == count - 1;
                var place = Rect.Around(new(left + i * each, Place.Centre.Y), falls ? Size * result.Stamp.Size : Size);
                float share = falls ? result.Stamp.Share : 1;
                pen.Surface(SurfaceStyle.Disc(oak: true, shadow: 4, color: Color.White.Faded(share)), place);
                pen.Picture("quellite", Rect.Around(place.Centre, place.Width * 0.62f), Inks.Quellite.Faded(share));
            }
        }
    }
}
