namespace Korvessa.Engine;

/// <summary>
/// Asks servers: <c>var request = world.Part&lt;Web&gt;().Get(address); yield return Wait.For(request);</c>. The work goes on
/// beside the world, which learns of it between two frames.
/// </summary>
public sealed class Web : WorldPart
{
    static readonly HttpMessageInvoker network = new(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(10) });

    readonly List<WebRequest> running = [];

    /// <summary>Answers in place of the network; for tests.</summary>
    public HttpMessageInvoker? answersInstead;

    /// <summary>Lays the lines of sockets in place of the network; for tests.</summary>
    public SocketDialer? socketsInstead;

    public WebRequest Get(string address) => Uri.TryCreate(address, UriKind.Absolute, out var place)
        ? Send(new HttpRequestMessage(HttpMethod.Get, place)) : WebRequest.Refused($"\"{address}\" is no web address");

    /// <param name="line">The way to one server, if it is more than a page that anybody may read.</param>
    public WebRequest Send(HttpRequestMessage message, SecretLine? line = null)
    {
        var request = new WebRequest();
        request.Begin(answersInstead ?? line?.network ?? network, message);
        running.Add(request);
        return request;
    }

    protected internal override void BeforeFrame()
    {
        // Answers arrive in the order of the questions while the world waits for them, so that a test goes alike each time.
        for (int i = 0; i < running.Count; i++)
            if (running[i].Arrived(World.waitsForOutside)) running.RemoveAt(i--);
    }

    protected internal override void Closed()
    {
        foreach (var request in running) request.Cancel();
    }
}
