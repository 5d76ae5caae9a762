namespace Korvessa.Tests;

/// <summary>Somebody drinks, and the page goes on with whatever has come of it.</summary>
public class RiteTests
{
    [TestCase("firstcup", "darkgift", ExpectedResult = "equip, cupbearer, told")]
    [TestCase("firstcup", "nothing", ExpectedResult = "equip, cupbearer")]
    [TestCase("firstcup", "death", ExpectedResult = "equip, cupbearer, dead")]
    [TestCase("firstcup", "death", true, ExpectedResult = "equip, cupbearer, told")] // a blessing is stronger, and he gets up
    [TestCase("firstcup", "darksoul", ExpectedResult = "warband, nobody, dead")]
    [TestCase("lastcup", "possessed", ExpectedResult = "equip, possessed_prem, told")]
    public string ThePageGoesOn(string cup, string outcome, bool isBlessed = false)
    {
        using var world = new World { bundles = BundleSource.Shipped(), storage = new MemoryStorage() };
        GameInterface.Prepare(world);
        DataWorld.Finish(world, GameController.Instance.Init());
        GameController.Instance.LoadPlayerData();
        GameController.GetPlayerData()!.activeSlot = 0;
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "possessed", seed: 1, size: 3);
        var bearer = warband.GetTemplate()!.GenerateCharacter("cupbearer", new GameRandom(1))!;
        warband.AddCharacter(bearer);
        if (cup == "lastcup") bearer.skills.AddRange(["firstcup", "secondcup"]);
        (bearer.points, MenuSystem.SelectedCharacter) = (1, bearer);
        foreach (string page in new[] { "warband", "equip" }) world.Show(page);
        world.Find<EquipPage>()!.Subject = SkillTreeType.Possession;
        world.Press("skills");
        world.Press("t.skills.name." + cup);
        GameController.GetRNG().Seed = SeedFor(Skills.FindSkill(cup, bearer.TreeTypes)!, outcome);
        if (isBlessed) BlessingsApi.GetBlessings()[Blessing.DeathBlessing] = 60;
        world.Press("Attempt");
        Assert.That(() => world.Press("t.button.back"), Throws.InvalidOperationException, "nobody leaves before it is over");
        world.Run(seconds: 12);

        bool isTold = world.Offers("t.button.close");
        if (isTold) world.Press("t.button.close");
        world.Run(seconds: 2);
        var figure = world.FindAll<Avatar>().FirstOrDefault(place => place.Shows(bearer))?.GetAnim();
        Assert.That(figure == null || figure.Need<Animator>().Current!.Loops, "the figure still lies there");
        string now = $"{MenuSystem.GetActiveMenuScreenName()}, {(warband.characters.Contains(bearer) ? bearer.ActiveTemplate : "nobody")}";
        return now + (bearer.dead ? ", dead" : "") + (isTold ? ", told" : "");
    }

    static int SeedFor(SkillData rite, string outcome)
    {
        var table = rite.unlocks.Select(end => new ChanceEntry(end.value, end.data)).ToArray();
        return Enumerable.Range(1, 1000).First(seed => (string)new GameRandom(seed).ChanceFromTable(table, 0) == outcome);
    }
}
