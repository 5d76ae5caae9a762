namespace Korvessa.Tests.Campaign;

/// <summary>The figure beside the page that tells what a battle has done to somebody.</summary>
public class ResultsPageTests
{
    /// <summary>Whoever plays by keys and wants to go back doesn't turn the page of somebody whom he has not read about.</summary>
    [Test]
    public void TheKeyThatGoesBackNeverLeadsOn()
    {
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        GameInterface.Prepare(world);
        DataWorld.Finish(world, GameController.Instance.Init());
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var warrior = GameController.ActiveWarband.characters[0];
        GameController.ActiveWarband.battleResults = [new() { character = warrior.id, missBattles = 2, injuries = ["a knee"] }];
        world.Show("results");
        Assert.That(SaveData.LoadWarbandData(0)!.battleResults, Has.Count.EqualTo(1), "closed now, the game would lose them");
        world.Run(seconds: 1);
        var input = world.Part<Input>();
        for (int i = 0; i < 2; i++)
        {
            input.ReportKey(Key.Escape, isDown: true);
            world.Run(seconds: 0.1);
            input.ReportKey(Key.Escape, isDown: false);
            world.Run(seconds: 1);
        }
        Assert.That((world.Shows(warrior.GetName()), world.Shows("t.menu.key.back")), Is.EqualTo((true, false)));
    }

    sealed class Film : IAdvertising
    {
        public bool IsReady => true;
        public void Show(Action<bool> ended) => ended(true);
    }

    /// <summary>The desktop has none, so nobody is offered it there.</summary>
    [TestCase("results", 0, false, true, ExpectedResult = true)]
    [TestCase("results", 0, true, true, ExpectedResult = false)]
    [TestCase("equip", 0, false, true, ExpectedResult = true)]
    [TestCase("equip", 1, false, true, ExpectedResult = false)]
    [TestCase("equip", 0, true, true, ExpectedResult = false)]
    [TestCase("equip", 0, false, false, ExpectedResult = false)]
    public bool AFilmHealsTheInjuredOnceNoFateIsLeft(string page, int fate, bool isDead, bool hasFilm)
    {
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        GameInterface.Prepare(world);
        DataWorld.Finish(world, GameController.Instance.Init());
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        if (hasFilm) Advertising.Use(new Film());
        PlayerData.fateToDisplay = fate;
        var warrior = GameController.ActiveWarband.characters[0];
        (warrior.dead, warrior.injury) = (isDead, 2);
        if (page == "results") GameController.ActiveWarband.battleResults = [new() { character = warrior.id, dead = isDead, missBattles = 2 }];
        world.Show(page);
        world.Run(seconds: 3);
        if (page == "equip") world.Press("injured");
        if (!world.Shows("t.button.healad")) return false;
        world.Press("t.button.healad");
        world.Run(seconds: 1);
        Assert.That((warrior.injury, world.Shows("t.button.healad")), Is.EqualTo((0, false)));
        return true;
    }

    [TestCase(true, "t.button.resurrect")]
    [TestCase(false, "t.button.heal")]
    public void WhomFateHealsGetsUp(bool isDead, string heal)
    {
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        GameInterface.Prepare(world);
        DataWorld.Finish(world, GameController.Instance.Init());
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var warrior = GameController.ActiveWarband.characters[0];
        GameController.ActiveWarband.battleResults = [new() { character = warrior.id, dead = isDead, missBattles = isDead ? 0 : 2, injuries = isDead ? [] : ["a knee"] }];
        PlayerData.fateToDisplay = 7;
        Api.Instance.server = request => request.Answer("""{"total_fate_points":4}""");
        world.Show("results");
        world.Run(seconds: 3);
        Assert.That(Stands(), Is.False);
        world.Press(Localisation.GetString(heal).Split("__")[0].Trim());
        world.Run(seconds: 3);
        Assert.That(Stands());

        bool Stands() => world.FindAll<Avatar>().Single(place => place.Shows(warrior)).GetAnim()!.Need<Animator>().Current!.Loops;
    }
}
