namespace Korvessa;

/// <summary>What a player is told when the server didn't do what it was asked for.</summary>
static class OnlineText
{
    internal static string Of(ApiError error) => error.message != "" ? error.message
        : Localisation.GetString(error.code == ApiError.NoConnection ? "t.online.noconnection" : "t.iap.dialog.servererror");
}
