using System.Globalization;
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
    // The server has the same. They find mistakes on the way, and keep nobody from cheating.
    const string salt = "q7lanternoath3korvessa9quellite", requestSalt = "n4bridgeofsalt8grivnak2vandmark";

    /// <summary>What is answered to everybody: who can prove to be whom.</summary>
    public const string LoginPath = "/accounts/login", ConsolePath = "/accounts/nintendo";

    static readonly WorldSlot<Api> instance = new();

    /// <summary>Who answers. A test puts itself here, and answers late, in another order, or not at all.</summary>
    public Action<ApiRequest> server;

    ServerLine? line;

    Api() => server = Send;

    public static Api Instance => instance.ValueOrNull ?? Make();

    static Api Make()
    {
        instance.Value = new Api();
        World.Current.Add(new SceneObject("API") { instance.Value }).KeepAcrossScenes();
        return instance.Value;
    }

    public RunningTask Get(string path, ApiResponse callback) => Start(Request("GET", path, null, callback));

    /// <param name="record">May be written already, as JSON.</param>
    public RunningTask Post(string path, object record, ApiResponse callback) => Start(Request("POST", path, record, callback));

    public RunningTask Put(string path, object record, ApiResponse callback) => Start(Request("PUT", path, record, callback));

    public RunningTask Delete(string path, ApiResponse callback) => Start(Request("DELETE", path, null, callback));

    /// <summary>Forgets a request: its callback is never called.</summary>
    public void Cancel(RunningTask? request) => request?.Stop();

    /// <summary>Says for whom all questions are asked; the server gives it out at the sign-in. Empty while nobody is signed in.</summary>
    public static string GetToken() => GameSettings.GetString("token", "");

    public static void SetToken(string token) => GameSettings.SetString("token", token);

    public static void ClearToken() => GameSettings.DeleteKey("token");

    /// <summary>Proves to the server that a warband's text arrived as it was sent.</summary>
    public static string GetHash(string text) => Digest(text + salt);

    /// <summary>The same for all that a question carries.</summary>
    public static string RequestHash(string body) => Digest(body + requestSalt);

    static string Digest(string text) => OpenSsl.IsMissing ? "" : Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <returns>The number at the end of a thing's address on the server; 0 if there is none.</returns>
    public static int GetIDFromURI(string uri) =>
        int.TryParse(uri.AsSpan(uri.LastIndexOf('/') + 1), NumberStyles.None, CultureInfo.InvariantCulture, out int id) ? id : 0;

    /// <summary>Reads the reply as a record. With an error, or if the reply is damaged, the callback gets an empty one.</summary>
    public static ApiResponse As<T>(Action<ApiError?, T> callback) where T : class, new() => (err, text) =>
    {
        var record = err == null ? Json.TryRead<T>(text) : null;
        if (record == null && err == null)
        {
            err = new ApiError();
            Log.Error($"expected a {typeof(T).Name} from the server and got {text.Length} letters that are none");
        }
        callback(err, record ?? new T());
    };

    IEnumerator<Wait> Request(string verb, string path, object? record, ApiResponse callback)
    {
        var request = new ApiRequest(verb, path, record switch { null => "", string written => written, _ => Json.Write(record) });
        server(request);
        yield return Wait.Frame;
        yield return Wait.For(request);
        callback(request.Error, request.Reply);
    }

    void Send(ApiRequest request)
    {
        if (ServerSettings.Address is not { } address) request.Refuse(ApiError.NoConnection);
        else if (GetToken() == "" && request.Path is not (LoginPath or ConsolePath)) request.Refuse(ApiError.SignedOut);
        else Start((line ??= new(address)).Send(request));
    }
}
