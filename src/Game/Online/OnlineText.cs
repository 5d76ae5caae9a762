namespace Korvessa;

/// <summary>What a player is told when the server didn't do what it was asked for.</summary>
static class OnlineText
{
    internal static string Of(ApiError error) => error.message != "" ? error.message : Localisation.GetString(error.code switch
    {
        ApiError.NoConnection => "t.online.noconnection",
        ApiError.SignedOut or 401 => "t.online.signedout",
        ApiError.Distrusted => "t.online.distrusted",
        _ => "t.iap.dialog.servererror",
    });
}
