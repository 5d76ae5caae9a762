/*
 * Checks that GameSettings keeps typed values in settings.dat as packed JSON, that damage costs no
 * more than it must, and that token and password go to the system's credential store instead. The
 * fields files and vault play the computer and outlast each World, so a test starts the game again
 * by disposing one World and calling StartGame once more. Clean gives each test an empty computer,
 * and Restore puts back the culture that StartGame changed.
 */
using System.Globalization;
using QN.Platform;

namespace Korvessa.Tests;

public class GameSettingsTests
{
    class Vault : CredentialStore
    {
        internal readonly Dictionary<string, string> kept = [];
        /// <summary>
        /// While this is reset, Read blocks its thread like a system store that doesn't answer.
        /// Write never waits for it.
        /// </summary>
        internal readonly ManualResetEventSlim open = new(true);
        public override string? Read(string name)
        {
            open.Wait();
            return kept.GetValueOrDefault(name);
        }
        /// <summary>
        /// A null secret deletes the entry, so kept holds no nulls.
        /// </summary>
        public override void Write(string name, string? secret)
        {
            if (secret == null) kept.Remove(name);
            else kept[name] = secret;
        }
    }

    readonly CultureInfo culture = CultureInfo.CurrentCulture;
    Storage files = null!;
    Vault vault = null!;

    string Path => $"{files.Folder}/settings.dat";

    [SetUp]
    public void Clean() => (files, vault) = (new MemoryStorage(), new Vault());

    [TearDown]
    public void Restore() => CultureInfo.CurrentCulture = culture;

    /// <summary>The game on the same computer, started again, by somebody who speaks this language.</summary>
    World StartGame(string language = "en-GB")
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(language);
        var world = new World { storage = files, credentials = new Credentials(vault) };
        // The back end must be there before Load, which reads settings.dat through it. The secrets
        // come last, as a task that runs on with the world.
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        world.tasks.Start(GameSettings.LoadSecrets());
        return world;
    }

    [Test]
    public void KeepsValuesWhateverLanguageTheSystemSpeaks()
    {
        using (StartGame("de-DE"))
        {
            // German writes this number as -12,5. The file must hold -12.5 all the same, or a
            // start in another language would misread it.
            GameSettings.SetFloat("musicVol", -12.5f);
            GameSettings.SetInt("winCount", -3);
            GameSettings.SetBoolean("FXAA", true);
            // One name holds one value: the later string replaces the number, type included, and
            // the file shows "lang" once.
            GameSettings.SetInt("lang", 1);
            GameSettings.SetString("lang", "fr");
            GameSettings.Instance.Save();
        }
        Assert.That(CompressedString.Decode(files.Read(Path)), Is.EqualTo(
            """{"musicVol":{"type":"System.Single","value":"-12.5"},"winCount":{"type":"System.Int32","value":"-3"},"FXAA":{"type":"System.Boolean","value":"True"},"lang":{"type":"System.String","value":"fr"}}"""));
        // Nothing ever set rateRequest, so it gives the caller's default, 1.
        using (StartGame("fr-FR"))
            Assert.That((GameSettings.GetFloat("musicVol", 0), GameSettings.GetInt("winCount", 0), GameSettings.GetBoolean("FXAA", false),
                GameSettings.GetString("lang", "en"), GameSettings.GetInt("rateRequest", 1)), Is.EqualTo((-12.5f, -3, true, "fr", 1)));
    }

    [Test]
    public void ABadMemberCostsOnlyItselfAndAnUnknownOneIsKept()
    {
        const string newer = """{"type":"System.Moon","value":"full"}""";
        // "many" is no number, so winCount falls back to the default 5, and the bare 7 of "x" is
        // no typed member at all. Neither may keep FXAA, which comes after them, from being read.
        files.Write(Path, CompressedString.Encode("{\"winCount\":{\"type\":\"System.Int32\",\"value\":\"many\"},\"moon\":" + newer
            + ",\"x\":7,\"FXAA\":{\"type\":\"System.Boolean\",\"value\":\"true\"}}"));
        using var world = StartGame();
        Assert.That((GameSettings.GetInt("winCount", 5), GameSettings.GetBoolean("FXAA", false)), Is.EqualTo((5, true)));
        GameSettings.Instance.Save();
        // A type this game doesn't know must be written back letter for letter.
        Assert.That(CompressedString.Decode(files.Read(Path)), Does.Contain(newer));
    }

    [TestCase("no Base64!")]
    [TestCase("H4sIAAAAAAAAAw==")]
    [TestCase("""{"a":1,"a":2}""")]
    public void AFileThatCantBeReadIsSetAside(string damaged)
    {
        // The JSON case is packed first, so that unpacking succeeds and only the doubled name is
        // wrong.
        if (damaged[0] == '{') damaged = CompressedString.Encode(damaged);
        files.Write(Path, damaged);
        using var world = StartGame();
        GameSettings.Instance.Save();
        // Saving makes a new settings file, while the damaged text lives on unchanged in a second
        // one.
        Assert.That(files.List(files.Folder).Select(files.Read), Does.Contain(damaged).And.Exactly(2).Items);
        Assert.That(world.log.Errors.Single(), Does.Contain("is damaged"));
    }

    [Test]
    public void SecretsAreKeptByTheSystemAndNeverInTheFile()
    {
        // Here the token still lies in the file. Starting and saving must move it to the vault and
        // leave the file empty of members.
        files.Write(Path, CompressedString.Encode("""{"token":{"type":"System.String","value":"old"}}"""));
        using (var world = StartGame())
        {
            Assert.That(GameSettings.GetString("token", ""), Is.EqualTo("old"));
            GameSettings.SetString("password", "sesame");
            GameSettings.Instance.Save();
            // Finished before the world goes, so that the next start finds both secrets in the
            // vault.
            world.credentials.Finish();
        }
        Assert.That(CompressedString.Decode(files.Read(Path)), Is.EqualTo("{}"));
        using (StartGame())
        {
            Assert.That((GameSettings.GetString("token", ""), GameSettings.GetString("password", "")), Is.EqualTo(("old", "sesame")));
            GameSettings.DeleteKey("token");
            Assert.That(GameSettings.GetString("token", ""), Is.Empty);
        }
    }

    [Test]
    public void ASilentSystemStoreHoldsTheGameUpForTwoSecondsAtMost()
    {
        vault.open.Reset();
        using var world = new World { waitsForOutside = false, credentials = new Credentials(vault) };
        var loading = world.tasks.Start(GameSettings.LoadSecrets());
        // At 1.9 seconds the task still waits for the store; at 2.1 it has to have given up.
        world.Run(seconds: 1.9);
        Assert.That(loading.IsDone, Is.False);
        world.Run(seconds: 0.2);
        Assert.That(loading.IsDone, Is.True);

        // Put there after loading gave up, so the game holds no copy of it.
        vault.kept["token"] = "old";
        _ = GameSettings.Instance;
        GameSettings.DeleteKey("token"); // which the game never learned
        // The deletion has to reach the vault although open is still reset, which holds up reads
        // but not writes.
        world.credentials.Finish();
        Assert.That(vault.kept, Is.Empty);
        vault.open.Set();
    }

    [Test]
    public void NothingIsKeptBeforeThereIsAStore()
    {
        using var world = new World();
        // Neither StartGame nor GameSettings.Instance was called in this test, so the value is
        // dropped without an exception and the default comes back.
        GameSettings.SetInt("winCount", 3);
        Assert.That(GameSettings.GetInt("winCount", 0), Is.Zero);
    }
}
