namespace Korvessa;

/// <summary>The panel of the active warrior, as it was when the panel was last refreshed.</summary>
public sealed class CharacterDisplay : Component
{
    RunningTask? speech;

    public Character? Shown { get; private set; }

    public float Health { get; private set; }

    public bool IsHidden { get; private set; }

    public bool IsInCover { get; private set; }

    public MentalState Mind { get; private set; }

    /// <summary>Whether it counts the seconds that are left for a choice.</summary>
    public bool HasTimer { get; private set; }

    /// <summary>What the warrior says at the moment.</summary>
    public string Message { get; private set; } = "";

    public void Show(Character character)
    {
        Shown = character;
        Refresh();
        RefreshStatus();
        RefreshMentalState();
    }

    public void Hide() => (Shown, Message) = (null, "");

    public void Refresh() => Health = Shown?.GetHealth() ?? 0;

    public void RefreshStatus() => (IsHidden, IsInCover) = (Shown is { Hidden: true }, Shown is { InCover: true });

    public void RefreshMentalState() => Mind = Shown?.GetMentalState() ?? default;

    public void ClearCoverStatus() => IsInCover = false;

    public void ClearHiddenStatus() => IsHidden = false;

    public void ShowTimer() => HasTimer = true;

    public void HideTimer() => HasTimer = false;

    public void ShowMessage(string message, float duration)
    {
        speech?.Stop();
        speech = Start(Speak(message, duration));
    }

    IEnumerator<Wait> Speak(string message, float duration)
    {
        Message = message;
        yield return Wait.Seconds(duration);
        Message = "";
    }
}
