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
    /// <summary>Above 0 the player is signed in; what else it says, <see cref="QN.Platform.PortalPlatform"/> tells.</summary>
    public int status;
    public string token = "";
    /// <summary>The server wants it back at the next login.</summary>
    public string lid = "";
}
