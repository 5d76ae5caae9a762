using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Whose a warband is, when its player has several devices, loses his settings, or the server goes back to a backup.</summary>
public class OwnerTests
{
    const string Owner = "ansis@korvessa.example";

    /// <summary>Each device plays one warband by turns, and each evening brings more gold than all before.</summary>
    sealed class Story : IDisposable
    {
        readonly TestServer[] servers = [TestServer.Start().GetAwaiter().GetResult(), TestServer.Start().GetAwaiter().GetResult()];
        readonly Dictionary<string, Computer> devices = [];
        int gold = 1000, there;

        internal Story() => servers[1].clock.Advance(TimeSpan.FromMinutes(5)); // no two accounts are opened at the same time

        TestServer server => servers[there];

        string Backup => Path.Combine(server.options.data, "monday");

        internal void Tell(string step)
        {
            var words = step.Trim().Split(' ');
            if (step.Trim() == "elsewhere") there = 1 - there;
            else if (step.Trim() == "backup") server.Type("backup", Backup).GetAwaiter().GetResult();
            else if (step.Trim() == "restore")
            {
                server.Close().GetAwaiter().GetResult();
                server.Type("restore", Backup).GetAwaiter().GetResult();
                server.Open().GetAwaiter().GetResult();
            }
            else if (words[1] == "copies") CopySaves(devices[words[2]], devices[words[0]] = new());
            else if (words[1] == "forgets") devices[words[0]].files.Delete("/memory/settings.dat");
            else Play(words[0], words[1]);
        }

        static void CopySaves(Computer from, Computer to)
        {
            foreach (string file in from.files.ListAll("/memory").Where(file => !file.Contains("settings"))) to.files.Write(file, from.files.ReadBytes(file));
        }

        void Play(string device, string what)
        {
            if (!devices.TryGetValue(device, out var computer)) devices[device] = computer = new();
            bool isKnown = computer.files.Exists("/memory/settings.dat");
            using var game = new TestGame(server, computer);
            if (what == "wanders") game.IsCut = true; // where there is no line
            game.SignIn(isKnown && what != "registers" ? "" : Owner, what is "founds" or "registers" ? "t.login.create" : "");
            if (what == "lends")
            {
                ChangePlayer("bob@korvessa.example", "t.login.create");
                ChangePlayer(Owner);
                return;
            }
            game.world.tasks.Start(SaveCheck.ValidateSaveData());
            game.world.Run(seconds: 1);
            if (game.world.Shows("t.button.close")) game.world.Press("t.button.close"); // that the warband has moved
            game.world.Run(seconds: 1);
            if (what == "founds") Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
            else if (what is "fetches" or "recovers") Fetch(game, what == "recovers");
            else GameController.Instance.LoadWarband(0);
            if (GameController.GetActiveWarband() is not { } warband) return;
            game.Finish(GameController.MakeReady(warband));
            if (what == "looks") // at each page, and changes nothing
            {
                GameController.Instance.Save(pausing: false);
                game.world.Run(seconds: 3);
                Assert.That(GameController.GetActiveWarband(), Is.Not.Null, "nobody has gone on with it elsewhere");
                return;
            }
            warband.gold = gold += 1000;
            if (what == "regresses") // to an older game without a line, which doesn't count
            {
                (warband.saves, warband.sent) = (0, 0);
                return;
            }
            if (what == "ages") // in a game that knows nothing of evenings
            {
                warband.evenings.Clear();
                warband.saves++;
                SaveData.SaveWarbandData(0, warband);
                WarbandApi.UpdateWarband(warband);
                game.world.Run(seconds: 3);
                return;
            }
            GameController.Instance.inMatch = what == "fights"; // and leaves as soon as he has won
            GameController.Instance.Save(pausing: what == "fights");
            game.world.Run(seconds: 3);

            void ChangePlayer(string email, string form = "")
            {
                Client.SignOut();
                game.SignIn(email, form);
            }
        }

        /// <param name="isAside">What was put aside here, for the same waits on the server as it was continued elsewhere.</param>
        static void Fetch(TestGame game, bool isAside)
        {
            bool isHere = false;
            if (SaveData.WarbandDataExists(0)) GameController.Instance.DeleteWarband(0);
            game.world.Open(new DownloadPanel(0, _ => isHere = true));
            game.Until(() => game.world.Shows("t.download.button.fetch"));
            game.world.Run(seconds: 1);
            Assert.That(game.world.Shows("t.download.aside"), Is.EqualTo(isAside), "what the server has had isn't offered twice");
            if (isAside) game.world.Press("t.download.aside");
            game.world.Press("t.download.button.fetch");
            game.Until(() => isHere);
            game.world.Run(seconds: 1);
            GameController.Instance.LoadWarband(0);
        }

        internal string Known() => string.Join(" and ", servers.Select(server => string.Join(", ", Gold(server))).Where(known => known != ""));

        static IEnumerable<int> Gold(TestServer server) => server.Get<Store>().Read(data => data.All(
            $"SELECT own FROM warband_texts JOIN warbands ON warband = id WHERE account > 0 ORDER BY id", row => row.GetFieldValue<byte[]>(0)))
            .Select(own => Json.Read<WarbandApiData>(Packed.Unpack(own)).gold);

        public void Dispose()
        {
            foreach (var server in servers) server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        }
    }

    /// <returns>What the server has at the end: the gold tells how late an evening it was.</returns>
    [TestCase("hall founds; hall forgets; hall plays", ExpectedResult = "3000")]
    [TestCase("hall founds; hall forgets; hall looks", ExpectedResult = "2000")]
    [TestCase("hall founds; attic copies hall; attic looks", ExpectedResult = "2000")]
    [TestCase("hall founds; attic fetches; attic forgets; attic plays; attic plays", ExpectedResult = "5000")]
    [TestCase("hall founds; attic copies hall; attic plays; hall plays", ExpectedResult = "3000")]
    [TestCase("hall founds; attic fetches; hall wanders; hall wanders; hall plays; attic plays", ExpectedResult = "6000")]
    [TestCase("hall founds; backup; attic fetches; attic plays; restore; hall plays; attic plays; hall plays", ExpectedResult = "6000")]
    [TestCase("hall founds; backup; attic fetches; attic plays; restore; hall plays; attic plays; attic recovers", ExpectedResult = "5000, 6000")]
    [TestCase("hall founds; attic copies hall; attic plays; hall wanders; hall wanders; hall wanders; hall plays; attic plays; hall recovers",
        ExpectedResult = "7000, 8000")] // who has saved more often has no more right to the warband
    [TestCase("hall founds; attic fetches; backup; hall fetches; hall plays; restore; hall plays; attic plays", ExpectedResult = "6000")]
    [TestCase("hall founds; attic fetches; hall wanders; hall recovers; attic plays", ExpectedResult = "6000, 5000")]
    [TestCase("hall founds; backup; hall plays; restore; attic fetches; attic plays; hall recovers", ExpectedResult = "5000, 6000")]
    [TestCase("hall founds; hall plays; hall regresses; hall plays", ExpectedResult = "5000")]
    [TestCase("hall founds; attic fetches; attic ages; hall plays; hall fetches; hall plays; hall fetches", ExpectedResult = "7000")]
    [TestCase("hall founds; hall fights; attic fetches; hall recovers", ExpectedResult = "4000, 5000")]
    [TestCase("hall founds; hall wanders; hall lends; hall recovers", ExpectedResult = "4000")] // somebody else has signed in there meanwhile
    [TestCase("hall founds; elsewhere; hall registers; elsewhere; hall plays; elsewhere; hall plays", ExpectedResult = "4000 and 5000")]
    public string TheNewestStateHasTheWarbandWhicheverDeviceItIsOn(string story)
    {
        using var told = new Story();
        foreach (string step in story.Split(';')) told.Tell(step);
        return told.Known();
    }
}
