namespace Korvessa;

public partial class WarbandData
{
    /// <summary>Fits a warrior to today's content: its kind, skills, and the items that it may still use.</summary>
    /// <param name="template">Its faction; null if today's content has none like it.</param>
    /// <param name="owner">Gets what the warrior has to put down.</param>
    public static void RefreshCharacterData(WarbandTemplateData? template, CharacterData warrior, bool refund, GameRandom random, WarbandData? owner)
    {
        if (template == null || FindKind(template, warrior) is not { } kind)
        {
            // Perhaps its kind comes back with other content, so nothing of it is touched.
            Log.Error($"{warrior.name} is a \"{warrior.ActiveTemplate}\", and {template?.AssetName ?? "the content"} has none; the warrior stays at home");
            warrior.IsUnknown = true;
            return;
        }
        warrior.IsUnknown = false;
        if (template.type == WarbandType.WitchHunters) Correct(warrior);
        warrior.nick = StringHelper.CleanName(warrior.nick);
        warrior.level = Skills.CalculateLevel(warrior.xp);
        warrior.warband = template.type;
        var birth = template.GetWarriorTemplate(warrior.template) ?? kind;
        warrior.Adopt(kind, birth);
        if (Skills.IsLoaded)
        {
            Skills.RefreshTreeUnlocks(warrior);
            Skills.RefreshItemUnlocks(warrior);
            Skills.ValidateSkills(warrior, refund);
            // Without the skills nobody knows what the warrior has learnt to use.
            if (Equipment.GetItemManifest() is { } manifest) PutDownForbidden(warrior, birth, manifest, owner);
        }
        if (warrior.customColors.Count <= 2) kind.GenerateHairColour(warrior, random);
    }

    static WarriorTemplateData? FindKind(WarbandTemplateData template, CharacterData warrior)
    {
        if (template.GetWarriorTemplate(warrior.ActiveTemplate) is { } known) return known;
        string id = warrior.leader ? template.leaderTemplate?.id ?? "" : warrior.template;
        if (id == "warrior_priest") id = "priest"; // its name in old saves
        if (template.GetWarriorTemplate(id) is not { } found) return null;
        warrior.template = id;
        warrior.overrideTemplate = "";
        return found;
    }

    // The first captains came with 30 in both skills, which was too good to be true.
    static void Correct(CharacterData warrior)
    {
        var stat = warrior.stats.stat;
        if (warrior.template != "captain" || stat[(int)Characteristic.WeaponSkill] != 30 || stat[(int)Characteristic.BallisticSkill] != 30) return;
        stat[(int)Characteristic.WeaponSkill] = stat[(int)Characteristic.BallisticSkill] = 20;
    }

    static void PutDownForbidden(CharacterData warrior, WarriorTemplateData birth, ItemManifest manifest, WarbandData? owner)
    {
        foreach (var place in warrior.items.All())
            if (!place.IsEmpty && !(EntryOf(place) is { } entry && entry.slot == place.slotType && MayKeep(entry))) PutDown(place);

        var hands = warrior.items.slots.FindAll(place => place.slotType is ItemSlot.LeftHand or ItemSlot.RightHand && !place.IsEmpty);
        if (hands.Count == 2 && hands.Exists(hand => EntryOf(hand)!.twoHanded)) PutDown(hands.Find(hand => EntryOf(hand)!.removable) ?? hands[0]);

        ItemManifestEntry? EntryOf(SlotData place) => manifest.GetEntry(place.item);

        // A pet stays with its owner, whatever has become of him since.
        bool MayKeep(ItemManifestEntry entry) => warrior.CanEquip(entry, out var reason)
            || reason == EquipReason.Skill && entry.slot == ItemSlot.Pet && birth.unlocks.Contains(entry.type);

        void PutDown(SlotData place)
        {
            if (EntryOf(place) != null) owner?.AddItem(place.item, place.themeName);
            place.Clear();
        }
    }
}
