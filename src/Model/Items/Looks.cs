namespace Korvessa;

/// <summary>Finds the looks in which a thing can be had: first those for a kind of warrior, then for its faction, then for everybody.</summary>
public static class Looks
{
    const string Fish = "fish";

    /// <summary>Whether weapons may be had as fish. Nobody has complained yet.</summary>
    static bool AreFishSold => GameSettings.GetBoolean(Fish, true);

    /// <param name="warrior">Null where it isn't known yet who will wear it.</param>
    public static ThemeData? Find(ItemData item, string look, WarbandData warband, CharacterData? warrior) =>
        look == SlotData.NoTheme ? null : SetFor(item, warband, warrior)?.varients.Find(entry => entry.name == look);

    /// <summary>All but the plain one. Whatever lies in a pouch or follows on a lead has none.</summary>
    public static List<ThemeData> Of(ItemData item, WarbandData warband, CharacterData warrior) =>
        item.slot is ItemSlot.Pouch or ItemSlot.Pet ? []
        : SetFor(item, warband, warrior)?.varients.FindAll(look => look.name != SlotData.NoTheme && (look.name != Fish || AreFishSold)) ?? [];

    static VariantSet? SetFor(ItemData item, WarbandData warband, CharacterData? warrior) =>
        item.GetVariantSet(warrior == null ? [warband.type] : [warrior.ActiveTemplate, warband.type]);

    /// <summary>A look from content that is no longer, or not yet, there goes by the name of the plain one, as which it is shown.</summary>
    public static string NameOf(string look)
    {
        string key = "t.item.theme.name." + look;
        if (Localisation.Knows(key)) return Localisation.GetString(key);
        Log.Once(LogLevel.Warning, $"nobody knows the look \"{look}\", so the plain one is shown");
        return Localisation.GetString("t.item.theme.name.default");
    }
}
