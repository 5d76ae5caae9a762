namespace Korvessa;

/// <summary>
/// Founds a whole warband from a seed, as a player would: a leader, then whoever waits in the tavern. The same seed
/// gives the same warband on every machine.
/// </summary>
/// <example><code>
/// var founding = new Founding("undead", seed: 3) { power = 200 };
/// yield return Wait.For(founding.Run());
/// var opponents = founding.Warband;
/// </code></example>
public sealed class Founding(string faction, int seed)
{
    const int Smallest = 3;

    readonly GameRandom random = new(seed);
    readonly Dictionary<CharacterData, int> prices = [];

    public int size = WarbandData.MaxWarriors;

    /// <summary>The power to come close to, by fewer warriors or by training and better arms; 0 takes what comes.</summary>
    public int power;

    /// <summary>The warband; null before the task has ended, and if the faction has no template.</summary>
    public WarbandData? Warband { get; private set; }

    /// <summary>What the warrior asked when it joined. The leader asks nothing.</summary>
    public int PriceOf(CharacterData warrior) => prices.GetValueOrDefault(warrior);

    public IEnumerator<Wait> Run()
    {
        var warband = WarbandTemplate.InstanceOrNull?.GenerateStartingWarband(faction, random);
        if (warband == null) yield break;
        warband.seed = seed;
        int room = Math.Min(size, warband.GetTemplate()!.warriorLimit);
        while (warband.GetCharacterCount() < room && Hire(warband)) yield return Wait.Frame;
        yield return Wait.For(warband.RefreshCharacterAttributes());
        if (power > 0)
        {
            DismissSpare(warband);
            yield return Wait.For(new Training(warband, random).UpTo(power));
        }
        Warband = warband;
    }

    bool Hire(WarbandData warband)
    {
        HirePool.GenerateCharacters(warband, random);
        if (warband.Hires.Count == 0) return false;
        var newcomer = warband.Hires[random.Range(0, warband.Hires.Count)];
        if (warband.GetTemplate()?.GetWarriorTemplate(newcomer.ActiveTemplate) is { } kind)
            prices[newcomer] = HirePool.WithSurcharge(warband, kind, HirePool.CalculateGoldCost(warband, kind));
        warband.AddCharacter(newcomer);
        warband.Hires.Clear();
        return true;
    }

    void DismissSpare(WarbandData warband)
    {
        while (warband.characters.Count > Smallest && warband.GetTotalPowerLevel() > power)
            warband.characters.RemoveAt(warband.characters.Count - 1);
    }
}
