namespace Korvessa.Tests.Pages;

/// <summary>What a battle has brought, to be looked at after a change: a death, a new level, a wound.</summary>
[NonParallelizable]
public class ResultPictures : PagePictures
{
    protected override string FileOf(string name) => $"results {Localisation.CurrentLang} {world.Part<Display>().Size.X} {name}.png";

    [TestCase("en")]
    [TestCase("ru")]
    public void EveryPage(string lang) => In(() =>
    {
        Found("vandmark", power: 0);
        GameController.GetPlayerData()!.activeSlot = 0; // the page saves what the battle has brought
        lang = Languages.Or(lang);
        Localisation.SetLanguage(lang);
        world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 5); // what is told of a battle is written at its end
        int[] fighters = [.. Warband.characters.Select(warrior => warrior.id)];
        Warband.battleResults =
        [
            new() { character = fighters[0], startingXP = 4, xp = 9, gold = 35, items = ["human_sword_1", "human_healing_herb"], xpAwards = [Award("kills", 5), Award("underdog", 4)] },
            new() { character = fighters[1], startingXP = 3, xp = 1, missBattles = 2, injuries = [Localisation.GetString("t.injury.name.1")] },
            new() { character = fighters[2], dead = true },
            new() { character = fighters[3], xp = 1 }, new() { character = fighters[4] },
        ];
        Open("results");
        Look("a death");
        world.Press("t.results.next");
        window.Pass(world, frames: 20);
        world.Press(Localisation.GetString("t.results.dialog.leave"));
        window.Until(world, () => world.Find<RollCall>()?.Called?.GetAnim()?.Host.Get<Animator>()?.Current?.name == "triumph");
        window.Pass(world, frames: 14);
        Keep("a gesture");
        Look("a level");
        world.Press("t.results.next");
        Look("a wound");
    });

    static string Award(string why, int xp) => Localisation.GetString("t.results.xp." + why, ("xp", xp), ("kills", 3));

    void Look(string name)
    {
        world.Run(seconds: 6);
        window.Pass(world, frames: 6);
        Keep(name);
    }
}
