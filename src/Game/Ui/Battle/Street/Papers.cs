namespace Korvessa;

/// <summary>All that lies over the street and stays there: coins, panels, advice, and the bars at the top.</summary>
sealed class Papers(RadialMenuPanel ring, params Control[] panels)
{
    const float Gap = 8;

    static readonly Edges edges = new(8, 84, 8, 8);

    /// <summary>The part of the screen below the bars.</summary>
    public static Rect Street(Interface ui) => edges.Inside(new(0, 0, ui.Size.X, ui.Size.Y));

    public List<Rect> On(Interface ui)
    {
        // Between the coins and the corner it is as crowded as behind them.
        var papers = ring.Seats.Select(coin => new Rect(0, coin.Y, coin.Right, ui.Size.Y - coin.Y))
            .Concat(panels.Where(panel => panel.IsShown).Select(panel => panel.Place)).Select(paper => paper.Grown(Gap)).ToList();
        if (PopupBoard.Covered is { } popups) papers.Add(popups.Grown(Gap));
        return papers;
    }
}
