using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>What a player sees of a faction between its battles: how it is founded, its camp, guide, tavern, shop, and each page of its skills.</summary>
[NonParallelizable]
public class FactionPictures
{
    World world = null!;
    Window window = null!;
    string faction = "";

    static WarbandData Warband => GameController.ActiveWarband;

    [TestCase("dwarfs")]
    [TestCase("orcs")]
    [TestCase("strigoi")]
    [TestCase("sisters")]
    [TestCase("possessed")]
    public void BetweenTheBattles(string who)
    {
        faction = who;
        using (world = new World { bundles = BundleSource.Shipped() })
        {
            GameInterface.Prepare(world);
            using (window = Window.Open("Korvessa"))
            {
                Raylib.SetWindowSize(1024, 576);
                window.Pass(world, frames: 2);
                Finish(GameController.Instance.Init());
                GameController.Instance.LoadPlayerData();
                Found();
                Camp();
                foreach (string page in new[] { "hire", "shop" }) Show(page);
                Skills();
                Assert.That(world.log.Errors, Is.Empty);
            }
        }
    }

    void Found()
    {
        Open("faction");
        Press($"t.warband.label.{faction}");
        Keep("founding");
        var founding = new Founding(faction, seed: 4) { size = 8, power = 300 };
        Finish(founding.Run());
        GameController.Instance.activeWarband = founding.Warband;
        (Warband.gold, Warband.shards, Warband.canSellShards) = (240, 5, true);
        GameController.RandomiseShopContents(Warband, false);
    }

    void Camp()
    {
        Open("warband");
        Keep("guide");
        window.Until(world, () => world.Find<TutorialText>() is { CanContinue: true });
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

    void Finish(IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Assert.That(world.RunUntil(() => running.IsDone, seconds: 60), "it never ended");
    }

    void Show(string page)
    {
        Open(page);
        Keep(page);
    }

    void Open(string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
        window.Pass(world, frames: 30);
    }

    void Press(string text)
    {
        world.Press(text);
        window.Pass(world, frames: 20);
    }

    void Keep(string name)
    {
        window.Keep(world, $"factions/{faction} {name}.png");
        Assert.That(world.CutTexts(world.Part<Display>().Size), Is.Empty, name);
    }
}
