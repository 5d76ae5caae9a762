namespace Korvessa;

/// <summary>Somebody who came without a weapon gets one; whoever brought his own learns to take it up again.</summary>
[Kind("warband")]
public sealed class ArmouryLesson : CampLesson
{
    const ItemSlot Hand = ItemSlot.RightHand;

    /// <summary>What the guide gives away.</summary>
    static string Gift => Warband.race == "grivnak" ? "grivnak_dagger" : "human_dagger_1";

    public override IEnumerator<Wait> Give()
    {
        yield return GuideSays("roster");
        Metrics.TutorialProgress("dismissEquipAgent1");
        if (Warband.GetItemCount(Gift) == 0) Warband.AddItem(Gift, SlotData.NoTheme);
        yield return Wait.For(Ware.LoadAll(Warband));
        var pupils = Warband.characters.FindAll(CanTakeGift);
        if (pupils.Count == 0) yield break;
        var inOrder = pupils.OrderBy(pupil => !PlaceOf(pupil).IsEmpty).ThenBy(pupil => pupil.leader);
        Tutor.Asks("t.tutorial.text.roster", [.. inOrder.Select(pupil => $"warrior {pupil.id}")]);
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

    static SlotData PlaceOf(CharacterData warrior) => warrior.items.slots.First(place => place.slotType == Hand);

    static IEnumerator<Wait> Arm(CharacterData warrior)
    {
        var place = PlaceOf(warrior);
        string ware = $"ware {(place.IsEmpty ? Gift : place.item)}"; // the gift is better than nothing, and than nothing else
        World.Current.Find<EquipPage>()?.Empty(place); // what was there can be taken again
        Tutor.Asks(new Words("t.tutorial.text.equip.a", ("name", warrior.GetName())), $"place {Hand}");
        yield return Wait.Until(() => World.Current.Part<Interface>().Has(ware));
        Metrics.TutorialProgress("slotSelected");
        Tutor.Asks("t.tutorial.text.equip.b", ware);
        yield return Wait.Until(() => !place.IsEmpty || World.Current.Part<Interface>().Has("puton"));
        Tutor.Asks("t.tutorial.text.equip.b", "puton", ware);
        yield return Wait.Until(() => !place.IsEmpty);
        Metrics.TutorialProgress("weaponEquipped");
        yield return Tutor.AsksToPress("t.tutorial.text.equip.c", "back");
        Metrics.TutorialProgress("equipExit");
    }
}
