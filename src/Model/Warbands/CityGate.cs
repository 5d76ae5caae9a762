namespace Korvessa;

/// <summary>
/// Whoever comes from elsewhere comes through here: out of a file, from the server or from another player's game. Each warband is made anew
/// from what the content knows, and what isn't named here stays outside. Nobody whom a game has made is changed in what decides a battle,
/// for two games that fight each other have to see the same people.
/// </summary>
public static class CityGate
{
    /// <summary>A hundred levels.</summary>
    const int MostExperience = 9900;

    const int Colours = 3;

    /// <summary>What a wound can make of a mind for good.</summary>
    static readonly MentalState[] lasting = [MentalState.Stupid, MentalState.Frenzy, MentalState.FearImmune, MentalState.Fear];

    /// <summary>Those of the warband who live and whom the content knows, in their order. Where it doesn't know the faction, nobody is there.</summary>
    public static WarbandData LetIn(WarbandApiData sent)
    {
        sent.Complete();
        var faction = WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(sent.type);
        var warband = new WarbandData
        {
            name = sent.name, type = sent.type, race = faction?.race ?? "", totalShards = 0, customIcon = Sign(sent.customIcon, faction),
            blessings = [.. sent.blessings.Where(MagicItems.IsBlessing).Distinct()],
        };
        warband.SetTemplate(faction);
        if (faction == null) return warband;
        var random = new GameRandom(0); // a stream of its own, for each game that meets them has to draw the same
        var living = sent.characters.Where(warrior => !warrior.dead).Select(warrior => LetIn(warrior, faction, random)).OfType<CharacterData>();
        warband.characters.AddRange(living.Take(warband.MaxCharacterCount()));
        Number(warband.characters);
        SaveRepair.DressGhouls(warband, skin: () => 1); // the same for each who meets them
        return warband;
    }

    /// <summary>Nobody answers to the number of another.</summary>
    static void Number(List<CharacterData> warriors)
    {
        var taken = new HashSet<int>();
        foreach (var warrior in warriors)
            while (!taken.Add(warrior.id)) warrior.id++;
    }

    static string Sign(string icon, WarbandTemplateData? faction) =>
        CustomIconManager.GetManifest()?.GetEntry(icon) is { } known && (known.warbands & faction?.type) > 0 ? icon : "";

    static CharacterData? LetIn(CharacterData sent, WarbandTemplateData faction, GameRandom random)
    {
        var warrior = new CharacterData
        {
            id = sent.id, name = sent.name, nick = sent.nick, leader = sent.leader, head = sent.head, hair = sent.hair,
            template = sent.template, overrideTemplate = MayBecome(sent, faction) ? sent.overrideTemplate : "",
            mentalHistory = [.. sent.mentalHistory.Intersect(lasting)], xp = Math.Clamp(sent.xp, 0, MostExperience), injury = Math.Max(sent.injury, 0),
            stats = Numbers(sent.stats), items = EquipmentData.Copy(sent.items), skills = [.. sent.skills.Distinct()],
            customColors = [.. sent.customColors.Take(Colours).Select(colour => colour.InBounds())],
        };
        WarbandData.RefreshCharacterData(faction, warrior, refund: false, random, owner: null);
        foreach (var place in warrior.items.All())
            if (Equipment.GetItemManifest()?.GetEntry(place.item)?.HasLook(place.themeName) != true) place.themeName = SlotData.NoTheme;
        return warrior is { IsUnknown: false, type: not WarriorType.Creature } ? warrior : null;
    }

    /// <summary>Somebody becomes another by taking the lead, or by a skill that his kind can learn. What nobody knows is for the repair.</summary>
    static bool MayBecome(CharacterData warrior, WarbandTemplateData faction) =>
        warrior.overrideTemplate == faction.leaderTemplate?.id || faction.GetWarriorTemplate(warrior.overrideTemplate) == null
        || (from tree in faction.GetWarriorTemplate(warrior.template)?.treeTypes ?? []
            from skill in Skills.LoadSkillTree(tree.type, tree.prefix)?.skills ?? []
            from unlock in skill.unlocks
            where unlock.type == SkillType.TemplateChange
            select unlock.data).Contains(warrior.overrideTemplate);

    /// <summary>Wounds only take away, and lessons only add.</summary>
    static StatLineData Numbers(StatLineData sent)
    {
        var numbers = sent.Copy();
        numbers.history.RemoveAll(change => change.type == StatHistoryType.Injury ? change.amount >= 0 : change.amount <= 0);
        return numbers;
    }
}
