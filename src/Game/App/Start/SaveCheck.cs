namespace Korvessa;

/// <summary>Finds warbands that can't be read or that now live on another device, and tells the player.</summary>
public static class SaveCheck
{
    public static IEnumerator<Wait> ValidateSaveData()
    {
        for (int slot = 0; slot < SaveData.MAX_SAVE_SLOTS; slot++)
        {
            var state = SaveData.Read(slot, out var saved);
            string? trouble = TroubleWith(state, saved);
            if (trouble == null) continue;
            if (state != FileState.Unreadable) DataFile.SetAside(SaveData.GetWarbandFilePath(slot));
            bool seen = false;
            DialogBox.Tell("t.dialog.title.error", new(trouble, ("slot", slot + 1)), () => seen = true); // people count from one
            while (!seen) yield return Wait.Frame;
        }
    }

    static string? TroubleWith(FileState state, WarbandData? saved) => state switch
    {
        FileState.Damaged => "t.dialog.body.deleted",
        FileState.Unreadable => "t.dialog.save.unreadable",
        _ => saved == null || !HasMoved(saved) ? null : saved.IsSent ? "t.dialog.body.moved" : "t.dialog.body.moved.aside",
    };

    static bool HasMoved(WarbandData saved) =>
        saved.uri != "" && AccountData.WarbandDevices.Exists(known => known.uri == saved.uri && known.IsNewerThan(saved));
}
