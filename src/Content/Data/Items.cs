using System.Globalization;
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>Every item as an asset of its own, from the tables in content/items.</summary>
sealed class Items : Workshop
{
    const string Folder = "items";

    /// <summary>Some people wear their armour in a cut of their own.</summary>
    internal static readonly string[] From = [Folder, Folk.Home];

    public override string Bundle => "items";

    public override IEnumerable<string> Sources => From;

    public override void Make(BundleWriter bundle, ContentFolder content) => Add(bundle, content, (_, _, _) => { });

    /// <summary>Writes the items into a bundle, and tells of each one's id, file and definition.</summary>
    internal static void Add(BundleWriter bundle, ContentFolder content, Action<string, string, ItemData> told)
    {
        var folks = Folk.All(content);
        Table.ReadAll(content, Folder, (id, file, item) =>
        {
            item.TryAdd("icon", $"icons,{item["type"]}");
            if (item["model"]?.GetValue<string>() is { } model) AddLooks(item, model, [.. ArmourWorkshop.Cuts(folks, model)]);
            told(id, file, (ItemData)DataFile.Add(bundle, id, item));
        });
    }

    /// <param name="cuts">Who wears it in a cut of their own, and the model for them.</param>
    static void AddLooks(JsonObject item, string model, (string wearer, string model)[] cuts)
    {
        item.TryAdd("shopModel", model);
        if (item.Remove("themes", out var themes)) item["variantSets"] = Looks(model, cuts, themes!.GetValue<string>());
        item.TryAdd("variants", new JsonArray([.. cuts.Select(cut => new JsonObject { ["key"] = cut.wearer, ["model"] = cut.model })]));
    }

    /// <summary>
    /// "gilded 3" is the same thing with another finish, for 3 fate; "fish 0 gear,fish icons,fish" is another thing with a
    /// picture of its own. Whoever wears the thing in a cut of its own finds each look in that cut, as "padded_vandmark_gilded".
    /// </summary>
    static JsonArray Looks(string model, (string wearer, string model)[] cuts, string themes) => themes == "" ? [] :
    [
        .. cuts.Append((wearer: SlotData.NoTheme, model)).Select(cut => new JsonObject
        {
            ["key"] = cut.wearer,
            ["varients"] = new JsonArray(
                [Look(SlotData.NoTheme, 0, cut.model, ""), .. themes.Split(", ").Select(theme => Look(cut.model, theme.Split(' ')))]),
        }),
    ];

    static JsonObject Look(string model, string[] words) => Look(words[0],
        words.Length > 1 && int.TryParse(words[1], CultureInfo.InvariantCulture, out int price) ? price
            : throw new InvalidDataException($"the theme \"{string.Join(' ', words)}\" has no price behind its name"),
        words.Length > 2 ? words[2] : $"{model}_{words[0]}", words.Length > 3 ? words[3] : "");

    static JsonObject Look(string name, int price, string model, string icon) =>
        new() { ["name"] = name, ["price"] = price, ["location"] = model, ["iconLocation"] = icon };
}
