namespace Korvessa.Tests;

/// <summary>Victories over opponents whom somebody has made up, or made weak. Each battle was truly fought.</summary>
public class OpponentTests
{
    static readonly Dictionary<string, Action<MissionData, WarbandApiData>> lies = new()
    {
        ["nothing"] = (_, _) => { },
        ["all but one are dead"] = (_, other) => other.characters.Skip(1).ToList().ForEach(warrior => warrior.dead = true),
        ["all but one are in bed"] = (_, other) => other.characters.Skip(1).ToList().ForEach(warrior => warrior.injury = 1),
        ["they are unarmed"] = (_, other) => other.characters.ForEach(warrior => warrior.items = new()),
        ["they are lame"] = (_, other) => other.characters.ForEach(warrior => warrior.stats.AddHistory(Characteristic.WeaponSkill, StatHistoryType.Injury, -40, "")),
        ["one of them is missing"] = (_, other) => other.characters.RemoveAt(0),
        ["nothing is there to hunt for"] = (mission, _) => (mission.scenarioType, mission.time) = (ScenarioType.QuelliteHunt, ScenarioTime.Start),
    };

    /// <param name="days">Since the server was opened.</param>
    [TestCase("nothing", 0, ExpectedResult = 1)]
    [TestCase("all but one are dead", 0, ExpectedResult = 0)]
    [TestCase("all but one are in bed", 0, ExpectedResult = 0)]
    [TestCase("nothing is there to hunt for", 0, ExpectedResult = 0)]
    [TestCase("nothing", 91, ExpectedResult = 1)]
    [TestCase("they are unarmed", 91, ExpectedResult = 0)]
    [TestCase("they are lame", 91, ExpectedResult = 0)]
    [TestCase("one of them is missing", 91, ExpectedResult = 0)]
    public async Task<int> OnlyWhoeverWasLentCounts(string lie, int days)
    {
        await using var server = await TestServer.Start();
        server.clock.Advance(TimeSpan.FromDays(days));
        var ann = await server.Player("ann");
        var people = Json.Read<WarbandRequest>(await ann.WarbandText(power: 700)).data;
        int own = await ann.Send(people);
        var mission = new MissionData { scenarioType = ScenarioType.Skirmish, opponent = await Reported.Borrow(ann, power: 250) };
        lies[lie](mission, mission.opponent);
        var recording = await Reported.Beat(server, own, people, mission);
        await Reported.Tell(ann, own, recording, time: 1);
        await Reported.Tell(ann, own, recording, time: 2); // it is one battle, whatever its number
        return await Reported.Victories(server, own);
    }

    /// <summary>A server that had players before it had a seal has lent them opponents without one, and believes in these for 90 days.</summary>
    [TestCase(false, 0, ExpectedResult = 0)]
    [TestCase(true, 89, ExpectedResult = 1)]
    [TestCase(true, 91, ExpectedResult = 0)]
    public async Task<int> WithoutASealOnlyOldOpponentsCount(bool hadPlayers, int days)
    {
        await using var server = await TestServer.Start();
        if (hadPlayers)
        {
            await server.Player("eve");
            await server.Get<Store>().Write(data => data.Run($"DELETE FROM seals"));
            await server.Restart();
        }
        server.clock.Advance(TimeSpan.FromDays(days));
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var recording = await Reported.Fight(server, ann, bob);
        recording.warbands[1].seal = "";
        await Reported.Tell(ann, recording.warbands[0].id, recording, time: 1);
        return await Reported.Victories(server, recording.warbands[0].id);
    }

    /// <summary>The server has thousands to examine anew, and somebody is quicker.</summary>
    [Test]
    public async Task WhoeverIsLentRightAfterAChangeOfTheRulesCounts()
    {
        await using var server = await TestServer.Start();
        server.clock.Advance(TimeSpan.FromDays(91));
        var ann = await server.Player("ann");
        var people = Json.Read<WarbandRequest>(await ann.WarbandText(power: 700)).data;
        int own = await ann.Send(people);
        await server.Get<Store>().Write(data =>
        {
            data.Run($"UPDATE warbands SET examined = 1");
            data.Run($"UPDATE warband_texts SET print = 1");
        });
        var mission = new MissionData { scenarioType = ScenarioType.Skirmish, opponent = await Reported.Borrow(ann, power: 250) };
        await Reported.Tell(ann, own, await Reported.Beat(server, own, people, mission), time: 1);
        Assert.That(await Reported.Victories(server, own), Is.EqualTo(1));
    }

    /// <summary>Somebody else has got them, and everybody may see a recording.</summary>
    [Test]
    public async Task NobodyFightsThoseOfAnother()
    {
        await using var server = await TestServer.Start();
        server.clock.Advance(TimeSpan.FromDays(91));
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var people = Json.Read<WarbandRequest>(await bob.WarbandText(power: 700)).data;
        int own = await bob.Send(people);
        var mission = new MissionData { scenarioType = ScenarioType.Skirmish, opponent = await Reported.Borrow(ann, power: 250) };
        await Reported.Tell(bob, own, await Reported.Beat(server, own, people, mission), time: 1);
        Assert.That(await Reported.Victories(server, own), Is.Zero);
    }

    /// <summary>Each of the house's warbands, as it is now and after some hard evenings, comes back from a game as the server has lent it.</summary>
    [Test]
    public async Task TheGameChangesNobodyWhomItHasBorrowed()
    {
        await using var server = await TestServer.Start();
        var house = server.Get<Store>().Read(data => data.All($"SELECT own FROM warband_texts", row => Packed.Unpack(row.GetFieldValue<byte[]>(0))));
        string changed = await server.Get<GameWorlds>().Run(world => string.Join(", ",
            from text in house
            from evenings in new[] { Rest, Hurt, Strip }
            let seen = Examined.Of(world, evenings(text))
            let fought = CityGate.LetIn(Json.Read<WarbandApiData>(seen.Offered)).CopyToApiData()
            where Examined.Again(world, fought).Print != seen.Print || Examined.Of(world, evenings(text)).Print != seen.Print
            select $"{seen.Name} of {seen.Power} after {evenings.Method.Name}"));
        Assert.That(changed, Is.Empty);
        Assert.That(house, Has.Count.GreaterThan(100));
    }

    static WarbandApiData Rest(string text) => Json.Read<WarbandApiData>(text);

    /// <summary>The first ghouls came without a skin.</summary>
    static WarbandApiData Strip(string text)
    {
        var warband = Json.Read<WarbandApiData>(text);
        foreach (var warrior in warband.characters) warrior.items = new();
        return warband;
    }

    static WarbandApiData Hurt(string text)
    {
        var warband = Json.Read<WarbandApiData>(text);
        warband.blessings = ["company"];
        foreach (var warrior in warband.characters)
        {
            warrior.injury = 2;
            warrior.AddToMentalHistory(MentalState.Frenzy);
            warrior.stats.AddHistory(Characteristic.Move, StatHistoryType.Injury, -1, "leg");
        }
        warband.characters[0].dead = warband.characters.Count > 1;
        return warband;
    }
}
