namespace Korvessa.Tests.Campaign;

public class MourningTests
{
    /// <summary>Nobody is buried under the name of a text that was forgotten, and a warband hears more than one sentence.</summary>
    [Test]
    public void EverybodyHasWords()
    {
        using var world = DataWorld.Make();
        foreach (string faction in WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType))
        {
            var fallen = Enumerable.Range(0, 12).Select(id => new CharacterData
            {
                id = id, warband = WarbandTemplate.GetWarbandTypeFromString(faction), leader = id == 9,
                type = id == 10 ? WarriorType.HiredSword : WarriorType.Warrior,
            });
            var words = fallen.Select(warrior => ResultLine.Of(new() { dead = true, startingXP = warrior.id == 11 ? 0 : 4 }, warrior)[0].Text).ToList();
            Assert.That(words, Has.None.StartsWith("t.").And.Unique, faction);
        }
    }
}
