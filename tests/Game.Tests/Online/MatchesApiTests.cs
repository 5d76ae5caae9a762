using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class MatchesApiTests
{
    readonly List<ApiRequest> asked = [];
    readonly StubbornDisc disc = new(new MemoryStorage());
    World world = null!;
    int answered;

    [SetUp]
    public void Start() => StartAgain();

    void StartAgain()
    {
        world?.Dispose();
        world = new World { storage = disc };
        FileSystem.Initialise(new GenericFS());
        asked.Clear();
        answered = 0;
        Api.Instance.server = asked.Add;
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    static void Fight(int opponent, int result)
    {
        var report = MatchesApi.RecordMatch(7, opponent)!;
        report.data.result = result;
        report.data.record = new() { seed = opponent, events = [new()] };
        MatchesApi.UpdateMatch(report);
    }

    /// <summary>Lets the server answer each question as it comes, until none comes any more.</summary>
    /// <param name="answer">Gets the number of the opponent.</param>
    /// <returns>Of whom it has heard, and by which recording.</returns>
    List<(int opponent, int seed)> Serve(Action<ApiRequest, int> answer)
    {
        var heard = new List<(int, int)>();
        for (int told = answered; world.RunUntil(() => asked.Count > told, seconds: 20); told++)
        {
            var report = Json.Read<MatchRequest>(asked[told].Body);
            heard.Add((report.opponent_warband_id, report.data.record.seed));
            Assert.That(asked, Has.Count.EqualTo(told + 1), "they come all at once");
            answer(asked[told], report.opponent_warband_id);
            answered++;
        }
        return heard;
    }

    static void Take(ApiRequest request, int opponent) => request.Answer("{}");

    string[] Files => disc.ListAll(disc.Folder);

    [Test]
    public void AReportStaysUntilAServerHasTakenIt()
    {
        Assert.That((MatchesApi.RecordMatch(0, 5), MatchesApi.RecordMatch(7, 0)), Is.EqualTo(((MatchRequest?)null, (MatchRequest?)null)));
        Fight(5, 1);
        Fight(-1, 1);
        Assert.That(Serve((request, opponent) =>
        {
            if (opponent == 5) request.Answer("""{"uri":"/matches/1"}""");
            else request.Refuse(ApiError.NoConnection);
        }), Is.EqualTo(new[] { (5, 5), (-1, 0) }), "what can't count needs no proof");

        StartAgain();
        disc.refusesToRead = true;
        Fight(6, 1); // nothing may be written over what can't be read just now
        disc.refusesToRead = false;
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(Serve(Take), Is.SupersetOf(new[] { (-1, 0), (6, 6) }));

        StartAgain();
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(Serve(Take), Is.Empty);
        Assert.That(Files, Is.EqualTo(new[] { $"{disc.Folder}/match.dat" }));
    }

    /// <summary>One that the server won't have holds up nobody, and one that is busy is asked again.</summary>
    [Test]
    public void AHundredBattlesGoOneAfterTheOther()
    {
        for (int opponent = 1; opponent <= 100; opponent++) Fight(opponent, 1);
        Assert.That(disc.ReadBytes($"{disc.Folder}/match.dat"), Has.Length.LessThan(10_000));
        StartAgain();
        MatchesApi.ProcessPendingMatchRecords();
        bool wasBusy = false;
        var heard = Serve((request, opponent) =>
        {
            if (opponent == 7) request.Refuse(ApiError.Refused);
            else if (opponent == 50 && !wasBusy)
            {
                wasBusy = true;
                request.Refuse(429);
            }
            else request.Answer("{}");
        });
        Assert.That(heard.Select(report => report.opponent), Is.EqualTo(Enumerable.Range(1, 50).Concat(Enumerable.Range(50, 51))));
        Assert.That(MatchesApi.pendingRequests.Select(report => report.opponent_warband_id), Is.EqualTo(new[] { 7 }));
        Assert.That(Files, Has.Length.EqualTo(2));
    }

    /// <summary>It proves nothing any more, but it isn't sent as it is evening after evening.</summary>
    [Test]
    public void ADamagedRecordingIsLeftOut()
    {
        Fight(5, 1);
        disc.Write(Files.Single(file => file.Contains("reports")), "torn");
        StartAgain();
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(Serve(Take), Is.EqualTo(new[] { (5, 0) }));
    }

    /// <summary>Only the short list is lost with it, and nobody gets the reports of another account.</summary>
    [Test]
    public void ADamagedListIsMadeAnewFromTheRecordings()
    {
        Fight(5, 1);
        MatchesApi.GoTo("4 2026-04-01", before: "4 2026-03-07");
        world.Run(frames: 1);
        Fight(6, 1);
        Fight(-1, 0);
        Fight(7, 1);
        disc.Write($"{disc.Folder}/match.dat", "torn");
        StartAgain();
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(Serve(Take), Is.EqualTo(new[] { (6, 6), (7, 7) }));
    }

    /// <summary>A battle that is being fought has no end yet that could be told.</summary>
    [Test]
    public void WhatIsBeingFoughtWaits()
    {
        Fight(5, 1);
        var report = MatchesApi.RecordMatch(7, 6)!;
        Assert.That(Serve(Take), Is.EqualTo(new[] { (5, 5) }));
        report.data.result = 1;
        MatchesApi.UpdateMatch(report);
        Assert.That(Serve(Take), Has.Count.EqualTo(1));
    }

    /// <summary>Older games kept everything in one file.</summary>
    [Test]
    public void OldReportsAreStillTold()
    {
        var old = new MatchRequest { player_warband_id = 7, opponent_warband_id = 5, timestamp = 3, data = new() { result = 1, record = new() { seed = 9, events = [new()] } } };
        DataFile.Write($"{disc.Folder}/match.dat", new MatchHistory { requests = [old] });
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(Serve(Take), Is.EqualTo(new[] { (5, 9) }));
    }

    /// <summary>Whoever plays on two servers by turns has reports for each, and neither gets those of the other.</summary>
    [Test]
    public void EachAccountGetsItsOwn()
    {
        Fight(5, 1);
        MatchesApi.GoTo("4 2026-04-01", before: "4 2026-03-07");
        Assert.That(MatchesApi.pendingRequests, Is.Empty);
        world.Run(frames: 1);
        Fight(6, 1);
        MatchesApi.GoTo("4 2026-03-07", before: "4 2026-04-01");
        StartAgain();
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(Serve(Take), Is.EqualTo(new[] { (5, 5) }));
        MatchesApi.GoTo("4 2026-04-01", before: "4 2026-03-07");
        Assert.That(MatchesApi.pendingRequests.Select(report => report.opponent_warband_id), Is.EqualTo(new[] { 6 }));
    }

    [Test]
    public void AFullDiscTakesNoReportWhenItsAccountIsBack()
    {
        Fight(5, 1);
        MatchesApi.GoTo("4 2026-04-01", before: "4 2026-03-07");
        disc.refusesToWrite = true;
        MatchesApi.GoTo("4 2026-03-07", before: "4 2026-04-01");
        disc.refusesToWrite = false;
        StartAgain();
        MatchesApi.GoTo("4 2026-03-07", before: "4 2026-04-01");
        Assert.That(MatchesApi.pendingRequests.Select(report => report.opponent_warband_id), Is.EqualTo(new[] { 5 }));
    }
}
