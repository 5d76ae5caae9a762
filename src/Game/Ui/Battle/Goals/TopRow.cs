namespace Korvessa;

/// <summary>The round, whose turn it is if not the player's, and what is kept for later: the ways to win, and the settings.</summary>
sealed class TopRow : Pile
{
    static readonly ButtonStyle small = BattleLook.Choice with { Height = 40, Padding = new(9) };

    /// <param name="trouble">What is wrong with the line to the opponent; empty if nothing is.</param>
    public TopRow(GameUI frame, Func<string> trouble)
    {
        var info = frame.Need<MapInfo>();
        var scroll = Small("scroll", "Conditions", info.Recall);
        scroll.visible = () => info.Conditions.Count > 0; // a lesson says itself what is to be done
        at = new(top: 14);
        Add(new Column
        {
            gap = 8, children =
            {
                new Row
                {
                    gap = 14, align = Align.Middle, children =
                    {
                        scroll,
                        new Label(() => new Words("t.battle.round", ("round", frame.Round))) { style = Letters.GroupTitle with { IsSoft = false } },
                        Small("options", "GamePause", frame.OpenSettings),
                    },
                },
                Slip(() => trouble() == "" ? frame.EnemyTurn : "", Letters.CardTitle),
                Slip(trouble, Letters.Body),
            },
        });
    }

    static Pile Slip(Func<string> text, TextStyle style) => new()
    {
        ground = BattleLook.Slip, align = Align.Middle, visible = () => text() != "", entrance = Entrance.Dropped,
        children = { new Label(() => text()) { style = style, lines = 1 } },
    };

    static Pile Small(string icon, string action, Action press) => new()
    {
        new Button(press)
        {
            style = small, width = 40, height = 40, action = action,
            children = { new Picture(icon) { width = 22, height = 22, at = Anchor.Middle } },
        },
        new GlyphImage(action) { at = new(top: 30, left: 26), style = Letters.Fine },
    };
}
