using System.Text;

namespace Korvessa.Tests;

public class BadInputTests
{
    /// <summary>Draws that are the same in each run.</summary>
    static readonly GameRandom random = MakeRandom();

    static GameRandom MakeRandom()
    {
        using var world = new World();
        return new GameRandom(7);
    }

    [Test]
    public async Task WhateverIsSentTheServerAnswersWithASentenceAndGoesOn()
    {
        await using var server = await TestServer.Start(options => options.questionsASecond = int.MaxValue);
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
        for (int i = 0; i < 3000; i++)
        {
            var (verb, path, record) = questions[i % questions.Length];
            string body = record is string text ? text : record == null ? "" : Json.Write(record);
            string damaged = Damage(body == "" ? path : body);
            if (body == warbandText) damaged = $$"""{"hash":"{{Api.GetHash(damaged)}}","data":{{damaged}}}"""; // a liar, not a bad line
            var (status, reply) = body == "" ? await ann.Ask(verb, damaged) : await ann.Ask(verb, path, damaged);
            answers.Add(status);
            Assert.That(status, Is.LessThan(500), $"{verb} {path}: {reply}");
            if (status >= 400 && status != 404 && status != 405) Assert.That(Json.Read<ApiError>(reply).message, Is.Not.Empty);
        }
        Assert.That(answers, Does.Contain(400));
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(200));
    }

    /// <summary>A few letters are lost, doubled, or others, and numbers become huge.</summary>
    static string Damage(string text)
    {
        var damaged = new StringBuilder(text);
        for (int i = random.Range(1, 4); i > 0; i--)
        {
            int place = random.Range(1, damaged.Length);
            switch (random.Range(0, 5))
            {
                case 0: damaged.Remove(place, Math.Min(damaged.Length - place, random.Range(1, 40))); break;
                case 1: damaged.Insert(place, damaged.ToString(place, Math.Min(damaged.Length - place, 30))); break;
                case 2: damaged[place] = "{}[]\",:0-\u0001eé/\\"[random.Range(0, 14)]; break;
                default:
                    while (place < damaged.Length && !char.IsAsciiDigit(damaged[place])) place++;
                    damaged.Insert(place, random.Range(0, 2) == 0 ? "99999999" : "-");
                    break;
            }
            if (damaged.Length < 2) damaged.Append("{}");
        }
        return damaged.ToString();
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
        var flood = await Task.WhenAll(Enumerable.Range(0, 60).Select(_ => ann.Ask("GET", "/news")));
        Assert.That(flood.Select(answer => answer.status).Distinct(), Is.EquivalentTo(new[] { 200, 429 }));
    }
}
