namespace Korvessa;

/// <summary>Why the game server didn't do what it was asked for.</summary>
public class ApiError
{
    /// <summary>What <see cref="code"/> says when nobody was reached.</summary>
    public const long NoConnection = -1001;

    /// <summary>Nobody is signed in, so nobody was asked.</summary>
    public const long SignedOut = -1009;

    /// <summary>Somebody answers who can't prove to be the server.</summary>
    public const long Distrusted = -1202;

    /// <summary>The server won't do it: there is too little fate, say.</summary>
    public const long Refused = 400;

    /// <summary>The server has no room for more of this player's.</summary>
    public const long Full = 507;

    /// <summary>How the server marks what it refuses itself. Whatever else stands before it may use the same numbers.</summary>
    public const string ByServer = "refused";

    /// <summary>What the server answered with, such as 404, or a negative number if it didn't answer; 0 if neither fits.</summary>
    public long code;
    /// <summary>Nobody was asked or nobody answered, so the game has to go on alone.</summary>
    public bool IsUnanswered => code < 0;

    public bool IsByServer => status == ByServer;

    public string status = "", message = "", docs = "", url = "";

    /// <summary>Tells the log. That a player is offline is no news.</summary>
    public void ReportError()
    {
        string text = $"Code: {code} {message} url: {ApiRequest.ForLog(url)}";
        if (code == 401) Log.Warning(text);
        else if (code is not (0 or NoConnection or SignedOut or Distrusted)) Log.Error(text);
    }
}
