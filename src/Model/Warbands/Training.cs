namespace Korvessa;

/// <summary>Makes the warriors of a warband better, a skill or a piece of equipment at a time.</summary>
public sealed class Training(WarbandData warband, GameRandom random)
{
    /// <summary>So many take 2 ms: opponents are trained while a player looks at the camp.</summary>
    const int LessonsInAFrame = 16;

    readonly List<CharacterData> pupils = [.. warband.characters];

    /// <summary>Ends as soon as the warband has this power, or nothing more to learn and to wear.</summary>
    internal IEnumerator<Wait> UpTo(int power)
    {
        var powers = warband.characters.ToDictionary(warrior => warrior, warrior => warrior.GetPowerLevel()); // a lesson changes only one of them
        for (int lesson = 1; pupils.Count > 0 && WarbandData.AddPower(powers.Values) < power; lesson++)
        {
            if (lesson % LessonsInAFrame == 0) yield return Wait.Frame;
            var pupil = pupils[random.Range(0, pupils.Count)];
            bool better = random.Chance(50) ? Equip(pupil) || Learn(pupil) : Learn(pupil) || Equip(pupil);
            if (!better) pupils.Remove(pupil);
            else
            {
                yield return Wait.For(pupil.RefreshAtOnce());
                powers[pupil] = pupil.GetPowerLevel();
            }
        }
    }

    /// <summary>Teaches everybody all magic there is for him, and fills his pouches with what he may use that casts.</summary>
    public IEnumerator<Wait> InMagic()
    {
        var casting = new List<ItemManifestEntry>();
        foreach (var entry in Equipment.GetItemManifest()?.entries ?? [])
        {
            if (entry.slot != ItemSlot.Pouch || Equipment.GetItemDataAsync(entry.name) is not { } request) continue;
            yield return Wait.For(request);
            if (request.Asset is SpellItemData) casting.Add(entry);
        }
        foreach (var pupil in pupils)
        {
            while (Skills.Open(pupil).FirstOrDefault(lesson => IsMagic(lesson.skill, lesson.subject)).skill is { } skill) Skills.UnlockSkill(pupil, skill);
            int pouch = 0;
            foreach (var entry in casting.Where(entry => pupil.CanEquip(entry, out _)).Take(EquipmentData.POUCH_COUNT))
                pupil.items.SetPouchItem(pouch++, entry.name);
            yield return Wait.For(pupil.RefreshAtOnce());
        }
    }

    public static bool IsMagic(SkillData skill, SkillTreeType subject) =>
        subject == SkillTreeType.Magic || skill.unlocks.Exists(unlock => unlock.type is SkillType.Spell or SkillType.SpellLevel);

    bool Learn(CharacterData pupil)
    {
        var open = Skills.Open(pupil).ToList();
        if (open.Count == 0) return false;
        var (skill, subject) = open[random.Range(0, open.Count)];
        Skills.UnlockSkill(pupil, skill);
        TakeUp(pupil, skill);
        if (skill.type == SkillType.Possession && Skills.GetSkillTree(subject, pupil.TreeTypes) is { } tree)
            new Possession(warband, pupil, tree, random) { hasEndedWell = true }.Perform(skill, isSaved: true);
        pupil.level++;
        pupil.xp = Skills.GetXpForLevel(pupil.level);
        return true;
    }

    /// <summary>
    /// A habit that needs a weapon is nothing without it: the pupil takes the plainest, in both hands. Nobody lays down a bow for that,
    /// nor has to take up what a skill allows first of all.
    /// </summary>
    public static void TakeUp(CharacterData pupil, SkillData skill)
    {
        var manifest = Equipment.GetItemManifest();
        if (manifest == null || skill.unlocks is not [{ type: SkillType.Ability }, ..] || pupil.GetRangedShots() > 0) return;
        var weapon = manifest.entries
            .Where(entry => entry.slot == ItemSlot.RightHand && entry.rarity > 0 && pupil.CanEquip(entry, out _)
                && skill.unlocks.Exists(unlock => unlock.type == SkillType.ItemUnlock && unlock.data == entry.type))
            .MinBy(entry => entry.cost);
        if (weapon == null || manifest.GetEntry(pupil.items.GetSlotItem(ItemSlot.RightHand)) is not { removable: true } old || old.type == weapon.type) return;
        pupil.items.SetSlotItem(ItemSlot.RightHand, weapon.name);
        pupil.items.SetSlotItem(ItemSlot.LeftHand, "");
    }

    /// <summary>Takes the next better thing of the same type for one place of the body.</summary>
    bool Equip(CharacterData pupil)
    {
        var manifest = Equipment.GetItemManifest();
        var worn = pupil.items.slots.Where(place => !place.IsEmpty).ToList();
        if (manifest == null || worn.Count == 0) return false;
        var place = worn[random.Range(0, worn.Count)];
        if (manifest.GetEntry(place.item) is not { } old) return false;
        var better = manifest.entries
            .Where(entry => entry.type == old.type && entry.slot == old.slot && entry.cost > old.cost && entry.rarity > 0 && pupil.CanEquip(entry, out _))
            .MinBy(entry => entry.cost);
        if (better == null) return false;
        place.item = better.name;
        return true;
    }
}
