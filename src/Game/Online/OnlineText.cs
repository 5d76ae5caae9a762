namespace Korvessa;

/// <summary>What a player is told when the server didn't do what it was asked for.</summary>
static class OnlineText
{
    internal static string Of(ApiError error)
    {
        string? known = error.code switch
        {
            ApiError.NoConnection => "t.online.noconnection",
            ApiError.SignedOut or 401 => "t.online.signedout",
            ApiError.Distrusted => "t.online.distrusted",
            429 => "t.online.toomany",
            _ => null,
        };
        // The server speaks English only, but knows best what is wrong with an address or a name.
        return known == null && error.message != "" ? error.message : Localisation.GetString(known ?? "t.iap.dialog.servererror");
    }
}
