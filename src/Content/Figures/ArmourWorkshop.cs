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

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        bundle.isSqueezed = true;
        base.Make(bundle, content);
    }

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } = HatsAndBodies();

    static readonly Dictionary<string, Folk> folks = new()
    {
        [""] = Folk.Plain, ["_vandmark"] = Folk.Vandmark, ["_witchhunters"] = Folk.Witchhunters,
        ["_undead"] = Folk.Household, ["_bones"] = Folk.Bones,
        ["_dwarf"] = Folk.Dwarfs, ["_small"] = Folk.Small, ["_large"] = Folk.Large,
    };

    static readonly Dictionary<string, Folk> grivnak = new() { [""] = Folk.Grivnak };

    /// <summary>Factions, and kinds of warrior, that wear a suit in a cut of their own.</summary>
    static readonly (string wearer, string cut)[] wearers =
    [
        ("usher", "_bones"), ("gamekeeper", "_bones"), ("hallguard", "_bones"),
        ("dwarf_locksmith", "_dwarf"), ("halfling_cook", "_small"), ("ogre_porter", "_large"),
        ("vandmark", "_vandmark"), ("witchhunters", "_witchhunters"), ("undead", "_undead"), ("dwarfs", "_dwarf"),
    ];

    /// <summary>Who does not wear a suit as everybody else does, and the model that it has for them.</summary>
    internal static IEnumerable<(string wearer, string model)> Cuts(string model) =>
        model.Split(',') is ["armour", var name] && Suit.all.ContainsKey(name) && !IsGrivnak(name)
            ? wearers.Select(one => (one.wearer, model + one.cut)) : [];

    static bool IsGrivnak(string suit) => suit.StartsWith("grivnak", StringComparison.Ordinal);

    static Dictionary<string, CarvedModel> HatsAndBodies()
    {
        var metal = Hats.Models.Where(hat => helmets.Contains(hat.Key)).ToList();
        var all = ForEverybody([.. Hats.Models, .. OtherLooks.Of("gilded", metal), .. OtherLooks.Of("black", metal)]);
        foreach (var (name, suit) in Suit.all.Where(suit => suit.Value.IsArmour))
            foreach (var (cut, folk) in IsGrivnak(name) ? grivnak : folks)
            {
                void Dress(Figurine it) => folk.Wear(it, suit);
                all[name + cut] = new(folk.Build, Dress);
                if (looks.TryGetValue(name, out string? look)) all[$"{name}{cut}_{look}"] = new(folk.Build, OtherLooks.Of(look, Dress));
            }
        return all;
    }
}
