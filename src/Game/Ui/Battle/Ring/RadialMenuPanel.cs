namespace Korvessa;

/// <summary>The choices of the active warrior: coins on a large circle round its panel, of which only the top can be seen.</summary>
sealed class RadialMenuPanel : Pile
{
    public const float Coin = 56;

    const float MiddleX = 190, MiddleBelow = 280, Radius = 492, RowHeight = 62, Rise = 70;

    readonly RadialMenu menu;

    public RadialMenuPanel(RadialMenu menu)
    {
        this.menu = menu;
        Add(new Repeat<RadialButton>(() => menu.Buttons, button => new ActionDisc(menu, button)));
    }

    /// <summary>The choice that the player wants to know more about.</summary>
    public RadialButton? InQuestion
    {
        get
        {
            foreach (var child in shown)
                if (child is ActionDisc { IsInQuestion: true } disc) return disc.Button;
            return null;
        }
    }

    /// <summary>Where the coins lie once they have risen from behind the panel; nowhere as long as none was ever shown.</summary>
    public IEnumerable<Rect> Seats => Ui == null ? [] : menu.Buttons.Select(button => PlaceOf(button, share: 1));

    /// <summary>Whether no coin slides just now.</summary>
    public bool IsSettled => !menu.Animating;

    protected override void Refresh()
    {
        base.Refresh();
        for (int i = 0; i < shown.Count; i++)
        {
            var place = PlaceOf(menu.Buttons[i], menu.ShareOf(menu.Buttons[i]));
            shown[i].at = new(left: place.X, top: place.Y);
        }
    }

    Rect PlaceOf(RadialButton button, float share)
    {
        var (direction, row) = menu.SeatOf(button);
        float radius = Radius + row * RowHeight - Rise * (1 - share);
        return Rect.Around(new Vector2(MiddleX, Ui.Size.Y + MiddleBelow) + radius * direction, Coin);
    }
}

/// <summary>What is said and read at the left lies above the coins, however many there are.</summary>
sealed class AboveCoins : Pile
{
    readonly RadialMenuPanel ring;

    public AboveCoins(RadialMenuPanel ring, params ReadOnlySpan<Control> papers)
    {
        this.ring = ring;
        var column = new Column { gap = 8 };
        column.children.AddRange(papers);
        Add(column);
    }

    protected override void Refresh()
    {
        const float Usual = 252, Gap = 12, Widest = 364;
        float highest = ring.Seats.Where(coin => coin.X < Widest).Select(coin => Ui.Size.Y - coin.Y + Gap).DefaultIfEmpty().Max();
        at = new(left: 16, bottom: Math.Max(Usual, highest));
        base.Refresh();
    }
}

/// <summary>Says what a choice is called and comes to.</summary>
sealed class CoinWords : Pile
{
    readonly RadialMenuPanel ring;

    public CoinWords(RadialMenuPanel ring, Func<LocalPlayer?> side)
    {
        this.ring = ring;
        (ground, width, height) = (BattleLook.Slip, 260, 58);
        visible = () => ring.InQuestion is { } asked
            && side() is { Buttons.Count: > 0, Choice: { Opened: null } choice } && asked != choice.Card;
        Add(new Column
        {
            gap = 0, at = Anchor.Middle, children =
            {
                Line(ActionNames.Of, Letters.CardTitle), Line(ActionNames.Detail, Letters.Fine),
            },
        });
    }

    Label Line(Func<RadialButton, LocalPlayer, LiveText> tell, TextStyle style) =>
        new(() => ring.InQuestion is { } button ? tell(button, button.Side) : "") { style = style, lean = Align.Middle, lines = 1 };
}
