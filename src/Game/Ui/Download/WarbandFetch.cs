namespace Korvessa;

/// <summary>Puts a warband that came from the server into a free place on the disc.</summary>
static class WarbandFetch
{
    /// <summary>
    /// Only a warband that can be read again from there is claimed for this device. Otherwise the server keeps it as it was,
    /// and the place stays free.
    /// </summary>
    internal static bool Keep(int slot, string uri, WarbandResponse response)
    {
        if (SaveData.WarbandDataExists(slot) || !IsWhole(response.data)) return false;
        var warband = new WarbandData { uri = uri, code = response.code };
        warband.CopyFromApiData(response.data);
        warband.sent = warband.saves += WarbandData.Takeover; // the server knows all of it
        warband.SetTemplate(WarbandTemplate.Instance.GetWarbandTemplate(warband.type));
        if (!SaveData.SaveWarbandData(slot, warband) || SaveData.LoadWarbandData(slot)?.uri != uri)
        {
            if (SaveData.WarbandDataExists(slot)) SaveData.DeleteWarbandData(slot);
            return false;
        }
        WarbandApi.ClaimWarband(warband);
        return true;
    }

    static bool IsWhole(WarbandApiData data) =>
        WarbandTemplate.GetWarbandTypeFromString(data.type) != WarbandType.None && data.name != "" && data.characters.Count > 0;
}
