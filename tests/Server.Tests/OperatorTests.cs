using System.Net;
using System.Runtime.Versioning;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.Data.Sqlite;

namespace Korvessa.Tests;

public class OperatorTests
{
    [Test]
    public async Task ABackupBringsEverythingBack()
    {
        await using var server = await TestServer.Start();
        string backup = Path.Combine(server.options.data, "monday");
        var ann = await server.Player("ann");
        await server.Type("backup", backup);
        await ann.Ask("POST", "/fate/spend", new SpendRequest { amount = 10 });
        Assert.ThrowsAsync<StoreException>(() => server.Type("restore", backup), "the server runs");
        await server.Close();
        await server.Type("restore", backup);
        await server.Open();
        Assert.That((await ann.Ask<SpendResponse>("POST", "/fate/spend", new SpendRequest { amount = 9 })).total_fate_points, Is.EqualTo(1));
        Assert.That(server.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) - COUNT(DISTINCT faction || holder) FROM warbands WHERE account = 0")),
            Is.Zero, "or the house would found all of its own once more");
    }

    /// <summary>Games remember the numbers of their warbands, and the restored server doesn't.</summary>
    [TestCase(true)]
    [TestCase(false)] // the disc has died, and only the backup is left
    public async Task NoWarbandGetsTheNumberOfOneThatIsYoungerThanTheBackup(bool isOldThere)
    {
        await using var server = await TestServer.Start();
        string backup = Path.Combine(server.options.data, "monday");
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        int known = await ann.Warband(), deleted = await ann.Warband();
        await ann.Ask("DELETE", $"/warbands/{deleted}");
        await server.Type("backup", backup);
        var (numbers, lost) = (new HashSet<int> { known, deleted }, new List<int>());
        foreach (string week in new[] { "first", "second" })
        {
            int givenUp = await ann.Warband();
            lost.Add(await ann.Warband());
            Assert.That(numbers.Add(lost[^1]) && numbers.Add(givenUp), $"{week} week: a number was given out again");
            await ann.Ask("DELETE", $"/warbands/{givenUp}");
            await server.Close();
            if (!isOldThere) await server.LoseData();
            server.clock.Advance(TimeSpan.FromDays(7));
            Store.Restore(server.options, backup, server.clock.GetUtcNow());
            await server.Open();
            Assert.That((await Send(known), await Send(deleted)), Is.EqualTo((200, 404)), week);
            foreach (int warband in lost) Assert.That(await Send(warband), Is.EqualTo(410), week);
            if (isOldThere) Assert.That(await Send(givenUp), Is.EqualTo(404), week);
            Assert.That(numbers.Add(await bob.Warband()), $"{week} week: bob has got somebody else's number");
        }

        async Task<int> Send(int warband) => (await ann.Ask("PUT", $"/warbands/{warband}", await ann.WarbandText())).status;
    }

    [Test]
    public async Task ANewerServersBackupReplacesNothing()
    {
        await using var server = await TestServer.Start();
        string backup = Path.Combine(server.options.data, "monday");
        await server.Player("ann");
        await server.Get<Store>().Write(data => data.Run($"INSERT INTO scripts (name) VALUES ('999 later')"));
        await server.Type("backup", backup);
        await server.Get<Store>().Write(data => data.Run($"DELETE FROM scripts WHERE name = '999 later'"));
        await server.Close();
        Assert.That(Assert.ThrowsAsync<StoreException>(() => server.Type("restore", backup))!.Message, Does.Contain("newer server"));
        await server.Open();
    }

    [Test]
    public async Task WhatARestoreReplacesCanBeRestoredItself()
    {
        await using var server = await TestServer.Start();
        string backup = Path.Combine(server.options.data, "monday");
        var ann = await server.Player("ann");
        await server.Type("backup", backup);
        await ann.Ask("POST", "/fate/spend", new SpendRequest { amount = 4 });
        await server.Close();
        foreach (int fate in new[] { 10, 6 })
        {
            backup = (await server.Type("restore", backup)).Split(" What was there lies in ")[1].Split(" now.")[0];
            Assert.That(FateOfAnn(server.options), Is.EqualTo(fate));
        }
        await server.Open();
    }

    [Test, Category(TestServer.OnFile), Platform(Exclude = "Win"), UnsupportedOSPlatform("windows")]
    public async Task OtherUsersOfTheComputerReadNothing()
    {
        await using var server = await TestServer.Start();
        await server.Player("ann");
        await new TestPlayer(server, "").Ask("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "", reset: true));
        await server.Type("backup", Path.Combine(server.options.data, "monday"));
        File.SetUnixFileMode(server.DataFile, File.GetUnixFileMode(server.DataFile) | UnixFileMode.OtherRead); // as older servers left it
        await server.Restart();
        var files = Directory.GetFileSystemEntries(server.options.data, "*", SearchOption.AllDirectories);
        const UnixFileMode Others = UnixFileMode.GroupRead | UnixFileMode.GroupExecute | UnixFileMode.OtherRead | UnixFileMode.OtherExecute;
        Assert.That(files.Where(file => (File.GetUnixFileMode(file) & Others) != 0), Is.Empty);
    }

    [Test, Category(TestServer.OnFile)]
    public async Task ABackupBringsEverythingBackWhereAServerDied()
    {
        await using var server = await TestServer.Start();
        string backup = Path.Combine(server.options.data, "monday"), folder = Path.Combine(server.options.data, "dead");
        var ann = await server.Player("ann");
        await server.Type("backup", backup);
        await ann.Ask("POST", "/fate/spend", new SpendRequest { amount = 10 });
        Directory.CreateDirectory(folder);
        foreach (string file in Directory.GetFiles(server.options.data, "server.db*")) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        Assert.That(FateOfAnn(folder, out _), Is.Zero, "it lies beside the file");

        foreach (string file in Directory.GetFiles(server.options.data, "server.db*")) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
        string told = await TestServer.TypeAnywhere("restore", backup, "--data", folder);
        Assert.That(FateOfAnn(folder, out string state), Is.EqualTo(10));
        Assert.That((state, told), Is.EqualTo(("ok", $"The data are as they were in the backup. What was there lies in {folder}/server.db.replaced1 now.")));
    }

    static long FateOfAnn(string folder, out string state)
    {
        var place = new DataOptions { data = folder };
        using (var store = Store.Open(place)) state = store.Read(data => data.Text($"PRAGMA integrity_check"));
        return FateOfAnn(place);
    }

    static long FateOfAnn(DataOptions place)
    {
        using var store = Store.Open(place);
        return store.Read(data => data.Number($"SELECT fate FROM accounts WHERE address = 'ann@example.org'"));
    }

    [TestCase("", "it holds no server's data")]
    [TestCase("hello", "file is not a database")]
    [TestCase(null, "malformed")]
    [Category(TestServer.OnFile)]
    public async Task WhatIsNoBackupReplacesNothing(string? text, string fault)
    {
        await using var server = await TestServer.Start();
        string backup = Path.Combine(server.options.data, "monday");
        await server.Type("backup", backup);
        await server.Close();
        if (text != null) File.WriteAllText(backup, text);
        else File.WriteAllBytes(backup, File.ReadAllBytes(backup)[..50_000]); // the disc was full
        var sound = File.ReadAllBytes(server.DataFile);
        Assert.That(Assert.ThrowsAsync<StoreException>(() => server.Type("restore", backup))!.Message, Does.Contain("no good backup").And.Contain(fault));
        Assert.That(File.ReadAllBytes(server.DataFile), Is.EqualTo(sound));
    }

    [TestCase("backup", "monday")]
    [TestCase("news", "Fair", "On Sunday.")]
    [TestCase("rename", "1", "Bob")]
    [TestCase("revoke", "ann@example.org", "entry")]
    [TestCase("find", "ann")]
    [TestCase("restore", "monday")]
    public void WhereNoServerWasNothingIsDone(params string[] words)
    {
        string folder = Path.Combine(Path.GetTempPath(), $"korvessa-{Guid.NewGuid():N}");
        Assert.That(() => TestServer.TypeAnywhere([.. words, "--data", folder]), Throws.TypeOf<StoreException>().Or.TypeOf<CommandException>());
        Assert.That((Directory.Exists(folder), File.Exists("monday")), Is.EqualTo((false, false)));
    }

    [Test]
    public void WhereNothingIsKeptYetNobodyReadsSql()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa-empty").FullName;
        File.WriteAllBytes(Path.Combine(folder, "server.db"), []);
        Assert.That(Assert.ThrowsAsync<StoreException>(() => TestServer.TypeAnywhere("find", "ann", "--data", folder))!.Message, Does.Not.Contain("scripts"));
        Directory.Delete(folder, recursive: true);
    }

    [TestCase("--open", "0.0.0.0", ExpectedResult = "--open needs one of this computer's addresses or \"all\", not \"0.0.0.0\"")]
    [TestCase("--database", "hello", ExpectedResult = "--database needs a place such as \"Host=localhost;Database=korvessa\", not \"hello\"")]
    [TestCase("--mail", "host:abc", ExpectedResult = "--mail needs a server such as smtp.example.org:587, not \"host:abc\"")]
    [TestCase("--sender", "Korvessa", ExpectedResult = "--sender needs a mail address, not \"Korvessa\"")]
    [TestCase("--port", "65536", ExpectedResult = "--port has to be a whole number from 0 to 65535, not \"65536\"")]
    [TestCase("--redis", "10.0.0.7", ExpectedResult = "--redis is for several servers over one --database, which has to be named too")]
    [TestCase("--mail", "Smtp.example.org:587", "--open", "::1", "--database", "Host=/run/postgresql;Username=korvessa", ExpectedResult = "")]
    public string SettingsAreUnderstoodOrRefusedInOneSentence(params string[] args)
    {
        try
        {
            new Options(new ServeOptions()).Read(args);
            return "";
        }
        catch (FormatException error) { return error.Message; }
    }

    [Test, Category(TestServer.OnFile)]
    public async Task DamagedDataOpenNothingAndStayAsTheyAre()
    {
        await using var server = await TestServer.Start();
        string file = server.DataFile;
        await server.Close();
        var sound = File.ReadAllBytes(file);
        foreach (int from in new[] { 0, 4096, sound.Length / 2 })
        {
            var damaged = sound.ToArray();
            damaged.AsSpan(from).Fill(0xAB);
            File.WriteAllBytes(file, damaged);
            Assert.That(Assert.Throws<StoreException>(() => GameServer.Build(server.options, server.clock))!.Message, Does.Contain("./play serve restore"));
            Assert.That(File.ReadAllBytes(file), Is.EqualTo(damaged));
        }
        File.WriteAllBytes(file, sound);
        File.Delete(file + "-wal");
        Directory.CreateDirectory(file + "-wal"); // as little can be written as on a full disc
        Assert.That(Assert.Throws<StoreException>(() => GameServer.Build(server.options, server.clock))!.Message, Does.Not.Contain("restore"), "it would cost everybody's last days");
        Directory.Delete(file + "-wal");
        await server.Open();
    }

    [Test, Category(TestServer.OnFile)]
    public async Task DataOfAnOlderServerAreKeptAndBroughtUpToDate()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa-old").FullName, file = Path.Combine(folder, "server.db");
        using (var old = new SqliteStore(file)) Scripts.BringUpToDate(old, () => Assert.Fail("there was nothing to keep"), last: "001 accounts");
        using (var old = new SqliteStore(file)) await old.Write(data => data.Run($"INSERT INTO accounts (address, name, password, created, fate) VALUES ('ann', '', '', 0, 7)"));
        string backup = Path.Combine(folder, "by-hand");
        await TestServer.TypeAnywhere("backup", backup, "--data", folder);
        Assert.That(() => TestServer.TypeAnywhere("news", "Fair", "On Sunday.", "--data", folder), Throws.TypeOf<StoreException>(), "an older server may be running");
        foreach (string copy in new[] { file, backup })
            using (var old = new SqliteStore(copy)) Assert.That(old.Read(data => data.Number($"SELECT COUNT(*) FROM scripts")), Is.EqualTo(1));
        using (var store = Store.Open(new ServeOptions { data = folder }))
            Assert.That(store.Read(data => data.Number($"SELECT fate + can_reduce FROM accounts WHERE address = 'ann'")), Is.EqualTo(7));
        using (var kept = new SqliteStore(Path.Combine(folder, "before-update")))
            Assert.That(kept.Read(data => (data.Number($"SELECT fate FROM accounts"), data.Number($"SELECT COUNT(*) FROM scripts"))), Is.EqualTo((7, 1)));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>He may have liked one of the house's titles.</summary>
    [Test, Category(TestServer.OnFile)]
    public async Task WhatAnOperatorHasWrittenStaysInHisWords()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa-old").FullName;
        using (var store = new SqliteStore(Path.Combine(folder, "server.db")))
        {
            Scripts.BringUpToDate(store, () => { }, last: "022~");
            await store.Write(data => data.Run($"INSERT INTO news (title, text, header_url, posted) VALUES ('The temple remembers', 'Bring soup.', '', 1)"));
            Scripts.BringUpToDate(store, () => { });
            Assert.That(store.Read(data => data.All($"SELECT text FROM news WHERE text_key = ''", row => row.GetString(0))), Is.EqualTo(new[] { "Bring soup." }));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public async Task WhereAnotherListensNothingIsOpened()
    {
        await using var server = await TestServer.Start();
        var options = new ServeOptions { data = Path.Combine(server.options.data, "second"), port = new Uri(server.Address).Port };
        Assert.That(Assert.Throws<IOException>(() => GameServer.Build(options, server.clock))!.Message, Does.Contain("--port"));
        Assert.That(Directory.Exists(options.data), Is.False);
    }

    [Test]
    public void AnAddressOfAnotherComputerIsNoMatterOfThePort()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa-elsewhere").FullName;
        var doors = new Doors(new() { data = folder, open = "198.51.100.1", port = 0 });
        Assert.That(Assert.Throws<IOException>(doors.CheckFree)!.Message, Does.Contain("--open").And.Not.Contain("--port"));
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public async Task WhatTheOperatorSaysReachesPlayers()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        int rude = await bob.Warband();
        string[][] said = [["news", "Fair", "The fair is on Sunday."], ["rename", $"{rude}", "The Polite"], ["grant", "Ann@example.org", "tournament_cup"], ["grant", "ann@example.org", "administrator"]];
        foreach (var words in said) await server.Type(words);

        var news = await ann.Ask<AnnounceList>("GET", "/news");
        Assert.That(news.news[^1].text, Is.EqualTo("The fair is on Sunday."));
        await ann.Ask("PUT", "/news", new ClearList { ids = [.. news.news.Select(item => item.id)] });
        Assert.That((await ann.Ask<AnnounceList>("GET", "/news")).news, Is.Empty);
        var account = (await ann.Ask<UserInfoResponse>("POST", "/accounts/me", new UserInfoRequest())).account;
        Assert.That((account.permissions, account.icons.Single().asset), Is.EqualTo((1, "tournament_cup")));
        Assert.That((await ann.OpponentsLike(rude)).Single(warband => warband.uri.EndsWith($"/{rude}")).data.name, Is.EqualTo("The Polite"));
    }

    [Test]
    public async Task ALiarIsFoundByWhateverIsKnownOfHimAndSentAway()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob_"));
        await ann.Warband();
        int rude = await bob.Warband();
        await server.Get<Store>().Write(data => data.Run($"UPDATE warbands SET name = {"The 100% Rude\nOnes"} WHERE id = {rude}"));
        await server.Type("rename", $"{rude}", "The Polite");
        int account = server.Get<Tokens>().Find(bob.Token)!.Account;
        foreach (string known in new[] { "Bob_@Example.org", "b_", "100% rude", "polite", $"{rude}" })
        {
            string told = await server.Type("find", known);
            Assert.That(told, Does.Contain($"Account {account}: bob_@example.org").And.Contain($"Warband {rude}: \"The 100% Rude Ones\", shown as \"The Polite\""), known);
            Assert.That(told, Does.Not.Contain("ann@"), known);
        }
        Assert.That(await server.Type("find", $"{account}"), Does.Contain("bob_@example.org"));
        Assert.ThrowsAsync<CommandException>(() => server.Type("find", "x%e"));
        Assert.That(Assert.ThrowsAsync<CommandException>(() => server.Type("find", "99"))!.Message, Does.Contain("no player's warband"), "it is the house's own");

        foreach (var (deed, isShown) in new[] { ("revoke", false), ("grant", true) })
        {
            await server.Type(deed, "bob_@example.org", "entry");
            Assert.That((await ann.Ask("GET", "/board/1")).reply.Contains("The Polite"), Is.EqualTo(isShown), deed);
            Assert.That((await ann.OpponentsLike(rude)).Exists(warband => warband.uri.EndsWith($"/{rude}")), Is.EqualTo(isShown), deed);
        }
    }

    [Test, Category(TestServer.OnFile)]
    public async Task AFullDiscConfirmsNothing()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        await server.Get<Store>().Write(data => data.Run($"PRAGMA max_page_count = 1"));
        var news = new string('x', 100_000);
        var told = Assert.ThrowsAsync<StoreException>(() =>
            server.Get<Store>().Write(data => data.Run($"INSERT INTO news (title, text, header_url, posted) VALUES ('', {news}, '', 0)")))!;
        Assert.That(told.Message, Does.Contain("the disc is full"));
        Assert.That((await ann.Ask<SpendResponse>("POST", "/fate/spend", new SpendRequest { amount = 1 })).total_fate_points, Is.EqualTo(9), "there is room again");
    }

    /// <summary>The disc was full, or the computer went out, and the operator then takes another backup.</summary>
    [Test, Category(TestServer.OnFile)]
    public async Task WhatAnUnfinishedRestoreHasLeftGetsIntoNoOther()
    {
        await using var server = await TestServer.Start();
        string monday = Path.Combine(server.options.data, "monday"), sunday = Path.Combine(server.options.data, "sunday"), beside = server.DataFile + ".restored";
        await server.Type("backup", sunday);
        var ann = await server.Player("ann");
        await ann.Warband();
        await server.Type("backup", monday);
        await server.Close();
        File.Copy(sunday, beside);
        using (var unfinished = new SqliteStore(beside))
        {
            await unfinished.Write(data => data.Run($"INSERT INTO accounts (address, name, password, created, fate) VALUES ('bob', '', '', 0, 7)"));
            File.Copy(beside + "-wal", beside + "-left");
        }
        File.Move(beside + "-left", beside + "-wal");
        await server.Type("restore", monday);
        using var restored = new SqliteStore(server.DataFile);
        Assert.That(restored.Read(data => data.All($"SELECT address FROM accounts", row => row.GetString(0))), Is.EqualTo(new[] { "ann@example.org" }));
        Assert.That(restored.Read(data => data.Text($"PRAGMA integrity_check(1)")), Is.EqualTo("ok"));
    }

    [Test, Category(TestServer.OnFile)]
    public async Task ABackupIsKeptWhateverItIsCalled()
    {
        await using var server = await TestServer.Start();
        string copy = server.DataFile + ".restored";
        await server.Type("backup", copy);
        byte[] kept = File.ReadAllBytes(copy);
        await server.Close();
        await server.Type("restore", copy);
        Assert.That(File.ReadAllBytes(copy), Is.EqualTo(kept));
        Assert.That(Directory.GetFiles(server.options.data, "*.restored*"), Is.EqualTo(new[] { copy }), "nothing else is left");
    }

    /// <summary>The server stays open, and says what is wrong.</summary>
    [Test]
    public void ADiscThatWasPulledOutIsNoFullOne()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa-disc").FullName;
        Directory.Delete(folder);
        using var store = new SqliteStore(Path.Combine(folder, "server.db"));
        Assert.That(store.TroubleOf(new SqliteException("disk I/O error", 10)).Message, Is.EqualTo("disk I/O error"));
        Assert.That(Assert.Throws<StoreException>(() => store.Read(_ => 0))!.Message, Does.Contain("isn't there any more"));
    }

    [TestCase("games.example.org", ExpectedResult = "./play --server https://games.example.org:8888")]
    [TestCase("*.example.org", ExpectedResult = "./play --server https://NAME.example.org:8888")]
    public string FriendsTypeTheNameForWhichTheCertificateHolds(string name) =>
        WithCertificate(name, DateTimeOffset.MaxValue, doors => doors.Invitations().Single());

    [TestCase(-1, "all", ExpectedResult = true)]
    [TestCase(1, "all", ExpectedResult = false)]
    [TestCase(1, "", ExpectedResult = true)] // nobody ever sees it
    public bool TheOperatorReadsThatHisCertificateIsOfNoUse(int daysLeft, string open)
    {
        var now = new DateTimeOffset(2026, 3, 7, 0, 0, 0, TimeSpan.Zero);
        return WithCertificate("games.example.org", now.AddDays(daysLeft), doors => doors.FaultOfCertificate(now), open) != "";
    }

    static string WithCertificate(string name, DateTimeOffset end, Func<Doors, string> ask, string open = "all")
    {
        string file = Path.GetTempFileName();
        try
        {
            using var key = ECDsa.Create();
            using var certificate = new CertificateRequest($"CN={name}", key, HashAlgorithmName.SHA256)
                .CreateSelfSigned(DateTimeOffset.UnixEpoch, end);
            File.WriteAllText(file, $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
            return ask(new Doors(new() { open = open, certificate = file }));
        }
        finally { File.Delete(file); }
    }

    [TestCase(false)]
    [TestCase(true)]
    public async Task StrangersComeInOnlyByTheCertificateTheyWereTold(bool isForAll)
    {
        var own = Dns.GetHostAddresses(Dns.GetHostName()).FirstOrDefault(address => !IPAddress.IsLoopback(address));
        if (own == null) Assert.Ignore("this computer has no address but its own");
        await using var server = await TestServer.Start(options => options.open = isForAll ? "all" : $"{own}");
        string outside = $"https://{new IPEndPoint(own, new Uri(GameServer.AddressesOf(server.Host).Last()).Port)}";
        string told = server.Get<Doors>().Invitations().First(line => line.Contains($"{own}")).Split('#')[1], shown = "";
        using var web = new HttpClient(new SocketsHttpHandler
        {
            SslOptions = { RemoteCertificateValidationCallback = (_, certificate, _, _) => (shown = certificate!.GetCertHashString(HashAlgorithmName.SHA256)) != "" },
        });
        using var answer = await web.SendAsync(new(HttpMethod.Get, outside + "/health") { Version = HttpVersion.Version20 });
        Assert.That((int)answer.StatusCode, Is.EqualTo(404), "that is for the operator");
        Assert.That(answer.Version, Is.EqualTo(HttpVersion.Version11), "one line asks one question at a time");
        Assert.That(shown, Is.EqualTo(told).IgnoreCase);
        using var plain = new HttpClient();
        Assert.That(await plain.GetStringAsync(server.Address + "/health"), Is.EqualTo("Healthy"));
        Assert.That(await plain.GetStringAsync(server.Address + "/metrics"), Does.Contain("process_"));
        Assert.ThrowsAsync<HttpRequestException>(() => plain.GetAsync(outside.Replace("https", "http") + "/health"));
        plain.DefaultRequestHeaders.Add("X-Forwarded-For", "203.0.113.7");
        Assert.That((int)(await plain.GetAsync(server.Address + "/health")).StatusCode, Is.EqualTo(404), "a proxy says for whom it asks");
    }
}
