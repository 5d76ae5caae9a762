namespace Korvessa;

/// <summary>How the game speaks of the warband that waits somewhere: by its own name, if it has one, and as one of its faction.</summary>
static class Foe
{
    internal static string Tell(string name, string type, int? rating = null)
    {
        string faction = Localisation.GetString($"t.warband.label.{type}");
        bool hasOwnName = name != "" && name != faction && name != Localisation.GetString(WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(type)?.name ?? "");
        string?[] details = [hasOwnName ? faction : null, rating?.ToString(Localisation.Culture)];
        string beside = string.Join(", ", details.Where(detail => detail != null));
        return $"{(hasOwnName ? name : faction)}{(beside == "" ? "" : $" ({beside})")}";
    }
}
