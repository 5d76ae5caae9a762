namespace Korvessa;

/// <summary>How a campaign ends: the city is shown once more, and the guide has the last word.</summary>
public sealed partial class CampaignPage
{
    /// <summary>Leaving the map breaks it off; until the city was shown, the next visit begins it again.</summary>
    IEnumerator<Wait> CheckCampaignFinished()
    {
        yield return Wait.RealSeconds(3);
        HideInfo();
        Start(PlayMusic());
        yield return Wait.For(map.Camera.CampaignCelebrate());
        yield return Wait.RealSeconds(1);
        map.Camera.Reset();
        Warband.currentMission = CampaignStage.Told;
        GameController.Instance.Save(false);
        var guide = TutorialManager.GetNPCData(Warband.type);
        for (int part = 1; part <= 3; part++)
            yield return Tutor.Tells(new(new Words($"t.campaign.finished.{part}", ("warband", Warband.name))) { speaker = guide });
        SelectPanel(CampaignState.Missions);
    }

    static IEnumerator<Wait> PlayMusic()
    {
        var music = AssetLoader.LoadFromBundleAsync<SoundClip>("music", "triumph");
        yield return Wait.For(music);
        if (music.GetAsset<SoundClip>() is { } clip) TrackManager.Instance?.PlayOnce(clip);
    }
}
