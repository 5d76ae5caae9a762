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

    /// <summary>
    /// "gilded 3" is the same thing with another finish, for 3 fate; "fish 0 gear,fish icons,fish" is another thing with a
    /// picture of its own. Whoever wears the thing in a cut of its own finds each look in that cut, as "padded_vandmark_gilded".
    /// </summary>
    static JsonArray Looks(string model, string themes) => themes == "" ? [] :
    [
        .. ArmourWorkshop.Cuts(model).Append((wearer: SlotData.NoTheme, model)).Select(cut => new JsonObject
        {
            ["key"] = cut.wearer,
            ["varients"] = new JsonArray([Look(SlotData.NoTheme, 0, cut.model, ""), .. themes.Split(", ").Select(theme => Look(cut.model, theme.Split(' ')))]),
        }),
    ];

    static JsonObject Look(string model, string[] words) => Look(words[0], int.Parse(words[1], CultureInfo.InvariantCulture),
        words.Length > 2 ? words[2] : $"{model}_{words[0]}", words.Length > 3 ? words[3] : "");

    static JsonObject Look(string name, int price, string model, string icon) =>
        new() { ["name"] = name, ["price"] = price, ["location"] = model, ["iconLocation"] = icon };
}
