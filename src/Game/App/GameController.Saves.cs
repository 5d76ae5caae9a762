using QN.Tech;

namespace Korvessa;

public partial class GameController
{
    /// <summary>Whether there is a warband anywhere that the player could go on with.</summary>
    public static bool MayLoad => SaveData.CheckSavesExists() || AccountData.Account.total_warbands > 0 || AsideWarband.Find().Count > 0;

    /// <summary>Writes settings, player and warband. What fails is told once, and tried again at the next save point.</summary>
    /// <param name="pausing">The game may end any moment, so nothing is sent to the server.</param>
    public void Save(bool pausing)
    {
        GameSettings.Instance.Save();
        if (playerData is not { IsValid: true }) return;
        bool isSaved = playerData.Save();
        TellOfSave(SaveWarband(pausing) && isSaved);
    }

    /// <returns>Whether the disc has all of it.</returns>
    bool SaveWarband(bool pausing)
    {
        if (activeWarband is not { } warband) return true;
        if (SaveData.HasChanged(warband)) warband.Advance();
        int slot = ActivePlayer.activeSlot;
        bool isSaved = SaveData.SaveWarbandData(slot, warband);
        if (!isSaved && SaveData.IsOvertaken(slot, warband))
        {
            bool isSafe = SaveData.LoadWarbandData(slot) is { } there && warband.IsPartOf(there) || SaveData.PutBeside(slot, warband);
            if (isSafe) LoseWarband(warband); // else the next save tries again
            return isSafe;
        }
        if (!pausing && Client.Authenticated) WarbandApi.UpdateWarband(warband);
        return isSaved;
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
        activeWarband?.ClearCharacterAttributes();
        Take(slot);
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
        bool isSaved = SaveWarband(pausing: false);
        TellOfSave(isSaved);
        if (!isSaved) return false;

        rand.Seed = GameRandom.GetSeedFromTime();
        if (WarbandTemplate.InstanceOrNull?.GenerateStartingWarband(type, rand) is not { } founded) return false;
        player.activeSlot = free;
        activeWarband = founded;
        (founded.owner, founded.WinRate) = (AccountData.Address, Matching.OfNewcomers);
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
            playerData.activeSlot = INVALID_INDEX;
            activeWarband = null;
        }
        return true;
    }

    /// <summary>
    /// An account has answered, perhaps on another server than the last time. The player's warbands go there; what others have played here is
    /// put aside.
    /// </summary>
    internal void GoTo(string account, string before)
    {
        if (account != before) MatchesApi.GoTo(account, before);
        SaveData.WithholdNothing();
        for (int slot = 0; slot < SaveData.MAX_SAVE_SLOTS; slot++)
        {
            if (account != before) WarbandApi.Forget(slot);
            bool isPlayed = activeWarband != null && playerData?.activeSlot == slot;
            if ((isPlayed ? activeWarband : SaveData.LoadWarbandData(slot)) is not { } warband) continue;
            if (warband.IsOthers && !isPlayed) SaveData.PutAside(slot); // whoever plays it is told first
            else if (!warband.IsOthers && warband.GoTo(account)) SaveData.SaveWarbandData(slot, warband);
        }
    }
}
