/*
 * Checks a store of files through its common base type, with one fixture run against a real folder
 * and against memory, so both kinds must keep the same rules. Open gives each test an empty store
 * and Clean removes the folder from the disc. The second class tests what only a real folder can
 * show: read-only files, leftovers of a broken write, several writers at once and dead links. Its
 * tests make and delete their own temporary folders.
 */
namespace Korvessa.Tests;

[TestFixture(true), TestFixture(false)]
public class StorageTests(bool onDisc)
{
    Storage files = null!;
    /// <summary>
    /// Hides the class System.IO.Path inside this fixture, which is why that one is written out in
    /// full below.
    /// </summary>
    string Path(string name) => $"{files.Folder}/{name}";

    [SetUp]
    public void Open() => files = onDisc ? new FolderStorage(Directory.CreateTempSubdirectory("korvessa").FullName) : new MemoryStorage();

    [TearDown]
    public void Clean()
    {
        if (onDisc) Directory.Delete(files.Folder, recursive: true);
    }

    [Test]
    public void ReplacesFilesWhole()
    {
        files.Write(Path("a.txt"), "a long text about Grüße 🐀");
        files.Write(Path("a.txt"), "Я");
        Assert.That(files.Read(Path("a.txt")), Is.EqualTo("Я"));
        // The letter takes two bytes in UTF-8; a mark in front would make it five. The short text
        // also follows a long one, so a write that left the old tail in place would show here.
        Assert.That(files.ReadBytes(Path("a.txt")), Has.Length.EqualTo(2), "no byte-order mark");
        files.Write(Path("marked.txt"), [0xFF, 0xFE, 0x41, 0x00]);
        Assert.That(files.Read(Path("marked.txt")), Is.EqualTo("A"), "UTF-16 says so by its mark");
    }

    [Test]
    public void ListsOnlyWhatLiesInTheFolder()
    {
        files.MakeFolder(Path("match"));
        files.Write(Path("match/b"), "");
        files.Write(Path("match/a"), "");
        files.Write(Path("c"), "");
        // Written as b, then a, so the list must come back sorted, and c in the folder above must
        // not appear.
        Assert.That(files.List(Path("match")).Select(System.IO.Path.GetFileName), Is.EqualTo(new[] { "a", "b" }));
        Assert.That(() => files.List(Path("none")), Throws.InstanceOf<IOException>());
        Assert.That(() => files.Write(Path("none/a"), ""), Throws.InstanceOf<IOException>());
        // Passes only if deleting what is not there raises nothing, unlike listing or writing
        // there.
        files.Delete(Path("none"));
    }

    [Test]
    public void DamagedFilesAreKeptUnderNamesOfTheirOwn()
    {
        // Both rounds use the same name, so the second file set aside must not replace the first;
        // the count of two at the end proves it.
        foreach (string text in new[] { "first", "second" })
        {
            files.Write(Path("save"), text);
            Assert.That(files.Read(files.SetAside(Path("save"))), Is.EqualTo(text));
        }
        Assert.That(files.Exists(Path("save")), Is.False);
        Assert.That(files.List(files.Folder), Has.Length.EqualTo(2));
    }
}

public class FolderStorageTests
{
    [Test]
    public void AFileThatMayOnlyBeReadIsNotReplaced()
    {
        var files = new FolderStorage(Directory.CreateTempSubdirectory("korvessa").FullName);
        string path = $"{files.Folder}/save";
        files.Write(path, "kept");
        File.SetAttributes(path, FileAttributes.ReadOnly);
        Assert.That(() => files.Write(path, "new"), Throws.InstanceOf<UnauthorizedAccessException>());
        Assert.That(files.Read(path), Is.EqualTo("kept"));
        // Windows refuses to delete a read-only file, so the mark must go before the folder can.
        File.SetAttributes(path, FileAttributes.Normal);
        Directory.Delete(files.Folder, recursive: true);
    }

    [Test]
    public void WhatACrashLeftIsNeverListedAndGoesWithTheNextWrite()
    {
        var files = new FolderStorage(Directory.CreateTempSubdirectory("korvessa").FullName);
        string path = $"{files.Folder}/save";
        files.Write(path, "old");
        string left = path + ".unfinished", underWay = path + ".2.unfinished";
        // The leftover text is longer than "new", so a write that reused such a file without
        // cutting it would leave a tail for the last read to find.
        foreach (string half in new[] { left, underWay }) File.WriteAllText(half, "half of a new one that is far longer");
        // One leftover is made an hour older than the save while the other keeps its fresh time;
        // only the fresh one may outlive the next write.
        File.SetLastWriteTimeUtc(left, File.GetLastWriteTimeUtc(path).AddHours(-1));
        Assert.That(files.List(files.Folder), Is.EqualTo(new[] { path }));
        files.Write(path, "new");
        Assert.That(Directory.GetFiles(files.Folder), Is.EquivalentTo(new[] { path, underWay }), "what another game writes just now is its own");
        Assert.That(files.Read(path), Is.EqualTo("new"));
        Directory.Delete(files.Folder, recursive: true);
    }

    [Test]
    public void GamesThatShareAFolderNeverReadHalfAFile()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName, path = $"{folder}/save";
        // Four texts, 100,000 times "1" up to 400,000 times "4". A mixture or a cut-off text
        // equals none of them, so half a file can't pass unnoticed.
        string[] texts = [.. Enumerable.Range(1, 4).Select(game => new string((char)('0' + game), game * 100_000))];
        new FolderStorage(folder).Write(path, texts[0]);
        Parallel.ForEach(texts, text =>
        {
            // Each writer has a storage object of its own, so they can't agree through shared
            // fields, only through the folder.
            var files = new FolderStorage(folder);
            for (int i = 0; i < 50; i++)
            {
                files.Write(path, text);
                // Another writer may have come in between, so whichever whole text is there will
                // do.
                Assert.That(texts, Does.Contain(files.Read(path)));
            }
        });
        Assert.That(Directory.GetFiles(folder), Is.EqualTo(new[] { path }));
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public void ANameIsTakenEvenIfNothingCanBeReadThere()
    {
        var files = new FolderStorage(Directory.CreateTempSubdirectory("korvessa").FullName);
        string folder = $"{files.Folder}/folder", link = $"{files.Folder}/link";
        files.MakeFolder(folder);
        File.CreateSymbolicLink(link, "/media/a stick that is not there/save");
        // A link whose target is missing still occupies its name, so it must count as existing
        // although reading it fails.
        Assert.That((files.Exists(folder), files.Exists(link), files.Exists($"{files.Folder}/none")), Is.EqualTo((true, true, false)));
        foreach (string taken in new[] { folder, link }) Assert.That(() => files.ReadBytes(taken), Throws.InstanceOf<IOException>().Or.InstanceOf<UnauthorizedAccessException>());
        Directory.Delete(files.Folder, recursive: true);
    }
}
