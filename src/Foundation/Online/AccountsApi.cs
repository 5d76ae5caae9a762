using System.Text.Json.Nodes;

namespace Korvessa;

/// <summary>The player's account on the game server.</summary>
public static class AccountsApi
{
    /// <summary>The new password is remembered once the server has taken it.</summary>
    public static void ChangePassword(string password, Action<ApiError?> callback) =>
        Api.Instance.Post("/accounts/password", new JsonObject { ["password"] = password }, (err, _) =>
        {
            err?.ReportError();
            if (err == null) GameSettings.SetString("password", password);
            callback(err);
        });
}
