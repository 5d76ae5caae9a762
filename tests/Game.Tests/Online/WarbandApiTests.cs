using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Warbands on their way between this computer and the server.</summary>
public class WarbandApiTests
{
    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items",
        "warbands", "icons", "icons/custom", "fonts", "interface", "glyphs");

    readonly List<ApiRequest> asked = [];
    World world = null!;

    static GameController Game => GameController.Instance;

    [SetUp]
    public void Open()
    {
        world = new World { bundles = content };
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        GameInterface.Prepare(world);
        world.Add(new ApplicationEventManager());
        DataWorld.Finish(world, Game.Init());
        asked.Clear();
        Api.Instance.server = asked.Add;
        PortalPlatform.Instance.SignIn("ansis@korvessa.example", "lantern", (_, _) => { });
        Answer(0, """{"status":1,"token":"seal"}""");
        Client.Authenticated = true;
        GameSettings.SetString("device", "hall");
        Assert.That(Game.CreateNewWarband("vandmark"));
        GameController.ActiveWarband.name = "Lantern Oath";
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Answer(int question, string reply)
    {
        asked[question].Answer(reply);
        world.Run(frames: 4);
    }

    string Reply(int question, int id) => $$"""{"uri":"/warbands/{{id}}","hash":"{{Json.Read<WarbandRequest>(asked[question].Body).hash}}"}""";

    string Asked() => string.Join(", ", asked.Skip(1).Select(request => $"{request.Verb} {request.Path}"));

    [Test]
    public void QuickSavesMakeOneWarbandAndItsAddressReachesItsOwnPlace()
    {
        Game.Save(false);
        Game.Save(false);
        Assert.That(Asked(), Is.EqualTo("POST /warbands"));
        Assert.That(Game.CreateNewWarband("undead")); // the player goes on with another
        Answer(1, Reply(1, 77));
        Assert.That((SaveData.GetWarbandURI(0), SaveData.GetWarbandURI(1), GameController.ActiveWarband.uri), Is.EqualTo(("/warbands/77", "", "")));
        Answer(2, Reply(2, 78));
        Assert.That((SaveData.GetWarbandURI(1), GameController.ActiveWarband.uri), Is.EqualTo(("/warbands/78", "/warbands/78")));
    }

    /// <summary>Or he would find it a second time when he signs in again.</summary>
    [Test]
    public void WhoeverSignsOutBeforeTheServerHasAnsweredLosesNoAddress()
    {
        AccountData.Account = new() { account_id = 4 };
        string account = AccountData.Account.Key;
        Assert.That(Game.CreateNewWarband("undead"));
        Client.SignOut();
        Answer(2, Reply(2, 78));
        Assert.That((SaveData.LoadWarbandData(1)!.uri, SaveData.LoadWarbandData(1)!.account), Is.EqualTo(("/warbands/78", account)));
    }

    [Test]
    public void WhatChangedMeanwhileFollowsAndAWrongEchoCountsForNothing()
    {
        Answer(1, """{"uri":"/warbands/77","hash":"that of another"}""");
        Assert.That(GameController.ActiveWarband.uri, Is.Empty);
        Game.Save(false);
        GameController.ActiveWarband.gold = 4711;
        Game.Save(false);
        Answer(2, Reply(2, 77));
        Assert.That(Asked(), Is.EqualTo("POST /warbands, POST /warbands, PUT /warbands/77"));
        Assert.That(asked[^1].Body, Does.Contain("\"gold\":4711"));
    }

    [Test]
    public void NoOlderStateArrivesLast()
    {
        Answer(1, Reply(1, 77));
        for (int gold = 1; gold <= 3; gold++)
        {
            GameController.ActiveWarband.gold = gold;
            Game.Save(false);
        }
        Assert.That(asked, Has.Count.EqualTo(3), "the second waits for the first, and the third replaces it");
        Answer(2, "{}");
        Assert.That(asked[3].Body, Does.Contain("\"gold\":3,"));
        Answer(3, "{}");
        Assert.That(asked, Has.Count.EqualTo(4));
    }

    [Test]
    public void AfterALostAnswerTheSameIsSentAgainWordForWord()
    {
        asked[1].Refuse(ApiError.NoConnection); // perhaps the server has it
        world.Run(frames: 4);
        GameController.ActiveWarband.gold = 4711;
        Game.Save(false);
        Assert.That(asked[2].Body, Is.EqualTo(asked[1].Body));
        Answer(2, Reply(2, 77));
        Assert.That(Asked(), Does.EndWith("PUT /warbands/77"));
        Assert.That(asked[^1].Body, Does.Contain("\"gold\":4711"));
    }

    [Test]
    public void NoAddressReachesAWarbandThatWasFoundedAfterTheFirstWasDeleted()
    {
        Assert.That(Game.DeleteWarband(0));
        Assert.That(Game.CreateNewWarband("undead"));
        Answer(1, Reply(1, 77));
        Assert.That(GameController.ActiveWarband.uri, Is.Empty);
    }

    [TestCase("", ExpectedResult = false)] // whatever this device is called by now
    [TestCase("tonight", ExpectedResult = false)] // the server has heard more than this game was told
    [TestCase("elsewhere", ExpectedResult = true)]
    public bool AfterAPauseTheGameLooksWhetherAnotherDeviceHasGoneOn(string evening)
    {
        int saves = evening == "" ? 1 : WarbandData.TakeoverStep;
        Answer(1, Reply(1, 77));
        world.Part<Application>().ReportPause(true);
        world.Part<Application>().ReportPause(false);
        Assert.That(Asked(), Does.EndWith("GET /warbands"));
        Answer(asked.Count - 1, $$"""{"warbands":[{"uri":"/warbands/77","device":"attic","saves":{{saves}}}]}""");
        if (evening != "")
        {
            string mark = evening == "tonight" ? GameController.ActiveWarband.evenings.Single().mark : evening;
            Answer(asked.Count - 1, $$$"""{"data":{"type":"vandmark","saves":{{{saves}}},"evenings":[{"mark":"{{{mark}}}","saves":1}]}}""");
        }
        world.Run(seconds: 1);
        Assert.That(world.Shows(Localisation.GetString("t.dialog.warband.moved")), Is.EqualTo(GameController.GetActiveWarband() == null));
        return GameController.GetActiveWarband() == null;
    }

    [Test]
    public void AWarbandThatAnotherDeviceHoldsIsLetGoAfterTheBattle()
    {
        Answer(1, Reply(1, 77));
        Game.inMatch = true;
        Game.Save(false);
        asked[^1].Refuse(409);
        world.Run(frames: 4);
        Assert.That(GameController.GetActiveWarband(), Is.Not.Null);
        Game.inMatch = false;
        Game.Save(false);
        asked[^1].Refuse(409);
        world.Run(frames: 4);
        Assert.That((GameController.GetActiveWarband(), world.log.Errors.Count()), Is.EqualTo(((WarbandData?)null, 0)));
    }

    /// <summary>The server may answer late, and hear of the warband in the midst of it.</summary>
    [Test]
    public void ABattleThatHasNeverBeenLeavesTheWarbandWhereTheServerKnowsIt()
    {
        string before = Json.Write(GameController.ActiveWarband);
        Answer(1, Reply(1, 77));
        GameController.ActiveWarband.gold++;
        Game.Save(false);
        Answer(2, "{}");
        Game.ForgetBattle(Json.Read<WarbandData>(before));
        Assert.That(Asked(), Is.EqualTo("POST /warbands, PUT /warbands/77, PUT /warbands/77"));
        Assert.That(Json.Read<WarbandRequest>(asked[3].Body).data.saves, Is.GreaterThan(Json.Read<WarbandRequest>(asked[2].Body).data.saves), "or it seems older");
    }

    /// <summary>Or it would seem to hold something that could be lost, once another device has gone on with it.</summary>
    [Test]
    public void WhatTheServerHasIsKnownOfAWarbandThatWasLeftToo()
    {
        Answer(1, Reply(1, 77));
        Assert.That(Game.CreateNewWarband("undead"));
        Answer(2, "{}"); // the answer comes when another is played
        Answer(3, Reply(3, 78));
        Game.Save(false);
        Answer(4, "{}");
        Game.LoadWarband(0); // the answer has come, and nothing was saved since
        Assert.That((SaveData.LoadWarbandData(0)!.IsSent, SaveData.LoadWarbandData(1)!.IsSent), Is.EqualTo((true, true)));
    }

    /// <summary>Its answer was lost, and so were the settings. What comes from a device that the server doesn't know has to be newer.</summary>
    [Test]
    public void WhatGoesAheadOfAReportIsNewerThanWhatTheServerMayHaveHeard()
    {
        Answer(1, Reply(1, 77));
        Game.Save(false);
        asked[2].Refuse(ApiError.NoConnection);
        world.Run(frames: 4);
        MatchesApi.UpdateMatch(MatchesApi.RecordMatch(77, 5)!);
        asked[3].Refuse(ApiError.NoConnection);
        world.Run(seconds: 1);
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(Asked(), Does.EndWith("PUT /warbands/77, POST /matches, PUT /warbands/77"));
        Assert.That(Json.Read<WarbandRequest>(asked[4].Body).data.saves, Is.GreaterThan(Json.Read<WarbandRequest>(asked[2].Body).data.saves));
    }

    /// <summary>Whoever lies there may get up again, and a crash must not bury him.</summary>
    [Test]
    public void InTheMidstOfABattleNoReportSendsTheWarbandAhead()
    {
        Answer(1, Reply(1, 77));
        MatchesApi.RecordMatch(77, 5);
        MatchesApi.RecordMatch(77, 6);
        Game.inMatch = true;
        Game.Save(pausing: true);
        GameController.ActiveWarband.characters[0].dead = true;
        MatchesApi.ProcessPendingMatchRecords();
        world.Run(seconds: 1);
        Assert.That((Asked(), SaveData.LoadWarbandData(0)!.characters[0].dead), Is.EqualTo(("POST /warbands, POST /matches", false)));
    }

    void Refuse(int code, string status = ApiError.ByServer)
    {
        Game.Save(false);
        asked[^1].Refuse(code, $$"""{"status":"{{status}}"}""");
        world.Run(seconds: 1);
    }

    /// <summary>The server has gone back to a backup.</summary>
    [TestCase(410)]
    [TestCase(403)] // its number is somebody else's by now
    public void AWarbandThatTheServerHasLostIsSentAnew(int code)
    {
        Answer(1, Reply(1, 77));
        Refuse(code, "nginx");
        Assert.That(SaveData.GetWarbandURI(0), Is.EqualTo("/warbands/77"), "anybody could have said so");
        Refuse(code);
        Assert.That(Asked(), Does.EndWith("PUT /warbands/77, POST /warbands"));
        Answer(asked.Count - 1, Reply(asked.Count - 1, 5077));
        Assert.That(SaveData.GetWarbandURI(0), Is.EqualTo("/warbands/5077"));
    }

    [Test]
    public void WhatTheServerRefusesForGoodIsToldOnceAndWhatWasDeletedStaysSo()
    {
        Answer(1, Reply(1, 77));
        string told = Localisation.GetString("t.upload.deleted", ("warband", "Lantern Oath"));
        Refuse(404);
        Assert.That(world.Shows(told));
        world.Press("t.button.close");
        world.Run(seconds: 1);
        Game.LoadWarband(0); // another evening
        foreach (int code in new[] { 404, 410, 403 }) Refuse(code);
        Assert.That((world.Shows(told), Asked().Contains("PUT /warbands/77, POST")), Is.EqualTo((false, false)));
        Refuse(400);
        Assert.That(world.Shows(Localisation.GetString("t.upload.refused", ("warband", "Lantern Oath"))), "that is something else");
    }

    [Test]
    public void OnlyWhoCanFightHereIsTakenAsAnOpponent()
    {
        var warband = GameController.ActiveWarband;
        var found = new WarbandsResponse();
        void Add(string name, Action<WarbandApiData> change)
        {
            var data = Json.Read<WarbandApiData>(Json.Write(warband.CopyToApiData()));
            (data.name, data.version) = (name, SaveData.VERSION);
            data.characters.Add(new CharacterData { dead = true });
            change(data);
            found.warbands.Add(new() { uri = $"/warbands/{found.warbands.Count + 5}", power = 90, data = data });
        }
        Add("Old", data => data.version--);
        Add("Strange", data => data.type = "gardeners");
        Add("Fallen", data => data.characters.ForEach(warrior => warrior.dead = true));
        Add("Fit", data => data.characters[0].injury = 2);
        warband.Missions.AddRange([new() { campaign = true }, new()]);
        WarbandApi.FetchWarbands(warband);
        Answer(asked.Count - 1, Json.Write(found));
        var opponent = PoolData.Load(0).list.Single();
        Assert.That((opponent.name, opponent.id, opponent.power, opponent.characters.Count(warrior => warrior.dead || warrior.injury > 0)), Is.EqualTo(("Fit", 8, 90, 0)));
        Assert.That(warband.Missions.Single().campaign);
    }

    /// <summary>Another program may answer at the server's address, or the server has too much to do.</summary>
    [TestCase(404)]
    [TestCase(429)]
    [TestCase(503)]
    public void ANewWarbandMeetsSomebodyWhateverTheServerSays(int refusal)
    {
        var warband = GameController.ActiveWarband;
        Assert.That(Matching.PowerFor(200, warband.WinRate), Is.LessThan(170), "a beginner meets weaker ones");
        WarbandApi.FetchWarbands(warband);
        asked[^1].Refuse(refusal);
        Assert.That(world.RunUntil(() => warband.Pool.Count > 0, seconds: 60));
        var known = warband.Pool.ToList();
        WarbandApi.FetchWarbands(warband);
        asked[^1].Refuse(refusal);
        world.Run(seconds: 10);
        Assert.That(warband.Pool, Is.EqualTo(known), "whom it knows it keeps");
    }
}
