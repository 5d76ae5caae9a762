/*
 * Signs the player in to the game server and keeps what it answers. Login trades the platform's id
 * and the stored password and lid for a token; Me then sends that player's device, versions and
 * warbands, and only its success marks the client as authenticated. Client runs Me first if a
 * token is there, and Login followed by Me when that ends in AuthStatus.Login. Remember spreads
 * the account over settings, AccountData and PlayerData before the callback runs.
 */
using System.Runtime.InteropServices;

namespace Korvessa;

/// <summary>What the server says to the question who plays.</summary>
public enum AuthStatus { Error = -1, Login, Token }

/// <summary>The player's account on the game server.</summary>
public static class AccountsApi
{
    /// <summary>Gets a token for a player whom another platform knows.</summary>
    public static RunningTask Login(string id, string name, Action<bool, ApiError?> callback)
    {
        Api.ClearToken();
        var info = new LoginInfo { password = GameSettings.GetString("password", ""), name = name, lid = GameSettings.GetString("lid", "") };
        var request = new LoginRequest { userID = id, platform = Client.GetSocialPlatform(), info = info };
        return Api.Instance.Post(Api.LoginPath, request, Api.As<LoginResponse>((err, reply) =>
        {
            err?.ReportError();
            // An empty token leaves none set, since the old one was cleared above; Client then
            // skips the second Me.
            if (reply.token != "") Api.SetToken(reply.token);
            if (reply.lid != "") GameSettings.SetString("lid", reply.lid);
            callback(err == null && reply.status > 0, err);
        }));
    }

    /// <summary>Tells the server who plays where, and learns what it knows about the account.</summary>
    public static RunningTask Me(string name, Action<AuthStatus, ApiError?, UserInfoResponse?> callback) =>
        Api.Instance.Post("/accounts/me", Describe(name), Api.As<UserInfoResponse>((err, reply) =>
        {
            Client.Authenticated = err == null;
            if (err == null) Remember(reply);
            else err.ReportError();
            // Only a 401 leads Client on to Login; any other error, such as a 500, gives Error and
            // ends the attempt there.
            callback(err == null ? AuthStatus.Token : err.code == 401 ? AuthStatus.Login : AuthStatus.Error, err, err == null ? reply : null);
        }));

    /// <summary>
    /// Empty save slots are left out, so a place in the warbands list doesn't tell the slot.
    /// </summary>
    static UserInfoRequest Describe(string name) => new()
    {
        name = name, ddna = Metrics.UserId,
        device = new()
        {
            name = Environment.MachineName, type = "desktop", hardwareVersion = $"{RuntimeInformation.ProcessArchitecture}",
            operatingSystem = RuntimeInformation.OSDescription, operatingSystemVersion = $"{Environment.OSVersion.Version}",
        },
        versions = new()
        {
            version = CurrentBundleVersion.version, build = CurrentBundleVersion.build,
            save = $"{SaveData.VERSION}", bundle = $"{CurrentBundleVersion.content}",
        },
        warbands = [.. Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).Select(SaveData.GetWarbandURI).Where(uri => uri != "").Select(Api.GetIDFromURI)],
    };

    static void Remember(UserInfoResponse reply)
    {
        string account = reply.account.Key;
        // Must come before the key is overwritten: with "7" stored and "9" answered, GoTo gets "9"
        // and before "7". With nothing stored, both are "9".
        GameController.Instance.GoTo(account, before: GameSettings.GetString("account", account));
        GameSettings.SetString("account", account);
        AccountData.Account = reply.account;
        AccountData.WarbandDevices = reply.warbands;
        PlayerData.fateToDisplay = reply.account.total_fate_points;
        PlayerData.Permissions = reply.account.permissions;
        GameSettings.SetString("device", reply.account.device);
        GameController.GetPlayerData()?.Save();
    }

    /// <summary>The new password is remembered once the server has taken it.</summary>
    public static void ChangePassword(string password, Action<ApiError?> callback) =>
        Api.Instance.Post("/accounts/password", new PasswordRequest { password = password }, (err, _) =>
        {
            err?.ReportError();
            // After an error the old password stays, and Login goes on sending it.
            if (err == null) GameSettings.SetString("password", password);
            callback(err);
        });
}
