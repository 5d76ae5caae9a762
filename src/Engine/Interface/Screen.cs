namespace Korvessa.Engine;

/// <summary>
/// A page of the interface, opened with <c>world.Open(new LoadScreen())</c>. It says what it shows in
/// <see cref="Layout"/>, and right below that what its controls do. As a component it can start tasks, which end
/// with it. It has a scene object of its own, which goes when it is closed.
/// </summary>
public abstract class Screen : Component
{
    const float FadeSeconds = 0.15f, StartleSeconds = 0.5f;

    internal readonly Pile root = [];
    internal readonly List<Control> shown = [];
    double openedAt, startlesUntil, closedAt = double.PositiveInfinity;
    bool wasSeen;

    /// <summary>The control that had the focus when another screen took it.</summary>
    internal Control? focused;

    internal Interface Ui { get; private set; } = null!;

    /// <summary>Whether the screen has been closed: it can be seen for another moment, but no longer used.</summary>
    public bool IsClosing => closedAt < double.PositiveInfinity;

    /// <summary>
    /// Whoever has a higher layer lies above and hears keys and gamepads first; of one layer, who was opened last.
    /// </summary>
    public virtual int Layer => 0;

    /// <summary>Whether the screen opens below others of its layer, as questions do, which are answered one after another.</summary>
    protected internal virtual bool WaitsItsTurn => false;

    /// <summary>Whether the screen is a dialog: nothing below it can be pressed, and all of that is dimmed.</summary>
    public virtual bool IsDialog => false;

    /// <summary>Whether everything below the screen is dimmed.</summary>
    protected internal virtual bool Dims => IsDialog;

    /// <summary>Whether a lesson says what may be pressed here. Questions are always free.</summary>
    protected internal virtual bool HeedsLessons => !IsDialog;

    /// <summary>Whether keys and gamepad can stop at its controls. One that only tells something leaves them where they are.</summary>
    protected internal virtual bool TakesFocus => true;

    /// <summary>Whether the player has asked for the screen, so that he may answer it at once. Asked while it opens.</summary>
    protected virtual bool IsExpected => World.Part<Input>().HasPress;

    /// <summary>Whether a dialog has come by itself just now. What is pressed was meant for what lay there before, and does nothing.</summary>
    public bool Startles => World.clock.RealTime < startlesUntil;

    /// <summary>What the screen shows; asked once.</summary>
    protected abstract Control Layout();

    protected virtual void Opened() { }
    protected virtual void Closed() { }

    /// <summary>Hears of an action that nothing above has taken, and none of its buttons.</summary>
    /// <returns>Whether it ends here.</returns>
    protected internal virtual bool Take(in ActionEvent told) => told is { Action: "UICancel", Down: true } && Cancel();

    /// <summary>Called when the player wants to go back. By default a screen stays open, and the one below is asked.</summary>
    protected virtual bool Cancel() => false;

    public void Close()
    {
        if (IsClosing) return;
        closedAt = World.clock.RealTime;
        Ui.ListDialogs();
        Start(LeaveFaded());

        IEnumerator<Wait> LeaveFaded()
        {
            yield return Wait.RealSeconds(FadeSeconds);
            World.Destroy(Host);
        }
    }

    protected internal sealed override void Enabled()
    {
        Ui = World.Part<Interface>();
        if (root.children.Count == 0) root.Add(Layout());
        (openedAt, wasSeen) = (World.clock.RealTime, false);
        Ui.Add(this);
        Opened();
    }

    /// <summary>No other dialog lies over this one. If it had to wait for that, nobody has just asked for it.</summary>
    internal void ComeUp()
    {
        double now = World.clock.RealTime;
        if (!wasSeen && (now > openedAt || !IsExpected)) startlesUntil = now + StartleSeconds;
        wasSeen = true;
    }

    protected internal sealed override void Disabled()
    {
        Ui.Remove(this);
        Closed();
    }

    /// <summary>The screen's opacity at a time, while it opens or closes.</summary>
    internal float Presence(double now) =>
        Math.Clamp((float)(now - openedAt) / FadeSeconds, 0, 1) * Math.Clamp(1 - (float)(now - closedAt) / FadeSeconds, 0, 1);
}

public static class ScreenOfWorld
{
    /// <summary>Shows a screen over those that are open.</summary>
    public static T Open<T>(this World world, T screen) where T : Screen => world.Add(screen);
}
