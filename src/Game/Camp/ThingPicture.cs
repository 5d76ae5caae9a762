namespace Korvessa;

/// <summary>A thing as it looks: with the picture of its look, or in its own, which a look without one tints.</summary>
static class ThingPicture
{
    internal static Picture Of(ItemData item, string look, CharacterData? warrior, float size, Color? ink = null) => new(() => Name(item, look, warrior))
    {
        width = size, height = size, color = look != SlotData.NoTheme && Name(item, look, warrior) == item.icon ? Inks.BrassDark : ink,
    };

    internal static string Name(ItemData item, string look, CharacterData? warrior) => look != SlotData.NoTheme
        && Looks.Find(item, look, GameController.ActiveWarband, warrior)?.iconLocation is { Length: > 0 } own ? own : item.icon;
}
