namespace Korvessa.Content;

/// <summary>Every effect as an asset of its own, from the tables in content/effects.</summary>
sealed class EffectWorkshop : Workshop
{
    const string Folder = "effects";

    public override string Bundle => "effects";

    public override IEnumerable<string> Sources => [Folder];

    public override void Make(BundleWriter bundle, ContentFolder content) =>
        Table.ReadAll(content, Folder, (id, _, effect) => DataFile.Add(bundle, id, "effect", effect));
}
