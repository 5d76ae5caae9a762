using System.Text.RegularExpressions;

namespace Korvessa;

/// <summary>One question to the game server, which whoever stands for it answers when it likes.</summary>
public sealed partial class ApiRequest(string verb, string path, string body) : IWaitable
{
    public string Verb => verb;

    public string Path => path;

    /// <summary>A record as JSON, or nothing. It may hold a password, so no log may show it.</summary>
    public string Body => body;

    public bool IsDone { get; private set; }

    internal ApiError? Error { get; private set; }

    internal string Reply { get; private set; } = "";

    public void Answer(string reply) => (IsDone, Reply) = (true, reply);

    /// <param name="code">A status such as 404, or a negative number if nobody was reached.</param>
    /// <param name="reply">What the server says about it, if anything.</param>
    /// <param name="why">What the line says about it, for when the server says nothing.</param>
    public void Refuse(long code, string reply = "", string why = "")
    {
        Error = Json.TryRead<ApiError>(reply) ?? new ApiError { message = why };
        (Error.code, Error.url) = (code, path);
        Answer(reply);
    }

    /// <summary>An address as a log may show it, which players send to others: without the code that lets in to a tournament.</summary>
    internal static string ForLog(string address) => Code().Replace(address, "...");

    [GeneratedRegex("(?<=[?&]code=)[^&]+")]
    private static partial Regex Code();
}
