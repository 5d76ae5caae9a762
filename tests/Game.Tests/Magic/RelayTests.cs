namespace Korvessa.Tests.Magic;

/// <summary>What one game casts, another only hears of.</summary>
public class RelayTests
{
    /// <summary>
    /// Every spell is cast in one world, and its records are handed to a second as text: there the same comes of them,
    /// without a throw of its dice. When the casters have fallen, nothing is left of it that shouldn't be.
    /// </summary>
    [Test]
    public void AnotherWorldGetsTheSameFromTheRecords()
    {
        var told = new List<(string spell, string record, string after, string later)>();
        using (var here = new Coven())
        {
            here.SetStage();
            var gifts = here.TellGifts().ToList();
            foreach (string id in Coven.AllSpells.ToList())
            {
                var records = MatchRecorder.CurrentRecord!.events;
                int before = records.Count;
                Assert.That(here.Cast(id).result, id);
                here.Show();
                string after = here.Tell();
                here.SetStage();
                Assert.That(here.TellGifts(), Is.EqualTo(gifts), id);
                told.Add((id, Json.Write(new MatchRecord { events = records[before..] }), after, here.Tell()));
            }
        }
        Assert.That(told, Has.Count.AtLeast(43));

        using var there = new Coven();
        there.SetStage();
        foreach (var (spell, record, after, later) in told)
        {
            int throws = there.Rules.GetRNG().CallCount;
            foreach (var action in Json.Read<MatchRecord>(record).events)
            {
                Assert.That(ActionCheck.FindFault(action, there.Rules), Is.Null, spell);
                there.Battle.PlaybackAction(action);
            }
            there.Show();
            Assert.That(there.Tell().Split('\n'), Is.EqualTo(after.Split('\n')), spell);
            there.SetStage();
            Assert.That(there.Tell().Split('\n'), Is.EqualTo(later.Split('\n')), spell);
            Assert.That(there.Rules.GetRNG().CallCount, Is.EqualTo(throws), spell);
        }
    }
}
