namespace Korvessa;

/// <summary>What a lesson does to the player: it tells him something, or asks him for one thing and lets him do only that.</summary>
public static class Tutor
{
    static Interface Ui => World.Current.Part<Interface>();

    /// <summary>Shows a text before which all else waits. Yield what it returns to go on when the player has read it.</summary>
    public static Wait Tells(TutorialText text)
    {
        InstructionText.RemoveAll();
        World.Current.Open(text);
        return Wait.Until(() => text.IsRead || !text.Exists());
    }

    /// <summary>The same from the guide of the player's faction.</summary>
    public static Wait Says(string key, params ReadOnlySpan<(string, object)> values) =>
        Tells(new(new Words(key, [.. values])) { speaker = TutorialManager.GetNPCData(GameController.ActiveWarband.type) });

    /// <summary>Asks for something, which glows.</summary>
    /// <param name="marks">What can be pressed: first that, and then whatever else may help.</param>
    public static void Asks(Words task, params string[] marks)
    {
        InstructionText.RemoveAll();
        InstructionText.ShowTask(task);
        Ui.Ask(marks);
    }

    /// <summary>The same where a press leads elsewhere than usual. Yield what it returns to go on after it.</summary>
    /// <param name="marks">What else can be pressed stands behind it, and does what it always does.</param>
    public static Wait AsksToPress(Words task, params string[] marks)
    {
        Asks(task, marks);
        bool isPressed = false;
        Ui.insteadOfAsked = () => isPressed = true;
        return Wait.Until(() => isPressed);
    }

    /// <summary>Everything can be pressed again.</summary>
    public static void Leave()
    {
        InstructionText.RemoveAll();
        Ui.AskNoMore();
    }

    /// <summary>Until the player has come to a page.</summary>
    public static Wait Arrival(string page) =>
        Wait.Until(() => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && World.Current.Find<Page>() is { IsReady: true });
}
