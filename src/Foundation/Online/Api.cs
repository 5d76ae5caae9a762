using System.Security.Cryptography;
using System.Text;

namespace Korvessa;

/// <param name="err">Nothing if all went well.</param>
/// <param name="text">What the server replied; with an error too it may say more.</param>
public delegate void ApiResponse(ApiError? err, string text);

/// <summary>
/// The one door to the game server. It always answers, on a later frame, even if nobody is there; answers come in the order
/// in which they are ready. Requests go on through all changes of scenes.
/// </summary>
public class Api : Component
{
    /// <summary>The server has the same. It finds mistakes on the way, and keeps nobody from cheating.</summary>
    const string salt = "q7lanternoath3korvessa9quellite";

    static readonly WorldSlot<Api> instance = new();

    /// <summary>Who answers. A test puts itself here, and answers late, in another order, or not at all.</summary>
    public Action<ApiRequest> server = request => request.Refuse(ApiError.NoConnection);

    public static Api Instance => instance.ValueOrNull ?? Make();

    static Api Make()
    {
        instance.Value = new Api();
        World.Current.Add(new SceneObject("API") { instance.Value }).KeepAcrossScenes();
        return instance.Value;
    }

    public RunningTask Get(string path, ApiResponse callback) => Start(Request("GET", path, null, callback));

    public RunningTask Post(string path, object record, ApiResponse callback) => Start(Request("POST", path, record, callback));

    public RunningTask Put(string path, object record, ApiResponse callback) => Start(Request("PUT", path, record, callback));

    public RunningTask Delete(string path, ApiResponse callback) => Start(Request("DELETE", path, null, callback));

    /// <summary>Forgets a request: its callback is never called.</summary>
    public void Cancel(RunningTask? request) => request?.Stop();

    /// <summary>Proves to the server that a warband's text arrived as it was sent.</summary>
    public static string GetHash(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text + salt)));

    /// <summary>Reads the reply as a record. With an error, or if the reply is damaged, the callback gets an empty one.</summary>
    public static ApiResponse As<T>(Action<ApiError?, T> callback) where T : class, new() => (err, text) =>
    {
        var record = err == null ? Json.TryRead<T>(text) : null;
        if (record == null && err == null)
        {
            err = new ApiError { message = $"expected a {typeof(T).Name} and got a reply of {text.Length} letters that is none" };
            Log.Error(err.message);
        }
        callback(err, record ?? new T());
    };

    IEnumerator<Wait> Request(string verb, string path, object? record, ApiResponse callback)
    {
        var request = new ApiRequest(verb, path, record == null ? "" : Json.Write(record));
        server(request);
        yield return Wait.Frame;
        yield return Wait.For(request);
        callback(request.Error, request.Reply);
    }
}
