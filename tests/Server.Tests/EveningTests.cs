namespace Korvessa.Tests;

/// <summary>The game and the server together, over a bad line.</summary>
public class EveningTests
{
    [Test]
    public void APlayerTakesHisWarbandToAnotherComputer()
    {
        var server = TestServer.Start().GetAwaiter().GetResult();
        try
        {
            var (hall, attic) = (new Computer(), new Computer());
            using (var game = new TestGame(server, hall)) FoundWarband(game);
            using (var game = new TestGame(server, attic)) TakeItOver(game);
            using (var game = new TestGame(server, hall))
            {
                game.SignIn();
                game.world.tasks.Start(SaveCheck.ValidateSaveData());
                game.Until(() => game.world.Shows(Localisation.GetString("t.dialog.body.moved", ("slot", 1))));
                Assert.That(SaveData.WarbandDataExists(0), Is.False);
            }
        }
        finally { server.DisposeAsync().AsTask().GetAwaiter().GetResult(); }
    }

    /// <summary>Nobody loses a warband, and no two have one number.</summary>
    [Test]
    public void AfterARestoreTheServerGetsYoungerWarbandsBackFromTheirGames()
    {
        var server = TestServer.Start().GetAwaiter().GetResult();
        try
        {
            string backup = Path.Combine(server.options.data, "monday"), lost;
            var hall = new Computer();
            using (var game = new TestGame(server, hall))
            {
                game.SignIn("ansis@korvessa.example", "t.login.create");
                server.Type("backup", backup).GetAwaiter().GetResult();
                lost = Send(game, () => Assert.That(GameController.Instance.CreateNewWarband("vandmark")), before: "");
            }
            server.Close().GetAwaiter().GetResult();
            server.Type("restore", backup).GetAwaiter().GetResult();
            server.Open().GetAwaiter().GetResult();
            var bob = server.Player("bob").GetAwaiter().GetResult();
            int his = bob.Warband().GetAwaiter().GetResult();
            using (var game = new TestGame(server, hall))
            {
                game.SignIn();
                Assert.That(GameController.Instance.Load());
                game.Finish(GameController.MakeReady(GameController.ActiveWarband));
                string now = Send(game, () => GameController.Instance.Save(false), before: lost);
                Assert.That(Api.GetIDFromURI(now), Is.Not.EqualTo(his));
                Assert.That(game.Stored().Select(known => known.uri), Is.EqualTo(new[] { now }));
            }
        }
        finally { server.DisposeAsync().AsTask().GetAwaiter().GetResult(); }

        static string Send(TestGame game, Action save, string before)
        {
            save();
            game.Until(() => GameController.ActiveWarband.uri != before && GameController.ActiveWarband.uri != "");
            return GameController.ActiveWarband.uri;
        }
    }

    static void FoundWarband(TestGame game)
    {
        game.SignIn("ansis@korvessa.example", "t.login.create");
        Assert.That((Client.Authenticated, PlayerData.GetFate()), Is.EqualTo((true, 10)));
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var warband = GameController.ActiveWarband;
        warband.name = "Lantern Oath";
        GameController.Instance.Save(false);
        game.Until(() => warband.uri != "");

        Assert.That(game.Ask<ApiError?>(answer => FateApi.SpendFate(3, answer)), Is.Null);
        Assert.That(PlayerData.GetFate(), Is.EqualTo(7), "a lost answer costs nothing");
        game.IsCut = true;
        Assert.That(game.Ask<ApiError?>(answer => FateApi.SpendFate(3, answer))!.code, Is.EqualTo(ApiError.NoConnection));
        game.IsCut = false;
        Assert.That(game.Ask<ApiError?>(answer => FateApi.SpendFate(8, answer))!.code, Is.EqualTo(ApiError.Refused));

        Assert.That(game.Ask<ApiError?>(answer => TournamentApi.Create(warband.GetId(), "cup", 0, 0, false, answer)), Is.Null);
        var boards = game.Ask<LeaderboardSubscriptions>(answer => LeaderboardsApi.GetSubscriptions(warband.GetId(), (_, reply) => answer(reply))).subscriptions;
        Assert.That(boards.Count(board => board.id > 0), Is.EqualTo(1));
        foreach (var board in boards)
        {
            string page = game.Ask<string>(answer => LeaderboardsApi.GetLeaderboard(board.leaderboard, warband.GetId(), 0, 15, (_, text) => answer(text)));
            Assert.That(Json.Read<LeaderboardResponse>(page).name, Does.StartWith("t."));
        }

        var news = game.Ask<AnnounceList>(answer => NewsApi.FetchNews((_, list) => answer(list)));
        Assert.That(news.news, Is.Not.Empty.And.All.Matches<AnnounceData>(item => Localisation.Knows(item.key) && Localisation.Knows(item.key + ".text")));
        NewsApi.ClearNews(news);
        game.world.Run(seconds: 1);
        Assert.That(game.Ask<AnnounceList>(answer => NewsApi.FetchNews((_, list) => answer(list))).news, Is.Empty);
        WarbandApi.FetchWarbands(warband);
        game.Until(() => warband.Pool.Count > 0 && warband.IsSent);
    }

    static void TakeItOver(TestGame game)
    {
        game.SignIn("ansis@korvessa.example");
        Assert.That((PlayerData.GetFate(), AccountData.Account.total_warbands), Is.EqualTo((7, 1)));
        bool isHere = false;
        game.world.Open(new DownloadPanel(0, _ => isHere = true));
        game.Until(() => game.world.Shows("Lantern Oath"));
        game.world.Press("t.download.button.fetch");
        game.Until(() => isHere);
        game.world.Run(seconds: 1);
        Assert.That(game.Stored(), Has.Count.EqualTo(1)); // by then the server knows who plays it
        Assert.That(SaveData.LoadWarbandData(0) is { name: "Lantern Oath", code: "cup" });
    }
}
