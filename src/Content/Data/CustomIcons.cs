using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>The icons under which a warband can march; their pictures are drawn elsewhere.</summary>
sealed class CustomIcons : Workshop
{
    public override string Bundle => "icons/custom";

    public override IEnumerable<string> Sources => [Bundle];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var names = new JsonArray();
        Table.ReadAll(content, Bundle, (id, _, icon) =>
        {
            DataFile.Add(bundle, id, "icon", icon);
            names.Add($"{Bundle},{id}");
        });
        DataFile.Add(bundle, "iconmanifest", "icons", new JsonObject { ["entries"] = names });
    }
}
