using QN.Tech;

namespace Korvessa;

public partial class GameController
{
    /// <summary>Writes settings, player and warband. What fails is told once, and tried again at the next save point.</summary>
    /// <param name="pausing">The game may end any moment, so nothing is sent to the server.</param>
    public void Save(bool pausing)
    {
        GameSettings.Instance.Save();
        if (playerData is not { IsValid: true }) return;
        bool isSaved = playerData.Save();
        if (activeWarband != null && (!pausing || inMatch)) activeWarband.saves++; // no server has what a battle has brought
        if (activeWarband != null) isSaved &= SaveData.SaveWarbandData(playerData.activeSlot, activeWarband);
        TellOfSave(isSaved);
        if (!pausing) Upload();
    }

    void Upload()
    {
        if (activeWarband != null && Client.Authenticated) WarbandApi.UpdateWarband(activeWarband);
    }

    void TellOfSave(bool isSaved)
    {
        if (!isSaved && !toldOfFailedSave)
            DialogBox.Tell("t.dialog.title.error", "t.dialog.save.failed");
        toldOfFailedSave = !isSaved;
    }

    /// <summary>Goes on with the player's last warband, or with none if there is none.</summary>
    public IEnumerator<Wait> LoadSave()
    {
        if (Load())
        {
            yield return Wait.For(MakeReady(ActiveWarband));
            yield break;
        }
        KnownPlayer();
        Save(false);
    }

    /// <summary>The same, unless a warband is being played already.</summary>
    public IEnumerator<Wait> NeedSave()
    {
        if (activeWarband == null) yield return Wait.For(LoadSave());
    }

    /// <summary>A warband comes to its camp: its people know what they can do, and the dealer has something for them.</summary>
    public static IEnumerator<Wait> MakeReady(WarbandData warband)
    {
        yield return Wait.For(warband.RefreshCharacterAttributes());
        ShopRoll.Restock(warband, GetRNG());
    }

    /// <summary>The player's record; a new one if there is none that is worth keeping.</summary>
    PlayerData KnownPlayer() => playerData is { IsValid: true } known ? known : playerData = PlayerData.Create();

    /// <returns>Whether the player has a warband to go on with.</returns>
    public bool Load()
    {
        if (ReadPlayer() is not { IsValid: true } player) return false;
        Take(player.activeSlot);
        return activeWarband != null;
    }

    public void LoadPlayerData()
    {
        if (!ReadPlayer().IsValid) TellOfSave(KnownPlayer().Save());
    }

    PlayerData ReadPlayer()
    {
        playerData = new PlayerData();
        if (playerData.Load() == FileState.Damaged)
            DialogBox.Tell("t.dialog.title.error", "t.dialog.player.damaged");
        return playerData;
    }

    public void LoadWarband(int slot)
    {
        KnownPlayer().activeSlot = slot;
        var left = activeWarband;
        left?.ClearCharacterAttributes();
        Take(slot);
        if (left != null) WarbandApi.NoteSent(left, left.sent);
        MenuSystem.SelectedCharacter = null;
    }

    /// <summary>Leaves the first pages for the camp, or for what the last battle has brought.</summary>
    public void Continue()
    {
        GameSocket.UpdateGamePassword();
        MenuSystem.LeaveFor(activeWarband?.battleResults.Count > 0 ? "results" : "warband");
    }

    void Take(int slot)
    {
        activeWarband = SaveData.LoadWarbandData(slot);
        if (activeWarband != null) SaveData.PrepareWarbandData(slot, activeWarband, rand);
    }

    /// <summary>Founds a warband in the first free slot.</summary>
    /// <returns>Whether there was one, and the warband played until now is safe on the disc.</returns>
    public bool CreateNewWarband(string type)
    {
        int free = Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).FirstOrDefault(slot => !SaveData.WarbandDataExists(slot), INVALID_INDEX);
        if (free == INVALID_INDEX)
        {
            DialogBox.Tell("t.dialog.title.error", "t.dialog.slots");
            return false;
        }
        var player = KnownPlayer();
        if (activeWarband != null)
        {
            activeWarband.saves++;
            bool isSaved = SaveData.SaveWarbandData(player.activeSlot, activeWarband);
            TellOfSave(isSaved);
            if (!isSaved) return false;
            Upload();
        }

        rand.Seed = GameRandom.GetSeedFromTime();
        if (WarbandTemplate.InstanceOrNull?.GenerateStartingWarband(type, rand) is not { } founded) return false;
        player.activeSlot = free;
        activeWarband = founded;
        founded.WinRate = Matching.OfNewcomers;
        founded.BeginPool(free);
        SeedAnew(founded);
        HirePool.GenerateCharacters(founded, rand);
        Save(false);
        return true;
    }

    void SeedAnew(WarbandData warband) => rand.Seed = warband.seed = GameRandom.GetSeedFromTime();

    /// <returns>Whether the place is empty now. If the disc refuses, the player is told, and all stays as it was.</returns>
    public bool DeleteWarband(int slot)
    {
        if (!SaveData.DeleteWarbandData(slot))
        {
            DialogBox.Tell("t.dialog.title.error", "t.dialog.delete.failed");
            return false;
        }
        WarbandApi.Forget(slot);
        if (playerData?.activeSlot == slot)
        {
            Log.Warning("is active warband!");
            LetGoOfWarband();
        }
        return true;
    }

    void LetGoOfWarband()
    {
        if (playerData != null) playerData.activeSlot = INVALID_INDEX;
        activeWarband = null;
    }

    /// <summary>An account has answered, perhaps on another server than the last time. All warbands here go there.</summary>
    internal void GoTo(string account, string before)
    {
        if (account != before) MatchesApi.GoTo(account, before);
        for (int slot = 0; slot < SaveData.MAX_SAVE_SLOTS; slot++)
        {
            if (account != before) WarbandApi.Forget(slot);
            var warband = activeWarband != null && playerData?.activeSlot == slot ? activeWarband : SaveData.LoadWarbandData(slot);
            if (warband?.GoTo(account, before) == true) SaveData.SaveWarbandData(slot, warband);
        }
    }

    /// <summary>
    /// Somebody else has signed in. What belongs to the old account is put aside; warbands that never were on the
    /// server exist nowhere else, so they stay.
    /// </summary>
    void ChangeAccount(object[] arguments)
    {
        for (int slot = 0; slot < SaveData.MAX_SAVE_SLOTS; slot++)
        {
            bool isActive = activeWarband != null && playerData?.activeSlot == slot;
            string uri = isActive ? ActiveWarband.uri : SaveData.GetWarbandURI(slot);
            WarbandApi.Forget(slot);
            if (uri == "") continue;
            if (isActive) LetGoOfWarband();
            if (SaveData.WarbandDataExists(slot)) DataFile.SetAside(SaveData.GetWarbandFilePath(slot));
        }
    }
}
