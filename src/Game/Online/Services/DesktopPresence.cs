namespace Korvessa;

/// <summary>Someone whom the chat program knows.</summary>
public sealed record ChatUser(long Id, string Name);

/// <summary>What friends see of the player in the chat program.</summary>
/// <param name="Since">In seconds since 1970; 0 for no time.</param>
public sealed record ChatActivity(string State, string Details, long Since, string Picture, string PictureText, string Badge, string BadgeText);

/// <summary>A chat program that runs beside the game.</summary>
public interface IChatService
{
    /// <param name="answered">Gets nobody if the program doesn't run, or doesn't tell.</param>
    void SignIn(Action<ChatUser?> answered);

    void Publish(ChatActivity activity);

    /// <param name="ended">Called if the program is closed while the game runs.</param>
    void Watch(Action ended);
}

/// <summary>Tells friends in a chat program what the player does. Where there is none, nobody is told.</summary>
public static class DesktopPresence
{
    static readonly WorldSlot<IChatService> service = new();

    public static IChatService? Service => service.ValueOrNull;

    public static void Use(IChatService chat)
    {
        service.Value = chat;
        if (Client.GetSocialPlatform() == "discord") chat.Watch(AskForRestart);
    }

    /// <summary>The program alone knows who plays a game that was got through it.</summary>
    static void AskForRestart()
    {
        service.Clear();
        Herald.Current.LostChat(() => World.Current.Part<Application>().wantsToQuit = true);
    }

    public static void UpdateActivity(string state) => Publish(state, "", 0, "");

    /// <summary>The same for a battle, which has a place and a beginning.</summary>
    public static void UpdateActivityWithTime(string state, string details, int location)
    {
        long now = new DateTimeOffset(World.Current.clock.Now.ToUniversalTime()).ToUnixTimeSeconds();
        Publish(state, details, now, $"Map: {Scenario.GetLocationName(location)}");
    }

    static void Publish(string state, string details, long since, string place)
    {
        if (Service is not { } chat || GameController.GetActiveWarband() is not { } warband) return;
        string rating = $"{Localisation.GetString("t.warband.name." + warband.type)} | Rating: {warband.GetTotalPowerLevel()}";
        chat.Publish(new(state, details, since, "key_art", place, warband.type, rating));
    }
}
