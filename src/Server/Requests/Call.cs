using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Korvessa.Server;

/// <summary>One question of a game, already known to come from whom it says.</summary>
public sealed class Call(HttpContext http, Store store, Caller caller, string body, long now)
{
    public const int LongestRequestId = 64;

    /// <summary>The account that asks; 0 before the sign-in.</summary>
    public int Account => caller.Account;

    public Caller Caller => caller;

    /// <summary>From where it asks.</summary>
    internal Origin[] Origins => Origin.Of(http);

    /// <summary>Seconds since 1970, by the server's clock.</summary>
    public long Now => now;

    public string Body => body;

    /// <exception cref="Refusal">The question carries no such record.</exception>
    public T Read<T>(int mostRecords = Texts.MostRecords) where T : class
    {
        try { return Texts.Read<T>(body, mostRecords); }
        catch (Exception error) when (error is JsonException or NotSupportedException)
        {
            throw new Refusal(400, $"The question carries no {typeof(T).Name}: {error.Message}");
        }
    }

    /// <summary>A value from the address, such as "code" of "/tournament?code=rabbit"; empty if it isn't there.</summary>
    public string Text(string name) => http.Request.RouteValues.TryGetValue(name, out var part) ? $"{part}" : $"{http.Request.Query[name]}";

    /// <exception cref="Refusal">It is there, and no number.</exception>
    public int Number(string name, int otherwise = 0)
    {
        string text = Text(name);
        if (text == "") return otherwise;
        return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
            ? number : throw new Refusal(400, $"\"{name}\" has to be a whole number.");
    }

    public T Ask<T>(Func<Data, T> question) => store.Read(question);

    /// <summary>Whether <see cref="Change"/> has kept a reply to this very question, and it comes again.</summary>
    public bool IsRepeated(Data data) => data.Number($"SELECT COUNT(*) FROM replies WHERE account = {Account} AND request = {RequestId}") > 0;

    string RequestId => $"{http.Request.Headers["Request-Id"]}";

    /// <summary>Makes a change that can be made twice without harm.</summary>
    public async Task<object> Update(Func<Data, object> change) => await store.Write(change);

    /// <summary>
    /// Makes a change and keeps the reply with it. A question that comes again, because its answer was lost, changes nothing
    /// more and gets the same answer.
    /// </summary>
    public async Task<object> Change(Func<Data, object> change)
    {
        string id = RequestId;
        if (id.Length > LongestRequestId) throw new Refusal(400, "The Request-Id is too long.");
        if (id == "") return await Update(change);
        string question = Api.RequestHash($"{http.Request.Method} {http.Request.Path}{http.Request.QueryString} {body}");
        return await store.Write<object>(data =>
        {
            var (asked, given) = data.First($"SELECT question, reply FROM replies WHERE account = {Account} AND request = {id}",
                row => (row.GetString(0), row.GetString(1)));
            if (given != null)
                return asked == question || asked == "" ? new GivenReply(given) : throw new Refusal(400, "The Request-Id belongs to another question.");
            string reply = Json.Write(change(data));
            data.Run($"INSERT INTO replies (account, request, question, given, reply) VALUES ({Account}, {id}, {question}, {now}, {reply})");
            return new GivenReply(reply);
        });
    }
}

/// <summary>A reply that is written already, as JSON in UTF-8.</summary>
public sealed record GivenReply(ReadOnlyMemory<byte> Text)
{
    public GivenReply(string text) : this(Encoding.UTF8.GetBytes(text)) { }
}

/// <summary>Says no more than that all went well.</summary>
public sealed class Done
{
    public static readonly Done Reply = new();
}
