namespace Korvessa;

/// <summary>The road that every payment takes in the camp: the question, the wait for the server, and what went wrong.</summary>
public static class Payment
{
    /// <summary>The gold that one point of fate is worth.</summary>
    public const int GoldPerFate = 15;

    /// <summary>Whether the dealer has it for something that the player knows.</summary>
    public static bool IsOffered(Ware ware) => ware.Offer is { } offer && (offer.cost > 0 || FateApi.IsKnown);

    /// <summary>Whether the dealer asks for more than the player has: in gold, if he takes any.</summary>
    public static bool IsTooDear(Ware ware) =>
        ware.Offer is { } offer && (offer.cost > 0 ? GameController.ActiveWarband.gold < offer.cost : PlayerData.GetFate() < offer.fateCost);

    public static void Ask(Words question, Action agreed) =>
        DialogBox.Ask("t.dialog.title.question", question, agreed);

    /// <summary>Takes fate, and then gives what it was paid for. If the server doesn't take it, nothing changes.</summary>
    /// <param name="type">What the fate is spent on, for those who count; the details tell more of it.</param>
    public static void Fate(int amount, Action bought, string type, params (string name, object value)[] details)
    {
        var buyer = GameController.GetActiveWarband();
        WaitCanvas.Show();
        FateApi.SpendFate(amount, error =>
        {
            WaitCanvas.Hide();
            if (error != null)
            {
                Report(error);
                return;
            }
            if (GameController.GetActiveWarband() != buyer) return; // another device has taken it over meanwhile
            bought();
            Metrics.CustomEvent("fateSpent", [("spendType", type), .. details, ("fateAmount", amount)]);
            World.Current.Part<Interface>().Tell("fate");
            GameController.Instance.Save(false); // a crash must not take what fate has paid for
        });
    }

    /// <summary>Takes gold, and then gives what it was paid for. What is missing can be made up with fate.</summary>
    /// <param name="question">Asked if there is enough; nothing buys at once.</param>
    /// <param name="thing">What is bought, for those who count fate.</param>
    public static void Gold(WarbandData warband, int price, Words? question, Action bought, string thing)
    {
        if (warband.gold < price && !FateApi.IsKnown) DialogBox.Tell("t.dialog.title.nogold", new("t.fategold.missing", ("gold", price - warband.gold)));
        else if (warband.gold < price)
        {
            int fate = FateFor(price - warband.gold);
            DialogBox.Ask("t.dialog.title.nogold", "t.fategold.convert", () => Fate(fate, () =>
            {
                warband.gold += GoldPerFate * fate;
                Pay();
            }, "FateToGold", ("fatePayload", thing)), ok: new RichText($"{fate}<sprite name=\"fate\">"), isGrave: true);
        }
        else if (question is { } words) DialogBox.Ask("t.dialog.title.question", words, PayAndKeep);
        else PayAndKeep();

        void PayAndKeep()
        {
            Pay();
            GameController.Instance.Save(false); // nor may a crash bring back the gold and take a recruit
        }

        void Pay()
        {
            warband.gold -= price;
            World.Current.Part<Interface>().Tell("coins");
            bought();
        }
    }

    /// <summary>How much fate makes up for this much gold.</summary>
    public static int FateFor(int gold) => (gold + GoldPerFate - 1) / GoldPerFate;

    /// <summary>For the second line of a button that costs fate: what is missing, before anybody presses it, and who gives it.</summary>
    /// <param name="isInTemple">The player is there already.</param>
    public static Label FateNote(Func<int> price, bool isInTemple = false) => new(() => NoteOn(price(), isInTemple))
    {
        lines = 1, visible = () => !Client.Authenticated || PlayerData.GetFate() < price(),
    };

    /// <summary>How a button looks that takes fate: red only for whoever has enough.</summary>
    public static ButtonStyle FateStyle(int price) => !Client.Authenticated || PlayerData.GetFate() < price ? Look.Plain : Look.Main;

    static Words NoteOn(int price, bool isInTemple) => !Client.Authenticated ? "t.fate.needs.account"
        : new Words(isInTemple ? "t.fate.needs.more.here" : "t.fate.needs.more", ("count", price - PlayerData.GetFate()));

    public static void Report(ApiError error)
    {
        if (error.code is 401 or ApiError.SignedOut) OfferAccount();
        else DialogBox.Tell("t.dialog.title.error", "t.fate.dialog." + error.code switch
        {
            ApiError.NoConnection => "noconnection",
            ApiError.Refused => "nofate",
            _ => "servererror",
        });
    }

    /// <summary>Whoever has no account may not know yet what fate is good for.</summary>
    static void OfferAccount() => DialogBox.Ask("t.fate.account.title",
        new PlainText($"{Localisation.GetString("t.hint.fate")}\n\n{Localisation.GetString("t.fate.dialog.auth")}"), GoToAccount, ok: "t.menu.options");

    /// <summary>Accounts are opened among the options, which lie behind the main menu: another account may have other warbands.</summary>
    public static void GoToAccount()
    {
        TutorialManager.BreakOff();
        GameController.Instance.Save(false);
        MenuSystem.ClearMenuStack();
        MenuSystem.PushToMenuStack("menu");
        MenuSystem.LoadMenuScreen("options", record: false);
    }
}
