namespace Korvessa;

/// <summary>Finds warbands that can't be read or that were played on elsewhere, and tells the player.</summary>
public static class SaveCheck
{
    public static IEnumerator<Wait> ValidateSaveData()
    {
        for (int slot = 0; slot < SaveData.MAX_SAVE_SLOTS; slot++)
        {
            var state = SaveData.Read(slot, out _);
            string? trouble = state switch
            {
                FileState.Damaged => "t.dialog.body.deleted", FileState.Unreadable => "t.dialog.save.unreadable",
                _ => SaveData.PutAsideAgain(slot) != null ? "t.dialog.save.folder" : null,
            };
            if (SaveData.LoadWarbandData(slot) is { uri: not "" } saved && AccountData.WarbandDevices.Find(known => known.uri == saved.uri) is { } known)
                yield return Wait.For(WarbandApi.FindOther(saved, known.saves, other =>
                    trouble = saved.IsPartOf(other) ? "t.dialog.body.moved" : "t.dialog.body.moved.aside"));
            if (trouble == null) continue;
            if (state != FileState.Unreadable && !SaveData.PutAside(slot)) trouble = "t.dialog.save.folder";
            bool seen = false;
            DialogBox.Tell("t.dialog.title.error", new(trouble, ("slot", slot + 1)), () => seen = true); // people count from one
            while (!seen) yield return Wait.Frame;
        }
    }
}
