namespace Korvessa;

/// <summary>The sentence that says how a battle ended, as the player's side sees it.</summary>
public static class BattleEnd
{
    public static string Tell(Player local, Player? opponent) =>
        Localisation.GetString(KeyFor(local.isWinner, local.IsRouted(), local.TeamOutOfAction(), opponent?.IsRouted() == true, opponent?.TeamOutOfAction() == true),
            ("warband", opponent?.GetWarbandName() ?? ""));

    public static string KeyFor(bool won, bool routed, bool wipedOut, bool theyRouted, bool theyAreWipedOut) => "t.battle.result." + (won
        ? theyRouted ? "routenemy" : theyAreWipedOut ? "wipeoutenemy" : "win"
        : routed ? "rout" : wipedOut ? "wipeout" : "lose");
}
