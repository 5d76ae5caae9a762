namespace Korvessa;

public partial class WarbandData
{
    // Plain items are counted; one with a theme is an entry of its own, for the theme was paid for.

    public void AddItem(string? item, string theme = SlotData.NoTheme)
    {
        if (string.IsNullOrEmpty(item)) return;
        if (theme != SlotData.NoTheme) themeStash.Add(new ThemeStashItemData(item, 1, theme));
        else if (GetStashItem(item) is { } entry) entry.count++;
        else stash.Add(new StashItemData(item, 1));
    }

    public void RemoveItem(string item, string theme = SlotData.NoTheme)
    {
        if (theme != SlotData.NoTheme)
        {
            if (GetThemeStashItem(item, theme) is { } themed) themeStash.Remove(themed);
        }
        else if (GetStashItem(item) is { } entry && --entry.count <= 0) stash.Remove(entry);
    }

    public StashItemData? GetStashItem(string item)
    {
        foreach (var entry in stash)
            if (entry.name == item) return entry;
        return null;
    }

    public int GetItemCount(string item) => GetStashItem(item)?.count ?? 0;

    public ThemeStashItemData? GetThemeStashItem(string item, string theme) =>
        themeStash.Find(entry => entry.name == item && entry.themeName == theme);
}

public class StashItemData
{
    public string name = "";
    public int count;

    public StashItemData() { }

    public StashItemData(string name, int count) => (this.name, this.count) = (name, count);
}

public class ThemeStashItemData
{
    public string name = "";
    public string themeName = "";

    public ThemeStashItemData() { }

    public ThemeStashItemData(string name, int count, string themeName) => (this.name, this.themeName) = (name, themeName);
}
