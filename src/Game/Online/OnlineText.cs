namespace Korvessa;

/// <summary>What a player is told when the server didn't do what it was asked for.</summary>
static class OnlineText
{
    /// <summary>By the code, for the server's own words are in English, and could be anybody's.</summary>
    internal static Words Of(ApiError error) => error.code switch
    {
        ApiError.NoConnection => "t.online.noconnection",
        ApiError.SignedOut or 401 => "t.online.signedout",
        ApiError.Distrusted => "t.online.distrusted",
        429 => "t.online.toomany",
        ApiError.Refused => "t.online.refused",
        403 => "t.online.forbidden",
        404 => "t.online.gone",
        503 => "t.online.busy",
        _ => "t.iap.dialog.servererror",
    };
}
