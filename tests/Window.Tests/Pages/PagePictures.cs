using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests.Pages;

/// <summary>Walks through pages in a window of any shape, presses what can be read there, and keeps pictures.</summary>
public abstract class PagePictures
{
    protected World world = null!;
    protected Window window = null!;

    protected static WarbandData Warband => GameController.ActiveWarband;

    /// <summary>Where the picture of this moment belongs, below all others.</summary>
    protected abstract string FileOf(string name);

    /// <summary>In a window as large as the screen, so that KORVESSA_SCREEN decides.</summary>
    protected void In(Action walk) => In(0, 0, walk);

    protected void In(int width, int height, Action walk)
    {
        using (world = new World { bundles = BundleSource.Shipped() })
        {
            GameInterface.Prepare(world);
            using (window = Window.Open("Korvessa"))
            {
                Raylib.SetWindowSize(width > 0 ? width : Raylib.GetMonitorWidth(0), height > 0 ? height : Raylib.GetMonitorHeight(0));
                window.Pass(world, frames: 2);
                Finish(GameController.Instance.Init());
                GameController.Instance.LoadPlayerData();
                walk();
            }
        }
    }

    protected void Finish(IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Assert.That(world.RunUntil(() => running.IsDone, seconds: 60), "it never ended");
    }

    /// <summary>Some people who have fought for a while, with a little gold and quellite.</summary>
    protected void Found(string faction, int power)
    {
        var founding = new Founding(faction, seed: 4) { size = 8, power = power };
        Finish(founding.Run());
        GameController.Instance.activeWarband = founding.Warband;
        (Warband.gold, Warband.shards, Warband.canSellShards) = (240, 5, true);
        ShopRoll.Restock(Warband, GameController.GetRNG());
    }

    protected void Show(string page)
    {
        Open(page);
        Keep(page);
    }

    protected void Open(string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
        window.Pass(world, frames: 30);
    }

    protected void Press(string text)
    {
        world.Press(text);
        window.Pass(world, frames: 20);
    }

    protected void Keep(string name)
    {
        window.Keep(world, FileOf(name));
        Assert.That(world.UnreadableTexts(world.Part<Display>().Size), Is.Empty, name);
    }
}
