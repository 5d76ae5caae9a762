namespace Korvessa.Content;

/// <summary>
/// Hats, and bodies dressed in each suit of armour: "padded" as anybody wears it, "padded_vandmark" with the habits
/// of that folk.
/// </summary>
sealed class ArmourWorkshop : CarvedBundle
{
    /// <summary>What else each suit can look like.</summary>
    static readonly Dictionary<string, string> looks = new()
    {
        ["leather"] = "black", ["buff_coat"] = "black", ["grivnak_leather"] = "black", ["grivnak_pots"] = "gilded",
        ["mail_shirt"] = "gilded", ["scales"] = "gilded", ["breastplate"] = "gilded", ["half_plate"] = "gilded", ["full_plate"] = "gilded",
    };

    static readonly string[] helmets = ["cap", "kettle_helmet", "sallet", "visor", "grivnak_pot"];

    public override string Bundle => "armour";

    public override IEnumerable<string> Sources => [PosesFile, Folk.Home];

    protected override IReadOnlyDictionary<string, CarvedModel> Models(ContentFolder content)
    {
        var metal = Hats.Models.Where(hat => helmets.Contains(hat.Key)).ToList();
        var all = ForEverybody([.. Hats.Models, .. OtherLooks.Of("gilded", metal), .. OtherLooks.Of("black", metal)]);
        foreach (var (id, folk) in Folk.All(content))
            foreach (var (name, suit) in Suit.all.Where(suit => suit.Value.IsArmour))
            {
                if (CutFor(id, folk, name, suit) is not { } cut) continue;
                void Dress(Figurine it) => folk.Wear(it, suit);
                all[cut] = new(folk.Build, Dress);
                if (looks.TryGetValue(name, out string? look)) all[$"{cut}_{look}"] = new(folk.Build, OtherLooks.Of(look, Dress));
            }
        return all;
    }

    /// <summary>The name of a suit in a folk's cut, if that folk has one of its own or it is anybody's.</summary>
    static string? CutFor(string id, Folk folk, string name, Suit suit) =>
        suit.For != "" ? suit.For == id ? name : null
        : id == "plain" ? name
        : folk.Wearers.Length > 0 ? $"{name}_{id}" : null;

    /// <summary>Who does not wear a suit as everybody else does, and the model that it has for them.</summary>
    internal static IEnumerable<(string wearer, string model)> Cuts(IReadOnlyDictionary<string, Folk> folks, string model) =>
        model.Split(',') is ["armour", var name] && Suit.all.TryGetValue(name, out var suit) && suit.For == ""
            ? folks.SelectMany(folk => folk.Value.Wearers.Select(wearer => (wearer, $"{model}_{folk.Key}"))) : [];
}
