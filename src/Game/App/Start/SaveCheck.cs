namespace Korvessa;

/// <summary>Finds warbands that can't be read or that now live on another device, and tells the player.</summary>
public static class SaveCheck
{
    public static IEnumerator<Wait> ValidateSaveData()
    {
        for (int slot = 0; slot < SaveData.MAX_SAVE_SLOTS; slot++)
        {
            var state = SaveData.Read(slot, out var saved);
            if (saved != null && NewerOf(saved) is { valid: true } newer) Doubt(slot, saved, newer);
            string? trouble = TroubleWith(state, saved);
            if (trouble == null) continue;
            if (state != FileState.Unreadable) DataFile.SetAside(SaveData.GetWarbandFilePath(slot));
            bool seen = false;
            DialogBox.Tell("t.dialog.title.error", new(trouble, ("slot", slot + 1)), () => seen = true); // people count from one
            while (!seen) yield return Wait.Frame;
        }
    }

    /// <summary>The server has a newer state, and yet no other device has taken the warband from this one.</summary>
    static void Doubt(int slot, WarbandData saved, WarbandInfo newer)
    {
        if (saved.saves == 0) saved.saves = newer.saves; // an older game has gone on with it here, and doesn't count
        saved.sent = 0; // or a backup has come back, and what is newer there may go on from an older state
        SaveData.SaveWarbandData(slot, saved);
    }

    static string? TroubleWith(FileState state, WarbandData? saved) => state switch
    {
        FileState.Damaged => "t.dialog.body.deleted",
        FileState.Unreadable => "t.dialog.save.unreadable",
        _ => saved == null || NewerOf(saved) == null ? null : saved.IsSent ? "t.dialog.body.moved" : "t.dialog.body.moved.aside",
    };

    /// <summary>What the server has of a warband, if somebody has gone on with it there.</summary>
    static WarbandInfo? NewerOf(WarbandData saved) =>
        AccountData.WarbandDevices.Find(known => saved.uri != "" && known.uri == saved.uri && known.IsNewerThan(saved));
}
