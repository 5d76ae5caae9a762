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
        var (allowance, complaints) = (services.GetRequiredService<Allowances>().talk, services.GetRequiredService<Complaints>());
        if (isForAll) largestBody = Allowance.Own;
        server.MapMethods(Root + path, [verb], async http =>
        {
            var origin = Origin.PlaceOf(http);
            int extra = 0;
            try
            {
                // First who it is, and then what he has to say: strangers have nothing long to tell.
                var caller = isForAll ? Caller.Nobody : tokens.Find(http) ?? throw new Refusal(401, "Sign in first.");
                extra = Announced(http.Request, largestBody);
                if (extra > 0 && !allowance.Take(origin, extra))
                {
                    extra = 0;
                    throw new Refusal(503, "Too many have much to say just now. Try again in a moment.");
                }
                using var tooLong = new CancellationTokenSource(patience, time);
                string body = await Body(http.Request, largestBody, tooLong.Token);
                await Send(http, 200, await answer(new Call(http, store, caller, body, time.GetUtcNow().ToUnixTimeSeconds())));
            }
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
            finally { allowance.Return(origin, extra); }
        });
    }

    /// <summary>The same for an answer that is there at once.</summary>
    public static void On(this WebApplication server, string verb, string path, Func<Call, object> answer) =>
        server.On(verb, path, call => Task.FromResult(answer(call)));

    /// <summary>How much memory a question needs beyond what everybody has.</summary>
    static int Announced(HttpRequest request, int largest)
    {
        if (HttpMethods.IsGet(request.Method)) return 0;
        long length = Math.Min(request.ContentLength ?? (request.Headers.TransferEncoding.Count > 0 ? largest : 0), largest);
        return length <= Allowance.Own ? 0 : (int)length;
    }

    static async Task<string> Body(HttpRequest request, int largest, CancellationToken stop)
    {
        string body = "";
        if (request.ContentLength != 0 && !HttpMethods.IsGet(request.Method))
        {
            var bytes = new MemoryStream((int)Math.Clamp(request.ContentLength ?? 0, 0, largest));
            var piece = new byte[8192];
            for (int length; (length = await request.Body.ReadAsync(piece, stop)) > 0; bytes.Write(piece, 0, length))
                if (bytes.Length + length > largest) throw new Refusal(400, $"A question may have {largest >> 10} KB, and this one has more.");
            try { body = strict.GetString(bytes.GetBuffer(), 0, (int)bytes.Length); }
            catch (DecoderFallbackException) { throw new Refusal(400, "The question is no text."); }
        }
        if ($"{request.Headers["Hash"]}" != Api.RequestHash(body)) throw new Refusal(400, "The question was damaged on its way.");
        return body;
    }

    static Task Refuse(HttpContext http, Refusal refusal) =>
        Send(http, refusal.Status, refusal.Reply ?? new ApiError { code = refusal.Status, status = ApiError.ByServer, message = refusal.Message });

    static async Task Send(HttpContext http, int status, object reply)
    {
        var text = (reply as GivenReply ?? new(Json.Write(reply))).Text;
        http.Response.StatusCode = status;
        http.Response.ContentType = "application/json; charset=utf-8";
        http.Response.ContentLength = text.Length;
        await http.Response.Body.WriteAsync(text);
    }
}
