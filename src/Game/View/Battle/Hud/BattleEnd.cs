namespace Korvessa;

/// <summary>The sentence that says how a battle ended, as the player's side sees it.</summary>
public static class BattleEnd
{
    public static string Tell(Player local, Player? opponent)
    {
        bool theyRouted = opponent?.IsRouted() == true, theyAreWipedOut = opponent?.TeamOutOfAction() == true;
        string key = KeyFor(local.isWinner, local.IsRouted(), local.TeamOutOfAction(), theyRouted, theyAreWipedOut);
        return Localisation.GetString(key, ("warband", opponent?.GetWarbandName() ?? ""));
    }

    public static string KeyFor(bool won, bool routed, bool wipedOut, bool theyRouted, bool theyAreWipedOut) => "t.battle.result." + (won
        ? theyRouted ? "routenemy" : theyAreWipedOut ? "wipeoutenemy" : "win"
        : routed ? "rout" : wipedOut ? "wipeout" : "lose");
}
