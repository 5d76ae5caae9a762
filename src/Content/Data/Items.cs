using System.Globalization;
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>Every item as an asset of its own, from the tables in content/items.</summary>
sealed class Items : Workshop
{
    internal const string Folder = "items";

    public override string Bundle => "items";

    public override IEnumerable<string> Sources => [Folder];

    public override void Make(BundleWriter bundle, ContentFolder content) => Add(bundle, content, (_, _, _) => { });

    /// <summary>Writes the items into a bundle, and tells of each one's id, file and definition.</summary>
    internal static void Add(BundleWriter bundle, ContentFolder content, Action<string, string, ItemData> told) =>
        Table.ReadAll(content, Folder, (id, file, item) => told(id, file, Add(bundle, id, item)));

    static ItemData Add(BundleWriter bundle, string id, JsonObject item)
    {
        item.TryAdd("icon", $"icons,{item["type"]}");
        if (item["model"]?.GetValue<string>() is { } model)
        {
            item.TryAdd("shopModel", model);
            if (item.Remove("themes", out var themes)) item["variantSets"] = Looks(model, themes!.GetValue<string>());
            item.TryAdd("variants", new JsonArray([.. ArmourWorkshop.Cuts(model).Select(cut => new JsonObject { ["key"] = cut.wearer, ["model"] = cut.model })]));
        }
        var made = (ItemData)DataFile.Add(bundle, id, item);
        CheckModels(made);
        return made;
    }

    static void CheckModels(ItemData item)
    {
        var looks = item.variantSets.SelectMany(set => set.varients).Select(look => look.location);
        foreach (string model in item.variants.Select(variant => variant.model).Concat(looks).Append(item.model))
            if (model != "" && !CarvedBundle.Has(model)) throw new InvalidDataException($"nobody carves the model \"{model}\"");
    }

    /// <summary>"gilded 3" is the same thing with another finish, for 3 fate; "fish 0 gear,fish" is another thing.</summary>
    static JsonArray Looks(string model, string themes)
    {
        if (themes == "") return [];
        var looks = themes.Split(", ").Select(theme => theme.Split(' ')).Select(theme => new JsonObject
        {
            ["name"] = theme[0], ["price"] = int.Parse(theme[1], CultureInfo.InvariantCulture),
            ["location"] = theme.Length > 2 ? theme[2] : $"{model}_{theme[0]}", ["iconLocation"] = "",
        });
        return [new JsonObject
        {
            ["key"] = SlotData.NoTheme,
            ["varients"] = new JsonArray([new JsonObject { ["name"] = SlotData.NoTheme, ["location"] = model }, .. looks]),
        }];
    }
}
