/*
 * Checks how the static FileSystem behaves without a back end and how it changes from one to
 * another. Without one it gives empty answers instead of throwing, and a new one is let in only
 * after the old has been told to leave.
 */
using QN.Platform;

namespace Korvessa.Tests;

public class FileSystemTests
{
    class TellingFS(string name, List<string> told) : NullFS
    {
        public override void Initialise() => told.Add($"{name} in");
        public override void Destroy() => told.Add($"{name} out");
    }

    [Test]
    public void NothingExistsUntilABackEndIsThere()
    {
        using var world = new World();
        world.storage.Write($"{world.storage.Folder}/settings.dat", "kept");
        string path = $"{world.storage.Folder}/settings.dat";
        // The file does exist in the world's storage, so these answers come from the lack of a
        // back end.
        Assert.That((FileSystem.persistentDataPath, FileSystem.FileExists(path), FileSystem.ReadFile(path)), Is.EqualTo(("", false, (string?)null)));

        FileSystem.Initialise(new GenericFS());
        Assert.That(FileSystem.ReadFile(FileSystem.persistentDataPath + "/settings.dat"), Is.EqualTo("kept"));
        // Afterwards the file is out of reach again, as before Initialise.
        FileSystem.Destroy();
        Assert.That(FileSystem.FileExists(path), Is.False);
    }

    [Test]
    public void TheOldBackEndLeavesBeforeTheNewOneComes()
    {
        using var world = new World();
        var told = new List<string>();
        FileSystem.Initialise(new TellingFS("first", told));
        FileSystem.Initialise(new TellingFS("second", told));
        Assert.That(told, Is.EqualTo(new[] { "first in", "first out", "second in" }));
    }
}
