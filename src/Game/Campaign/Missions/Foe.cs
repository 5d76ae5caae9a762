namespace Korvessa;

/// <summary>How the game speaks of the warband that waits somewhere.</summary>
static class Foe
{
    /// <summary>
    /// A text about a mission. It may name the foe: <c>warband</c> is his own name, or his faction if he has none, <c>name</c> only
    /// the former, with his rating if it is known, and <c>location</c> the place.
    /// </summary>
    internal static string Tell(string key, MissionData mission, string name, string type, int? rating = null)
    {
        string faction = Faction(type);
        bool isCommon = name == faction || name == Localisation.GetString(WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(type)?.name ?? "");
        string own = isCommon ? "" : name;
        return Localisation.GetString(key,
            ("location", Localisation.GetString(MissionCard.NameOfPlace(mission))),
            ("name", rating == null ? own : $"{own} ({rating})".TrimStart()),
            ("warband", own == "" ? faction : IsCalled(Localisation.GetString(key)) ? own : Localisation.GetString("t.mission.foe", ("name", own))));
    }

    /// <summary>Whether somebody calls out to him there, in quotation marks. Elsewhere his name needs some: he may be "The Garden Door".</summary>
    static bool IsCalled(string text) => text.Split("__warband__")[0].Count("\"„“”«»".Contains) % 2 == 1;

    internal static string Faction(string type) => Localisation.GetString($"t.warband.label.{type}");
}
