using QN.Platform;
using QN.Tech;
using QN.Util;

namespace Korvessa.Tests;

/// <summary>How the game finds out who plays, and goes on if nobody tells.</summary>
public class SignInTests
{
    readonly List<ApiRequest> asked = [];
    int goneOn;
    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World { bundles = RealContent.Bundles("translation") };
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        GameInterface.Prepare(world);
        DataWorld.Finish(world, Localisation.Load());
        GameController.Instance.LoadPlayerData();
        (goneOn, Api.Instance.server) = (0, asked.Add);
        asked.Clear();
        GameSettings.SetString("email", "ansis@korvessa.example");
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void SignIn()
    {
        Client.Create(() => goneOn++).Authenticate();
        world.Run(frames: 2);
    }

    void Answer(string path, string reply)
    {
        Assert.That(asked[^1].Path, Is.EqualTo(path));
        asked[^1].Answer(reply);
        world.Run(frames: 4);
    }

    const string Seal = """{"status":1,"token":"seal","lid":"9"}""",
        Account = """{"account":{"account_id":4,"permissions":1,"total_fate_points":10,"device":"hall"},"warbands":[{"uri":"/warbands/3","valid":false}]}""";

    [Test]
    public void WhoeverIsKnownGoesOnWithHisFate()
    {
        SignIn();
        Answer("/accounts/login", Seal);
        Answer("/accounts/me", Account);
        Assert.That((goneOn, Client.Authenticated, PlayerData.GetFate(), PlayerData.IsAdmin()), Is.EqualTo((1, true, 10, true)));
        Assert.That((GameSettings.GetString("device", ""), AccountData.WarbandDevices.Single().valid), Is.EqualTo(("hall", false)));
        Client.SignOut();
        Assert.That(PlayerData.IsAdmin(), Is.False);
    }

    /// <summary>Behind the menu the sign-in goes on. Then the game hears whether another device has played the warband meanwhile.</summary>
    [TestCase(0)]
    [TestCase(1)] // the server is slow only after the sign-in
    public void ASlowServerHoldsTheStartForFiveSeconds(int answers)
    {
        GameController.Instance.activeWarband = new WarbandData { uri = "/warbands/3", saves = 5, sent = 5 };
        SignIn();
        if (answers == 1) Answer("/accounts/login", Seal);
        world.Run(seconds: 4);
        Assert.That((goneOn, world.Find<WaitCanvas>().Exists()), Is.EqualTo((0, true)));
        world.Run(seconds: 1.5f);
        Assert.That((goneOn, world.Find<WaitCanvas>().Exists(), Client.Authenticated), Is.EqualTo((1, false, false)));
        world.Run(seconds: 20);
        if (answers == 0) Answer("/accounts/login", Seal);
        Answer("/accounts/me", Account);
        Assert.That((goneOn, Client.Authenticated), Is.EqualTo((1, true)));
        Assert.That(asked.Select(request => request.Path), Does.Contain("/warbands"));
    }

    [Test]
    public void WhoeverHasGoneOnIsNotAskedWhoHeIs()
    {
        SignIn();
        world.Run(seconds: 6);
        Answer("/accounts/login", """{"status":-2}""");
        world.Run(seconds: 1);
        Assert.That((goneOn, world.Shows("t.login.title.signin"), Api.GetToken()), Is.EqualTo((1, false, "")));
    }

    [Test]
    public void WithoutAServerNothingIsAskedAndNothingLogged()
    {
        SignIn();
        asked[^1].Refuse(ApiError.NoConnection);
        world.Run(seconds: 1);
        Assert.That((goneOn, world.Shows("t.login.title.signin"), world.log.Errors.Count()), Is.EqualTo((1, false, 0)));
    }

    [Test]
    public void WhoeverPlaysOfflineIsToldOnceWhatThatMeans()
    {
        SignIn();
        Answer("/accounts/login", """{"status":-1}""");
        world.Run(seconds: 60); // the player takes his time
        world.Press("t.login.button.offline");
        world.Run(seconds: 1);
        Assert.That(goneOn, Is.EqualTo(0));
        world.Press(Localisation.GetString("t.reminder.dialog.button.cancel"));
        world.Run(seconds: 1);
        Assert.That(goneOn, Is.EqualTo(1));
        int questions = asked.Count;
        SignIn();
        Assert.That((goneOn, asked.Count), Is.EqualTo((2, questions)), "the next start doesn't ask");
    }

    /// <summary>Each server counts its warbands from one.</summary>
    [TestCase("2026-03-07 18:05:09", ExpectedResult = "/warbands/3")]
    [TestCase("2026-04-01 10:00:00", ExpectedResult = "")]
    public string OnAnotherServerAWarbandIsANewOne(string created)
    {
        SaveData.SaveWarbandData(1, new WarbandData { uri = "/warbands/3" });
        MatchesApi.RecordMatch(3, 5);
        foreach (string account in new[] { "2026-03-07 18:05:09", created })
        {
            SignIn();
            Answer("/accounts/login", Seal);
            asked.Find(request => request.Path == "/accounts/me" && !request.IsDone)!.Answer($$$"""{"account":{"account_id":4,"created":"{{{account}}}"}}""");
            world.Run(frames: 4);
        }
        Assert.That(MatchesApi.pendingRequests.Count > 0, Is.EqualTo(SaveData.GetWarbandURI(1) != ""));
        return SaveData.GetWarbandURI(1);
    }

    /// <summary>Older games have left no names on their warbands, and have kept the address as it was typed.</summary>
    [TestCase("ansis@korvessa.example", ExpectedResult = true)]
    [TestCase("brom@korvessa.example", ExpectedResult = false)]
    public bool WhatAnOlderGameHasLeftBelongsToWhoeverPlayedThat(string email)
    {
        GameSettings.SetString("owner", "Ansis@korvessa.example ");
        SaveData.SaveWarbandData(1, new WarbandData { type = "vandmark", uri = "/warbands/3" });
        DataMigration.Migrate();
        GameSettings.SetString("email", email);
        SignIn();
        Answer("/accounts/login", Seal);
        Answer("/accounts/me", Account);
        Assert.That(AsideWarband.Find().Count, Is.EqualTo(SaveData.WarbandDataExists(1) ? 0 : 1));
        return SaveData.WarbandDataExists(1);
    }

    [Test]
    public void ItIsToldThatAnotherPlayerSignsInBeforeHeIsKnown()
    {
        List<string> before = [];
        EventManager.Subscribe("changed_account", _ => before.Add(AccountData.Address));
        foreach (string email in new[] { "ansis@korvessa.example", "brom@korvessa.example", "brom@korvessa.example" })
        {
            PortalPlatform.Instance.SignIn(email, "lantern", (_, _) => { });
            Answer("/accounts/login", Seal);
        }
        Assert.That(before, Is.EqualTo(new[] { "ansis@korvessa.example" }));
    }

    /// <summary>What nobody has played with an account yet belongs to whoever signs in first.</summary>
    [TestCase("Ansis@korvessa.example", ExpectedResult = "0 1")]
    [TestCase(" ansis@korvessa.example ", ExpectedResult = "0 1")]
    [TestCase("brom@korvessa.example", ExpectedResult = "1 2")]
    public string OnlyOnesOwnWarbandsStayInTheirPlaces(string email)
    {
        foreach (var (slot, owner) in new[] { "ansis@korvessa.example", "", "brom@korvessa.example" }.Index())
            SaveData.SaveWarbandData(slot, new WarbandData { type = "vandmark", name = $"{slot}", owner = owner });
        SignIn();
        Answer("/accounts/login", """{"status":-1}""");
        PortalPlatform.Instance.SignIn(email, "lantern", (_, _) => { });
        Answer("/accounts/login", Seal);
        Answer("/accounts/me", Account);
        Assert.That(AsideWarband.Find(), Has.Count.EqualTo(1));
        return string.Join(" ", Enumerable.Range(0, 3).Where(SaveData.WarbandDataExists));
    }
}
