namespace Korvessa.Content;

/// <summary>The spells, from the tables in content/spells. Each names its class by its mark.</summary>
sealed class Spells : Workshop
{
    internal const string Folder = "spells";

    public override string Bundle => "spells";

    public override IEnumerable<string> Sources => [Folder];

    public override void Make(BundleWriter bundle, ContentFolder content) => Table.ReadAll(content, Folder, (id, _, spell) =>
    {
        spell.TryAdd("activateParticleFX", id);
        spell.TryAdd("icon", "icons,spell_" + id);
        spell.TryAdd("clip", "spell_" + id);
        DataFile.Add(bundle, id, spell);
    });
}
