using System.Text.Json.Nodes;

namespace Korvessa.Tests;

/// <summary>Whoever comes honestly by all that he is and has passes the gate as he is, or two games would see different people.</summary>
public class CityGateTests
{
    static readonly MentalState[] minds = [MentalState.Stupid, MentalState.Frenzy, MentalState.FearImmune, MentalState.Fear];

    [TestCase("vandmark"), TestCase("carrowfell"), TestCase("saltreach"), TestCase("grivnak"), TestCase("undead"), TestCase("witchhunters")]
    [TestCase("sisters"), TestCase("possessed"), TestCase("dwarfs"), TestCase("strigoi"), TestCase("orcs")]
    public void NobodyWhomTheGameHasMadeIsChanged(string faction)
    {
        using var world = DataWorld.Make();
        for (int seed = 1; seed <= 3; seed++)
        {
            var warband = GameController.Instance.activeWarband = Veterans(world, faction, seed);
            var seen = CityGate.LetIn(Json.Read<WarbandApiData>(Json.Write(warband.CopyToApiData())));
            Assert.That(seen.characters.Select(Told), Is.EqualTo(warband.characters.Where(warrior => !warrior.dead).Select(Told)));
            Assert.That((seen.customIcon, string.Join(' ', seen.blessings)), Is.EqualTo((warband.customIcon, "company thickfog")));
            Assert.That(Json.Write(CityGate.LetIn(seen.CopyToApiData()).CopyToApiData()), Is.EqualTo(Json.Write(seen.CopyToApiData())), "the second gate has nothing to do");
        }
    }

    /// <summary>All but what only its owner reads.</summary>
    static string Told(CharacterData warrior)
    {
        var record = JsonNode.Parse(Json.Write(warrior))!.AsObject();
        foreach (string own in (string[])["slot", "points"]) record.Remove(own);
        return record.ToJsonString();
    }

    /// <summary>They have learnt, let things in, been wounded, lost their leader and called him back, and have their pouches full.</summary>
    static WarbandData Veterans(World world, string faction, int seed)
    {
        var pets = Equipment.GetItemManifest()!.entries.Where(entry => entry.slot == ItemSlot.Pet).Select(entry => entry.name).ToHashSet();
        var founding = new Founding(faction, seed) { power = 400 * seed, beasts = pets };
        DataWorld.Finish(world, founding.Run());
        var (warband, random) = (founding.Warband!, new GameRandom(seed));
        foreach (var warrior in warband.characters.Where(warrior => warrior.ActiveTemplate == "cupbearer").ToList())
            new Possession(warband, warrior, Skills.GetSkillTree(SkillTreeType.Possession, warrior.TreeTypes)!, random) { forcedPossessionResult = PossessionResult.Success }
                .Perform(new SkillData(), isSaved: true);

        var leader = warband.GetLeader()!;
        leader.dead = true;
        if (warband.GetTemplate()!.canPromote) InjuryResolver.PromoteCharacter(InjuryResolver.GetNextLeader(warband));
        leader.Heal();
        warband.characters[^1].dead = true;
        DataWorld.Finish(world, warband.RefreshCharacterAttributes());

        foreach (var (number, warrior) in warband.characters.Index())
        {
            warrior.AddToMentalHistory(minds[number % minds.Length]);
            warrior.stats.AddHistory(Characteristic.Initiative, StatHistoryType.Injury, -15, "6i");
            warrior.injury = number % 3;
            var potions = Equipment.GetItemManifest()!.entries.Where(entry => entry.slot == ItemSlot.Pouch && warrior.CanEquip(entry, out _));
            foreach (var (pouch, potion) in potions.Take(EquipmentData.POUCH_COUNT).Index()) warrior.items.SetPouchItem(pouch, potion.name);
        }
        (warband.blessings, warband.customIcon) = (["company", "thickfog"], "boot");
        return warband;
    }
}
