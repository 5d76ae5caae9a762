namespace Korvessa;

/// <summary>How the game speaks of the warband that waits somewhere.</summary>
static class Foe
{
    /// <summary>
    /// A text about a mission. There <c>warband</c> is the foe's own name, in quotation marks, or his faction if he has none; <c>name</c>
    /// is only the former, with his rating if it is known, and <c>location</c> the place.
    /// </summary>
    internal static string Tell(string key, MissionData mission, string name, string type, int? rating = null)
    {
        string faction = Faction(type);
        bool isCommon = name == faction || name == Localisation.GetString(WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(type)?.name ?? "");
        string own = isCommon ? "" : name, inMarks = Localisation.GetString("t.mission.foe", ("name", own));
        return Localisation.GetString(key,
            ("location", Localisation.GetString(MissionCard.NameOfPlace(mission))),
            ("name", rating == null ? own : $"{own} ({rating})".TrimStart()),
            ("warband", own == "" ? faction : IsCalled(Localisation.GetString(key)) ? own : inMarks));
    }

    /// <summary>Whether somebody calls out to him there, as in "After you, __warband__." Then his name stands between quotation marks already.</summary>
    static bool IsCalled(string text) => text.Split("__warband__")[0].Count("\"„“”«»".Contains) % 2 == 1;

    internal static string Faction(string type) => Localisation.GetString($"t.warband.label.{type}");
}
