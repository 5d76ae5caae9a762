namespace Korvessa;

/// <summary>The road that every payment takes in the camp: the question, the wait for the server, and what went wrong.</summary>
public static class Payment
{
    /// <summary>The gold that one point of fate is worth.</summary>
    public const int GoldPerFate = 15;

    /// <summary>Asks first, in words that are translated already.</summary>
    public static void Ask(string question, Action agreed) =>
        DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.info"), question, DialogType.OkCancel, answer =>
        {
            if (answer == DialogResult.Ok) agreed();
        }, isExpected: World.Current.Part<Interface>().IsTeaching);

    /// <summary>Takes fate, and then gives what it was paid for. If the server doesn't take it, nothing changes.</summary>
    public static void Fate(int amount, Action bought)
    {
        WaitCanvas.Show();
        FateApi.SpendFate(amount, error =>
        {
            WaitCanvas.Hide();
            if (error != null)
            {
                Report(error);
                return;
            }
            bought();
            World.Current.Part<Interface>().Tell("fate");
            GameController.Instance.Save(false); // a crash must not take what fate has paid for
        });
    }

    /// <summary>Takes gold, and then gives what it was paid for. What is missing can be made up with fate.</summary>
    /// <param name="question">Asked if there is enough; nothing buys at once.</param>
    /// <param name="converted">Told how much fate was spent, before the gold moves.</param>
    public static void Gold(WarbandData warband, int price, string? question, Action bought, Action<int>? converted = null)
    {
        if (warband.gold < price)
        {
            int fate = FateFor(price - warband.gold);
            DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.nogold"), Localisation.GetString("t.fategold.convert"), DialogType.OkCancel, answer =>
            {
                if (answer == DialogResult.Ok) Fate(fate, () =>
                {
                    converted?.Invoke(fate);
                    warband.gold += GoldPerFate * fate;
                    Pay();
                });
            }, ok: $"{fate}<sprite name=\"Fate\">");
        }
        else if (question == null) Pay();
        else Ask(question, Pay);

        void Pay()
        {
            warband.gold -= price;
            World.Current.Part<Interface>().Tell("coins");
            bought();
        }
    }

    /// <summary>How much fate makes up for this much gold.</summary>
    public static int FateFor(int gold) => (gold + GoldPerFate - 1) / GoldPerFate;

    public static void Report(ApiError error) => DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.error"), Localisation.GetString(error.code switch
    {
        ApiError.NoConnection => "t.fate.dialog.noconnection",
        401 or ApiError.SignedOut => "t.fate.dialog.auth",
        _ => "t.fate.dialog.servererror",
    }), DialogType.Close);
}
