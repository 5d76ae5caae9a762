namespace Korvessa.Tests;

/// <summary>Several players, addresses or windows on one computer.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class SharedComputerTests
{
    const string Ann = "ann@korvessa.example", Bob = "bob@korvessa.example";

    readonly Computer hall = new();
    TestServer server = null!;

    [SetUp]
    public void Open() => server = TestServer.Start().GetAwaiter().GetResult();

    [TearDown]
    public void Close() => server.DisposeAsync().AsTask().GetAwaiter().GetResult();

    /// <summary>Founds a warband and plays it until the server has all of it.</summary>
    void Found(string player)
    {
        using var game = new TestGame(server, hall);
        game.SignIn(player, "t.login.create");
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        Play(game, gold: 7777);
        game.Until(() => GameController.ActiveWarband.IsSent);
    }

    static void Play(TestGame game, int gold)
    {
        GameController.ActiveWarband.gold = gold;
        GameController.Instance.Save(false);
        game.world.Run(seconds: 2);
    }

    static void Take(TestGame game, WaitingWarband warband)
    {
        Words? trouble = "still on its way";
        warband.Take(0, told => trouble = told);
        game.Until(() => trouble == null);
    }

    /// <returns>Whose warbands the server has, and their gold.</returns>
    string Known() => string.Join(", ", server.Get<Store>().Read(data => data.All(
        $"SELECT address, own FROM warband_texts JOIN warbands ON warband = warbands.id JOIN accounts ON accounts.id = account ORDER BY warbands.id",
        row => $"{row.GetString(0).Split('@')[0]} {Json.Read<WarbandApiData>(Packed.Unpack(row.GetFieldValue<byte[]>(1))).gold}")));

    /// <summary>He had mistyped the first, say. What he takes is his own from then on, and whoever has the other address misses nothing.</summary>
    [Test]
    public void UnderASecondAddressAPlayerFindsWhatHePlayedUnderTheFirst()
    {
        Found(Ann);
        using (var game = new TestGame(server, hall))
        {
            Client.SignOut();
            game.SignIn(Bob, "t.login.create");
            Assert.That((SaveData.WarbandDataExists(0), GameController.MayLoad), Is.EqualTo((false, true)));
            Take(game, game.Waiting().Single());
            game.Until(() => Known() == "ann 7777, bob 7777");
            Assert.That(game.Waiting(), Is.Empty, "it is offered once");
            game.TakeUp();
            Play(game, gold: 1);
            Assert.That(Known(), Is.EqualTo("ann 7777, bob 1"));
        }
        using (var game = new TestGame(server, hall))
        {
            Client.SignOut();
            game.SignIn(Ann);
            Assert.That(game.Waiting().Select(one => one.Aside?.Warband.owner), Is.EqualTo(new[] { null, Bob }), "her own is on the server");
        }
    }

    /// <summary>He has a copy, and she plays on evening by evening with what the server has.</summary>
    [Test]
    public void WhatASiblingHasTakenOnceHeIsNotOfferedAgain()
    {
        Found(Ann);
        List<int> others = [];
        foreach (string player in new[] { Bob, Ann, Bob })
        {
            using var game = new TestGame(server, hall);
            Client.SignOut();
            game.SignIn(player, others.Count == 0 ? "t.login.create" : "");
            var waiting = game.Waiting();
            others.Add(waiting.Count(one => one.Aside != null));
            Take(game, waiting[0]);
            game.TakeUp();
            Play(game, gold: GameController.ActiveWarband.gold + 1);
        }
        Assert.That(others, Is.EqualTo(new[] { 1, 1, 0 }));
    }

    /// <summary>One plays the warband without a line, and then the other signs in.</summary>
    [Test]
    public void NobodysEveningReachesTheAccountOfAnother()
    {
        Found(Ann);
        using (var game = new TestGame(server, hall))
        {
            Client.SignOut();
            game.SignIn(Bob, "t.login.create");
        }
        using (var game = new TestGame(server, hall))
        {
            game.IsCut = true;
            game.SignIn();
            Take(game, game.Waiting().Single());
            game.TakeUp();
            Play(game, gold: 8888);
            game.IsCut = false;
            game.SignIn(); // somebody has mended the line
            Play(game, gold: 9999);
            Assert.That(Known(), Is.EqualTo("ann 7777"));
        }
        using (var game = new TestGame(server, hall))
        {
            game.SignIn();
            Assert.That(SaveData.WarbandDataExists(0), Is.False);
            Client.SignOut();
            game.SignIn(Ann);
            Take(game, game.Waiting().Single()); // the server has only a part of it
            game.TakeUp();
            Play(game, gold: 10_000);
            Assert.That(Known(), Is.EqualTo("ann 10000"));
        }
    }

    /// <summary>The game is open twice. What was played in one window isn't lost with the next thing that is done in the other.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void NoWindowWritesOverTheEveningOfAnother(bool isOffline)
    {
        Found(Ann);
        var first = new TestGame(server, hall) { IsCut = isOffline };
        first.SignIn();
        first.TakeUp();
        using (var second = new TestGame(server, hall) { IsCut = isOffline })
        {
            second.SignIn();
            second.TakeUp();
            for (int gold = 1; gold <= 20; gold++) Play(second, gold);
        }
        first.world.tasks.Start(PlayOn());
        first.world.Run(seconds: 3);
        Assert.That(first.world.Shows(Localisation.GetString("t.dialog.warband.moved")));
        first.world.Dispose();

        using var next = new TestGame(server, hall) { IsCut = isOffline };
        Assert.That((SaveData.LoadWarbandData(0)!.gold, AsideWarband.Find().Single().Warband.gold), Is.EqualTo((20, 5000)));

        static IEnumerator<Wait> PlayOn()
        {
            GameController.ActiveWarband.gold = 5000;
            GameController.Instance.Save(false);
            yield break;
        }
    }
}
