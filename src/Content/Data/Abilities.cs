using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>The abilities, from the tables in content/abilities. Each names its class by its mark.</summary>
sealed class Abilities : Workshop
{
    public override string Bundle => "abilities";

    public override IEnumerable<string> Sources => ["abilities"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var names = new JsonArray();
        Table.ReadAll(content, "abilities", (id, _, ability) =>
        {
            DataFile.Add(bundle, id, ability);
            names.Add($"{Bundle},{id}");
        });
        DataFile.Add(bundle, "ability_manifest", "abilities", new JsonObject { ["entries"] = names });
    }
}
