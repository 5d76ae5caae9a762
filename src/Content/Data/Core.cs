using QN.Util;

namespace Korvessa.Content;

/// <summary>Rules, places, and the lists of all items and spells, which are worked out from those themselves.</summary>
sealed class Core : Workshop
{
    const string Scenarios = "core/scenariodata.json";

    public override string Bundle => "core";

    public override IEnumerable<string> Sources => ["core", .. Items.From, Spells.Folder];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        foreach (string file in content.Files("core").Where(file => Path.GetExtension(file) is ".json" or ".txt")) content.AddData(bundle, file);
        // Test channels ask for places of their own; they have the same.
        content.AddData(bundle, Scenarios, "scenariodata_dev");

        var manifest = new ItemManifest();
        Items.Add(new BundleWriter("unused"), content, (id, file, item) => manifest.entries.Add(ItemManifestEntry.Of(item, id, file, "items")));
        bundle.AddRecord("itemmanifest", manifest);

        var spells = new AssetManifest { assetType = "spell" };
        Table.ReadAll(content, Spells.Folder, (id, _, _) => spells.entries.Add($"spells,{id}"));
        bundle.AddRecord("spell_manifest", spells);
    }
}
