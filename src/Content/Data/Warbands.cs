/*
 * Turns the author's tables of warriors into bundle assets and ties them together by reference.
 * Make takes one file at a time: a name ending in "_enemy" goes whole to AddWarband, and any other
 * is split into an optional faction entry and its rows. WithPeople points the faction at its rows
 * by the names Make gives them, so the pattern name_id in Make and in Asset must stay the same.
 * Warrior fills in what a row leaves out.
 */
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>
/// The factions: one file each with the warband itself, under "warband", and all its kinds of warrior. Those who hire
/// themselves out to several factions stand in hired.json; names, colours and heads in files of their own. A file that ends
/// in "_enemy" is a whole warband, which new players fight first.
/// </summary>
sealed class Warbands : Workshop
{
    const string Hired = "hired", Faction = "warband", Enemy = "_enemy";
    static readonly string[] parts = ["names", "colours", "heads"];

    public override string Bundle => "warbands";

    public override IEnumerable<string> Sources => ["warbands"];

    public override void Make(BundleWriter bundle, ContentFolder content) =>
        Table.OpenAll(content, "warbands", (file, table, faults) =>
        {
            string name = Path.GetFileNameWithoutExtension(file);
            if (name.EndsWith(Enemy, StringComparison.Ordinal))
            {
                AddWarband(bundle, name, table);
                return;
            }
            // The faction has to leave the table before the rows are listed, or it would be taken
            // for a warrior as well.
            table.Remove(Faction, out var faction);
            var rows = Table.Rows(table).ToList();
            if (faction != null)
                faults.Try($"content/{file}: {Faction}", () => DataFile.Add(bundle, name + "_warband", Faction, WithPeople(name, faction.AsObject(), rows)));
            foreach (var (id, record) in rows)
                faults.Try($"content/{file}: {id}", () =>
                {
                    // Row "x" of names.json becomes the asset "x_names" of kind "names"; row "x"
                    // of a faction's file "y" becomes "y_x".
                    if (parts.Contains(name)) DataFile.Add(bundle, $"{id}_{name}", name, record);
                    else DataFile.Add(bundle, $"{name}_{id}", "warrior", Warrior(name, id, record));
                });
        });

    static void AddWarband(BundleWriter bundle, string name, JsonObject warband)
    {
        Shorthand.WriteOut(warband, typeof(WarbandData));
        string text = warband.ToJsonString();
        // Read before it is added, so that a text which fails here does not reach the bundle.
        Json.ReadStrictly(typeof(WarbandData), text);
        bundle.Add(name, text);
    }

    static JsonObject WithPeople(string name, JsonObject written, List<(string id, JsonObject record)> rows)
    {
        var faction = (JsonObject)written.DeepClone();
        faction["leaderTemplate"] = Asset(name, faction.Needed("leader"));
        faction.Remove("leader");
        faction["hiredTemplates"] = new JsonArray([.. Words(faction, Hired, " ").Select(id => Asset(Hired, id))]);
        faction.Remove(Hired);
        // A lookup gives an empty group for a missing key, so both lists below are written even
        // when no row is a creature.
        var people = rows.ToLookup(row => row.record["type"]?.GetValue<string>() == nameof(WarriorType.Creature), row => Asset(name, row.id));
        faction["creatureTemplates"] = new JsonArray([.. people[true]]);
        faction["templates"] = new JsonArray([.. people[false]]);
        return faction;
    }

    static string[] Words(JsonObject record, string field, string between) =>
        (record[field]?.GetValue<string>() ?? "").Split(between, StringSplitOptions.RemoveEmptyEntries);

    static JsonNode Asset(string name, string id) => $"warbands,{name}_{id}";

    static JsonObject Warrior(string name, string id, JsonObject warrior)
    {
        warrior["id"] = id;
        warrior.TryAdd("body", name == Hired ? id : $"{name}_{id}");
        warrior.TryAdd("bodyBundle", "bodies");
        // The camp tells of all that sets this kind apart.
        var natures = Words(warrior, "mentalState", ", ").Where(state => state != nameof(MentalState.None)).Select(state => state.ToLowerInvariant());
        // Mental states "A, B" and abilities "c d" give t.attribute.a, .b, .c and .d. Only the
        // states are put in lower case, and a list the author wrote himself is kept by TryAdd.
        natures = natures.Concat(Words(warrior, "abilities", " "));
        warrior.TryAdd("attributes", new JsonArray([.. natures.Select(nature => JsonValue.Create("t.attribute." + nature))]));
        return warrior;
    }
}
