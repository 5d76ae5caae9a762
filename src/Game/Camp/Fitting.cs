namespace Korvessa;

/// <summary>Whom a thing would serve, and what it would change for whoever it serves best.</summary>
sealed class Fitting
{
    static readonly Characteristic[] all = [.. Enumerable.Range(0, StatLine.Count).Select(stat => (Characteristic)stat)];

    /// <summary>All who could use it.</summary>
    internal readonly List<CharacterData> users = [];

    /// <summary>Whoever gains the most strength from it; null if nobody gains any.</summary>
    internal CharacterData? Best { get; private set; }

    internal List<(Characteristic stat, int change)> Changes { get; private set; } = [];

    /// <summary>Tries it on everybody. It waits for nothing if the warriors and the thing are loaded.</summary>
    internal IEnumerator<Wait> Try(WarbandData warband, Ware ware)
    {
        float most = 0;
        foreach (var warrior in warband.characters.Where(warrior => !warrior.dead && Help.Serves(warband, warrior, ware.Definition)).ToList())
        {
            var outfit = new Outfit(warband, warrior);
            var places = warrior.items.All().Where(place => place.slotType == ware.Item.slot && outfit.Fits(place, ware.Definition)).ToList();
            if (places.Count == 0) continue;
            users.Add(warrior);
            if (ware.Item.slot > ItemSlot.RightHand) continue; // what lies in a pouch changes nobody
            var dressed = outfit.With(places[0], ware.Definition, ware.Theme);
            yield return Wait.For(dressed.RefreshAtOnce());
            float gain = dressed.GetPowerLevel() - warrior.GetPowerLevel();
            if (gain > most) (most, Best, Changes) = (gain, warrior, Compare(warrior, dressed));
        }
    }

    static List<(Characteristic, int)> Compare(CharacterData before, CharacterData after) =>
        [.. from stat in all let change = Shown(after, stat) - Shown(before, stat) where change != 0 select (stat, change)];

    static int Shown(CharacterData warrior, Characteristic stat) =>
        stat == Characteristic.Move ? warrior.GetMoveBonus(MoveStatType.Move) + warrior.GetMoveBonus(MoveStatType.Run) : warrior.GetShownBonus(stat);
}
