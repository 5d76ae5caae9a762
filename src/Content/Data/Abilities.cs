using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>The abilities, from the tables in content/abilities. Each names its class by its mark.</summary>
sealed class Abilities : Workshop
{
    public override string Bundle => "abilities";

    public override IEnumerable<string> Sources => ["abilities"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var faults = new Faults();
        var names = new JsonArray();
        foreach (string file in content.Files("abilities", "*.json"))
            foreach (var (id, ability) in Table.Read(content, file))
                faults.Try($"content/{file}: {id}", () =>
                {
                    Add(bundle, id, ability);
                    names.Add($"{Bundle},{id}");
                });
        faults.End();
        DataFile.Add(bundle, "ability_manifest", "abilities", new JsonObject { ["entries"] = names });
    }

    static void Add(BundleWriter bundle, string id, JsonObject ability)
    {
        if (!ability.Remove("kind", out var kind)) throw new InvalidDataException("it has no \"kind\"");
        DataFile.Add(bundle, id, kind!.GetValue<string>(), ability);
    }
}
