namespace Korvessa.Tests.Pages;

/// <summary>What a player sees of a faction between its battles: how it is founded, its camp, guide, tavern, shop, and each page of its skills.</summary>
[NonParallelizable]
public class FactionPictures : PagePictures
{
    string faction = "";

    protected override string FileOf(string name) => $"factions/{faction} {name}.png";

    [TestCase("dwarfs")]
    [TestCase("orcs")]
    [TestCase("strigoi")]
    [TestCase("sisters")]
    [TestCase("possessed")]
    public void BetweenTheBattles(string who)
    {
        faction = who;
        In(940, 530, () =>
        {
            Open("faction");
            Press($"t.warband.label.{faction}");
            Keep("founding");
            Found(faction, power: 300);
            Camp();
            foreach (string page in new[] { "hire", "shop" }) Show(page);
            Skills();
            Assert.That(world.log.Errors, Is.Empty);
        });
    }

    void Camp()
    {
        Open("warband");
        Keep("guide");
        window.Until(world, () => world.Find<TutorialText>() is { Startles: false });
        Press("t.button.continue");
        Press("t.button.cancel");
        Keep("camp");
    }

    /// <summary>Of one warrior of each kind that has pages of its own.</summary>
    void Skills()
    {
        foreach (var warrior in Warband.characters.DistinctBy(warrior => string.Join(' ', warrior.TreeTypes.Select(tree => tree.prefix))).ToList())
        {
            warrior.points = 3;
            MenuSystem.SelectedCharacter = warrior;
            Open("equip");
            Keep(warrior.template);
            foreach (var tree in warrior.TreeTypes)
            {
                Press("armour");
                world.Find<EquipPage>()!.Subject = tree.type;
                Press("skills");
                Keep($"{warrior.template} {tree.type}");
            }
        }
    }
}
