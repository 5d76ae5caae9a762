namespace Korvessa;

/// <summary>The first real battle, against two who are easily beaten.</summary>
[Kind("cryer")]
public sealed class CrierLesson : CampLesson
{
    MissionData mission = new();

    public override string Page => "campaign";

    public override IEnumerator<Wait> Give()
    {
        foreach (var offered in Warband.Missions) Prepare(offered);
        yield return GuideSays("campaign", ".a");
        Metrics.TutorialProgress("dismissMissionAgent1");
        Tutor.Asks("t.tutorial.text.mission", "mission");
        yield return Wait.Until(() => World.Current.Part<Interface>().Has("start"));
        yield return Tutor.AsksToPress("t.tutorial.text.campaign", "start");
        Metrics.TutorialProgress("missionConfirm");
        mission = World.Current.Find<CampaignPage>()?.Selected ?? throw new InvalidOperationException("the player has started no mission");
        // Without the two anybody may come.
        yield return Wait.For(TutorialManager.LoadOpponentData(Warband.type, loaded => mission.opponent = TutorialManager.AsOpponent(loaded)));
        yield return GuideSays("campaign", ".b");
        Metrics.TutorialProgress("dismissMissionAgent2");
    }

    /// <summary>Each is the same small fight, and says so before it is chosen.</summary>
    static void Prepare(MissionData mission) => (mission.scenarioType, mission.time, mission.defender) = (ScenarioType.Skirmish, ScenarioTime.Start, 1);

    public override void GoOn()
    {
        MissionOffer.Choose(Warband, mission);
        GameController.Instance.LoadGame();
    }
}
