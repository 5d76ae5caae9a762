namespace Korvessa;

/// <summary>Messages that a device shows while the game is put away.</summary>
public interface INotifications
{
    void Schedule(double seconds, string title, string message);

    void CancelAll();
}

/// <summary>Calls the player back a little later. On the desktop nobody is called: who closes the window means it.</summary>
public static class Notify
{
    const double Delay = 10;

    static readonly WorldSlot<INotifications> service = new();

    public static void Use(INotifications notifications) => service.Value = notifications;

    public static void Send() =>
        service.ValueOrNull?.Schedule(Delay, Localisation.GetString("t.notify.title"), Localisation.GetString("t.notify.message"));

    public static void Cancel() => service.ValueOrNull?.CancelAll();
}
