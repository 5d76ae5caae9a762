namespace Korvessa;

/// <summary>Weighs all that a warrior brings to a fight into one number.</summary>
public static class WarriorPower
{
    public struct Numbers
    {
        public int attacks, weaponSkill, ballisticSkill, strength, defence, initiative, leadership, critical, parry;
        public int wounds, move, moveBonus, runBonus;
        /// <summary>The accuracy is the weapon's penalty: the higher, the worse.</summary>
        public int shots, rangedStrength, accuracy;
        public float abilities, spells;
    }

    /// <summary>Rounded to single precision at each step and in this order: servers and players compare the results.</summary>
    public static float Of(in Numbers n)
    {
        float critical = n.critical * 0.01f;
        float shot = n.rangedStrength * 0.1f * n.ballisticSkill;
        float ranged = (shot + critical * shot) / Math.Max(1, n.accuracy);
        float blow = n.strength * 0.1f * n.weaponSkill;
        float body = n.abilities + n.spells + (5 * (n.moveBonus + n.move + n.move + n.runBonus) + 10 * n.wounds);
        float total = (blow + blow * critical) * n.attacks + body;
        total = ranged * n.shots + total;
        total += n.initiative + n.leadership;
        total = n.defence * 2.5f + 2 * n.parry + total;
        float hundredth = total / 100;
        return hundredth * hundredth;
    }
}
