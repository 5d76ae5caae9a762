using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests.Online;

/// <summary>How a player comes to a live match, and what he sees if the line or the opponent fails him.</summary>
public class InvitationTests
{
    const string Session = "by the well";

    OtherEnd server = null!;
    MemoryStorage disc = null!;
    World world = null!;

    [SetUp]
    public void Begin()
    {
        _ = RealContent.Bundles("city");
        disc = new();
        StartGame();
    }

    void StartGame()
    {
        world = DataWorld.Begin(disc);
        GameSettings.Instance.Load();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        ServerSettings.Use(ServerAddress.Read("127.0.0.1"));
        Api.Instance.server = request => request.Refuse(ApiError.NoConnection);
        Api.SetToken("seal");
        world.Part<Web>().socketsInstead = (server = new OtherEnd()).Answer;
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Connect()
    {
        GameSocket.Begin();
        Assert.That(world.RunUntil(() => GameSocket.IsConnected, seconds: 10));
    }

    GameSession Meeting(string type) => new()
    {
        type = type, sessionID = Session, mission = new()
        {
            locationId = 0, seed = 7, defender = 1, scenarioType = ScenarioType.Skirmish, opponent = DataWorld.Found(world, "undead", seed: 3, size: 2).CopyToApiData(),
        },
    };

    static string Rival(GameSession session) => session.mission.opponent!.name;

    /// <summary>A platform that asks the player for the network may do so once, and not every five seconds.</summary>
    [Test]
    public void OnlyTheFirstAttemptToComeBackIsMadeBeforeThePlayersEyes()
    {
        Connect();
        List<bool> silent = [NetworkManager.IsSilentNetworking];
        server.isGone = true;
        Cut();
        for (int calls = server.Calls; calls < 4; calls = server.Calls)
        {
            Assert.That(world.RunUntil(() => server.Calls > calls, seconds: 10));
            silent.Add(NetworkManager.IsSilentNetworking);
        }
        Assert.That(silent, Is.EqualTo(new[] { false, false, true, true }));
    }

    /// <summary>Or the server would take his line for dead.</summary>
    [Test]
    public void WhoeverPausesABattleIsStillHeardOf()
    {
        Connect();
        world.clock.timeScale = 0;
        world.Run(seconds: 21);
        Assert.That(server.Heard("ping"), Has.Count.EqualTo(4));
    }

    [Test]
    public void AnInvitationWaitsUntilItCanBeReadAndLeadsToTheMatch()
    {
        Connect();
        world.Show("shop");
        var meeting = Meeting("gamefound");
        server.Say(meeting);
        world.Run(seconds: 5);
        Assert.That(world.Shows(Rival(meeting)), Is.False, "it would lie over the goods");
        world.Show("warband");
        world.Press(Rival(meeting));
        world.Arrive("campaign");
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That(server.Heard("joingame").Single().sessionID, Is.EqualTo(Session));
    }

    /// <summary>Where nothing can be found, all depends on what is carried home, and nobody knows that before.</summary>
    [TestCase(ScenarioType.Skirmish, ScenarioTime.Start, true)]
    [TestCase(ScenarioType.Skirmish, ScenarioTime.End, false)]
    [TestCase(ScenarioType.QuelliteHunt, ScenarioTime.Start, false)]
    public void TheInvitationAndItsMissionPromiseWhatCanBeFound(ScenarioType scenario, ScenarioTime time, bool isPromised)
    {
        string promise = Localisation.GetString("t.campaign.info.shards").Split("__")[0];
        Connect();
        world.Show("warband");
        var meeting = Meeting("gamefound");
        (meeting.mission.scenarioType, meeting.mission.time) = (scenario, time);
        server.Say(meeting);
        world.Run(seconds: 1);
        Assert.That(world.Shows(promise), Is.EqualTo(isPromised));
        world.Press(Rival(meeting));
        world.Arrive("campaign");
        Assert.That(world.Shows(promise), Is.EqualTo(isPromised));
    }

    [TestCase("t.campaign.map")]
    [TestCase("t.campaign.missions")]
    public void OnTheCriersPageItOpensTheMissions(string tab)
    {
        Connect();
        world.Show("campaign");
        world.Press(tab);
        var meeting = Meeting("gamefound");
        server.Say(meeting);
        world.Run(seconds: 2);
        world.Press(Rival(meeting));
        world.Run(seconds: 1);
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That(server.Heard("joingame").Single().sessionID, Is.EqualTo(Session));
    }

    [Test]
    public void WhoeverWouldRatherFightElsewhereIsNotSentToTheStranger()
    {
        Connect();
        world.Show("campaign");
        var meeting = Meeting("gamefound");
        server.Say(meeting);
        world.Run(seconds: 2);
        Assert.That(world.Shows(Rival(meeting)));
        const int Elsewhere = 9;
        GameController.ActiveWarband.Missions[1].locationId = Elsewhere;
        world.Press($"t.location.name.{Elsewhere}");
        world.Run(seconds: 1);
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That((server.Heard("joingame").Count, GameController.InMatch()), Is.EqualTo((0, true)));
    }

    /// <summary>He was about to fight the computer, and would have waited a minute for a stranger.</summary>
    [TestCase("nogames")]
    [TestCase("gamefound")]
    public void NobodySetsOutForAnotherBattleThanHeReadsOf(string word)
    {
        Connect();
        world.Show("campaign");
        world.Press($"t.location.name.{GameController.ActiveWarband.Missions[0].locationId}");
        world.Run(seconds: 1);
        Assert.That(world.Offers("t.campaign.start"));
        server.Say(word == "nogames" ? new ServerMessage(word) : Meeting(word));
        world.Run(seconds: 1);
        Assert.That(world.Offers("t.campaign.start"), Is.False);
    }

    /// <summary>Whoever has left the list for the map studies that in peace, and finds the match when he comes back.</summary>
    [Test]
    public void AnOfferChoosesNothingBehindThePlayersBack()
    {
        Connect();
        var panel = new MissionPanel(GameController.ActiveWarband, world.Add(new LiveOffers()));
        panel.Init();
        panel.Close();
        server.Say(Meeting("gamefound"));
        world.Run(seconds: 1);
        Assert.That(panel.selectedMission, Is.Null);
        panel.Init();
        Assert.That(panel.uri, Is.EqualTo(Session));
    }

    [TestCase("gamefull")]
    [TestCase("gamestopped")]
    public void AnInvitationThatIsWithdrawnIsNeverShown(string why)
    {
        Connect();
        world.Show("shop");
        var meeting = Meeting("gamefound");
        server.Say(meeting);
        world.Run(seconds: 1);
        server.Say(new GameSession { type = why, sessionID = Session });
        world.Run(seconds: 1);
        world.Show("warband");
        Assert.That(world.Shows(Rival(meeting)), Is.False);
    }

    /// <summary>Whoever comes too late hears why, and can try again at once.</summary>
    [TestCase("gamejoined", ExpectedResult = "t.pvp.gameinprogress")]
    [TestCase("gamestopped", ExpectedResult = "t.pvp.gameended")]
    [TestCase("serverfull", ExpectedResult = "t.pvp.serverfull")]
    [TestCase("elsewhere", ExpectedResult = "t.pvp.elsewhere")]
    [TestCase("matchrefused", ExpectedResult = "t.pvp.refused")]
    [TestCase("", ExpectedResult = "t.pvp.timeout")]
    public string NotEveryOfferLeadsToAMatch(string answer)
    {
        Connect();
        world.Show("campaign");
        server.Say(Meeting("gamefound"));
        world.Run(seconds: 1);
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That(server.Heard("joingame"), Has.Count.EqualTo(1));
        if (answer != "") server.Say(new GameSession { type = answer, sessionID = answer is "serverfull" or "elsewhere" ? "" : Session });
        world.Run(seconds: answer == "" ? 31 : 1);
        string told = new[] { "t.pvp.gameinprogress", "t.pvp.gameended", "t.pvp.serverfull", "t.pvp.elsewhere", "t.pvp.refused", "t.pvp.timeout" }.Single(key => world.Shows(Localisation.GetString(key)));
        world.Press("t.button.close");
        bool looksOn = server.Heard("findgame").Count == 2;
        Assert.That(looksOn, Is.EqualTo(answer is "gamejoined" or "gamestopped"));
        if (looksOn) server.Say(new ServerMessage("nogames"));
        int asked = Asked();
        world.Run(seconds: 10);
        Assert.That(Asked(), Is.EqualTo(asked), "nobody waits for an answer any more");
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That(Asked(), Is.EqualTo(asked + 1));
        return told;

        int Asked() => server.Heard("joingame").Count + server.Heard("creategame").Count;
    }

    /// <summary>A stranger's name covers nothing, and his paper goes with his offer.</summary>
    [Test]
    public void AnInvitationTakesItsOwnPlaceAndNoMore()
    {
        Connect();
        world.Show("warband");
        var meeting = Meeting("gamefound");
        meeting.mission.opponent!.name = "The\n\n\n\r\u2028Long\u0085";
        server.Say(meeting);
        world.Run(seconds: 1);
        Assert.That(world.Shows("The Long"));
        server.Say(new GameSession { type = "gamestopped", sessionID = Session });
        world.Run(seconds: 1);
        Assert.That(world.Shows("The Long"), Is.False);
    }

    /// <summary>Else the match would count for neither of them. One that the server doesn't take keeps nobody waiting.</summary>
    [TestCase(false, ExpectedResult = 77)]
    [TestCase(true, ExpectedResult = 0)]
    public int AWarbandFoundedOfflineIsKnownToTheServerBeforeItMeetsAnybody(bool isRefused)
    {
        GameController.ActiveWarband.stash = [new() { name = "dagger", count = 3 }];
        Connect();
        var asked = new List<ApiRequest>();
        Api.Instance.server = asked.Add;
        PortalPlatform.Instance.SignIn("ansis@korvessa.example", "lantern", (_, _) => { });
        asked[0].Answer("""{"status":1,"token":"seal"}""");
        Client.Authenticated = true;
        world.Show("campaign");
        server.Say(Meeting("gamefound"));
        world.Run(seconds: 1);
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That((server.Heard("joingame").Count, world.Shows("t.pvp.sendfirst")), Is.EqualTo((0, true)));
        var upload = asked.Find(request => request.Path == "/warbands" && request.Verb == "POST")!;
        if (isRefused) upload.Refuse(ApiError.Full);
        else upload.Answer($$"""{"uri":"/warbands/77","hash":"{{Json.Read<WarbandRequest>(upload.Body).hash}}"}""");
        world.Run(seconds: 1);
        var sent = ((GameRequest)server.Heard("joingame").Single()).mission.opponent!;
        Assert.That((sent.stash.Count, GameController.ActiveWarband.stash.Single().count), Is.EqualTo((0, 3)), "the chest stays at home");
        Assert.That((sent.evenings.Count, GameController.ActiveWarband.evenings.Count), Is.EqualTo((0, 1)), "nor is it a stranger's business when somebody plays");
        return sent.id;
    }

    /// <summary>As when another device takes his warband.</summary>
    [Test]
    public void WhoeverIsCalledAwayWhileHeWaitsCanPressAgain()
    {
        Connect();
        world.Show("campaign");
        server.Say(new ServerMessage("nogames"));
        world.Run(seconds: 1);
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        world.Show("menu");
        Assert.That(world.Offers("t.menu.options"));
    }

    /// <summary>The answer came when he had long given up, and the other would sit in an empty street.</summary>
    [TestCase("gamejoined")]
    [TestCase("gamecreated")]
    public void WhoeverFightsElsewhereKeepsNobodyWaiting(string late)
    {
        Connect();
        GameController.Instance.inMatch = true;
        server.Say(new GameResponse { type = late, sessionID = Session, valid = true });
        server.Say(Meeting("gamestart"));
        world.Run(seconds: 1);
        Assert.That(server.Heard("abortgame").Select(message => message.sessionID), Is.EqualTo(new[] { Session }));
        Assert.That(GameSocket.SessionID, Is.Empty);
    }

    void Cut(int? code = null)
    {
        server.HangUp(code);
        Assert.That(SpinWait.SpinUntil(() =>
        {
            world.Step(0);
            return !GameSocket.IsConnected;
        }, TimeSpan.FromSeconds(20)));
    }

    /// <summary>A lost answer is asked for again, under the same number, over a new line too.</summary>
    [TestCase("", 60, "t.pvp.wait.abort", ExpectedResult = "campaign")]
    [TestCase("otherversion", 60, "t.pvp.wait.version", ExpectedResult = "campaign")]
    [TestCase("gamestopped", 20, "t.dialog.body.interrupted", ExpectedResult = "campaign")]
    [TestCase("gamestart", 20, "t.pvp.wait.found", ExpectedResult = "a battle against The Upstairs Staff")]
    public string WhoeverOpensAMatchWaitsAMinute(string word, int seconds, string notice)
    {
        Connect();
        world.Show("campaign");
        server.Say(new ServerMessage("nogames"));
        world.Run(seconds: 1);
        world.Press("t.campaign.start");
        world.Run(seconds: 11);
        Assert.That(server.Heard("creategame"), Has.Count.EqualTo(3));
        Cut();
        Assert.That(world.RunUntil(() => server.Heard("creategame").Count == 4, seconds: 10));
        Assert.That(server.Heard("creategame").Select(message => message.sequence).Distinct().Count(), Is.EqualTo(1));
        server.Say(new ServerMessage("gamecreated") { sessionID = Session });
        Assert.That(world.RunUntil(() => LevelManager.onlineText != "", seconds: 10));
        world.Run(seconds: seconds - 1);
        Assert.That(world.Shows(Localisation.GetString("t.pvp.wait.search", ("time", 61 - seconds))));
        if (word != "") server.Say(Meeting(word));
        Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString(notice)), seconds: 2));
        Assert.That(world.RunUntil(() => !LevelManager.loading, seconds: 90));
        if (BattleController.CurrentOrNull is { } battle)
        {
            Assert.That(world.RunUntil(() => battle.GetState() == GameState.Intro, seconds: 30));
            return $"a battle against {battle.GetPlayers()[1].GetWarbandName()}";
        }
        Assert.That(server.Heard("abortgame"), Has.Count.EqualTo(word is "" or "otherversion" ? 1 : 0));
        return MenuSystem.GetActiveMenuScreenName();
    }

    /// <summary>Only a warband that its tournament turns away stays at home; a server in trouble keeps nobody from playing.</summary>
    [TestCase(TournamentApi.NotAllowed, ExpectedResult = "0 matches, told why")]
    [TestCase(500, ExpectedResult = "1 matches")]
    public string ATournamentIsAskedBeforeALiveMatch(long code)
    {
        GameController.ActiveWarband.code = "lantern";
        Api.Instance.server = request => request.Refuse(request.Path.StartsWith("/tournament/play") ? code : ApiError.NoConnection, """{"max_power":100}""");
        Connect();
        world.Show("campaign");
        server.Say(new ServerMessage("nogames"));
        world.Run(seconds: 1);
        world.Press("t.campaign.start", times: 2);
        world.Run(seconds: 1);
        bool isTold = world.Shows(TournamentApi.GetRefusal("""{"max_power":100}"""));
        return $"{server.Heard("creategame").Count} matches{(isTold ? ", told why" : "")}";
    }

    /// <summary>Its code is the word by which opponents find each other, so nobody would come to whoever kept it.</summary>
    [TestCase("/tournament?", ApiError.ByServer, ExpectedResult = "")]
    [TestCase("/tournament/play", ApiError.ByServer, ExpectedResult = "")] // or the warband is in it no more
    [TestCase("/tournament?", "nginx", ExpectedResult = "lantern")] // anybody could have said so
    public string AfterATournamentTheWarbandLetsGoOfItsCode(string path, string status)
    {
        GameController.ActiveWarband.code = "lantern";
        Api.Instance.server = request => request.Refuse(request.Path.StartsWith(path) ? 404 : ApiError.NoConnection, $$"""{"status":"{{status}}"}""");
        Connect();
        world.Show("campaign");
        server.Say(new ServerMessage("nogames"));
        world.Run(seconds: 1);
        if (path.EndsWith("play")) world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That(world.Shows(Localisation.GetString("t.tournament.over", ("code", "lantern"))), Is.EqualTo(GameController.ActiveWarband.code == ""));
        return GameSocket.GamePassword;
    }

    /// <summary>Where only people are fought, a cut line leaves nobody, and says nothing that nobody asked.</summary>
    [Test]
    public void ATournamentWithoutComputersWaitsForTheLine()
    {
        (GameController.ActiveWarband.code, GameController.ActiveWarband.canPickMission) = ("lantern", true);
        Connect();
        world.Show("campaign");
        server.Say(new ServerMessage("nogames"));
        world.Run(seconds: 1);
        TournamentApi.disable_ai = true;
        Assert.That(world.Shows("t.campaign.start"));
        server.isGone = true;
        Cut();
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.campaign.start"), world.Shows(Localisation.GetString("t.tournament.error.ai"))), Is.EqualTo((false, false)));
        foreach (string battle in new[] { $"t.location.name.{GameController.ActiveWarband.Missions[0].locationId}", "t.button.custom" })
        {
            world.Press(battle);
            world.Run(seconds: 1);
            Assert.That((world.Shows("t.campaign.start"), world.Offers("t.button.ok"), world.Shows(Localisation.GetString("t.tournament.error.ai"))), Is.EqualTo((false, false, true)));
            world.Press("t.button.close");
            world.Run(seconds: 1);
        }
    }

    /// <returns>What the server has said to begin the battle.</returns>
    GameSession Fight()
    {
        Connect();
        world.Show("campaign");
        server.Say(new ServerMessage("nogames"));
        world.Run(seconds: 1);
        world.Press("t.campaign.start");
        server.Say(new ServerMessage("gamecreated") { sessionID = Session });
        var start = Meeting("gamestart");
        server.Say(start);
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, seconds: 90));
        ((LocalPlayer)BattleController.Current.GetLocalPlayer()!).isLedByComputer = true;
        BattleController.Current.StartPlaying();
        return start;
    }

    /// <summary>The server goes on telling both that they can begin, as long as one doesn't.</summary>
    [Test]
    public void AnOpponentWhoNeverBeginsHasLeft()
    {
        var start = Fight();
        for (int i = 0; i < 30; i++)
        {
            world.Run(seconds: 5);
            server.Say(start);
        }
        Assert.That(world.Shows(Localisation.GetString("t.pvp.ingame.opponentdisconnect")));
        Assert.That(server.Heard("abortgame").Single().sessionID, Is.EqualTo(Session));
    }

    /// <summary>Whatever has befallen his warband until then is taken back.</summary>
    [Test]
    public void WhoeverFightsALiarHasLostNothing()
    {
        GameController.ActiveWarband.gold = 77;
        Fight();
        var warband = GameController.ActiveWarband;
        warband.characters[0].dead = true;
        warband.gold = 0;
        server.Say(new ActionRequest { sessionID = Session, action = new() { type = "attack", index = 99 } });
        server.Say(new ActionRequest { sessionID = Session, order = 1, action = new() { type = "finish" } });
        Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.pvp.ingame.annulled")), seconds: 200));
        Assert.That(server.Heard("abortgame").Single().sessionID, Is.EqualTo(Session));
        world.Press("t.button.close");
        world.Arrive("warband");
        warband = SaveData.LoadWarbandData(0)!;
        Assert.That((warband.gold, warband.characters.Count(warrior => warrior.dead), GameController.ActiveWarband.gold), Is.EqualTo((77, 0, 77)));
    }

    /// <summary>Whoever opens the game a second time leaves the match, and the first one doesn't wait for him to notice.</summary>
    [Test]
    public void AMatchWhoseLineWasGivenAwayEndsAtOnceAndPaysNothing()
    {
        GameController.ActiveWarband.gold = 77;
        Fight();
        GameController.ActiveWarband.gold = 99;
        Cut(code: 4000);
        Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.pvp.ingame.taken")), seconds: 2));
        world.Press("t.button.close");
        world.Arrive("warband");
        Assert.That((GameController.ActiveWarband.gold, GameController.ActiveWarband.battleResults.Count), Is.EqualTo((77, 0)));
    }

    [Test]
    public void IfTheLineStaysCutTheComputerTakesTheOpponentsPlace()
    {
        Fight();
        server.isGone = true;
        Cut();
        foreach (string attempt in (string[])["(1/5)", "(5/5)"])
            Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.pvp.ingame.retry") + " " + attempt), seconds: 60), attempt);
        Assert.That(world.RunUntil(() => BattleController.Current.GetState() == GameState.GameOver, seconds: 5000));
        Assert.That((Scenario.IsLive, world.Shows("/5)")), Is.EqualTo((false, false)));
    }

    [Test]
    public void WhoeverWaitsForACutLineSeesHowLongYet()
    {
        Fight();
        server.Say(new OpponentAway { sessionID = Session, seconds = 48 });
        world.Run(seconds: 2);
        string told = Localisation.GetString("t.pvp.ingame.away", ("time", "0:46"));
        Assert.That(world.Shows(told));
        server.Say(new OpponentAway { sessionID = "another", seconds = 9 });
        world.Run(frames: 1);
        Assert.That(world.Shows(told));
        world.Run(seconds: 6);
        Assert.That(world.Shows("0:4"), Is.False, "he is back");
    }

    /// <summary>The server knows how the match ended, and if it goes on, the opponent needn't wait.</summary>
    [TestCase("gamestopped", ExpectedResult = "t.pvp.broken.lost")]
    [TestCase("gamerejoined", ExpectedResult = "t.pvp.broken.lost")]
    [TestCase("gameaborted", ExpectedResult = "t.pvp.broken.won")]
    public string WhoeverComesBackAfterACrashLearnsHowItEnded(string answer)
    {
        string rival = Rival(Fight());
        world.Dispose();
        StartGame();
        world.Show("menu");
        Connect();
        world.Run(seconds: 1);
        Assert.That(server.Heard("rejoingame").Single().sessionID, Is.EqualTo(Session));
        server.Say(new GameSession { type = answer, sessionID = Session });
        world.Run(seconds: 1);
        string told = new[] { "t.pvp.broken.lost", "t.pvp.broken.won" }.Single(key => world.Shows(Localisation.GetString(key, ("warband", rival))));
        Assert.That(server.Heard("abortgame").Single().sessionID, Is.EqualTo(Session));
        world.Dispose();
        StartGame();
        Connect();
        world.Run(seconds: 1);
        Assert.That(server.Heard("rejoingame"), Is.Empty, "he is told once");
        return told;
    }

    /// <summary>The server has closed the match before it could hear that it is over here.</summary>
    [TestCase("gamestopped")]
    [TestCase("gameaborted")]
    public void WhoeverIsToldTheEndAsksForItNoLonger(string end)
    {
        server.lost = "endgame";
        Connect();
        server.Say(new ServerMessage("gamecreated") { sessionID = Session });
        world.Run(frames: 1);
        GameSocket.SendEndGame(told: 0);
        Assert.That(world.RunUntil(() => server.Heard("rejoingame").Count > 0, seconds: 10));
        server.Say(new GameSession { type = end, sessionID = Session });
        world.Run(seconds: 30);
        Assert.That(server.Heard("rejoingame"), Has.Count.EqualTo(1));
    }

    /// <summary>Only the answer to his name got lost, for the server speaks to nobody whom it doesn't know.</summary>
    [Test]
    public void WhoeverHearsTheServerKeepsHisLine()
    {
        server.lost = "init";
        Connect();
        world.Run(seconds: 30);
        Assert.That(server.Calls, Is.EqualTo(1));
    }

    /// <summary>Else he would ask for his match on a line on which nobody knows him, until he counts as gone.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void WhoeverGetsNoAnswerToHisNameLaysTheLineAnew(bool isFighting)
    {
        Connect();
        server.Say(new ServerMessage("gamecreated") { sessionID = Session });
        world.Run(frames: 1);
        GameController.Instance.inMatch = isFighting;
        server.isDeaf = true;
        GameSocket.SendAction(order: 0, group: 0, new ActionData { type = "skip" });
        Cut();
        Assert.That(world.RunUntil(() => server.Calls == 2, seconds: 10));
        Assert.That(world.RunUntil(() => server.Calls == 3, seconds: 12));
    }

    [TestCase(true, ExpectedResult = 2)]
    [TestCase(false, ExpectedResult = 1)]
    public int OnlyADeveloperCutsTheLineByAKey(bool isDeveloper)
    {
        CurrentBundleVersion.Use(isDevelopers: isDeveloper);
        Connect();
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(Key.R, isDown);
            world.Run(frames: 1);
        }
        if (isDeveloper) Assert.That(world.RunUntil(() => !GameSocket.IsConnected, seconds: 1));
        world.Run(seconds: 10);
        Assert.That(GameSocket.IsConnected);
        return server.Calls;
    }
}
