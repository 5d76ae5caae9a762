namespace Korvessa.Benchmarks;

/// <summary>Does in the camp what a sensible player would do, without fate: by the same operations as the pages.</summary>
sealed class Housekeeper(WarbandData warband)
{
    const int FullTable = 8, Reserve = 90, GoldPerPoint = 15, Veteran = 8;

    static readonly List<Characteristic> firstLessons =
        [Characteristic.Wounds, Characteristic.Attacks, Characteristic.WeaponSkill, Characteristic.Strength, Characteristic.Defence];

    internal IEnumerator<Wait> Keep()
    {
        Shards.Sell(warband, warband.shards);
        Part();
        yield return Wait.For(Ware.LoadAll(warband));
        yield return Wait.For(warband.RefreshCharacterAttributes());
        Hire();
        yield return Wait.For(warband.RefreshCharacterAttributes());
        Learn();
        foreach (var warrior in warband.characters.ToList()) Wear(warrior);
        SellSpare();
        yield return Wait.For(Buy());
        Train();
        yield return Wait.For(warband.RefreshCharacterAttributes());
    }

    /// <summary>From the dead, and from whoever is of no more use. The living leave their gear here.</summary>
    void Part()
    {
        bool mayLeaderGo = warband.GetTemplate()?.canPromote == true;
        foreach (var warrior in warband.characters.FindAll(warrior => warrior.dead || (IsPastFighting(warrior) && (mayLeaderGo || !warrior.leader))))
        {
            if (warband.characters.Count == 1) break;
            if (!warrior.dead) warband.StashCharactersItems(warrior, pet: true);
            Farewell.To(warband, warrior);
        }
        Farewell.FindLeader(warband);
    }

    /// <summary>The witless miss every third turn, and the lame arrive when all is over. Of veterans even that is worth more than a newcomer.</summary>
    static bool IsPastFighting(CharacterData warrior) => warrior.level < Veteran
        && (warrior.mentalHistory.Contains(MentalState.Stupid) || warrior.stats.Get(Characteristic.Move) <= 2);

    void Hire()
    {
        if (warband.Hires.Count == 0) HirePool.GenerateCharacters(warband, GameController.GetRNG());
        while (warband.characters.Count < FullTable && Cheapest() is var (candidate, price) && price <= warband.gold)
        {
            warband.gold -= price;
            HirePool.Hire(warband, candidate);
            if (warband.Hires.Count == 0) HirePool.GenerateCharacters(warband, GameController.GetRNG());
        }
    }

    (CharacterData, int)? Cheapest() => (
        from candidate in warband.Hires
        let kind = warband.GetTemplate()!.GetWarriorTemplate(candidate.ActiveTemplate)
        where kind != null && HirePool.HasRoomFor(warband, kind)
        let price = HirePool.WithSurcharge(warband, kind, HirePool.CalculateGoldCost(warband, kind))
        orderby price
        select ((CharacterData, int)?)(candidate, price)).FirstOrDefault();

    /// <summary>Whatever can be learnt is learnt, but what keeps a warrior on his feet and makes him strike comes first, and aim for marksmen.</summary>
    void Learn()
    {
        foreach (var warrior in warband.characters.ToList())
            while (!warrior.dead && Skills.Open(warrior).Select(lesson => lesson.skill).MinBy(skill => Urgency(warrior, skill)) is { } skill
                && Skills.Learn(warband, warrior, skill, GameController.GetRNG()))
                if (skill.type == SkillType.Possession) Drink(warrior, skill);
    }

    void Drink(CharacterData warrior, SkillData rite)
    {
        var rites = Skills.GetSkillTree(SkillTreeType.Possession, warrior.TreeTypes)!;
        if (new Possession(warband, warrior, rites, GameController.GetRNG()).Perform(rite, isSaved: false) == PossessionResult.DarkSoul)
            Farewell.To(warband, warrior);
    }

    /// <summary>Gold that buys nothing in the market buys newcomers a teacher, a level at a time.</summary>
    void Train()
    {
        while (warband.characters.Where(warrior => !warrior.dead && CanBeTaught(warrior)).MinBy(warrior => warrior.xp) is { } newest)
        {
            int points = Experience.For(newest.level + 1) - newest.xp;
            if (points * GoldPerPoint > warband.gold - Reserve) break;
            warband.gold -= points * GoldPerPoint;
            newest.GainExperience(points);
        }
        Learn();
    }

    bool CanBeTaught(CharacterData warrior) => warband.GetTemplate()?.GetWarriorTemplate(warrior.ActiveTemplate)?.GetTags().Contains("noxp") == false;

    static int Urgency(CharacterData warrior, SkillData skill)
    {
        if (Teaches(skill, Characteristic.BallisticSkill) && warrior.GetRangedShots() > 0) return -1;
        int place = firstLessons.FindIndex(stat => Teaches(skill, stat));
        return place < 0 ? firstLessons.Count : place;
    }

    static bool Teaches(SkillData skill, Characteristic stat) =>
        skill.unlocks.Exists(unlock => unlock.type == SkillType.Stat && StatLine.GetStatFromString(unlock.data) == stat);

    /// <summary>Takes from the stash what is worth more than what is worn.</summary>
    void Wear(CharacterData warrior)
    {
        var outfit = new Outfit(warband, warrior);
        foreach (var place in warrior.items.slots.ToList())
            if (Better(warrior, place, owned: true).FirstOrDefault() is { } ware) outfit.TakeFromStash(place, ware.Definition!, ware.Theme);
    }

    /// <summary>Of the same type where something is worn, so that nobody forgets what he has learnt; the best first.</summary>
    IEnumerable<Ware> Better(CharacterData warrior, SlotData place, bool owned)
    {
        var worn = Equipment.GetItemManifest()!.GetEntry(place.item);
        var outfit = new Outfit(warband, warrior);
        return from ware in Ware.All(warband, place.slotType)
               where (owned ? ware.Owned > 0 : ware.Offer is { cost: > 0 } offer && offer.cost <= warband.gold - Reserve)
               where ware.Item.cost > (worn?.cost ?? 0) && (worn == null || ware.Item.type == worn.type)
               where ware.Definition is { } item && outfit.WhyNot(item) == EquipReason.None && outfit.Fits(place, item)
               orderby ware.Item.cost descending
               select ware;
    }

    void SellSpare()
    {
        foreach (var ware in Ware.All(warband))
            while (ware.Sell()) { }
    }

    /// <summary>The best improvement that it can pay, again and again.</summary>
    IEnumerator<Wait> Buy()
    {
        while (true)
        {
            var wishes = from warrior in warband.characters
                         from place in warrior.items.slots
                         let ware = Better(warrior, place, owned: false).FirstOrDefault()
                         where ware != null
                         orderby ware.Item.cost descending
                         select (warrior, place, ware);
            if (wishes.FirstOrDefault() is not { ware: { } best } wish) yield break;
            warband.gold -= best.Offer!.cost;
            best.Deliver();
            new Outfit(warband, wish.warrior).TakeFromStash(wish.place, best.Definition!, best.Theme);
            SellSpare();
            yield return Wait.For(wish.warrior.RefreshAttributes());
        }
    }
}
