namespace Korvessa;

/// <summary>Somebody always turns up with empty hands, and gets a weapon.</summary>
[Kind("warband")]
public sealed class ArmouryLesson : CampLesson
{
    const ItemSlot Hand = ItemSlot.RightHand;

    /// <summary>What the guide gives away.</summary>
    static string Gift => Warband.race == "grivnak" ? "grivnak_dagger" : "human_dagger_1";

    /// <summary>The last who has joined has left his weapon in the chest, unless somebody has none anyway.</summary>
    static IEnumerator<Wait> LeaveOneUnarmed()
    {
        if (Equipment.GetItemDataAsync(Gift) is { IsDone: false } gift) yield return Wait.For(gift);
        if (!Warband.characters.Exists(NeedsGift) && Warband.characters.FindLast(CanTakeGift) is { } newcomer)
        {
            new Outfit(Warband, newcomer).PutDown(PlaceOf(newcomer));
            World.Current.Find<Lineup>()?.PlaceOf(newcomer)?.Show(newcomer);
        }
    }

    public override IEnumerator<Wait> Give()
    {
        yield return Wait.For(LeaveOneUnarmed());
        yield return GuideSays("roster");
        Metrics.TutorialProgress("dismissEquipAgent1");
        if (Warband.GetItemCount(Gift) == 0) Warband.AddItem(Gift, SlotData.NoTheme);
        yield return Wait.For(Ware.LoadAll(Warband));
        var pupils = Warband.characters.FindAll(NeedsGift);
        if (pupils.Count == 0) yield break;
        Tutor.Asks("t.tutorial.text.roster", [.. pupils.Select(pupil => $"warrior {pupil.id}")]);
        yield return Tutor.Arrival("equip");
        Metrics.TutorialProgress("selectWarrior");
        yield return Wait.For(Arm(MenuSystem.SelectedCharacter ?? pupils[0]));
        yield return GuideSays("equip");
        Metrics.TutorialProgress("dismissEquipAgent2");
    }

    /// <summary>A ghoul, for one, has nothing but his claws, and a marksman would give away his crossbow for it.</summary>
    static bool CanTakeGift(CharacterData warrior) => !warrior.dead && Equipment.GetItemDataAsync(Gift)?.Asset is { } gift
        && new Outfit(Warband, warrior) is var outfit && outfit.WhyNot(gift) == EquipReason.None && outfit.Fits(PlaceOf(warrior), gift)
        && !outfit.EmptiesOtherHand(PlaceOf(warrior), gift);

    static bool NeedsGift(CharacterData warrior) => PlaceOf(warrior).IsEmpty && CanTakeGift(warrior);

    static bool IsArmed(CharacterData warrior) => warrior.items.GetSlotItem(Hand) != "" || warrior.items.GetSlotItem(ItemSlot.LeftHand) != "";

    static SlotData PlaceOf(CharacterData warrior) => warrior.items.slots.First(place => place.slotType == Hand);

    /// <summary>Whoever has left a better weapon than the gift in the chest takes that.</summary>
    static string BestFor(CharacterData warrior, SlotData place) => Ware.All(Warband, Hand)
        .Where(ware => ware.Owned > 0 && Help.Serves(Warband, warrior, ware.Definition) && new Outfit(Warband, warrior).Fits(place, ware.Definition))
        .MaxBy(ware => ware.Item.cost)?.Name ?? Gift;

    static IEnumerator<Wait> Arm(CharacterData warrior)
    {
        var place = PlaceOf(warrior);
        string ware = $"ware {BestFor(warrior, place)}", gift = $"ware {Gift}";
        Metrics.TutorialProgress("equiptutorialstarted");
        Metrics.TutorialProgress("equipSelected"); // his page opens with what he wears
        Tutor.Asks(new Words("t.tutorial.text.equip.a", ("name", warrior.GetName())), $"place {Hand}");
        yield return Wait.Until(() => World.Current.Part<Interface>().Has(ware));
        Metrics.TutorialProgress("slotSelected");
        Tutor.Asks("t.tutorial.text.equip.b", ware, gift);
        yield return Wait.Until(() => !place.IsEmpty || World.Current.Part<Interface>().Has("puton"));
        Tutor.Asks("t.tutorial.text.equip.b", "puton", ware, gift);
        yield return Wait.Until(() => !place.IsEmpty);
        Metrics.TutorialProgress("weaponEquipped");
        if (Warband.characters.TrueForAll(IsArmed)) Metrics.TutorialProgress("equiptutorialbothequip");
        Metrics.TutorialProgress("equiptutorialbackactive");
        yield return Tutor.AsksToPress("t.tutorial.text.equip.c", "back", "neighbour");
        Metrics.TutorialProgress("equipExit");
    }
}
