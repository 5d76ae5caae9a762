/*
 * Times the pages of the camp by pressing and drawing as a player would, and prints each figure
 * with its limit in brackets, which nothing enforces. Run opens the World and the window, and
 * Found must come first, because the later steps read the active warband and its stock. Show, Open
 * and Until drive the pages frame by frame through Frame, BestOf condenses repeated measurements,
 * and Cost compares a page shown with the same page hidden.
 */
using System.Diagnostics;
using Korvessa.Engine.Desktop;

namespace Korvessa.Benchmarks;

/// <summary>
/// How long a player with 8 warriors and 300 things waits on the pages of the camp, in a real window at 1280x720. Each
/// figure is the best median of three runs; behind it stands what it may be.
/// </summary>
[Kind("camp")]
sealed class CampBenchmark : Benchmark
{
    const int Runs = 3, Tries = 3, Things = 300, Rounds = 20;

    static readonly string[] pages = ["warband", "equip", "shop", "hire", "iap_store"];

    World world = null!;
    Window window = null!;

    static WarbandData Warband => GameController.ActiveWarband;

    public override void Run()
    {
        using (world = new World { bundles = BundleSource.Shipped() })
        {
            GameInterface.Prepare(world);
            using (window = Window.Open("Korvessa"))
            {
                Found();
                Openings();
                Choices();
                Lists();
                Memory();
            }
        }
    }

    void Found()
    {
        var game = GameController.Instance;
        var starting = game.Start(game.Init());
        world.RunUntil(() => starting.IsDone);
        world.Part<Display>().frameLimit = 1000;
        var founding = new Founding("vandmark", seed: 4) { size = 8 };
        Finish(world, founding.Run());
        game.activeWarband = founding.Warband;
        game.LoadPlayerData();
        GameController.GetPlayerData()!.showHints = false;
        ShopRoll.Restock(Warband, GameController.GetRNG(), includeAll: true);
        Stock(Things);
    }

    /// <summary>What the dealer hasn't fills the stash.</summary>
    static void Stock(int things)
    {
        // For 300 things the dealer keeps at most 150 offers and the stash supplies the rest.
        // Offers cut here don't come back: Stock(300) after Stock(30) leaves at most 15 of them
        // and fills up from the stash.
        if (Warband.ShopContents.Count > things / 2) Warband.ShopContents.RemoveRange(things / 2, Warband.ShopContents.Count - things / 2);
        Warband.stash.Clear();
        Warband.themeStash.Clear();
        // Goes through the whole manifest in one look before the next, so other looks appear when
        // the first can't reach the number. If all three can't, the list stays shorter.
        foreach (string look in new[] { SlotData.NoTheme, "gilded", "black" })
            foreach (var entry in Equipment.GetItemManifest()!.entries)
                if (Ware.All(Warband).Count < things) Warband.AddItem(entry.name, look);
    }

    void Openings()
    {
        foreach (string page in pages)
        {
            var (there, standing) = BestOf(() => Open(page));
            string people = page is "warband" or "equip" ? $"; all {Warband.characters.Count} stand there {standing:0} later (400)" : "";
            Tell($"{page}: its first frame after {there:0} ms over another place (600){people}");
        }
        // The first of these nine calls leaves the last of the pages above, the others find equip
        // open already; the median keeps that one call from deciding a run.
        Tell($"equip: {BestOf(() => (Show("equip"), 0)).Item1:0} ms over the same place (200)");
    }

    (double there, double standing) Open(string page)
    {
        // Leaves for another page first, outside the measured time, so that the page is never
        // opened over itself.
        Show(page == "warband" ? "shop" : "warband");
        double there = Show(page);
        long start = Stopwatch.GetTimestamp();
        // A missing lineup or place counts as not loaded yet. For the other pages nothing is
        // awaited, and the second time is next to nothing.
        if (page is "warband" or "equip") Until(() => Warband.characters.TrueForAll(warrior => world.Find<Lineup>()?.PlaceOf(warrior)?.loaded == true));
        return (there, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    /// <returns>The time from the press to the page's first frame.</returns>
    double Show(string page)
    {
        long start = Stopwatch.GetTimestamp();
        var before = world.Find<Page>();
        MenuSystem.LoadMenuScreen(page, record: false);
        // The old page may still be there and ready, so without the comparison with it the wait
        // could end before the new one exists.
        Until(() => world.Find<Page>() is { IsReady: true } now && now != before && !LevelManager.loading);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>From a press on another weapon to the values, and to the figure that carries it.</summary>
    void Choices()
    {
        MenuSystem.SelectedCharacter = Warband.characters[0];
        Show("equip");
        world.Press("t.item.name." + Warband.characters[0].items.GetSlotItem(ItemSlot.RightHand));
        var figure = world.FindAll<Avatar>().First(avatar => avatar.Shows(Warband.characters[0]));
        Until(() => figure.loaded);
        // Made a list at once, because the presses below change what is worn. Two weapons must be
        // found, or the index below fails.
        var others = Ware.All(Warband, ItemSlot.RightHand).Where(ware => ware.Owned > 0 && new Outfit(Warband, Warband.characters[0]).WhyNot(ware.Definition!) == EquipReason.None).Take(2).ToList();
        int number = 0;
        var (frames, milliseconds) = BestOf(() =>
        {
            var shown = figure.GetData();
            // Takes turns between the two, so a press asks for another weapon than the last one
            // did; otherwise the wait for new data might not end.
            world.Press(others[number++ % 2].FullName);
            long start = Stopwatch.GetTimestamp();
            // Until tests before it draws, so values that change during the press give 0, and the
            // 1 stands for the frame that shows them.
            int frames = 1 + Until(() => figure.GetData() != shown);
            Until(() => figure.loaded);
            return (frames, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        });
        Tell($"another weapon: the values after {frames:0} frames (2), the figure after {milliseconds:0} ms (50)");
    }

    void Lists()
    {
        foreach (string name in pages)
        {
            Show(name);
            var cost = Cost(turnsWheel: false);
            Tell($"{name}: {cost.X:0.0} ms a frame more than its place (2), {cost.Y:0.0} of all processors");
        }
        foreach (int things in new[] { Things, Things / 10 })
        {
            Stock(things);
            Show("shop");
            world.Part<Input>().ReportMouse(new(400, 400));
            var cost = Cost(turnsWheel: true);
            Tell($"shop: {cost.X:0.0} ms while a list of {things} scrolls (12), {cost.Y:0.0} of all processors");
        }
        // Memory below is measured with the long list again.
        Stock(Things);
    }

    /// <returns>What a frame takes more, and what that is of all processors, which holds on a busy computer too.</returns>
    Vector2 Cost(bool turnsWheel)
    {
        var page = world.Find<Page>()!;
        for (int i = 0; i < 60; i++) Frame();
        var least = new Vector2(float.PositiveInfinity);
        for (int run = 0; run < Runs; run++)
        {
            var bare = PageBenchmark.Measure(world, window, page, isShown: false, _ => { });
            // The bare place is measured anew in each run, right before the page, so a computer
            // that slows down burdens both. With 4 ms bare and 6 ms shown the page costs 2. Min
            // works on X and Y apart, so they may come from different runs.
            least = Vector2.Min(least, PageBenchmark.Measure(world, window, page, isShown: true, TurnWheel) - bare);
        }
        return least;

        void TurnWheel(int frame)
        {
            // Forty frames one way and forty back, so the list keeps moving instead of resting at
            // its end.
            if (turnsWheel) world.Part<Input>().ReportWheel(new(0, frame % 80 < 40 ? -1 : 1));
        }
    }

    void Memory()
    {
        long second = 0;
        for (int round = 1; round <= Rounds; round++)
        {
            foreach (string page in pages) Open(page);
            // What the first two rounds load and keep is left out; 18 more rounds make the
            // difference.
            if (round == 2) second = GC.GetTotalMemory(forceFullCollection: true);
        }
        Tell($"{Rounds} rounds through all pages leave {(GC.GetTotalMemory(forceFullCollection: true) - second) / 1e6:0.0} MB more in use than the second (10)");
    }

    /// <summary>The smallest of three medians.</summary>
    static (double, double) BestOf(Func<(double first, double second)> measure)
    {
        // Tries of 5, 9 and 6 ms give the median 6, and the lowest of three such medians is
        // returned. The two figures are ranked apart and may stem from different tries. Without
        // ToList the lazy queries would measure again each time they are read.
        var medians = Enumerable.Range(0, Runs).Select(_ =>
        {
            var tries = Enumerable.Range(0, Tries).Select(_ => measure()).ToList();
            return (first: tries.Select(one => one.first).Order().ElementAt(Tries / 2), second: tries.Select(one => one.second).Order().ElementAt(Tries / 2));
        }).ToList();
        return (medians.Min(one => one.first), medians.Min(one => one.second));
    }

    /// <returns>How many frames it took.</returns>
    int Until(Func<bool> condition)
    {
        int frames = 0;
        // The condition is tested first, so one that holds already costs no frame. It must be one
        // that drawing brings about, as nothing else ends the loop.
        for (; !condition(); frames++) Frame();
        return frames;
    }

    double lastFrame = 1 / 60.0;

    /// <summary>The clock goes on by what the last frame took, as in the game.</summary>
    void Frame()
    {
        long start = Stopwatch.GetTimestamp();
        window.Frame(world, lastFrame);
        // Capped, so that after a frame of 250 ms the clock goes on by 0.1 s.
        lastFrame = Math.Min(0.1, Stopwatch.GetElapsedTime(start).TotalSeconds);
    }

    static void Tell(FormattableString line) => Console.WriteLine("  " + FormattableString.Invariant(line));
}
