namespace Korvessa;

/// <summary>One battle in the list, or the way to make one's own.</summary>
/// <param name="mission">Null as long as the player has not made it.</param>
/// <param name="uri">The session of a live game that somebody else has opened; otherwise empty.</param>
public sealed class MissionButton(MissionData? mission, string uri = "")
{
    /// <summary>In all others both sides want the same, and who came first matters to nobody who chooses.</summary>
    const ScenarioType WithDefenders = ScenarioType.Breakthrough | ScenarioType.SurpriseAttack | ScenarioType.DefendTheFind;

    public MissionData? mission = mission;
    public readonly string uri = uri;

    /// <summary>Whether it was a live match when the player came to see it. Its mission may have become one since.</summary>
    internal readonly bool isLive = mission is { online: true };

    internal string Icon => mission switch
    {
        null => "options",
        { campaign: true } => "campaign",
        { online: true } => "roster",
        { IsAttack: false } when HasDefenders(mission) => "defence",
        _ => "attack",
    };

    static bool HasDefenders(MissionData mission) => (mission.scenarioType & WithDefenders) != 0;

    internal Words Title(WarbandData warband) => mission switch
    {
        null => "t.button.custom",
        { campaign: true } => "t.campaign.mission.text",
        _ => warband.GetTemplate()?.fightName is { Length: > 0 } own ? own : MissionCard.NameOfPlace(mission),
    };

    public Words Second(WarbandData warband) => mission switch
    {
        null => "t.campaign.custom",
        { campaign: true } =>
            new RichText($"{Localisation.GetString(MissionCard.NameOfPlace(mission))}  <sprite name=\"rating\"> {RatingFor(mission, warband)}"),
        { online: true, opponent: { Valid: true } opponent } => new PlainText($"{opponent.name} ({opponent.power})"),
        { online: true } => GameController.ActiveWarband.code != "" ? "t.pvp.mission.tournament"
            : GameSocket.GamePassword != "" ? "t.pvp.mission.private" : "t.pvp.mission.desc.1",
        _ when !HasDefenders(mission) => NameOf(mission.scenarioType),
        _ => new Words(mission.IsAttack ? "t.campaign.attack" : "t.campaign.defend", ("scenario", Localisation.GetString(NameOf(mission.scenarioType)))),
    };

    /// <summary>Beside a lock the one that opens it; otherwise that of whoever waits there, or what the place asks for while nobody does.</summary>
    static int? RatingFor(MissionData mission, WarbandData warband) => Scenario.GetLocationsForID(mission.locationId) switch
    {
        { } place when CampaignStage.IsLocked(warband, place) => CampaignStage.PowerToEnter(place),
        _ when mission.opponent is { Valid: true } opponent => opponent.power,
        var place => place?.ratingRequired,
    };

    /// <summary>The key of the text that names a kind of battle.</summary>
    internal static string NameOf(ScenarioType type) => $"t.scenario.name.{type}".ToLowerInvariant();
}
