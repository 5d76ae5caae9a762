namespace Korvessa.Content;

/// <summary>
/// Hats, and bodies dressed in each suit of armour: "padded" as anybody wears it, "padded_vandmark" with the habits
/// of that folk.
/// </summary>
sealed class ArmourWorkshop : CarvedBundle
{
    public override string Bundle => "armour";

    protected override IReadOnlyDictionary<string, CarvedModel> Models { get; } = HatsAndBodies();

    static readonly Dictionary<string, Folk> folks = new()
    {
        [""] = Folk.Plain, ["_vandmark"] = Folk.Vandmark, ["_witchhunters"] = Folk.Witchhunters,
        ["_undead"] = Folk.Household, ["_bones"] = Folk.Bones,
        ["_dwarf"] = Folk.Dwarfs, ["_small"] = Folk.Small, ["_large"] = Folk.Large,
    };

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
        var all = ForEverybody(Hats.Models);
        foreach (var (name, suit) in Suit.all.Where(suit => suit.Value.IsArmour))
            if (IsGrivnak(name)) all[name] = Dressed(Folk.Grivnak, suit);
            else foreach (var (cut, folk) in folks) all[name + cut] = Dressed(folk, suit);
        return all;
    }

    static CarvedModel Dressed(Folk folk, Suit suit) => new(folk.Build, it => folk.Wear(it, suit));
}
