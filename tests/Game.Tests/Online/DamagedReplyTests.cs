using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>A server, or somebody on the way, that answers with rubbish.</summary>
public class DamagedReplyTests
{
    const int RepliesEach = 3000;

    static readonly string[] rubbish = ["null", "[]", "{}", "-1", "99999999999999999999", "1e400", "\"\\ud800\"", "true", "\"\"", "[null]", ",", "}"];

    static string Whole(object record) => Json.Write(record);

    /// <summary>A warband as the server gives it out, with people in it.</summary>
    static WarbandResponse Warband()
    {
        var data = GameController.ActiveWarband.CopyToApiData();
        data.version = SaveData.VERSION;
        return new() { uri = "/warbands/7", power = 90, data = data };
    }

    static readonly Dictionary<string, (Action ask, Func<object> reply)> questions = new()
    {
        ["account"] = (() => AccountsApi.Me("Ansis", (_, _, _) => { }), () => new UserInfoResponse { account = { account_id = 4, icons = [new() { asset = "a" }] }, warbands = [new() { uri = "/warbands/7" }] }),
        ["login"] = (() => AccountsApi.Login("a", "b", (_, _) => { }), () => new LoginResponse { status = 1, token = "seal" }),
        ["news"] = (() => NewsApi.FetchNews((_, _) => { }), () => new AnnounceList { news = [new() { id = 3, title = "Rats" }] }),
        ["blessings"] = (() => BlessingsApi.FetchBlessings(), () => new BlessingsResponse { active = ["xpBlessing"], time = [60], expired = ["deathBlessing"] }),
        ["fate"] = (() => FateApi.SpendFate(1, _ => { }), () => new SpendResponse { total_fate_points = 9 }),
        ["gift"] = (() => FateApi.DonateFate(true, (_, _, _) => { }), () => new DonateResponse { result = "item", value = "sword;shield" }),
        ["stored"] = (() => WarbandApi.GetWarbands((_, _) => { }), () => new WarbandSummaries { warbands = [new() { uri = "/warbands/7", timestamp = "2026-03-07 18:05:09" }] }),
        ["upload"] = (() => WarbandApi.UpdateWarband(GameController.ActiveWarband), Warband),
        ["opponents"] = (() => WarbandApi.FetchWarbands(GameController.ActiveWarband), () => new WarbandsResponse { warbands = [Warband()] }),
        ["boards"] = (() => LeaderboardsApi.GetSubscriptions(7, (_, _) => { }), () => new LeaderboardSubscriptions { subscriptions = [new() { id = 1, name = "t.board" }] }),
        ["tournament"] = (() => TournamentApi.Join(7, "lantern", (_, text) => TournamentApi.GetConditions(text)), () => new TournamentRequest { max_power = 100 }),
    };

    static readonly string[] names = [.. questions.Keys];

    [Test]
    public void NoReplyBreaksTheGame([ValueSource(nameof(names))] string question)
    {
        using var world = new World { bundles = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items", "warbands", "icons", "icons/custom", "fonts", "interface", "glyphs") };
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        GameInterface.Prepare(world);
        DataWorld.Finish(world, GameController.Instance.Init());
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var random = new GameRandom { Seed = 7 };
        var (ask, reply) = questions[question];
        string whole = Whole(reply()), sent = "";
        int met = 0;
        Api.Instance.server = request => request.Answer(sent);
        world.log.Written += line => Assert.That(line.Text, Does.Not.Contain("Exception"), sent);
        for (int i = 0; i < RepliesEach; i++)
        {
            sent = Damage(whole, random);
            ask();
            world.Run(frames: 2);
            foreach (var opponent in GameController.ActiveWarband.Pool.ToList()) met += Meet(world, opponent);
        }
        var warband = GameController.ActiveWarband;
        Assert.That((warband.characters.Count > 0, met > 1000), Is.EqualTo((true, question == "opponents")));
        Assert.That(GameController.Instance.Load(), "what was saved can be read");
    }

    /// <summary>Gets a warband ready for a battle, as its repair leaves it.</summary>
    /// <returns>How many can fight.</returns>
    static int Meet(World world, WarbandApiData opponent)
    {
        var warband = new WarbandData();
        warband.CopyFromApiData(opponent);
        warband.SetTemplate(WarbandTemplate.Instance.GetWarbandTemplate(opponent.type));
        foreach (var warrior in warband.characters)
            WarbandData.RefreshCharacterData(warband.GetTemplate(), warrior, refund: true, GameController.GetRNG(), owner: warband);
        DataWorld.Finish(world, warband.RefreshCharacterAttributes());
        Assert.That(warband.GetTotalPowerLevel(), Is.Not.Negative);
        return warband.characters.Count(warrior => warrior.IsFit);
    }

    static string Damage(string reply, GameRandom random)
    {
        int at = random.Range(0, reply.Length), length = random.Range(0, Math.Min(20, reply.Length - at));
        return random.Range(0, 4) switch
        {
            0 => reply[..at],
            1 => reply.Remove(at, length),
            2 => reply.Insert(at, reply.Substring(at, length)),
            _ => Replace(reply, at, rubbish[random.Range(0, rubbish.Length)]),
        };
    }

    /// <summary>Puts rubbish in the place of a whole value.</summary>
    static string Replace(string reply, int at, string by)
    {
        int begin = reply.IndexOf(':', at) + 1, end = begin == 0 ? 0 : reply.AsSpan(begin).IndexOfAny(",}]") + begin;
        return begin == 0 || end < begin ? by : reply[..begin] + by + reply[end..];
    }
}
