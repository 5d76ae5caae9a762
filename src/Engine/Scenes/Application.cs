namespace Korvessa.Engine;

/// <summary>
/// What the system does to the program that shows this world. The window reports it here; without a window a test does.
/// </summary>
public sealed class Application : WorldPart
{
    bool hasQuit;

    public event Action<bool>? FocusChanged;

    /// <summary>True when the program is put away, false when it comes back.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>The player wants to close the window. Whoever listens decides, and may ask first; if nobody does, the program ends.</summary>
    public event Action? CloseAsked;

    /// <summary>The last moment to save something.</summary>
    public event Action? Quit;

    public bool HasFocus { get; private set; } = true;

    public bool IsPaused { get; private set; }

    /// <summary>Shows an address outside the program. Whoever shows the world sets it.</summary>
    public Action<string>? browser;

    /// <summary>Opens a page of the web. Nothing else is opened, for the system would start programs by such a name too.</summary>
    /// <returns>Whether somebody shows it.</returns>
    public bool OpenPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeHttp)
        {
            Log.Warning($"\"{address}\" is no page of the web, and is not opened");
            return false;
        }
        browser?.Invoke(page.AbsoluteUri);
        return browser != null;
    }

    /// <summary>Set to end the program after this frame: whoever runs the world looks at it.</summary>
    public bool wantsToQuit;

    public void ReportFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus) return;
        HasFocus = hasFocus;
        FocusChanged.Tell(hasFocus);
    }

    public void ReportPause(bool isPaused)
    {
        if (IsPaused == isPaused) return;
        IsPaused = isPaused;
        PauseChanged.Tell(isPaused);
    }

    public void ReportCloseAsked()
    {
        if (CloseAsked == null) wantsToQuit = true;
        else CloseAsked.Tell();
    }

    /// <summary>Called once the program ends, for whatever reason: a second call does nothing.</summary>
    public void ReportQuit()
    {
        if (hasQuit) return;
        hasQuit = wantsToQuit = true;
        Quit.Tell();
    }
}
