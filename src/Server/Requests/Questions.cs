using System.Data.Common;
using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>
/// Where games ask: <c>server.On("POST", "/fate/spend", call => ...)</c>. Whatever is sent, the answer is a record or a refusal
/// with a sentence.
/// </summary>
public static class Questions
{
    public const string Root = "/api/" + ServerSettings.ApiVersion;
    public const int LargestBody = 512 << 10;

    /// <summary>No game waits so long for an answer, so nobody has a reason to ask more slowly.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(35);

    static readonly UTF8Encoding strict = new(false, throwOnInvalidBytes: true);

    /// <param name="answer">Gives a record, or throws a <see cref="Refusal"/>.</param>
    /// <param name="isForAll">Whether it may be asked before the sign-in.</param>
    public static void On(
        this WebApplication server, string verb, string path, Func<Call, Task<object>> answer, bool isForAll = false, int largestBody = LargestBody)
    {
        var services = server.Services;
        var (store, tokens, time) = (services.GetRequiredService<Store>(), services.GetRequiredService<Tokens>(), services.GetRequiredService<TimeProvider>());
        var (allowances, complaints) = (services.GetRequiredService<Allowances>(), services.GetRequiredService<Complaints>());
        if (isForAll) largestBody = Allowance.Own;
        server.MapMethods(Root + path, [verb], async http =>
        {
            try { await Tell(http, await Answer(http)); }
            catch (Refusal refusal) { await Refuse(http, refusal); }
            catch (DbException error)
            {
                server.Logger.LogWarning("{verb} {path} asked for what can't be kept: {message}", verb, path, error.Message);
                await Refuse(http, new Refusal(400, "The question holds values that can't be kept."));
            }
            catch (StoreException error)
            {
                complaints.Tell(error);
                await Refuse(http, new Refusal(503, "The server can keep nothing just now, so nothing was done."));
            }
            catch (Exception error) when (error is BadHttpRequestException or OperationCanceledException || http.RequestAborted.IsCancellationRequested)
            {
                http.Abort(); // he speaks too slowly, or is gone
            }
        });

        // What he has said takes up room only until there is an answer, for perhaps he never listens to that.
        async Task<object> Answer(HttpContext http)
        {
            using var tooLong = new CancellationTokenSource(patience, time);
            using var room = new Allowance.Loan(allowances.questions, Origin.PlaceOf(http), tooLong);
            // First who it is, and then what he has to say: strangers have nothing long to tell.
            var caller = isForAll ? Caller.Nobody : tokens.Find(http) ?? throw new Refusal(401, "Sign in first.");
            string body = await Body(http.Request, largestBody, room, tooLong.Token);
            return await answer(new Call(http, store, caller, body, time.GetUtcNow().ToUnixTimeSeconds()));
        }

        // Whoever doesn't listen to a long one is cut off once others need the room.
        async Task Tell(HttpContext http, object reply)
        {
            using var cut = new CancellationTokenSource();
            using var room = new Allowance.Loan(allowances.answers, Origin.PlaceOf(http), cut);
            var text = Written(reply);
            if (text.Length > Allowance.Own) room.Take(text.Length);
            await Send(http, 200, text, cut.Token);
        }
    }

    /// <summary>The same for an answer that is there at once.</summary>
    public static void On(this WebApplication server, string verb, string path, Func<Call, object> answer) =>
        server.On(verb, path, call => Task.FromResult(answer(call)));

    /// <param name="room">Only what has come takes some of it: anybody can announce a lot.</param>
    static async Task<string> Body(HttpRequest request, int largest, Allowance.Loan room, CancellationToken stop)
    {
        string body = "";
        if (request.ContentLength != 0 && !HttpMethods.IsGet(request.Method))
        {
            var bytes = new MemoryStream((int)Math.Clamp(request.ContentLength ?? 0, 0, Allowance.Own));
            var piece = new byte[8192];
            for (int length; (length = await request.Body.ReadAsync(piece, stop)) > 0; bytes.Write(piece, 0, length))
            {
                if (bytes.Length + length > largest) throw new Refusal(400, $"A question may have {largest >> 10} KB, and this one has more.");
                if (bytes.Length + length > Allowance.Own && !room.Take(length))
                    throw new Refusal(503, "Too many have much to say just now. Try again in a moment.");
            }
            room.Settle();
            try { body = strict.GetString(bytes.GetBuffer(), 0, (int)bytes.Length); }
            catch (DecoderFallbackException) { throw new Refusal(400, "The question is no text."); }
        }
        if ($"{request.Headers["Hash"]}" != Api.RequestHash(body)) throw new Refusal(400, "The question was damaged on its way.");
        return body;
    }

    static Task Refuse(HttpContext http, Refusal refusal) => Send(http, refusal.Status,
        Written(refusal.Reply ?? new ApiError { code = refusal.Status, status = ApiError.ByServer, message = refusal.Message }));

    static ReadOnlyMemory<byte> Written(object reply) => (reply as GivenReply ?? new(Json.Write(reply))).Text;

    static async Task Send(HttpContext http, int status, ReadOnlyMemory<byte> text, CancellationToken stop = default)
    {
        http.Response.StatusCode = status;
        http.Response.ContentType = "application/json; charset=utf-8";
        http.Response.ContentLength = text.Length;
        await http.Response.Body.WriteAsync(text, stop);
    }
}
