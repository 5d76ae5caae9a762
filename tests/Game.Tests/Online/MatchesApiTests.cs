using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

public class MatchesApiTests
{
    readonly List<ApiRequest> asked = [];
    readonly StubbornDisc disc = new(new MemoryStorage());
    World world = null!;

    [SetUp]
    public void Start() => StartAgain();

    void StartAgain()
    {
        world?.Dispose();
        world = new World { storage = disc };
        FileSystem.Initialise(new GenericFS());
        asked.Clear();
        Api.Instance.server = asked.Add;
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    static void Fight(int opponent, int result)
    {
        var report = MatchesApi.RecordMatch(7, opponent)!;
        report.data.result = result;
        MatchesApi.UpdateMatch(report);
    }

    [Test]
    public void AReportStaysUntilAServerHasTakenIt()
    {
        Assert.That((MatchesApi.RecordMatch(0, 5), MatchesApi.RecordMatch(7, 0)), Is.EqualTo(((MatchRequest?)null, (MatchRequest?)null)));
        Fight(5, 1);
        Fight(-1, 0);
        asked[0].Answer("""{"uri":"/matches/1"}""");
        asked[1].Refuse(ApiError.NoConnection);
        world.Run(frames: 4);

        StartAgain();
        disc.refusesToRead = true;
        Fight(6, 1); // nothing may be written over what can't be read just now
        disc.refusesToRead = false;
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(asked.Skip(1).Select(request => Json.Read<MatchRequest>(request.Body)).Select(report => (report.opponent_warband_id, report.data.result)),
            Is.EqualTo(new[] { (-1, 0), (6, 1) }));
        foreach (var request in asked) request.Answer("{}");
        world.Run(frames: 4);

        StartAgain();
        MatchesApi.ProcessPendingMatchRecords();
        Assert.That(asked, Is.Empty);
    }
}
