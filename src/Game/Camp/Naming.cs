namespace Korvessa;

/// <summary>What players may call their warbands and warriors.</summary>
public static class Naming
{
    /// <summary>The name as it is kept.</summary>
    public static string Clean(string written) => StringHelper.StripPunctuation(written).Trim();

    /// <summary>Whether a word of the name is on the list of those that nobody wants to read. Other words may contain them.</summary>
    public static bool IsOffensive(string name)
    {
        var refused = Localisation.GetString("t.names.refused").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return name.Split(' ').Any(word => refused.Contains(word, StringComparer.OrdinalIgnoreCase));
    }

    public static void Refuse(string reason) =>
        DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.warn"), Localisation.GetString(reason), DialogType.Close);
}
