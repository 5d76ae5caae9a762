namespace Korvessa;

/// <summary>How a campaign ends: the city is shown once more, and the guide has the last word.</summary>
public sealed partial class CampaignPage
{
    /// <summary>Leaving the map breaks it off; until the city was shown, the next visit begins it again.</summary>
    IEnumerator<Wait> CheckCampaignFinished()
    {
        yield return Wait.RealSeconds(3);
        HideInfo();
        yield return Wait.For(map.Camera.CampaignCelebrate());
        Warband.currentMission = CampaignStage.Told;
        GameController.Instance.Save(false);
    }
}
