namespace Korvessa;

[Kind("warband")]
sealed class WarbandCommand : DataCommand
{
    [Option("--faction undead", "whose people they are")]
    public string faction = "vandmark";

    [Option("--seed 3", "its number, which always gives the same people")]
    public int seed = 1;

    [Option("--size 8", "how many they are", least: 1, most: WarbandData.MaxWarriors)]
    public int size = WarbandData.MaxWarriors;

    [Option("--power 300", "how strong they are, as near as can be", least: 0)]
    public int power = 0;

    public override string Help => "founds a warband and shows its people";

    protected override int Run(World world)
    {
        string[] factions = [.. WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType)];
        var founding = new Founding(Options.OneOf(factions, faction, "faction"), seed) { size = size, power = power };
        Finish(world, founding.Run());
        var warband = founding.Warband!;
        Console.WriteLine($"{warband.name} ({faction}), power {warband.GetTotalPowerLevel()}, rating {warband.GetRating()}, {warband.gold} gold");
        foreach (var warrior in warband.characters) Console.WriteLine(Describe(warrior, warband, founding.PriceOf(warrior)));
        return 0;
    }

    static string Describe(CharacterData warrior, WarbandData warband, int price)
    {
        string kind = warband.GetTemplate()!.GetWarriorTemplate(warrior.ActiveTemplate)!.GetLabel();
        var arms = warrior.items.All().Where(place => !place.IsEmpty).Select(place => Localisation.GetString("t.item.name." + place.item));
        string asked = warrior.leader ? "leads" : $"{price} gold";
        return FormattableString.Invariant($"  {warrior.GetName(),-20} {kind,-18} power {warrior.GetPowerLevel(),5:0.0}  {asked,9}  {string.Join(", ", arms)}");
    }
}
