namespace Korvessa;

/// <summary>What buttons of several pages do.</summary>
public static class MenuButton
{
    /// <summary>Starts the battle of the active warband.</summary>
    public static void StartGame()
    {
        if (GameController.GetActiveWarband()?.IsValid() == true) GameController.Instance.LoadGame();
        else DialogBox.Tell("t.dialog.title.warn", "t.dialog.body.nomembers");
    }

    public static void MainMenu()
    {
        GameController.Instance.Save(false);
        MenuSystem.LeaveFor("menu");
    }
}
