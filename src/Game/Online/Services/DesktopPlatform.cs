using System.Globalization;
using Korvessa;

namespace QN.Platform;

/// <summary>Knows the player from the chat program that runs beside the game.</summary>
public sealed class DesktopPlatform : ISocialPlatform
{
    ChatUser? user;
    Action<bool>? callback;

    public bool IsAuthenticated => user != null;

    public string UserId => user?.Id.ToString(CultureInfo.InvariantCulture) ?? "";

    public string UserName => user?.Name ?? "";

    public void Authenticate(Action<bool> callback)
    {
        this.callback = callback;
        if (DesktopPresence.Service is { } chat) chat.SignIn(Answer);
        else Answer(null);
    }

    void Answer(ChatUser? known)
    {
        user = known;
        var told = callback;
        callback = null; // only once, however often the program answers
        told?.Invoke(known != null);
    }

    public void PlayOffline() => Answer(null);

    public void SignOut() => user = null;
}
