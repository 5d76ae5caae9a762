namespace Korvessa;

/// <summary>Things that do their good once, as soon as somebody takes them: books teach a spell, candles bless the whole warband.</summary>
public static class MagicItems
{
    static readonly WorldSlot<MagicItemList> loaded = new();

    /// <summary>Help for one battle, which the temple gives back for gifts. Some candles hold it too.</summary>
    public static readonly IReadOnlyList<string> Blessings = ["company", "firstlight", "warmhands", "stillair", "thickfog", "loosestone"];

    static List<MagicItemData> All => loaded.ValueOrNull?.magicItems ?? [];

    public static IEnumerator<Wait> Load() => AssetLoader.LoadNeeded<MagicItemList>("core", "magic_items", found => loaded.Value = found);

    /// <summary>A warrior has taken the thing. If it does something, it is used up.</summary>
    /// <returns>What there is to tell; nothing if it is an ordinary thing, or of no use to this warrior.</returns>
    public static string? Use(WarbandData warband, CharacterData warrior, string item, GameRandom random)
    {
        if (All.Find(entry => entry.item == item) is not { } magic) return null;
        string? told = null;
        if (Teach(warrior, magic, random) is { } learnt)
            told = Localisation.GetString("t.skills.unlocked", ("skill", Localisation.GetString("t.skills.name." + learnt.id)));
        if (magic.blessing != "")
        {
            warband.blessings.Add(magic.blessing);
            told = TextOf(magic.blessing);
        }
        if (magic.mission) told = GrantMission(warband, item);
        if (told != null) warrior.items.FindItem(item)?.Clear();
        return told;
    }

    /// <summary>What a blessing does in the next battle.</summary>
    public static string TextOf(string blessing) => Localisation.GetString("t.itemblessing.desc." + blessing);

    /// <summary>A skill was learnt out of the thing that teaches it, which is worn out now.</summary>
    public static void Read(CharacterData warrior, string skill)
    {
        if (All.Find(entry => entry.skill == skill) is { } magic) warrior.items.FindItem(magic.item)?.Clear();
    }

    /// <summary>One mission at a time: the thing goes back into the chest as long as another is waiting.</summary>
    static string GrantMission(WarbandData warband, string item)
    {
        if (warband.canPickMission)
        {
            warband.AddItem(item);
            return Localisation.GetString("t.campaign.custom.held");
        }
        warband.canPickMission = true;
        return Localisation.GetString("t.campaign.custom.granted");
    }

    /// <summary>Whether a warband can be blessed with it. There is more that an ability can do.</summary>
    public static bool IsBlessing(string id) => id != "" && (Blessings.Contains(id) || All.Exists(entry => entry.blessing == id));

    /// <summary>Whether a thing is read, and gone afterwards, rather than carried.</summary>
    public static bool IsRead(string item) => All.Exists(entry => entry.item == item && (entry.skill != "" || entry.mission));

    /// <summary>The spell that one has to know to understand a book; null if it is none.</summary>
    public static string? SpellToRead(string item) => All.Find(entry => entry.item == item && entry.skill != "")?.skill;

    /// <summary>Whether it burns down as soon as somebody takes it.</summary>
    public static bool IsCandle(string item) => All.Exists(entry => entry.item == item && entry.blessing != "");

    /// <summary>Whether there is a spell in a book that the warrior could learn from it now.</summary>
    public static bool Teaches(string book, CharacterData warrior) =>
        All.Find(entry => entry.item == book) is { } magic && NewSpells(magic, warrior).Count > 0;

    /// <summary>Only those who know the first of a kind understand what is written about the others.</summary>
    static List<SkillData> NewSpells(MagicItemData magic, CharacterData warrior) => magic.skill == "" || !warrior.skills.Contains(magic.skill) ? []
        : Skills.GetSkillTree(SkillTreeType.Magic, warrior.TreeTypes)?.skills
            .FindAll(skill => skill.active && skill.type == SkillType.Spell && skill.GetState(warrior) == SkillState.Available) ?? [];

    static SkillData? Teach(CharacterData warrior, MagicItemData magic, GameRandom random)
    {
        var spells = NewSpells(magic, warrior);
        if (spells.Count == 0) return null;
        var spell = spells[random.Range(0, spells.Count)];
        Skills.UnlockSkill(warrior, spell);
        return spell;
    }
}

[Kind("magic_items")]
public class MagicItemList : Asset
{
    public List<MagicItemData> magicItems = [];
}
