namespace Korvessa;

/// <summary>Advice that a player gets once.</summary>
public static class HintManager
{
    public static void ShowHint(string hint) { }
}
