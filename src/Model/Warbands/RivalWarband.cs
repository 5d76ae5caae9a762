namespace Korvessa;

/// <summary>The plain company that takes the field when a battle knows no other opponent.</summary>
static class RivalWarband
{
    const string Faction = "vandmark";

    internal static WarbandData Generate(WarbandTemplate catalogue, int count, GameRandom random)
    {
        var template = catalogue.GetWarbandTemplate(Faction);
        var warband = new WarbandData { type = Faction };
        warband.SetTemplate(template);
        if (template == null) return warband;
        var leader = template.GenerateCharacter(template.leaderTemplate, random);
        Arm(leader, ItemSlot.LeftHand, random, ("human_buckler_1", 25), ("human_shield_1", 25), ("human_bow", 25), ("human_pistol", 25));
        Arm(leader, ItemSlot.RightHand, random, ("human_sword_1", 33), ("human_axe_1", 33), ("human_hammer_1", 33));
        Arm(leader, ItemSlot.Armour, random, ("human_light_armour_2", 50), ("human_medium_armour_3", 50));
        DressInRed(leader);
        warband.characters.Add(leader);
        for (int i = 1; i < count; i++) warband.characters.Add(Fighter(template, random, warband.characters));
        return warband;
    }

    static CharacterData Fighter(WarbandTemplateData template, GameRandom random, List<CharacterData> present)
    {
        bool shoots = random.Chance(50);
        var fighter = template.GenerateCharacter(template.GetWarriorTemplate(shoots ? "marksman" : "warrior"), random, present);
        Arm(fighter, ItemSlot.Armour, random, ("", 50), ("human_light_armour_2", 25), ("human_medium_armour_3", 25));
        if (shoots)
        {
            Arm(fighter, ItemSlot.RightHand, random, ("", 50), ("human_dagger_1", 50));
            Arm(fighter, ItemSlot.LeftHand, random, ("human_short_bow", 33), ("human_bow", 33), ("human_long_bow", 33));
        }
        else
        {
            Arm(fighter, ItemSlot.RightHand, random, ("human_dagger_1", 14), ("human_axe_1", 14), ("human_hammer_1", 14),
                ("human_sword_1", 14), ("human_great_axe_1", 14), ("human_great_hammer_1", 14), ("human_long_sword_1", 14));
            Arm(fighter, ItemSlot.LeftHand, random, ("", 50), ("human_shield_1", 25), ("human_buckler_1", 25));
        }
        string weapon = fighter.items.GetSlotItem(ItemSlot.RightHand);
        if (weapon.Contains("great") || weapon.Contains("long")) fighter.items.SetSlotItem(ItemSlot.LeftHand, "");
        DressInRed(fighter);
        return fighter;
    }

    static void Arm(CharacterData warrior, ItemSlot slot, GameRandom random, params (string item, int chance)[] choices) =>
        warrior.items.SetSlotItem(slot, (string)random.ChanceFromTable([.. choices.Select(choice => new ChanceEntry(choice.chance, choice.item))], 0));

    static void DressInRed(CharacterData warrior) => warrior.customColors[0] = new ColorData(255, 0, 0, 255);
}
