namespace Korvessa;

/// <summary>Taking leave of a warrior, and finding who leads the others from then on.</summary>
public static class Farewell
{
    /// <summary>The dead may always be buried, but the last who lives has to stay.</summary>
    public static bool IsAllowed(WarbandData warband, CharacterData warrior) =>
        warband.characters.Contains(warrior) && (warrior.dead || warband.GetCharacterCount() > 1);

    /// <summary>What follows from a farewell: which things stay, which go too, and how to keep those; nobody undresses the dead.</summary>
    public static string Warning(CharacterData warrior)
    {
        var things = warrior.items.All().Where(place => !place.IsEmpty && Equipment.GetItemManifest()?.GetEntry(place.item) is { removable: true });
        var (staying, going) = (new List<string>(), new List<string>());
        foreach (var place in things)
            (place.themeName == SlotData.NoTheme ? going : staying).Add(Localisation.GetString("t.item.name." + place.item));
        List<string> lines = [Localisation.GetString("t.loadout.dialog.dismiss", ("name", warrior.GetName()))];
        if (staying.Count > 0) lines.Add(Localisation.GetString("t.farewell.stays", ("things", string.Join(", ", staying))));
        if (going.Count > 0) lines.Add(Localisation.GetString(warrior.dead ? "t.farewell.buried" : "t.farewell.goes", ("things", string.Join(", ", going))));
        return string.Join('\n', lines);
    }

    /// <returns>The new leader, if the old one has gone.</returns>
    public static CharacterData? To(WarbandData warband, CharacterData warrior)
    {
        warband.RemoveCharacter(warrior, stash: false);
        HirePool.GenerateCharacters(warband, GameController.GetRNG()); // others come to a smaller warband
        return FindLeader(warband);
    }

    /// <returns>Somebody who was found just now; null if there is a leader, though dead, or if nobody can lead.</returns>
    public static CharacterData? FindLeader(WarbandData warband)
    {
        if (warband.GetTemplate()?.canPromote != true || warband.characters.Exists(warrior => warrior.leader)) return null;
        var next = InjuryResolver.GetNextLeader(warband);
        InjuryResolver.PromoteCharacter(next);
        if (next != null) Metrics.CustomEvent("warbandUpdated", ("changeType", "Leader"));
        return next;
    }

    /// <summary>Tells who leads now, if that is news.</summary>
    public static void Tell(CharacterData? leader, Action? then = null)
    {
        if (leader == null)
        {
            then?.Invoke();
            return;
        }
        DialogBox.Tell("t.dialog.title.info", new("t.results.msg.promotion", ("name", leader.GetName())), () =>
        {
            then?.Invoke();
            MenuSystem.OnceNothingLoads(() => HintManager.ShowHint("promotion")); // not before, or it would lie below the dialog
        });
    }
}
