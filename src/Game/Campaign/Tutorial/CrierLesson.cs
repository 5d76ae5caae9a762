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
        yield return Wait.For(TutorialManager.LoadOpponentData(Warband.type, loaded => mission.opponent = TutorialManager.AsOpponent(Renamed(loaded))));
        yield return GuideSays("campaign", ".b");
        Metrics.TutorialProgress("dismissMissionAgent2");
    }

    /// <summary>They are others than in the first lesson, after which one of those may serve the player.</summary>
    static WarbandData Renamed(WarbandData pair)
    {
        var people = WarbandTemplate.Instance.GetWarbandTemplate(pair.type);
        List<CharacterData> known = [.. pair.characters.Select(warrior => new CharacterData { name = warrior.name })];
        foreach (var warrior in pair.characters)
            if (people?.GetWarriorTemplate(warrior.template) is { names: { } names })
                known.Add(new CharacterData { name = warrior.name = names.RandomName(GameController.GetRNG(), known) });
        return pair;
    }

    /// <summary>Each is the same small fight, and says so before it is chosen.</summary>
    static void Prepare(MissionData mission) => (mission.scenarioType, mission.time, mission.defender) = (ScenarioType.Skirmish, ScenarioTime.Start, 1);

    public override void GoOn()
    {
        MissionOffer.Choose(Warband, mission);
        GameController.Instance.LoadGame();
    }
}
