namespace Korvessa.Tests;

/// <summary>From page to page of the menus, each wholly there before anything is done on it.</summary>
static class PageWalk
{
    internal static void Show(this World world, string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        world.Arrive(page);
    }

    internal static void Arrive(this World world, string page)
    {
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true }, seconds: 90), $"{page} never came");
        world.Run(seconds: 1);
    }
}
