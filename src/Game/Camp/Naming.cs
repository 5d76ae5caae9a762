namespace Korvessa;

/// <summary>What players may call their warbands and warriors.</summary>
public static class Naming
{
    /// <summary>The name as it is kept.</summary>
    public static string Clean(string written) => StringHelper.CleanName(written).Trim();

    public static void Refuse(string reason) =>
        DialogBox.ShowDialog(Localisation.GetString("t.dialog.title.warn"), Localisation.GetString(reason), DialogType.Close);
}
