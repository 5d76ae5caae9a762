namespace Korvessa;

/// <summary>The wounds that one side has dealt to others in a battle, by what dealt them.</summary>
public sealed class WoundTally
{
    public int blows, shots, spells, poison;

    public int Sum() => blows + shots + spells + poison;

    public static WoundTally Of(Player side, MatchRecord recording, Ruleset rules)
    {
        var tally = new WoundTally();
        foreach (var action in recording.events)
            foreach (var outcome in action.targets)
            {
                // Poison works on its victim's turn, so it stands in the book as his own deed.
                var (actor, victim) = (SideOf(action.index), SideOf(outcome.index));
                bool isOurs = action.type == "poison" ? victim != side : actor == side && victim != side;
                if (isOurs && victim != null && outcome.damage > 0) tally.Add(action.type, outcome.damage);
            }
        return tally;

        // Somebody who is unknown here may stand in a recording that doesn't fit.
        Player? SideOf(int index) => rules.Characters.ElementAtOrDefault(index)?.player;
    }

    void Add(string deed, int wounds)
    {
        switch (deed)
        {
            case "attack": blows += wounds; break;
            case "range": shots += wounds; break;
            case "spell" or "spell_state": spells += wounds; break;
            case "poison": poison += wounds; break;
        }
    }
}
