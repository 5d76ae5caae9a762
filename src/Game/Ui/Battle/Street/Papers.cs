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
        var papers = panels.Where(panel => panel.IsShown).Select(panel => panel.Place.Grown(Gap)).ToList();
        // Between the coins and the corner it is as crowded as behind them.
        var coins = ring.Seats.ToList();
        if (coins.Count > 0)
        {
            float top = coins.Min(coin => coin.Y);
            papers.Add(new Rect(0, top, coins.Max(coin => coin.Right), ui.Size.Y - top).Grown(Gap));
        }
        if (PopupBoard.Covered is { } popups) papers.Add(popups.Grown(Gap));
        return papers;
    }
}
