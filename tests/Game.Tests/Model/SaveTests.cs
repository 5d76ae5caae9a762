using QN.Util;

namespace Korvessa.Tests;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class SaveTests
{
    readonly MemoryStorage files = new();

    string Slot(int slot) => $"{files.Folder}/warband{slot}.dat";

    [TestCase("vandmark")]
    [TestCase("grivnak")]
    [TestCase("undead")]
    [TestCase("witchhunters")]
    [TestCase("dwarfs")]
    [TestCase("orcs")]
    [TestCase("carrowfell")]
    [TestCase("saltreach")]
    [TestCase("strigoi")]
    [TestCase("sisters")]
    [TestCase("possessed")]
    public void AWarbandIsTheSameInTheNextGame(string faction)
    {
        string[] people;
        int power;
        var disc = new MemoryStorage();
        using (var world = DataWorld.Make(disc))
        {
            var game = GameController.Instance;
            game.LoadPlayerData();
            Assert.That(game.CreateNewWarband(faction));
            var grown = DataWorld.Found(world, faction, seed: 5, power: 400);
            grown.StayKnownAs(game.activeWarband!);
            game.activeWarband = grown;
            game.activeWarband.characters[1].items.SetSlotItemTheme(ItemSlot.RightHand, "gilded");
            people = [.. DataWorld.Tell(game.activeWarband)];
            power = game.activeWarband.GetTotalPowerLevel();
            game.Save(pausing: true);
        }

        using (var world = DataWorld.Make(disc))
        {
            DataWorld.Finish(world, GameController.Instance.LoadSave());
            var warband = GameController.GetActiveWarband()!;
            Assert.That(DataWorld.Tell(warband), Is.EqualTo(people));
            Assert.That(warband.GetTotalPowerLevel(), Is.EqualTo(power));
            Assert.That(warband.Hires, Has.Count.EqualTo(4));
            Assert.That(warband.ShopContents, Is.Not.Empty);
            Assert.That(SaveData.HasChanged(warband), Is.False, "who only looks at it has done nothing that could be lost");
            Assert.That(world.log.Errors, Is.Empty);
        }
    }

    static string Kept(string faction) => Path.Combine(RealContent.Root(), "tests/Game.Tests/Model/Saves", faction + ".dat");

    [TestCase("vandmark")]
    [TestCase("grivnak")]
    [TestCase("undead")]
    [TestCase("witchhunters")]
    [TestCase("dwarfs")]
    [TestCase("orcs")]
    [TestCase("carrowfell")]
    [TestCase("saltreach")]
    [TestCase("strigoi")]
    [TestCase("sisters")]
    [TestCase("possessed")]
    [Explicit("Keeps a warband as this build saves it. Only for new factions: those that are there have to stay.")]
    public void KeepSave(string faction)
    {
        using var world = DataWorld.Make(files);
        var warband = DataWorld.Found(world, faction, seed: 11, power: 350);
        warband.characters[2].injury = 1;
        warband.characters[2].stats.AddHistory(Characteristic.Move, StatHistoryType.Injury, -1, "1i");
        warband.characters[3].dead = true;
        warband.characters[4].nick = "Lucky";
        warband.characters[4].items.SetPouchItem(1, "human_healing_herb");
        warband.AddItem("human_healing_herb");
        warband.AddItem("human_sword_1", "gilded");
        warband.iconStash.Add("soup_bowl");
        warband.GetBattleResult(1).items.Add("human_ale");
        SaveData.SaveWarbandData(0, warband);
        Directory.CreateDirectory(Path.GetDirectoryName(Kept(faction))!);
        File.WriteAllBytes(Kept(faction), files.ReadBytes(Slot(0)));
    }

    /// <summary>Each was saved by an older build, and has to load for ever.</summary>
    [TestCase("vandmark", ExpectedResult = "Ansis Venden 9, Rikar Weslow 19, Ferrin Orlow 11, Jorek Galgard 26 dead, Lucky 26, Hedden Tolden 16, Lorar Orke 15, Pellel Quillmark 27")]
    [TestCase("grivnak", ExpectedResult = "Bresk 17, Gralsk 25, Tchusk 21, Ullirrik 19 dead, Lucky 10, Eskeft 22, Kvok 13, Ruddin Underby 25")]
    [TestCase("undead", ExpectedResult = "Ulrilin Ostoin 20, Leowen Durent 22, Ulriwen Verombe 27, Peredel Ostoin 36 dead, Lucky 17, Hobbel Emberley 28, Evewen Belace 26, Cornemar Narombe 30")]
    [TestCase("witchhunters", ExpectedResult = "Hesterin Drorn 13, Bernert Nede 24, Ulberin Starne 17, Mallerin Warne 13 dead, Lucky 6, Bramo Fennlow 23, Hestane Trist 18, Orrerin Thist 19")]
    [TestCase("dwarfs", ExpectedResult = "Kelgan Stimpel 8, Borbur Rockel 16, Haldis Brubb 15, Welbur Grogg 15 dead, Lucky 12, Tamgan Gromm 19, Ranbur Tibb 8, Lenner Emberlow 31")]
    [TestCase("orcs", ExpectedResult = "Bamp Bank 7, Gadd Grudd 12, Grump Bamp 9, Grodd Garb 13 dead, Lucky 11, Hobbel Winterwick 14, Korrel Copperby 10, Mudd Zadd 19")]
    [TestCase("carrowfell", ExpectedResult = "Marran Dalmie 13, Dudda Ushvin 21, Yarran Pennagh 19, Fennoc Garvin 22 dead, Lucky 14, Fevey Torrow 25, Marran Balrow 19, Ninnoc Penvin 29")]
    [TestCase("saltreach", ExpectedResult = "Beri Pestane 11, Folen Lirdolo 20, Calzi Bramare 17, Tezi Lirzin 13 dead, Lucky 12, Ruddel Quillley 17, Calmi Zanmare 8, Beri Tardolo 16")]
    [TestCase("strigoi", ExpectedResult = "Mirane Taleste 4, Isador Vorimar 8, Ilador Malimar 6, Auredor Ostanthe 4 dead, Lucky 5, Lennin Underwick 4")]
    [TestCase("sisters", ExpectedResult = "Tilabet Wenmund 7, Hannagard Askla 10, Morathe Wensen 13, Beathe Dormund 11 dead, Lucky 11, Hannabet Fersen 10, Tannock Marlby 7, Livilind Bermund 13")]
    public string OldSavesLoad(string faction)
    {
        files.Write(Slot(2), File.ReadAllBytes(Kept(faction)));
        using var world = DataWorld.Make(files);
        GameController.Instance.LoadWarband(2);
        var warband = GameController.GetActiveWarband()!;
        DataWorld.Finish(world, warband.RefreshCharacterAttributes());
        Assert.That(warband.GetVolatilePowerLevel(), Is.GreaterThan(100));
        Assert.That(warband.GetThemeStashItem("human_sword_1", "gilded"), Is.Not.Null);
        return string.Join(", ", warband.characters.Select(warrior => $"{warrior.GetName()} {warrior.level}{(warrior.dead ? " dead" : "")}"));
    }

    [Test]
    public void ADamagedSlotIsToldAndSetAsideWhileTheOthersLoad()
    {
        using var world = DataWorld.Make(files);
        Assert.That(SaveData.SaveWarbandData(0, DataWorld.Found(world, "grivnak", seed: 1, size: 2)));
        string whole = CompressedString.Encode("""{"name":"Half","type":"undead"}""");
        files.Write(Slot(1), whole[..(whole.Length / 2)]);
        files.Write(Slot(2), "my shopping list");

        var check = world.tasks.Start(SaveCheck.ValidateSaveData());
        foreach (int told in new[] { 2, 3 })
        {
            world.Run(frames: 10);
            Assert.That(world.Shows(Localisation.GetString("t.dialog.body.deleted", ("slot", told))));
            world.Press("t.button.close");
        }
        world.Run(frames: 10);
        Assert.That(check.IsDone);
        Assert.That(files.List(files.Folder), Does.Contain(Slot(0)).And.Not.Contain(Slot(1)).And.Not.Contain(Slot(2)));
        Assert.That(files.List(files.Folder).Count(path => path.Contains("warband")), Is.EqualTo(3), "nothing was destroyed");
        Assert.That(SaveData.LoadWarbandData(0)!.characters, Has.Count.EqualTo(2));
    }

    [Test]
    public void ADamagedPlayerIsToldAndBeginsAnew()
    {
        string path = files.Folder + "/playerData.dat";
        files.Write(path, "my shopping list");
        using var world = DataWorld.Make(files);
        GameController.Instance.LoadPlayerData();
        world.Run(frames: 10);
        Assert.That(world.Shows(Localisation.GetString("t.dialog.player.damaged")));
        Assert.That(GameController.GetPlayerData()!.IsValid);
        Assert.That(files.List(files.Folder).Where(file => file != path).Select(files.Read), Does.Contain("my shopping list"));
    }

    [Test]
    public void ATiredDiscLosesNothing()
    {
        var disc = new StubbornDisc(files);
        using (DataWorld.Make(disc))
        {
            GameController.Instance.LoadPlayerData();
            GameController.Instance.CreateNewWarband("vandmark");
        }
        var before = files.List(files.Folder).ToDictionary(path => path, files.Read);

        using var world = DataWorld.Make(disc);
        disc.refusesToRead = true;
        var check = world.tasks.Start(SaveCheck.ValidateSaveData());
        world.Run(frames: 10);
        Assert.That(world.Shows(Localisation.GetString("t.dialog.save.unreadable", ("slot", 1))));
        world.Press("t.button.close");
        world.Run(frames: 10);
        Assert.That(check.IsDone);
        DataWorld.Finish(world, GameController.Instance.LoadSave());
        disc.refusesToRead = false;
        GameController.Instance.Save(pausing: false);
        Assert.That(SaveData.WarbandDataExists(0));
        foreach (var (path, text) in before.Where(file => !file.Key.Contains("settings"))) Assert.That(files.Read(path), Is.EqualTo(text), path);
    }

    void PlayInAnotherWindow()
    {
        var evening = new Thread(() =>
        {
            using var second = DataWorld.Make(files);
            GameController.Instance.Load();
            GameController.ActiveWarband.gold = 4711;
            GameController.Instance.Save(pausing: false);
        });
        evening.Start();
        evening.Join();
    }

    /// <summary>It lies behind the other window, where an evening was played, and is closed after that.</summary>
    [Test]
    public void AGameThatWasOpenedTwiceIsClosedWithoutHarm()
    {
        using var world = DataWorld.Make(files);
        world.Add(new ApplicationEventManager());
        DataWorld.Finish(world, GameController.Instance.Init());
        GameController.Instance.LoadPlayerData();
        GameController.Instance.CreateNewWarband("vandmark");
        PlayInAnotherWindow();
        world.Part<Application>().ReportQuit();
        Assert.That(SaveData.LoadWarbandData(0)!.gold, Is.EqualTo(4711));
    }

    [Test]
    public void AGameThatWasOpenedTwiceKeepsAnEveningUntilTheDiscHasIt()
    {
        var disc = new StubbornDisc(files);
        using var world = DataWorld.Make(disc);
        DataWorld.Finish(world, GameController.Instance.Init());
        GameController.Instance.LoadPlayerData();
        GameController.Instance.CreateNewWarband("vandmark");
        PlayInAnotherWindow();
        GameController.ActiveWarband.gold = 5000;
        foreach (bool isFull in new[] { true, false })
        {
            disc.refusesToWrite = isFull;
            GameController.Instance.Save(pausing: false);
            world.Run(frames: 10);
            Assert.That(GameController.GetActiveWarband() != null, Is.EqualTo(isFull));
        }
        Assert.That((SaveData.LoadWarbandData(0)!.gold, AsideWarband.Find().Single().Warband.gold), Is.EqualTo((4711, 5000)));
    }

    [Test]
    public void AFailedSaveIsToldOnceAndTriedAgain()
    {
        var disc = new StubbornDisc(files);
        using var world = DataWorld.Make(disc);
        GameController.Instance.LoadPlayerData();
        GameController.Instance.CreateNewWarband("undead");
        GameController.Instance.activeWarband!.gold = 1234;
        disc.refusesToWrite = true;
        for (int i = 0; i < 3; i++) GameController.Instance.Save(pausing: false);
        string told = Localisation.GetString("t.dialog.save.failed");
        Assert.That(world.Shows(told));
        world.Press("t.button.close");
        Assert.That(world.Shows(told), Is.False, "it was told more than once");
        Assert.That(GameController.Instance.CreateNewWarband("grivnak"), Is.False, "the warband would be lost");

        disc.refusesToWrite = false;
        GameController.Instance.Save(pausing: true);
        Assert.That(SaveData.LoadWarbandData(0)!.gold, Is.EqualTo(1234));
    }

    [Test]
    public void ANewWarbandLeavesTheOpponentsOfTheOthersAlone()
    {
        using var world = DataWorld.Make(files);
        GameController.Instance.LoadPlayerData();
        foreach (string rival in new[] { "Ansis", "Bresk" })
        {
            GameController.Instance.CreateNewWarband("vandmark");
            GameController.Instance.activeWarband!.Pool.Add(new WarbandApiData { name = rival });
            GameController.Instance.activeWarband.SavePool();
        }
        Assert.That(Enumerable.Range(0, 2).Select(slot => PoolData.Load(slot).list.Single().name), Is.EqualTo(new[] { "Ansis", "Bresk" }));
    }

    [Test]
    public void ANewWarbandHasNotMetTheOpponentsOfADeletedOne()
    {
        using var world = DataWorld.Make(files);
        var game = GameController.Instance;
        game.LoadPlayerData();
        game.CreateNewWarband("vandmark");
        game.activeWarband!.Pool.Add(new WarbandApiData { name = "Ansis" });
        game.activeWarband.SavePool();
        game.DeleteWarband(0);
        game.Save(false);
        Assert.That(SaveData.WarbandDataExists(0), Is.False, "the next save has brought it back");
        game.CreateNewWarband("undead");
        Assert.That(game.activeWarband.Pool, Is.Empty);
        game.LoadWarband(0);
        Assert.That(game.activeWarband.Pool, Is.Empty, "they were still on the disc");
    }

    /// <summary>The server of today has got none of them yet, and older games have only counted how often each was saved.</summary>
    [Test]
    public void WarbandsWithoutAnAddressAreNotTakenForOne()
    {
        using var world = DataWorld.Make(files);
        SaveData.SaveWarbandData(0, Old("undead", 9));
        SaveData.PutBeside(0, Old("vandmark", 7));
        SaveData.PutBeside(1, Old("grivnak", 5));
        Assert.That(AsideWarband.Find()[0].TakeBack(1, isApart: false));
        Assert.That(AsideWarband.Find().Single().Warband.type, Is.EqualTo("grivnak"));
        Assert.That(SaveData.LoadWarbandData(1)!.homes, Has.Count.EqualTo(1), "the server before knows it still");

        static WarbandData Old(string type, int saves) => new()
        {
            type = type, account = "8 2026-04-01", saves = saves, sent = saves, homes = [new() { account = "7 2026-03-07", uri = $"/warbands/{saves}" }],
        };
    }

    /// <summary>One window has last read the file before the end of that evening, and in another her brother has taken a copy.</summary>
    [Test]
    public void NothingIsWrittenOverANewerStateThatWasPutAside()
    {
        using var world = DataWorld.Make(files);
        var warband = new WarbandData { type = "vandmark", owner = "ann@korvessa.example" };
        warband.Advance();
        var older = Again(warband);
        warband.Advance();
        var copy = Again(warband);
        copy.owner = "bob@korvessa.example";
        Assert.That(new[] { warband, copy, older }.All(state => SaveData.PutBeside(0, state)));
        Assert.That(AsideWarband.Find().Select(aside => (aside.Warband.owner, aside.Warband.saves)),
            Is.EquivalentTo(new[] { ("ann@korvessa.example", 2), ("bob@korvessa.example", 2) }));

        int before = Files();
        for (int evening = 0; evening < 3; evening++) Assert.That(SaveData.PutBeside(1, warband));
        Assert.That(Files(), Is.EqualTo(before + 1), "what it was before is in it");

        int Files() => Enumerable.Range(0, 2).Sum(slot => DataFile.PutAside(SaveData.GetWarbandFilePath(slot)).Count());
        static WarbandData Again(WarbandData warband) => Json.Read<WarbandData>(Json.Write(warband));
    }

    /// <summary>Else he would write over another of his warbands, which bears the same number there.</summary>
    [Test]
    public void AWarbandGoesToAnotherServerThoughTheDiscIsFull()
    {
        using var world = DataWorld.Make(new StubbornDisc(files) { refusesToWrite = true }); // so the file doesn't know it yet
        files.Write(Slot(0), CompressedString.Encode("""{"type":"vandmark","account":"4 2026-03-07","uri":"/warbands/3"}"""));
        AccountData.Account = new() { account_id = 7, created = "2026-04-01" };
        GameController.Instance.LoadWarband(0);
        Assert.That((GameController.ActiveWarband.uri, GameController.ActiveWarband.homes.Single().uri), Is.EqualTo(("", "/warbands/3")));
    }

    [TestCase("/")]
    [TestCase("//")]
    public void WhatWasPutAsideIsFoundTheLastFirst(string separator)
    {
        using var world = new World { storage = new StubbornDisc(files) { separator = separator } };
        QN.Tech.FileSystem.Initialise(new QN.Platform.GenericFS());
        for (int i = 0; i < 11; i++)
        {
            files.Write(Slot(1), "{}");
            DataFile.SetAside(Slot(1));
        }
        files.Write(Slot(0), "{}");
        DataFile.SetAside(Slot(0));
        Assert.That(DataFile.PutAside(Slot(1)).Take(3).Select(path => Path.GetFileName(path)),
            Is.EqualTo(new[] { "warband1.dat.damaged11", "warband1.dat.damaged10", "warband1.dat.damaged9" }));
    }
}
