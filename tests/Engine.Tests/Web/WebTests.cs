using System.Net;

namespace Korvessa.Tests;

public class WebTests
{
    /// <summary>A server that knows one page.</summary>
    sealed class Library : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop) => request.RequestUri!.AbsolutePath switch
        {
            "/page" => Task.FromResult(new HttpResponseMessage { Content = new StringContent("Grüße") }),
            "/fire" => throw new InvalidTimeZoneException("the library burns"),
            _ => Task.FromResult(new HttpResponseMessage(HttpStatusCode.NotFound)),
        };
    }

    [TestCase("https://library/page", 200, "Grüße", "")]
    [TestCase("https://library/pages", 404, "", "404 Not Found")]
    [TestCase("https://library/fire", 0, "", "the library burns")] // whatever happens, it is no empty page
    [TestCase("https://", 0, "", "\"https://\" is no web address")]
    [TestCase("page", 0, "", "\"page\" is no web address")]
    public void EveryQuestionGetsAnAnswer(string address, int status, string text, string error)
    {
        using var world = new World();
        world.Part<Web>().answersInstead = new HttpMessageInvoker(new Library());
        var request = world.Part<Web>().Get(address);
        world.Run(frames: 1);
        Assert.That((request.IsDone, request.Status, request.Text, request.Error), Is.EqualTo((true, status, text, error)));
    }
}
