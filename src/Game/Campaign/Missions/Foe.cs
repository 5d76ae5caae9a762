namespace Korvessa;

/// <summary>How the game speaks of the warband that waits somewhere.</summary>
static class Foe
{
    /// <summary>
    /// A text about a mission. There <c>warband</c> is the foe's own name, in quotation marks, or his faction if he has none; <c>called</c>
    /// is the same without the marks, for where somebody calls out to him; <c>name</c> is only his own name, with his rating if it is
    /// known, and <c>location</c> the place.
    /// </summary>
    internal static string Tell(string key, MissionData mission, string name, string type, int? rating = null)
    {
        string faction = Faction(type);
        bool isCommon = name == faction || name == Localisation.GetString(WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(type)?.name ?? "");
        string own = isCommon ? "" : name;
        return Localisation.GetString(key,
            ("location", Localisation.GetString(MissionCard.NameOfPlace(mission))),
            ("name", rating == null ? own : $"{own} ({rating})".TrimStart()),
            ("called", own == "" ? faction : own),
            ("warband", own == "" ? faction : Localisation.GetString("t.mission.foe", ("name", own))));
    }

    internal static string Faction(string type) => Localisation.GetString($"t.warband.label.{type}");
}
