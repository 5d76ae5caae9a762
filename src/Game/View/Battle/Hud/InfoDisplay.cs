namespace Korvessa;

/// <summary>Short words that rise from a place on the battlefield.</summary>
public static class InfoDisplay
{
    public static void ShowInfo(string text, Vector3 position) { }

    public static void ShowAttackInfo(Player player, ActionTarget outcome, Vector3 position) { }
}
