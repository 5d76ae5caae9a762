namespace Korvessa.Tests;

public class ApiTests
{
    readonly List<ApiRequest> asked = [];
    readonly List<string> told = [];
    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World();
        asked.Clear();
        told.Clear();
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void ReadNews(string reader) => NewsApi.FetchNews((err, list) =>
        told.Add($"{reader}: {err?.code}{string.Join(", ", list.news.Select(news => news.title))}"));

    [Test]
    public void WithoutAServerThePlayerIsOfflineButNotBeforeTheNextFrame()
    {
        ReadNews("Ansis");
        Assert.That(told, Is.Empty);
        world.Run(frames: 2);
        Assert.That(told, Is.EqualTo(new[] { "Ansis: -1001" }));
        Assert.That(world.log.Errors, Is.Empty);
    }

    [Test]
    public void AnswersComeWhenTheyLikeAndDamagedOnesAreFailures()
    {
        Api.Instance.server = asked.Add;
        foreach (string reader in new[] { "Ansis", "Brom", "Cilla", "Dace" }) ReadNews(reader);
        asked[1].Answer("""{"news":[{"id":3,"title":"The gate is open"}]}""");
        world.Run(frames: 2);
        asked[0].Answer("<html>");
        asked[3].Refuse(503, """{"code":1,"message":"closed"}""");
        world.Run(frames: 2);
        Assert.That(told, Is.EqualTo(new[] { "Brom: The gate is open", "Ansis: 0", "Dace: 503" }));
        Assert.That(world.log.Errors.Last(), Does.Contain("503 closed url: /news"));
    }
}
