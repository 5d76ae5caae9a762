namespace Korvessa.Tests;

public class BadInputTests
{
    readonly Damage damage = new(seed: 7);

    [Test]
    public async Task WhateverIsSentTheServerAnswersWithASentenceAndGoesOn()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        int warband = await ann.Warband();
        string warbandText = Json.Write(Json.Read<WarbandRequest>(await ann.WarbandText()).data);
        (string verb, string path, object? record)[] questions =
        [
            ("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "rabbitann")), ("POST", "/accounts/me", new UserInfoRequest { ddna = "x" }),
            ("POST", "/fate/spend", new SpendRequest { amount = 1 }), ("POST", "/purchases/validate", new PurchaseRequest { id = "xpBlessing" }),
            ("PUT", $"/warbands/{warband}", warbandText), ("POST", "/matches", new MatchRequest { player_warband_id = warband }),
            ("POST", "/tournament", new TournamentRequest { owner_id = warband, code = "a" }), ("PUT", "/news", new ClearList { ids = [1] }),
            ("GET", "/warbands/fetch?power=100&version=19&bundle=133&limit=2", null), ("GET", $"/board/1?owner_id={warband}&offset=0&limit=15", null),
        ];
        var answers = new HashSet<int>();
        for (int i = 0; i < Damage.Times; i++)
        {
            var (verb, path, record) = questions[i % questions.Length];
            string body = record is string text ? text : record == null ? "" : Json.Write(record);
            string damaged = damage.To(body == "" ? path : body);
            if (body == warbandText) damaged = $$"""{"hash":"{{Api.GetHash(damaged)}}","data":{{damaged}}}"""; // a liar, not a bad line
            var (status, reply) = body == "" ? await ann.Ask(verb, damaged) : await ann.Ask(verb, path, damaged);
            answers.Add(status);
            Assert.That(status, Is.LessThan(500), $"{verb} {path}: {reply}");
            if (status >= 400 && status != 404 && status != 405) Assert.That(Json.Read<ApiError>(reply).message, Is.Not.Empty);
        }
        Assert.That(answers, Does.Contain(400));
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(200));
    }

    [Test]
    public async Task QuestionsWithoutATokenOrWithTooMuchAreTurnedAway()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        foreach (string path in new[] { "/warbands", "/news", "/accounts/blessing", "/fate/donate" })
            Assert.That((await new TestPlayer(server, "").Ask("GET", path)).status, Is.EqualTo(401), path);
        Assert.That((await ann.Ask("PUT", "/news", new string(' ', Questions.LargestBody + 1))).status, Is.EqualTo(400));
        Assert.That((await ann.Ask("PUT", "/news", new string('[', 10_000))).status, Is.EqualTo(400));
    }

    [Test]
    public void ADamagedAnswerIsTheServersFaultAndNobodyElses()
    {
        var server = TestServer.Start().GetAwaiter().GetResult();
        try
        {
            using var game = new TestGame(server, new Computer());
            game.SignIn("ansis@korvessa.example", "t.login.create");
            Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
            var warband = GameController.ActiveWarband;
            GameController.Instance.Save(false);
            game.Until(() => warband.uri != "");
            int number = warband.GetId(), answers = 0;
            Action[] questions =
            [
                () => NewsApi.FetchNews((_, _) => answers++), () => FateApi.SpendFate(1, _ => answers++), () => LeaderboardsApi.GetSubscriptions(number, (_, _) => answers++),
                () => LeaderboardsApi.GetLeaderboard(1, number, 0, 15, (_, _) => answers++), () => TournamentApi.Create(number, "cup", 0, 0, false, _ => answers++),
            ];
            game.Damage = damage;
            for (int i = 0; i < Damage.Times; i++)
            {
                questions[i % questions.Length]();
                if (i % 50 == 0) WarbandApi.FetchWarbands(warband);
                game.Until(() => answers > i);
            }
            Assert.That(game.world.log.Errors.Where(error => error.Contains("Exception")), Is.Empty);
        }
        finally { server.DisposeAsync().AsTask().GetAwaiter().GetResult(); }
    }
}
