using System.Text;

namespace Korvessa;

/// <summary>Carries questions to one game server, and carries them again while no answer comes.</summary>
sealed class ServerLine(ServerAddress server)
{
    const int MostSends = 5;

    /// <summary>After so many seconds nothing is sent again.</summary>
    const double Patience = 30;

    readonly SecretLine line = new(server.Fingerprint);

    /// <summary>
    /// The numbers of questions that the server may have heard, though its answer was lost. Whoever asks the same again gets
    /// that answer, and pays once.
    /// </summary>
    readonly Dictionary<string, string> unanswered = [];

    internal IEnumerator<Wait> Send(ApiRequest request)
    {
        string question = Api.RequestHash($"{GameSettings.GetString("owner", "")} {request.Verb} {request.Path} {request.Body}");
        string id = unanswered.TryGetValue(question, out string? known) ? known : unanswered[question] = Guid.NewGuid().ToString("N");
        Log.Info(ApiRequest.ForLog(AddressOf(request)));
        var (web, clock) = (World.Current.Part<Web>(), World.Current.clock);
        double end = clock.RealTime + Patience;
        WebRequest sent;
        int sends = 0;
        do
        {
            sent = web.Send(Write(request, id), line);
            yield return Wait.For(sent);
        }
        while (sent is { Status: 0, IsDistrusted: false, IsUnheard: false } && ++sends < MostSends && clock.RealTime < end);

        if (sent.Status != 0) unanswered.Remove(question);
        if (sent.IsDistrusted) Log.Error($"{server} is not who it should be, so nothing was sent: {sent.Error}");
        if (sent.Status is >= 200 and < 300) request.Answer(sent.Text);
        else request.Refuse(sent.IsDistrusted ? ApiError.Distrusted : sent.Status == 0 ? ApiError.NoConnection : sent.Status, sent.Text, sent.Error);
    }

    string AddressOf(ApiRequest request) => $"{server.Requests}/{ServerSettings.ApiVersion}{request.Path}";

    HttpRequestMessage Write(ApiRequest request, string id)
    {
        var message = new HttpRequestMessage(new HttpMethod(request.Verb), AddressOf(request));
        if (request.Verb is "POST" or "PUT") message.Content = new StringContent(request.Body, Encoding.UTF8, "application/json");
        if (Api.GetToken() is not "" and var token) message.Headers.Add("XAUTHTOKEN", token);
        message.Headers.Add("Platform-Bundle-Id", CurrentBundleVersion.identifier);
        message.Headers.Add("Hash", Api.RequestHash(request.Body));
        message.Headers.Add("Request-Id", id);
        return message;
    }
}
