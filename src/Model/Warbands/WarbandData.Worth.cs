namespace Korvessa;

public partial class WarbandData
{
    /// <summary>What the warband has learnt, by the experience of the living.</summary>
    public int GetRating() => GetRating(template, characters.Where(warrior => !warrior.dead));

    /// <summary>The same of those who can fight now.</summary>
    public int GetVolatileRating() => GetRating(template, characters.Where(warrior => warrior.IsFit));

    public static int GetRating(WarbandTemplateData? template, IEnumerable<CharacterData> warriors)
    {
        int sum = 0;
        foreach (var warrior in warriors)
        {
            if (warrior.dead) continue;
            var kind = template?.GetWarriorTemplate(warrior.ActiveTemplate);
            sum += warrior.ActiveTemplate == template?.leaderTemplate?.id
                ? (int)MathF.Round(warrior.xp / 5f)
                : (kind?.xpAdjust ?? 0) + warrior.xp;
            sum += warrior.items.GetPetItem(0) == "" ? 5 : 10;
        }
        return sum;
    }

    /// <summary>What the warband is worth in a fight. Its warriors' attributes have to be loaded.</summary>
    public int GetTotalPowerLevel() => GetTotalPowerLevel(characters);

    /// <summary>The same of those who can fight now.</summary>
    public int GetVolatilePowerLevel() => GetTotalPowerLevel(characters.Where(warrior => warrior.IsFit));

    public static int GetTotalPowerLevel(IEnumerable<CharacterData> warriors) =>
        AddPower(warriors.Where(warrior => !warrior.dead).Select(warrior => warrior.GetPowerLevel()));

    /// <summary>What warriors of such power are worth together. Only the sum is rounded.</summary>
    public static int AddPower(IEnumerable<float> powers)
    {
        float sum = 0;
        foreach (float power in powers) sum += power;
        return (int)MathF.Round(sum);
    }
}
