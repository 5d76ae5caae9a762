/*
 * Makes a warrior from its template: Generate draws name, head, hair and characteristics, then
 * equips, teaches and colours the result. One GameRandom passes through these steps, so a draw
 * added, removed or moved shifts those after it. A head, hair or hair colour that the template
 * fixes takes no draw. WearFirstColours shares the colouring but brings fixed colours and its own
 * seed.
 */
namespace Korvessa;

public partial class WarriorTemplateData
{
    // Every draw below comes in a fixed order: the same seed has to give the same warrior for ever.

    /// <param name="present">Those beside whom it will stand, and from whom its name shall differ.</param>
    public CharacterData Generate(GameRandom random, IReadOnlyList<CharacterData>? present = null)
    {
        // Initialisers run from top to bottom, so the order of these lines is an order of draws as
        // well.
        var warrior = new CharacterData
        {
            type = type,
            name = type == WarriorType.Creature ? GetLabel() : names?.RandomName(random, present) ?? "",
            nick = nick,
            template = id,
            race = race,
            leader = leader,
            head = head == -1 ? RandomHeadModel(random) : head,
            hair = hair == -1 ? RandomHairModel(random) : hair,
            mentalState = mentalState,
            stats = GenerateStatLine(random),
        };
        Equip(warrior.items, random);
        // Skills may write to the warrior's stats, so the drawn line has to be in place by now.
        Teach(warrior);
        Colour(warrior, random);
        return warrior;
    }

    public StatLineData GenerateStatLine(GameRandom random)
    {
        var line = new StatLineData();
        foreach (var stat in drawn) WarbandTemplate.GenerateStat(stat, this, line, random);
        line.Set(Characteristic.CriticalHit, 15);
        return line;
    }

    /// <summary>
    /// Reordering these changes what a seed gives.
    /// </summary>
    static readonly Characteristic[] drawn =
    [
        Characteristic.Move, Characteristic.Attacks, Characteristic.WeaponSkill, Characteristic.BallisticSkill,
        Characteristic.Strength, Characteristic.Wounds, Characteristic.Initiative, Characteristic.Leadership,
        Characteristic.Defence,
    ];

    public int RandomHeadModel(GameRandom random) => headSettings == null ? -1 : Pick(headSettings.heads.Select(head => head.chance), random);

    public int RandomHairModel(GameRandom random) => headSettings == null ? -1 : Pick(headSettings.hairChances, random);

    /// <summary>
    /// Returns a place in the list, not a chance. Filtering out entries beforehand would shift the
    /// indices.
    /// </summary>
    static int Pick(IEnumerable<int> chances, GameRandom random) =>
        (int)random.ChanceFromTable([.. chances.Select((chance, index) => new ChanceEntry(chance, index))], 0);

    void Equip(EquipmentData items, GameRandom random)
    {
        if (equipment.Count == 0) return;
        var set = equipment[random.Range(0, equipment.Count)];
        for (int i = 0; i < Math.Min(items.slots.Count, set.slots.Count); i++)
        {
            if (set.slots[i].IsEmpty) continue;
            // "a,b,c" offers three items. Spaces are not trimmed.
            var choices = set.slots[i].item.Split(',');
            items.slots[i].item = choices[random.Range(0, choices.Length)];
        }
    }

    void Teach(CharacterData warrior)
    {
        // Copies, because a skill that opens a tree rewrites the prefix, which would otherwise
        // change the template itself. They come before the skills, since FindSkill searches only
        // these trees and an id it can't find is skipped.
        warrior.TreeTypes.AddRange(treeTypes.Select(tree => tree.Copy()));
        foreach (string skill in skills)
            if (Skills.FindSkill(skill, warrior.TreeTypes) is { } known) Skills.UnlockSkill(warrior, known);
        warrior.xp = xp;
        // For example, 6 xp gives level 3: 2 * 3 is reached, 3 * 4 is not.
        warrior.level = Skills.CalculateLevel(xp);
        warrior.Unlocks.AddRange(unlocks);
    }

    void Colour(CharacterData warrior, GameRandom random)
    {
        int count = colours?.Count ?? 0;
        Wear(warrior, random.Range(0, count), random.Range(0, count), random);
    }

    /// <summary>For guides, and for the models of a faction where one is chosen: its first two colours, and the same hair at each visit.</summary>
    public void WearFirstColours(CharacterData warrior) => Wear(warrior, 0, 1, new GameRandom(0));

    void Wear(CharacterData warrior, int first, int second, GameRandom random)
    {
        // Rebuilt in a fixed order: first colour, second colour, then hair if the template has
        // hair colours.
        warrior.customColors.Clear();
        foreach (int colour in (ReadOnlySpan<int>)[first, second]) warrior.customColors.Add(ColorData.FromColor(colours?.Get(colour) ?? Color.White));
        GenerateHairColour(warrior, random);
    }

    /// <summary>
    /// Appends without clearing, so calling it again adds another entry.
    /// </summary>
    public void GenerateHairColour(CharacterData warrior, GameRandom random)
    {
        if (hairColours == null) return;
        int index = hairColourIndex < 0 ? random.Range(0, hairColours.Count) : hairColourIndex;
        warrior.customColors.Add(ColorData.FromColor(hairColours.Get(index)));
    }
}
