/*
 * Relays focus, pause and quit from the world's Application to delegates that other code
 * subscribes to, between Created and Destroyed. Bootstrap adds one to its host and saves the
 * settings through it.
 */
namespace QN.Tech;

public delegate void ApplicationFocusEvent(bool hasFocus);
public delegate void ApplicationPauseEvent(bool isPaused);
public delegate void ApplicationQuitEvent();

/// <summary>Passes on what happens to the program: it loses the focus, is put away, or ends.</summary>
public class ApplicationEventManager : Component
{
    static readonly WorldSlot<ApplicationEventManager> instance = new();

    /// <summary>Called in the order in which they subscribed.</summary>
    public ApplicationFocusEvent? focusEvent;
    public ApplicationPauseEvent? pauseEvent;
    public ApplicationQuitEvent? quitEvent;

    public static ApplicationEventManager? Instance => instance.ValueOrNull;

    protected override void Created()
    {
        // A later one leaves Instance as it is, yet still hooks up below and calls its own
        // subscribers.
        if (Instance == null) instance.Value = this;
        var application = World.Part<Application>();
        application.FocusChanged += Focus;
        application.PauseChanged += Pause;
        application.Quit += Quit;
    }

    protected override void Destroyed()
    {
        // Must mirror Created: a handler left behind would keep this object reachable and still
        // calling its subscribers.
        var application = World.Part<Application>();
        application.FocusChanged -= Focus;
        application.PauseChanged -= Pause;
        application.Quit -= Quit;
    }

    /// <summary>
    /// Without subscribers the delegate is null and the event is dropped.
    /// </summary>
    void Focus(bool hasFocus) => focusEvent?.Invoke(hasFocus);
    void Pause(bool isPaused) => pauseEvent?.Invoke(isPaused);
    void Quit() => quitEvent?.Invoke();
}
