using QN.Util;

namespace Korvessa;

/// <summary>
/// A panel in which one warrior speaks, until its time is over or the player continues. Battles have one for each side;
/// stories talk through two more.
/// </summary>
public sealed class CharacterDialog : Component
{
    const float FadeSeconds = 0.25f, PromptAfter = 1;

    readonly Visibility visibility = new();
    Action? action;
    RunningTask? speaking;
    int speeches;
    double since;

    /// <summary>After so many seconds the player is taken to have read it; 0 waits for the player.</summary>
    public float showTimer = 7;

    public CharacterData? Speaker { get; private set; }

    public string Text { get; private set; } = "";

    /// <summary>0 while nobody speaks.</summary>
    public float Share => visibility.Share;

    /// <summary>Somebody speaks, and can be interrupted by <see cref="OnClick"/>.</summary>
    public bool IsInteractable { get; private set; }

    /// <summary>There is more to come, and the player may ask for it.</summary>
    public bool ShowsNext => IsInteractable && action != null && World.clock.Time - since >= PromptAfter;

    public void Show(Character character, string text, float duration, float delay = 0, Action? callback = null) =>
        Show(character.data, text, duration, delay, callback, showTimer);

    /// <param name="duration">How long it is shown; 0 keeps it until the player continues.</param>
    /// <param name="callback">What comes when the player continues.</param>
    public void Show(CharacterData data, string text, float duration, float delay, Action? callback, float continueTimer)
    {
        speeches++;
        (showTimer, action) = (continueTimer, callback);
        speaking?.Stop();
        speaking = Start(Speak(data, text, duration, delay));
    }

    IEnumerator<Wait> Speak(CharacterData data, string text, float duration, float delay)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        (Speaker, Text, since, IsInteractable) = (data, text, World.clock.Time, true);
        visibility.Fade(1, FadeSeconds);
        if (duration > 0)
        {
            yield return Wait.Seconds(duration);
            Hide();
        }
        else if (action != null && showTimer > 0)
        {
            yield return Wait.Seconds(PromptAfter + showTimer);
            OnClick();
        }
    }

    /// <summary>The player has read it. A speech that merely stands for its time goes on doing so.</summary>
    public void OnClick()
    {
        if (!IsInteractable || action is not { } next) return;
        int before = speeches;
        (action, IsInteractable) = (null, false);
        next();
        if (speeches == before) Hide(); // otherwise the next line has begun already, and stays
    }

    public void Hide()
    {
        speaking?.Stop();
        IsInteractable = false;
        visibility.Fade(0, FadeSeconds);
    }
}
