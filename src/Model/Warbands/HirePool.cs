namespace Korvessa;

/// <summary>The warriors who wait in the tavern, and what they ask.</summary>
public static class HirePool
{
    const int Seats = 4;

    /// <summary>
    /// Fills the tavern anew: whoever always waits there, so that one more is never beyond a small purse; one hired sword more for
    /// each warrior beyond the third, as far as seats are left for them; and others by chance.
    /// </summary>
    public static void GenerateCharacters(WarbandData warband, GameRandom random) => GenerateCharacters(warband, HiredCount(warband), random);

    public static void GenerateCharacters(WarbandData warband, int hiredCount, GameRandom random) =>
        Fill(warband, hiredCount, random, waitsAlways: template => template.priority);

    /// <summary>By chance alone, for whoever founds a whole warband from it: otherwise a third of its people would be of the plainest kind.</summary>
    internal static void DrawCharacters(WarbandData warband, GameRandom random) => Fill(warband, HiredCount(warband), random, waitsAlways: _ => false);

    static int HiredCount(WarbandData warband) => Math.Max(0, warband.GetCharacterCount(WarriorType.Warrior) - 3);

    static void Fill(WarbandData warband, int hiredCount, GameRandom random, Func<WarriorTemplateData, bool> waitsAlways)
    {
        warband.Hires.Clear();
        if (WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warband.type) is not { } faction) return;
        foreach (var template in Choose(warband, faction, Math.Min(Seats, hiredCount), random, waitsAlways))
            warband.Hires.Add(faction.GenerateCharacter(template, random, present: [.. warband.characters, .. warband.Hires]));
    }

    static List<WarriorTemplateData> Choose(
        WarbandData warband, WarbandTemplateData faction, int hiredCount, GameRandom random, Func<WarriorTemplateData, bool> waitsAlways)
    {
        var regular = faction.GetAvailableTemplates(warband);
        var hired = faction.GetAvailableHiredTemplates(warband);
        List<WarriorTemplateData> chosen = [.. (hiredCount > 0 ? hired : []).Concat(regular).Where(waitsAlways)];
        regular.RemoveAll(chosen.Contains);
        hired.RemoveAll(chosen.Contains);

        Draw(hired, hiredCount - chosen.Count);
        Draw(regular, Seats - chosen.Count);
        return chosen;

        void Draw(List<WarriorTemplateData> group, int count)
        {
            for (int i = 0; i < count && group.Exists(HasRoom); i++)
            {
                WarriorTemplateData drawn;
                do drawn = group[random.Range(0, group.Count)]; while (!HasRoom(drawn));
                chosen.Add(drawn);
            }
        }

        bool HasRoom(WarriorTemplateData template) =>
            chosen.Count(other => other == template) + warband.characters.Count(warrior => warrior.ActiveTemplate == template.id) < template.limit;
    }

    /// <summary>
    /// The price grows with the warband, for the newcomer wants a share. A leader with a good cook pays less. Where nobody is fit
    /// to fight, the first who joins has all to himself: wounds heal only while others fight, so without him nothing would go on.
    /// </summary>
    public static int CalculateGoldCost(WarbandData warband, WarriorTemplateData template)
    {
        if (template.hasFixedPrice) return template.cost;
        if (!warband.IsValid()) return 0;
        int price = template.cost * warband.GetCharacterCount();
        return warband.GetLeader()?.items.HasItem("halfling_cook_book") == true ? (int)MathF.Round(price - price * 0.1f) : price;
    }

    /// <summary>What a hired sword asks in fate: each of the same kind who is there already makes the next dearer.</summary>
    public static int CalculateFateCost(WarbandData warband, WarriorTemplateData template) =>
        template.fateCost * (1 + warband.characters.Count(warrior =>
            !warrior.dead && warrior.type == WarriorType.HiredSword && warrior.ActiveTemplate == template.id));

    /// <summary>Whether there is a place for one more of this kind. The dead keep theirs until they are buried.</summary>
    public static bool HasRoomFor(WarbandData warband, WarriorTemplateData template) =>
        warband.characters.Count < (warband.GetTemplate()?.warriorLimit ?? WarbandData.MaxWarriors)
        && warband.characters.Count(warrior => warrior.ActiveTemplate == template.id) < template.limit;

    /// <summary>Whether the gold is enough for anybody who waits in the tavern, or would wait there.</summary>
    public static bool CanHire(WarbandData warband)
    {
        if (warband.GetTemplate() is not { } faction) return false;
        var kinds = warband.Hires.Count == 0 ? faction.GetAvailableTemplates(warband)
            : warband.Hires.Select(candidate => faction.GetWarriorTemplate(candidate.ActiveTemplate)).OfType<WarriorTemplateData>();
        return kinds.Any(kind => HasRoomFor(warband, kind) && WithSurcharge(warband, kind, CalculateGoldCost(warband, kind)) <= warband.gold);
    }

    /// <summary>The candidate leaves the tavern for the warband; whoever calls has taken the price.</summary>
    public static void Hire(WarbandData warband, CharacterData candidate)
    {
        if (!warband.Hires.Remove(candidate)) throw new InvalidOperationException($"{candidate.name} doesn't wait in the tavern");
        warband.AddCharacter(candidate);
    }

    /// <summary>What is really charged: dwarfs ask double of a warband that knows an elf.</summary>
    public static int WithSurcharge(WarbandData warband, WarriorTemplateData template, int price) =>
        template.race == "dwarf" && warband.characters.Exists(warrior => warrior.race == "elf") ? price * 2 : price;
}
