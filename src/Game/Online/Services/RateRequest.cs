namespace Korvessa;

public enum RateAnswer { Closed, Rated, Declined, Later }

/// <summary>Asks what a player thinks of the game, on a store's own form.</summary>
public interface IRateDialog
{
    void Ask(string title, string message, string yes, string later, string no, Action<RateAnswer> answered);
}

/// <summary>After some victories a store may ask for the player's opinion. The desktop's build comes from none.</summary>
public static class RateRequest
{
    const int VictoriesNeeded = 5;

    static readonly WorldSlot<IRateDialog> dialog = new();

    public static void Use(IRateDialog rateDialog) => dialog.Value = rateDialog;

    public static void IncreaseWinCount() => GameSettings.SetInt("winCount", GameSettings.GetInt("winCount", 0) + 1);

    /// <summary>Asks if it is time to. "Later" lets as many victories pass again; any other choice ends it for good.</summary>
    public static void AskIfDue()
    {
        if (dialog.ValueOrNull is not { } form || GameSettings.GetInt("rateRequest", 1) != 1 || GameSettings.GetInt("winCount", 0) < VictoriesNeeded) return;
        form.Ask(Text("title"), Text("message"), Text("button.yes"), Text("button.later"), Text("button.no"), answer =>
        {
            if (answer is RateAnswer.Rated or RateAnswer.Declined) GameSettings.SetInt("rateRequest", 0);
            else if (answer == RateAnswer.Later) GameSettings.SetInt("winCount", 0);
        });

        static string Text(string part) => Localisation.GetString("t.rate.dialog." + part);
    }
}
