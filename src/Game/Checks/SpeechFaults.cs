namespace Korvessa;

/// <summary>Every faction has something to say on each occasion.</summary>
sealed class SpeechFaults(ContentCheck check)
{
    static readonly string[] occasions = ["flee", "rally", "rally_multi", "rout", "rout_multi", "hidden"];

    internal void Find()
    {
        foreach (var faction in check.factions)
        {
            string id = WarbandTemplate.GetWarbandStringFromType(faction.type), place = $"dialogue/{id}_dialogue";
            if (check.source.Read("dialogue", id + "_dialogue") is DialogueTable table) Look(table, place);
            else check.Fault(place, "is missing, so they have nothing to say");
            check.Text(place, "t.battle.text.enemyspotted.normal." + id);
        }
    }

    void Look(DialogueTable table, string place)
    {
        foreach (string occasion in occasions)
        {
            var lines = table.LinesFor(occasion);
            check.Unless(lines.Count > 0, place, $"nobody has a line for \"{occasion}\"");
            foreach (string line in lines) check.Text(place, line);
        }
    }
}
