namespace Korvessa.Content;

/// <summary>
/// Heads under their own names, and cuts of hair that fit all of them. A warrior's hair is a number: 0 is none, 1 is "hair_1".
/// </summary>
sealed class HeadWorkshop : Workshop
{
    public override string Bundle => "heads";

    public override IEnumerable<string> Sources => [FigureWorkshop.PosesFile];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var bench = new CarvingBench(FigureWorkshop.Clips(content));
        var all = People.heads.Concat(People.hair).ToDictionary();
        FigureWorkshop.AddAll(bundle, all.Keys, name => bench.Carve(name, Builds.Human, all[name]));
    }
}

/// <summary>
/// Hats, and bodies dressed in each suit of armour: "padded" as anybody wears it, "padded_vandmark" with the habits
/// of that folk.
/// </summary>
sealed class ArmourWorkshop : Workshop
{
    public override string Bundle => "armour";

    public override IEnumerable<string> Sources => [FigureWorkshop.PosesFile];

    static readonly Dictionary<string, Folk> folks = new()
    {
        [""] = Folk.Plain, ["_vandmark"] = Folk.Vandmark, ["_witchhunters"] = Folk.Witchhunters, ["_undead"] = Folk.Household, ["_bones"] = Folk.Bones,
        ["_dwarf"] = Folk.Dwarfs, ["_small"] = Folk.Small, ["_large"] = Folk.Large,
    };

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var bench = new CarvingBench(FigureWorkshop.Clips(content));
        var all = Hats.all.ToDictionary(hat => hat.Key, hat => (Builds.Human, hat.Value));
        foreach (var (name, suit) in Suit.all.Where(suit => suit.Value.IsArmour))
            if (name.StartsWith("grivnak", StringComparison.Ordinal)) all[name] = (Folk.Grivnak.Build, it => Folk.Grivnak.Wear(it, suit));
            else foreach (var (end, folk) in folks) all[name + end] = (folk.Build, it => folk.Wear(it, suit));
        FigureWorkshop.AddAll(bundle, all.Keys, name => bench.Carve(name, all[name].Item1, all[name].Item2));
    }
}
