namespace Korvessa;

public partial class WarbandData
{
    public int GetCharacterCount() => characters.Count(warrior => !warrior.dead);

    public int GetCharacterCount(WarriorType kind) => characters.Count(warrior => !warrior.dead && warrior.type == kind);

    public int MaxCharacterCount() => MaxWarriors;

    /// <summary>Takes the warrior in, unless eight are alive already.</summary>
    public CharacterData AddCharacter(CharacterData warrior)
    {
        if (GetCharacterCount() >= MaxWarriors) return warrior;
        warrior.id = idCount++;
        warrior.slot = FreePlace();
        characters.Add(warrior);
        highestCharacterCount = Math.Max(highestCharacterCount, characters.Count);
        return warrior;
    }

    int FreePlace()
    {
        int place = 0;
        while (characters.Exists(warrior => !warrior.dead && warrior.slot == place)) place++;
        return place;
    }

    /// <param name="stash">Keeps all that was worn, not only what bears a theme.</param>
    public void RemoveCharacter(CharacterData warrior, bool stash)
    {
        if (!characters.Contains(warrior)) return;
        foreach (var place in warrior.items.slots)
            if (stash || place.themeName != SlotData.NoTheme) Stash(place);
        characters.Remove(warrior);
    }

    public void StashCharactersItems(CharacterData warrior, bool pet)
    {
        if (!characters.Contains(warrior)) return;
        foreach (var place in warrior.items.slots)
        {
            if (place.item == "possessed_great_claw") continue; // it has grown on
            Stash(place);
            place.Clear();
        }
        foreach (var place in pet ? warrior.items.pouches.Concat(warrior.items.pets) : warrior.items.pouches)
        {
            Stash(place);
            place.item = "";
        }
    }

    void Stash(SlotData place)
    {
        Log.Info($"stashing {place.item} with theme {place.themeName}");
        AddItem(place.item, place.themeName);
    }

    public CharacterData? GetLeader() => characters
        .Where(warrior => warrior is { leader: true, dead: false })
        .MaxBy(warrior => warrior.stats.Get(Characteristic.Leadership));

    /// <summary>Loads the items and abilities of everybody alive, one after another.</summary>
    public IEnumerator<Wait> RefreshCharacterAttributes()
    {
        for (int i = 0; i < characters.Count; i++)
            if (!characters[i].dead) yield return Wait.For(characters[i].RefreshAttributes());
    }

    public void ClearCharacterAttributes()
    {
        foreach (var warrior in characters) warrior.ClearAttributes();
    }
}
