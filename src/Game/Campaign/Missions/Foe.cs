namespace Korvessa;

/// <summary>How the game speaks of the warband that waits somewhere.</summary>
static class Foe
{
    /// <summary>
    /// What a text about a mission may name: <c>warband</c> is the foe's own name, or his faction if he has none, <c>name</c> only
    /// the former, with his rating if it is known, and <c>location</c> the place.
    /// </summary>
    internal static (string, object)[] Tell(MissionData mission, string name, string type, int? rating = null)
    {
        string faction = Faction(type);
        bool isCommon = name == faction || name == Localisation.GetString(WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(type)?.name ?? "");
        string own = isCommon ? "" : name;
        return
        [
            ("location", Localisation.GetString(MissionCard.NameOfPlace(mission))),
            ("name", rating == null ? own : $"{own} ({rating})".TrimStart()),
            ("warband", own == "" ? faction : own),
        ];
    }

    internal static string Faction(string type) => Localisation.GetString($"t.warband.label.{type}");
}
