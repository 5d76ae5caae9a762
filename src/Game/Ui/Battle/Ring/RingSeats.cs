namespace Korvessa;

/// <summary>
/// Which seat a choice has on the ring, always the same for one warrior: first what ends the turn or takes a choice back, then
/// the deed, the shot, then what is carried and known, and last to wait, and the retreat.
/// </summary>
public static class RingSeats
{
    const int Deed = 1, Shot = 2;

    public static int Of(RadialButton button)
    {
        var warrior = button.Side.ActiveCharacter;
        return button.Action switch
        {
            RadialActions.Skip when button.Waits => Last(warrior),
            RadialActions.Target or RadialActions.Shoot => Shot, // or whoever means to aim might run, once a stray tap has offered a way
            RadialActions.Skip or RadialActions.Finish or RadialActions.Cancel => 0,
            RadialActions.Pouch => FirstThing(warrior) + ThingsBefore(warrior, button.Index),
            RadialActions.Magic => FirstSpell(warrior) + button.Index,
            RadialActions.Retreat => Last(warrior) + 1,
            _ => Deed,
        };
    }

    /// <summary>How many seats a warrior needs for all that it could ever choose now.</summary>
    public static int CountFor(Character warrior) =>
        Last(warrior) + 1 + (warrior.player.CanRout && warrior.player.Leader == warrior ? 1 : 0);

    static int Last(Character warrior) => FirstSpell(warrior) + warrior.spells.Count;

    static int FirstThing(Character warrior) => warrior.GetSlotRangeItem(ItemSlot.LeftHand) != null ? Shot + 1 : Shot;

    static int FirstSpell(Character warrior) => FirstThing(warrior) + (ThingsBefore(warrior, EquipmentData.POUCH_COUNT) > 0 ? 1 : 0);

    static int ThingsBefore(Character warrior, int slot)
    {
        int things = 0;
        while (--slot >= 0)
            if (warrior.GetPouchSlotItem(slot) != null) things++;
        return things;
    }
}
