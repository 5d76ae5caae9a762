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
    BundleList list = null!;

    [SetUp]
    public void Fill()
    {
        (server, files, list) = (new Server(), new MemoryStorage(), new BundleList());
        foreach (string name in new[] { "arms", "icons/custom", "maps", "fonts" })
        {
            var bundle = new BundleWriter(name);
            bundle.Add("text", $"about {name}");
            Offer(name, bundle.ToBytes());
        }
        server.files["alpha/version.txt"] = "134\n"u8.ToArray();
    }

    void Offer(string name, byte[] data)
    {
        server.files[$"alpha/{name}.bundle"] = data;
        list.bundles.Add(new BundleList.Entry { name = name, checksum = Convert.ToHexStringLower(SHA256.HashData(data)), size = data.Length });
        var home = new BundleWriter(BundleList.Home);
        home.AddRecord(BundleList.Name, list);
        server.files[$"alpha/{BundleList.Home}.bundle"] = home.ToBytes();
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
        Assert.That((Asked("arms"), Asked("maps"), Asked("fonts")), Is.EqualTo((1, 1, 0)), "what is there already is not fetched again");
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

    /// <summary>A server's texts may be newer than the game, or older, damaged, or a joke.</summary>
    [TestCase("texts", ExpectedResult = "Moon axe de, Schließen")]
    [TestCase("blanks", ExpectedResult = ", Schließen")]
    [TestCase("noise", ExpectedResult = ", Schließen")]
    [TestCase("no bundle", ExpectedResult = ", Schließen")]
    public string ANewThingHasItsNameAndItsPictureAndNoTextGetsLost(string sent)
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        try
        {
            files = new FolderStorage(folder);
            BundleWriter texts = new("translation"), pictures = new("icons");
            foreach (string lang in new[] { "en", "de" })
                if (sent == "noise") texts.Add($"translation_{lang}", "translation", [9, 0, 0, 0, 200]);
                else texts.Add($"translation_{lang}", new TranslationTable
                {
                    texts = { [sent == "texts" ? "t.item.name.moon.axe" : "t.button.close"] = sent == "texts" ? $"Moon axe {lang}" : "" },
                });
            pictures.Add("moon_axe", new Image { width = 7 });
            Offer("translation", sent == "no bundle" ? [1, 2, 3] : texts.ToBytes());
            Offer("icons", pictures.ToBytes());
            using var world = Open("entry");
            Assert.That(world.RunUntil(() => world.ActiveScene.Name == "download", seconds: 10));
            GameSettings.SetString("lang", "de");
            Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "start", seconds: 60));
            var ui = world.Part<Interface>();
            Assert.That((ui.Picture("moon_axe")?.width, ui.Picture("axe") != null), Is.EqualTo((7, true)));
            CurrentBundleVersion.Use(channel: "prod");
            return $"{Localisation.GetString("t.item.name.moon_axe")}, {Localisation.GetString("t.button.close")}";
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    [Test]
    public void WhatTheServerNoLongerOffersGivesWayToWhatCameWithTheGame()
    {
        files.MakeFolder($"{files.Folder}/bundles");
        foreach (string name in new[] { "arms", "banners", "fonts" }) files.Write($"{files.Folder}/bundles/{name}.bundle", "old");
        using (var world = Open()) Assert.That(world.RunUntil(() => IsLoaded(world), seconds: 10));
        Assert.That(files.ListAll($"{files.Folder}/bundles").Select(Path.GetFileNameWithoutExtension), Is.EqualTo(new[] { "arms", "custom", "maps" }));
    }

    [Test]
    public void ABundleThatArrivesDamagedOrWantsToPassForAnotherFileIsRefused([Values("changed", "../settings.dat", "Fonts")] string how)
    {
        if (how == "changed") server.files["alpha/arms.bundle"][^30]++;
        else
        {
            list.bundles.Clear();
            Offer(how, new BundleWriter(how).ToBytes());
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
