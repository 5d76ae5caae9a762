/*
 * Checks how the player's record is written, read back and judged. Two worlds share one
 * MemoryStorage, so what the second one knows can only have come through the saved file. The
 * validity cases write their text by hand in the same compressed form before Load is called.
 */
using QN.Util;

namespace Korvessa.Tests;

public class PlayerDataTests
{
    [Test]
    public void TheFileHasItsElevenMembers()
    {
        var files = new MemoryStorage();
        using (DataWorld.Make(files))
        {
            var player = PlayerData.Create();
            (player.activeSlot, player.showHints, PlayerData.Permissions) = (2, false, 1);
            PlayerData.fateToDisplay = 40;
            // Marked twice, but the file below lists it once.
            player.MarkHintSeen("stun");
            player.MarkHintSeen("stun");
            Assert.That(player.Save());
            // The text is compared to the letter, so a new, renamed or moved member fails here.
            // Permissions was set to 1 above and must not appear, which is why IsAdmin is false
            // after loading.
            Assert.That(CompressedString.Decode(files.Read(PlayerData.GetFilePath())), Is.EqualTo("""
                {"id":"","activeSlot":2,"version":18,"showTutorial":true,"showHints":false,"tutorialStarted":false,"tutorialProgress":[],"tutorialCompleted":[],"warbandTutorialCompleted":[],"hints":["stun"],"fateToDisplay":40}
                """));
        }
        using (DataWorld.Make(files))
        {
            var player = new PlayerData();
            player.Load();
            Assert.That((player.IsValid, player.HintSeen("stun"), PlayerData.GetFate(), PlayerData.IsAdmin()), Is.EqualTo((true, true, 40, false)));
        }
    }

    /// <summary>
    /// The version decides: missing or not a number makes the record invalid, while a broken list
    /// of hints beside a good version does not.
    /// </summary>
    [TestCase("""{"activeSlot":1,"hints":["a"]}""", ExpectedResult = false)] // older than versions
    [TestCase("""{"version":18,"hints":"many"}""", ExpectedResult = true)]
    [TestCase("""{"version":"new"}""", ExpectedResult = false)]
    [TestCase("[]", ExpectedResult = false)]
    public bool IsValid(string saved)
    {
        using var world = DataWorld.Make();
        world.storage.Write(PlayerData.GetFilePath(), CompressedString.Encode(saved));
        var player = new PlayerData();
        player.Load();
        return player.IsValid;
    }
}
