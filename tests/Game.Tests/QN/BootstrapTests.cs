/*
 * Runs the game's start and the carrying over of old saves, each test in a World of its own. The
 * first test follows a Bootstrap from the frames in which it builds its templates to the pause and
 * quit that write settings.dat. The other two put .json and .dat files side by side, let
 * DataMigration loose on them and look at what the folder holds afterwards. They call
 * FileSystem.Initialise first, because files are reached through it.
 */
using QN.Platform;

namespace Korvessa.Tests;

public class BootstrapTests
{
    [Kind("test/helper")]
    public class HelperTemplate : Template
    {
        public override SceneObject Build() => new("helper");
    }

    [Test]
    public void MakesOneObjectAFrameThenGoesOnAndSavesWhenItMust()
    {
        using var world = new World();
        bool waited = false;
        // The wait begins before any Bootstrap exists, so Bootstrap.Wait has to bear being asked
        // that early.
        world.tasks.Start(WaitForIt());
        world.Add(new Bootstrap { systemTemplates = [new HelperTemplate(), new HelperTemplate()] });
        // Each entry counts the helpers after one more frame: none after the first, one more after
        // each of the next two, then no change, so two templates are built once and in separate
        // frames.
        int[] helpers = [.. Enumerable.Range(0, 5).Select(_ =>
        {
            world.Run(frames: 1);
            return world.Scenes.Sum(scene => scene.Roots.Count(thing => thing.name == "helper"));
        })];
        Assert.That((helpers, waited), Is.EqualTo((new[] { 0, 1, 2, 2, 2 }, true)));

        // A second Bootstrap must not stay beside the first: two frames later only one is found.
        world.Add(new Bootstrap());
        world.Run(frames: 2);
        Assert.That(world.FindAll<Bootstrap>().Count(), Is.EqualTo(1));

        var application = world.Part<Application>();
        string path = $"{world.storage.Folder}/settings.dat";
        application.ReportFocus(false);
        Assert.That(world.storage.Exists(path), Is.False);
        application.ReportPause(true);
        Assert.That(world.storage.Exists(path), Is.True);
        // Set after the pause has saved, so the name can only be in the file if going on or
        // quitting saves again.
        GameSettings.SetInt("winCount", 2);
        application.ReportPause(false);
        application.ReportQuit();
        Assert.That(CompressedString.Decode(world.storage.Read(path)), Does.Contain("winCount"));

        IEnumerator<Wait> WaitForIt()
        {
            yield return Wait.For(Bootstrap.Wait());
            waited = true;
        }
    }

    [Test]
    public void OldSavesReplaceNewerOnesButNothingIsLost()
    {
        using var world = new World();
        FileSystem.Initialise(new GenericFS());
        string folder = FileSystem.persistentDataPath;
        FileSystem.WriteFile($"{folder}/warband1.json", """{"name":"old"}""");
        FileSystem.WriteFile($"{folder}/warband1.dat", "newer");
        FileSystem.WriteFile($"{folder}/match.json", "{\"cut\":");
        // There is no warband0.json, so a missing file must pass without an exception.
        foreach (string file in new[] { "warband0", "warband1", "match" }) DataMigration.MigrateFile($"{folder}/{file}.json");

        Assert.That(CompressedString.Decode(FileSystem.ReadFile($"{folder}/warband1.dat")!), Is.EqualTo("""{"name":"old"}"""));
        // Three files remain: the packed old save, the "newer" text it pushed aside, and the cut
        // JSON, still readable as it was.
        Assert.That(FileSystem.GetFiles(folder)!.Select(FileSystem.ReadFile), Does.Contain("newer").And.Contain("{\"cut\":").And.Exactly(3).Items);
    }

    /// <summary>Start after start: the first carries the old save over, the others find what was played since.</summary>
    [Test]
    public void AnOldSaveThatCantBeDeletedReplacesNoNewerOne()
    {
        var files = new MemoryStorage();
        string old = $"{files.Folder}/warband0.json", place = $"{files.Folder}/warband0.dat";
        files.Write(old, """{"name":"old"}""");
        files.Write($"{files.Folder}/warband1.json", """{"name":"other"}""");
        // Each text is what the .dat must hold after that start. The first start carries "old"
        // over, then the loop writes "newer" for the second to find and "newest" for the third.
        foreach (string played in new[] { """{"name":"old"}""", "newer", "newest" })
        {
            // The worlds change but the files stay, and since deleting is refused, the old .json
            // is met again at each start.
            using var world = new World { storage = new StubbornDisc(files) { refusesToDelete = true } };
            FileSystem.Initialise(new GenericFS());
            DataMigration.Migrate();
            Assert.That(CompressedString.Decode(files.Read(place)), Is.EqualTo(played));
            Assert.That(world.log.Errors, Has.Some.EqualTo($"{old} can't be carried over: the disc clings to it"));
            files.Write(place, CompressedString.Encode(played == "newer" ? "newest" : "newer"));
        }
        Assert.That(files.Exists($"{files.Folder}/warband1.dat"), "one that is stuck keeps no other back");
    }
}
