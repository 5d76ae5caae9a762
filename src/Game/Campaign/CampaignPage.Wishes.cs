namespace Korvessa;

/// <summary>What others want the page to show when it opens next.</summary>
public sealed partial class CampaignPage
{
    sealed class Wish
    {
        internal CampaignState state;
        internal bool showMap;
    }

    /// <summary>Whether a place was won that the map has not shown yet. Then the page comes before the camp.</summary>
    public static bool showMap => wish.Value.showMap;

    /// <summary>A place was won.</summary>
    public static void ShowMap() => (wish.Value.state, wish.Value.showMap) = (CampaignState.Map, true);

    public static void ShowLeaderboards() => (wish.Value.state, wish.Value.showMap) = (CampaignState.Leaderboards, false);

    static CampaignState TakeWish()
    {
        var state = wish.Value.state;
        wish.Value.state = CampaignState.Missions;
        return state;
    }
}
