namespace Korvessa;

[Kind("warband")]
sealed class WarbandCommand : DataCommand
{
    public override string Help => "founds a warband: --faction undead --seed 3 --size 8, or --power 300 to come close to that";

    protected override int Run(string[] args, World world)
    {
        string faction = Option(args, "faction") ?? "vandmark";
        var founding = new Founding(faction, Number(args, "seed", 1))
        {
            size = Number(args, "size", WarbandData.MaxWarriors, least: 1, most: WarbandData.MaxWarriors),
            power = Number(args, "power", 0, least: 0),
        };
        Finish(world, founding.Run());
        if (founding.Warband is not { } warband)
            throw new CommandException($"\"{faction}\" is none of {string.Join(", ", WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType))}");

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
