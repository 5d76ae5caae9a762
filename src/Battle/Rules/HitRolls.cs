namespace Korvessa;

/// <summary>The dice of one blow or shot: how many strike, and how many of those armour stops.</summary>
public static class HitRolls
{
    /// <summary>One roll for each full ten of strength, and a chance of one more for the rest.</summary>
    public static int Count(int strength, GameRandom rand)
    {
        int rest = strength % 10;
        return strength / 10 + (rest > 0 && rand.Chance(rest * 10) ? 1 : 0);
    }

    /// <param name="defence">The share of hits that armour lets through; a tenth always gets through.</param>
    /// <param name="attackerReroll">Hits that armour stopped are rolled again for the attacker.</param>
    /// <param name="defenderReroll">Hits that got through are rolled again for the defender.</param>
    public static (int hits, int stopped) Roll(int rolls, int toHit, float defence, bool attackerReroll, bool defenderReroll, GameRandom rand)
    {
        toHit = Math.Min(toHit, 90);
        int through = (int)(Math.Max(defence, 0.1f) * toHit), hits = 0, stopped = 0;
        for (; rolls > 0; rolls--)
        {
            int roll = rand.Range(0, 101);
            if (roll > toHit) continue;
            bool hit = roll <= through;
            if (hit ? defenderReroll : attackerReroll) hit = rand.Range(0, 101) <= toHit;
            if (hit) hits++;
            else stopped++;
        }
        return (hits, stopped);
    }
}
