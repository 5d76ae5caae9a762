namespace Korvessa;

/// <summary>What can become of a warrior who lets something in.</summary>
public enum PossessionResult { Invalid = -1, Nothing, Death, DarkSoul, DarkGift, Success }

public enum GiftResults { Invalid = -1, DaemonSoul, BlackBlood, Spines, Tentacle, ClovenHoofs, Hideous, ScorpionTail, GreatClaw, Possession }

/// <summary>
/// The ritual behind a skill that isn't simply learnt. Its outcome stands in the warrior's record before anybody has seen
/// it: whoever leaves the game in time dodges nothing.
/// </summary>
public sealed class Possession(WarbandData warband, CharacterData warrior, SkillTreeData tree, GameRandom random)
{
    const string Claw = "possessed_great_claw", Soul = "possessed_darksoul";

    /// <summary>What can be seen on a body, by the ids of the skills that bring it. A great claw is held instead.</summary>
    static readonly string[] visible = ["daemonsoul", "blackblood", "spines", "tentacle", "clovenhoofs", "hideous", "scorpiontail"];

    /// <summary>The gifts that show on this warrior.</summary>
    public static IEnumerable<string> SeenOn(CharacterData warrior) => visible.Where(warrior.skills.Contains);

    /// <summary>Instead of a draw.</summary>
    public PossessionResult forcedPossessionResult = PossessionResult.Invalid;
    public GiftResults forcedGiftResult = GiftResults.Invalid;

    /// <summary>For somebody who is known to have come through it alive, and as himself.</summary>
    public bool hasEndedWell;

    /// <param name="isSaved">Death turns back at the door.</param>
    public PossessionResult Perform(SkillData skill, bool isSaved)
    {
        var result = GetPossessionResult(skill);
        switch (result)
        {
            case PossessionResult.Death: warrior.dead |= !isSaved; break;
            case PossessionResult.DarkSoul: LeaveSoul(); break;
            case PossessionResult.DarkGift: return Receive() ? result : PossessionResult.Nothing;
            case PossessionResult.Success: Possess(); break;
        }
        return result;
    }

    PossessionResult GetPossessionResult(SkillData skill) =>
        forcedPossessionResult != PossessionResult.Invalid ? forcedPossessionResult : GetResultFromString(Draw(skill));

    public static PossessionResult GetResultFromString(string word) => word switch
    {
        "death" => PossessionResult.Death,
        "darksoul" => PossessionResult.DarkSoul,
        "darkgift" => PossessionResult.DarkGift,
        "possessed" => PossessionResult.Success,
        _ => PossessionResult.Nothing,
    };

    public static GiftResults GetGiftResultFromString(string word) => word switch
    {
        "daemonsoul" => GiftResults.DaemonSoul,
        "blackblood" => GiftResults.BlackBlood,
        "spines" => GiftResults.Spines,
        "tentacle" => GiftResults.Tentacle,
        "clovenHoofs" => GiftResults.ClovenHoofs,
        "hideous" => GiftResults.Hideous,
        "scorpiontail" => GiftResults.ScorpionTail,
        "greatclaw" => GiftResults.GreatClaw,
        _ => GiftResults.Invalid,
    };

    string Draw(SkillData table) =>
        (string)random.ChanceFromTable([.. table.unlocks.Where(IsPossible).Select(entry => new ChanceEntry(entry.value, entry.data))], 0);

    bool IsPossible(UnlockData end) => !hasEndedWell || GetResultFromString(end.data) is not (PossessionResult.Death or PossessionResult.DarkSoul);

    /// <summary>Nothing is left of the warrior but what now walks beside somebody else. Its place in the list is the caller's to clear.</summary>
    void LeaveSoul()
    {
        warband.StashCharactersItems(warrior, pet: true);
        warrior.dead = true;
        var owner = warband.characters.Find(other => other != warrior && !other.dead && other.items.GetPetItem(0) == "" && other.Unlocks.Contains("pet"));
        if (owner == null) warband.AddItem(Soul);
        else owner.items.SetPetItem(0, Soul);
    }

    /// <returns>False if the warrior has had both gifts.</returns>
    bool Receive()
    {
        string table = !warrior.skills.Contains("lessergift") ? "lessergift" : !warrior.skills.Contains("greatergift") ? "greatergift" : "";
        var gift = forcedGiftResult;
        if (table != "" && tree.FindSkill(table) is { } gifts)
        {
            Skills.UnlockSkill(warrior, gifts);
            if (gift == GiftResults.Invalid) gift = GetGiftResultFromString(Draw(gifts));
        }
        else if (gift == GiftResults.Invalid) gift = GiftResults.Possession;
        if (gift == GiftResults.Possession) return false;
        if (tree.FindSkill(gift.ToString().ToLowerInvariant()) is { } mutation) Skills.UnlockSkill(warrior, mutation);
        if (gift == GiftResults.GreatClaw) GrowClaw();
        return true;
    }

    void GrowClaw()
    {
        // What needs both hands can't be held any more.
        if (warrior.items.slots.Find(place => place.slotType == ItemSlot.RightHand) is { } right
            && warrior.FindItemInCache(right.item) is CombatItemData { twoHanded: true }) new Outfit(warband, warrior).PutDown(right);
        warband.AddItem(warrior.items.GetSlotItem(ItemSlot.LeftHand), warrior.items.GetSlotItemTheme(ItemSlot.LeftHand));
        warrior.items.SetSlotItem(ItemSlot.LeftHand, Claw);
        warrior.items.SetSlotItemTheme(ItemSlot.LeftHand, SlotData.NoTheme);
    }

    /// <summary>How much better it makes a warrior.</summary>
    public static readonly IReadOnlyDictionary<Characteristic, int> Boost = new Dictionary<Characteristic, int>
    {
        [Characteristic.Move] = 1, [Characteristic.WeaponSkill] = 10, [Characteristic.Strength] = 10, [Characteristic.Wounds] = 3,
        [Characteristic.Initiative] = 10, [Characteristic.Attacks] = 1, [Characteristic.Defence] = 15,
    };

    void Possess()
    {
        warband.StashCharactersItems(warrior, pet: false);
        if (tree.FindSkill("possessed") is { } possessed)
        {
            Skills.UnlockSkill(warrior, possessed);
            foreach (var (stat, more) in Boost) warrior.stats.AddHistory(stat, StatHistoryType.SkillIncrease, more, possessed.id);
        }
        var template = warband.GetTemplate();
        if (template?.GetWarriorTemplate(warrior.ActiveTemplate) is { } kind)
            foreach (string id in kind.skills)
                if (Skills.FindSkill(id, kind.treeTypes) is { } skill) Skills.UnlockSkill(warrior, skill);
        WarbandData.RefreshCharacterData(template, warrior, refund: false, random, warband);
    }
}
