using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Services that the desktop hasn't. Each is played by the test.</summary>
public class ServicesTests
{
    sealed class Service : IAnalytics, IAchievementService, IRateDialog, INotifications, IAdvertising, IChatService, IConsoleAccounts, IAttribution
    {
        internal readonly List<string> told = [];
        internal readonly Dictionary<string, double> progress = [];
        internal RateAnswer rate;
        internal Action? ended;

        public bool HasStarted { get; set; } = true;
        public bool IsSignedIn => true;
        public bool IsReady => true;

        public void Start(bool isLive) => told.Add($"live {isLive}");
        public void Start(string userId) => told.Add($"user {userId}");
        public void Record(string name, IReadOnlyList<(string name, object value)> values) => told.Add($"{name} {string.Join(' ', values.Select(entry => $"{entry.name}={entry.value}"))}");
        public void LoadTitles(Action<IReadOnlyDictionary<string, string>> loaded) => loaded(new Dictionary<string, string> { ["P1"] = "The seeker" });
        public void LoadProgress(Action<IReadOnlyDictionary<string, double>> loaded) => loaded(progress);

        public void Report(string id, double percent, Action<bool> reported)
        {
            progress[id] = percent;
            reported(true);
        }

        public void Ask(string title, string message, string yes, string later, string no, Action<RateAnswer> answered)
        {
            told.Add("rate");
            answered(rate);
        }

        public void Schedule(double seconds, string title, string message) => told.Add("schedule");
        public void CancelAll() => told.Add("cancel");
        public void Show(Action<bool> ended) => ended(true);
        public void SignIn(Action<ChatUser?> answered) => answered(new ChatUser(12345, "Ann#0042"));
        public void Publish(ChatActivity activity) => told.Add($"{activity.State}, {activity.PictureText}, {activity.Since}");
        public void Watch(Action ended) => this.ended = ended;
        public void FetchToken(Action<string?, string> answered) => answered("proof", "");
    }

    readonly Service service = new();
    readonly List<ApiRequest> asked = [];
    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World { bundles = RealContent.Bundles("translation") };
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        GameInterface.Prepare(world);
        DataWorld.Finish(world, Localisation.Load());
        service.told.Clear();
        service.progress.Clear();
        asked.Clear();
        Api.Instance.server = asked.Add;
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    /// <summary>To agree leads to the temple, and out of any battle.</summary>
    [Test]
    public void AnEndedBlessingIsToldAfterTheBattle()
    {
        BlessingsApi.FetchBlessings();
        GameController.Instance.inMatch = true;
        asked[^1].Answer("""{"expired":["xpBlessing"]}""");
        world.Run(seconds: 1);
        Assert.That(world.Shows("t.dialog.title.warn"), Is.False);
        GameController.MatchFinished();
        world.Run(seconds: 1);
        Assert.That(world.Shows("t.dialog.title.warn"));
    }

    [Test]
    public void WhatSeveralPagesHearAtOnceIsToldOnce()
    {
        for (int i = 0; i < 3; i++) BlessingsApi.FetchBlessings();
        foreach (var request in asked) request.Answer("""{"expired":["xpBlessing"]}""");
        world.Run(seconds: 1);
        world.Press("t.button.cancel");
        world.Run(seconds: 1);
        Assert.That(world.Shows("t.dialog.title.warn"), Is.False);
    }

    /// <summary>They were paid for, and a fallen warrior comes back by them.</summary>
    [TestCase(10, ApiError.NoConnection, ExpectedResult = true)]
    [TestCase(10, 503, ExpectedResult = true)]
    [TestCase(70, ApiError.NoConnection, ExpectedResult = false, Description = "its time is over")]
    [TestCase(10, ApiError.SignedOut, ExpectedResult = false, Description = "it was somebody else's")]
    public bool ACutLineTakesNoBlessingAway(int seconds, long code)
    {
        BlessingsApi.FetchBlessings();
        asked[^1].Answer("""{"active":["deathBlessing"],"time":[100]}""");
        for (int i = 0; i < 2; i++)
        {
            world.Run(seconds: seconds);
            BlessingsApi.FetchBlessings();
            asked[^1].Refuse(code);
            world.Run(frames: 3);
        }
        return BlessingsApi.HasBlessing(Blessing.DeathBlessing);
    }

    [Test]
    public void EveryStepTowardsAnAchievementCounts()
    {
        var list = new BundleWriter("core");
        list.AddRecord("achievements", new GameAchievements { list = [new() { id = "seeker", amount = 100, platforms = [new() { platform = "portal", id = "P1" }] }, new() { id = "fey" }] });
        world.bundles = new BundleSource();
        world.bundles.Add(list);
        AchievementManager.Use(service);
        Metrics.Use(service);
        DataWorld.Finish(world, AchievementManager.LoadAchievements());
        AchievementManager.LoadSocialAchievements();
        AchievementManager.UnlockAchievement("fey"); // nobody here knows it
        for (int step = 1; step <= 99; step++) AchievementManager.IncrementAchievement("seeker", 1);
        Assert.That(service.progress["P1"], Is.EqualTo(99).Within(1e-9));
        AchievementManager.IncrementAchievement("seeker", 5);
        AchievementManager.IncrementAchievement("seeker", 5);
        Assert.That(service.told, Is.EqualTo(new[] { "live False", "achievement achievementID=seeker achievementName=The seeker userScore=0" }));
        Assert.That(service.progress.Keys, Is.EqualTo(new[] { "P1" }));
    }

    [TestCase(RateAnswer.Later, ExpectedResult = 2)]
    [TestCase(RateAnswer.Declined, ExpectedResult = 1)]
    [TestCase(RateAnswer.Closed, ExpectedResult = 8)] // at each chance, until the player says something
    public int AfterFiveVictoriesTheStoreAsks(RateAnswer answer)
    {
        service.rate = answer;
        RateRequest.Use(service);
        for (int victory = 1; victory <= 12; victory++)
        {
            RateRequest.IncreaseWinCount();
            RateRequest.AskIfDue();
        }
        return service.told.Count;
    }

    [Test]
    public void WhoComesFromAChatProgramNeedsNoPassword()
    {
        CurrentBundleVersion.Use(platform: "discord");
        DesktopPresence.Use(service);
        Client.Create(() => service.told.Add("goes on")).Authenticate();
        world.Run(frames: 3);
        Assert.That(asked[0].Body, Does.StartWith("""{"userID":"12345","platform":"discord","info":{"password":"","name":"Ann#0042",""" + "\""));
        foreach (string reply in new[] { """{"status":1,"token":"seal"}""", """{"account":{"account_id":4}}""" })
        {
            asked[^1].Answer(reply);
            world.Run(frames: 4);
        }
        Assert.That((Client.Authenticated, service.told.Single()), Is.EqualTo((true, "goes on")));
        service.ended!();
        world.Run(seconds: 1);
        world.Press("t.button.close");
        Assert.That(world.Part<Application>().wantsToQuit);
    }

    [TestCase("""{"server":"a","online":false}""", ExpectedResult = false)]
    [TestCase("""{"server":"a","online":true}""", ExpectedResult = true)]
    [TestCase("<html>", ExpectedResult = false)]
    public bool AConsoleSaysWhoMayMeetOthers(string reply)
    {
        CurrentBundleVersion.Use(platform: "switch");
        SwitchPlatform.Use(service);
        bool? isAllowed = null;
        Client.OnlineAllowed(allowed => isAllowed = allowed);
        Assert.That(asked.Single().Body, Is.EqualTo("""{"token":"proof"}"""));
        asked[0].Answer(reply);
        world.Run(frames: 3);
        return isAllowed!.Value;
    }

    [Test]
    public void SomeServicesWaitForTheOneThatCounts()
    {
        service.HasStarted = false;
        Metrics.Use(service);
        Attribution.Use(service);
        Metrics.Progress("startScreen");
        world.Run(seconds: 1);
        service.HasStarted = true;
        world.Run(seconds: 1);
        Assert.That(service.told, Is.EqualTo(new[] { "live False", $"user {Metrics.UserId}" }));
    }

    [Test]
    public void AFilmShortensTheWaitForAGiftOnce()
    {
        Advertising.Use(service);
        AccountData.Account.canReduce = true;
        Assert.That(Advertising.ShortensWait, Is.False, "there is nothing to wait for");
        BlessingsApi.GetBlessings()[Blessing.DonationCooldown] = 60;
        Advertising.ShortenWait();
        asked[0].Refuse(400);
        world.Run(frames: 3);
        Assert.That((asked.Single().Path, Advertising.ShortensWait), Is.EqualTo(("/fate/donatecooldown", false)));
    }
}
