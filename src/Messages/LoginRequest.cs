using System.Text.Json.Serialization;

namespace Korvessa;

/// <summary>Opens an account, makes a new one, or asks for a new password.</summary>
public class LoginRequest
{
    /// <summary>The e-mail address, on the game's own accounts.</summary>
    public string userID = "";
    public string platform = "";
    public LoginInfo info = new();
}

public class LoginInfo
{
    public string password = "", name = "", lid = "";

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public bool create, reset;
}

public class LoginResponse
{
    /// <summary>Above 0 the player is signed in; if not, <see cref="LoginStatus"/> says why.</summary>
    public int status;
    public string token = "";
    /// <summary>The server wants it back at the next login.</summary>
    public string lid = "";
}

/// <summary>Why somebody isn't signed in.</summary>
public static class LoginStatus
{
    public const int
        UnknownAccount = -1, WrongPassword = -2, NewAccount = -3, NoPassword = -4, InvalidEmail = -5, SetPassword = -6, SiteFull = -7, SiteRestricted = -8;
}
