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

    /// <summary>After so many evenings in the tavern one takes whoever is there.</summary>
    const int Patience = 12;

    readonly GameRandom random = new(seed);
    readonly Dictionary<CharacterData, int> prices = [];

    public int size = WarbandData.MaxWarriors;

    /// <summary>The power to come close to, by fewer warriors or by training and better arms; 0 takes what comes.</summary>
    public int power;

    /// <summary>The kinds that join the leader before all others, and those who may follow if the tavern lets one choose: null for all.</summary>
    public IReadOnlyList<string> first = [];
    public IReadOnlySet<string>? kinds;

    /// <summary>Companions that come along if somebody can handle them, by the names of the items.</summary>
    public IReadOnlySet<string> beasts = new HashSet<string>();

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
        foreach (string kind in first.Where(kind => warband.GetTemplate()!.GetWarriorTemplate(kind) != null))
            if (warband.GetCharacterCount() < room) Join(warband, warband.GetTemplate()!.GenerateCharacter(kind, random, warband.characters));
        while (warband.GetCharacterCount() < room && Hire(warband)) yield return Wait.Frame;
        foreach (var beast in Equipment.GetItemManifest()?.entries.Where(entry => beasts.Contains(entry.name)) ?? [])
        {
            var owner = warband.characters.Find(warrior => warrior.items.pets[0].IsEmpty && warrior.CanEquip(beast, out _));
            if (owner != null) owner.items.pets[0].item = beast.name;
        }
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
        List<CharacterData> wanted = [];
        for (int evening = 1; wanted.Count == 0; evening++)
        {
            HirePool.DrawCharacters(warband, random);
            if (warband.Hires.Count == 0) return false;
            wanted = warband.Hires.FindAll(candidate => kinds == null || evening > Patience || kinds.Contains(candidate.ActiveTemplate));
        }
        Join(warband, wanted[random.Range(0, wanted.Count)]);
        warband.Hires.Clear();
        return true;
    }

    void Join(WarbandData warband, CharacterData newcomer)
    {
        if (warband.GetTemplate()?.GetWarriorTemplate(newcomer.ActiveTemplate) is { } kind)
            prices[newcomer] = HirePool.WithSurcharge(warband, kind, HirePool.CalculateGoldCost(warband, kind));
        warband.AddCharacter(newcomer);
    }

    void DismissSpare(WarbandData warband)
    {
        while (warband.characters.Count > Smallest && warband.GetTotalPowerLevel() > power)
            warband.characters.RemoveAt(warband.characters.Count - 1);
    }
}
