namespace Korvessa.Tests;

/// <summary>Honest victories of which the server hears late, when the warband is no longer what it was.</summary>
public class LateReportTests
{
    [TestCase(0)]
    [TestCase(1)]
    [TestCase(2)]
    public async Task AHardVictoryCounts(int fallen)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var recording = await Reported.Fight(server, ann, bob, size: 5);
        int own = recording.warbands[0].id;
        var after = Copy(recording.warbands[0]);
        foreach (var warrior in after.characters.Take(fallen)) warrior.dead = true;
        await ann.Send(after, own);
        after.characters.RemoveAll(warrior => warrior.dead); // they were buried before the report has come
        await ann.Send(after, own);
        await Reported.Tell(ann, own, recording, time: 1);
        Assert.That(await Reported.Victories(server, own), Is.EqualTo(1));
    }

    /// <summary>
    /// The server knows the warband as it was before. Then its people have armed and learnt, others have taken their places, and in the end
    /// half of them fell. Newer games send the warband first, and older ones last.
    /// </summary>
    [TestCase(true)]
    [TestCase(false)]
    public async Task AnEveningWithoutALineCounts(bool isWarbandFirst)
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var weak = await Reported.Borrow(ann, power: 60);
        var people = await server.Get<GameWorlds>().Run(world =>
            new[] { 7, 8 }.SelectMany(seed => DataWorld.Found(world, "vandmark", seed, power: 400).characters).ToList());
        for (int i = 0; i < people.Count; i++) people[i].id = i;
        int own = await ann.Send(State(-2));
        var battles = new List<MatchRecord>();
        for (int evening = 0; evening < 9; evening++) battles.Add(await Reported.Beat(server, own, State(evening), new() { scenarioType = ScenarioType.Skirmish, opponent = weak, seed = 100 * evening }));

        var last = State(9);
        last.characters.RemoveRange(0, 3);
        if (isWarbandFirst) await ann.Send(last, own);
        for (int i = 0; i < battles.Count; i++) await Reported.Tell(ann, own, battles[i], time: i + 1);
        if (!isWarbandFirst) await ann.Send(last, own);
        Assert.That(await Reported.Victories(server, own), Is.EqualTo(battles.Count));

        // One leaves and another comes with each battle, and those who know the game longer have something in their hands.
        WarbandApiData State(int battle)
        {
            var state = new WarbandApiData { type = "vandmark", version = SaveData.VERSION, clearedDead = true };
            state.characters.AddRange(people.Skip(Math.Max(battle, 0)).Take(6).Select(warrior => warrior.Copy()));
            foreach (var warrior in state.characters.Skip(battle + 2)) (warrior.items, warrior.skills) = (new(), []);
            return state;
        }
    }

    /// <summary>After weeks nobody is left whom the server would know, and an older game tells of them before it shows them.</summary>
    [Test]
    public async Task AVictoryOfStrangersWaitsUntilTheyAreKnown()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        int own = await ann.Warband(power: 60);
        var people = await server.Get<GameWorlds>().Run(world => DataWorld.Found(world, "vandmark", seed: 9, power: 400).CopyToApiData());
        var mission = new MissionData { scenarioType = ScenarioType.Skirmish, opponent = await Reported.Borrow(ann, power: 60) };
        await Reported.Tell(ann, own, await Reported.Beat(server, own, people, mission), time: 1);
        Assert.That(await Reported.Victories(server, own), Is.Zero);
        await ann.Send(people, own);
        Assert.That(await Reported.Victories(server, own), Is.EqualTo(1));
    }

    static WarbandApiData Copy(WarbandApiData warband) => Json.Read<WarbandApiData>(Json.Write(warband));
}
