using System.Net;
using System.Security.Cryptography;

namespace Korvessa.Tests;

public class DownloadTests
{
    /// <summary>A folder of files on a server, some of which can't be had.</summary>
    class Server : HttpMessageHandler
    {
        internal readonly Dictionary<string, byte[]> files = [];
        internal readonly List<string> asked = [];
        internal string broken = "";

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            string file = request.RequestUri!.AbsolutePath[1..];
            asked.Add(file);
            if (broken != "" && file.Contains(broken)) throw new HttpRequestException("the line is dead");
            return Task.FromResult(files.TryGetValue(file, out var data)
                ? new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(data) }
                : new HttpResponseMessage(HttpStatusCode.NotFound) { Content = new StringContent("404") });
        }
    }

    Server server = null!;
    Storage files = null!;

    [SetUp]
    public void Fill()
    {
        (server, files) = (new Server(), new MemoryStorage());
        var list = new BundleList();
        foreach (string name in new[] { "arms", "icons/custom", "maps", "translation" })
        {
            var bundle = new BundleWriter(name);
            bundle.Add("text", $"about {name}");
            var data = server.files[$"alpha/{name}.bundle"] = bundle.ToBytes();
            list.bundles.Add(new BundleList.Entry { name = name, checksum = Convert.ToHexStringLower(SHA256.HashData(data)), size = data.Length });
        }
        var home = new BundleWriter(BundleList.Home);
        home.AddRecord(BundleList.Name, list);
        server.files[$"alpha/{BundleList.Home}.bundle"] = home.ToBytes();
        server.files["alpha/version.txt"] = "134\n"u8.ToArray();
    }

    World Open(string scene = "download")
    {
        var world = new World { storage = files, bundles = RealContent.Bundles("translation") };
        world.Part<Web>().answersInstead = new HttpMessageInvoker(server);
        CurrentBundleVersion.Use(channel: "alpha");
        Loader.RemoteAddress = "https://korvessa.example/";
        GameInterface.Prepare(world);
        world.LoadScene(scene);
        return world;
    }

    static bool IsLoaded(World world) => world.Scenes.Any(scene => scene.Name == "init");

    int Asked(string bundle) => server.asked.Count(file => file.Contains(bundle));

    [Test]
    public void AFailingBundleEndsTheAttemptAndARetrySucceeds()
    {
        server.broken = "icons/custom";
        using var world = Open();
        Assert.That(world.RunUntil(() => world.Shows("The download failed"), seconds: 10));
        Assert.That(world.Shows("Please check you are connected and try again.") && world.Shows("Try again"));
        Assert.That(world.Shows("Downloading icons/custom bundle 0%"));
        Assert.That((Loader.Instance!.loaded, Loader.Instance.Progress, Asked("maps")), Is.EqualTo((1, 0.25f, 0)));

        server.broken = "";
        world.Press("Try again");
        Assert.That(world.RunUntil(() => IsLoaded(world), seconds: 10));
        Assert.That(world.Part<Application>().wantsToQuit, Is.False);
        Assert.That((Asked("arms"), Asked("maps"), Asked("translation")), Is.EqualTo((1, 1, 0)), "what is there already is not fetched again");
        Assert.That(files.Read($"{files.Folder}/bundleData.json"), Is.EqualTo("{\n  \"version\": 134\n}"));
    }

    [Test]
    public void WhoeverQuitsInsteadOfTryingAgainQuits()
    {
        server.broken = "arms";
        using var world = Open();
        Assert.That(world.RunUntil(() => world.Shows("The download failed"), seconds: 10));
        world.Press("Quit");
        world.Run(seconds: 1);
        Assert.That((world.Part<Application>().wantsToQuit, Asked("arms")), Is.EqualTo((true, 1)));
    }

    [Test]
    public void TheNextStartFetchesOnlyWhatIsNewOrDamaged()
    {
        using (var world = Open()) Assert.That(world.RunUntil(() => IsLoaded(world), seconds: 10));
        server.asked.Clear();
        files.Write($"{files.Folder}/bundles/maps.bundle", "cut");
        files.Write($"{files.Folder}/bundleData.json", "{");
        using (var world = Open()) Assert.That(world.RunUntil(() => IsLoaded(world), seconds: 10));
        Assert.That(server.asked, Is.EqualTo(new[] { "alpha/version.txt", "alpha/desktop.bundle", "alpha/maps.bundle" }));
    }

    [Test]
    public void WhatTheServerNoLongerOffersGivesWayToWhatCameWithTheGame()
    {
        files.MakeFolder($"{files.Folder}/bundles");
        foreach (string name in new[] { "arms", "banners", "translation" }) files.Write($"{files.Folder}/bundles/{name}.bundle", "old");
        using (var world = Open()) Assert.That(world.RunUntil(() => IsLoaded(world), seconds: 10));
        Assert.That(files.ListAll($"{files.Folder}/bundles").Select(Path.GetFileNameWithoutExtension), Is.EqualTo(new[] { "arms", "custom", "maps" }));
    }

    [Test]
    public void ABundleThatArrivesDamagedOrWantsToLeaveItsFolderIsRefused([Values("changed", "outside")] string how)
    {
        if (how == "changed") server.files["alpha/arms.bundle"][^30]++;
        else
        {
            var home = new BundleWriter(BundleList.Home);
            home.AddRecord(BundleList.Name, new BundleList { bundles = [new() { name = "../settings.dat" }] });
            server.files[$"alpha/{BundleList.Home}.bundle"] = home.ToBytes();
        }
        using var world = Open();
        Assert.That(world.RunUntil(() => world.Shows("The download failed"), seconds: 10));
        Assert.That(Loader.Instance!.loaded, Is.Zero);
        Assert.That(world.Shows("100%"), Is.False, "nothing of it can be used");
        Assert.That(files.List(files.Folder), Has.Exactly(1).Items);
    }

    [Test]
    public void AServerWithoutAReadableListIsNotBlamedOnTheConnection([Values] bool isThere)
    {
        var home = new BundleWriter(BundleList.Home);
        if (isThere) home.Add(BundleList.Name, "bundles", "cut"u8.ToArray());
        server.files[$"alpha/{BundleList.Home}.bundle"] = home.ToBytes();
        using var world = Open();
        Assert.That(world.RunUntil(() => world.Shows("could not read asset manifest"), seconds: 10));
    }

    [Test]
    public void MusicWaitsUntilItsBundleIsKnownToBeWhole()
    {
        server.broken = "alpha";
        using var world = Open("entry");
        world.bundles = new BundleSource();
        Assert.That(world.RunUntil(() => Loader.Instance?.GetError() == true, seconds: 10));
        Assert.That(world.log.Errors, Has.None.Contains("music"));
    }

    [Test]
    public void WithoutAServerThePlayerIsAskedToTryAgain()
    {
        server.broken = "alpha";
        using var world = Open();
        Assert.That(world.RunUntil(() => world.Shows("The download failed"), seconds: 10));
        Assert.That(server.asked, Has.Count.EqualTo(2));
    }
}
