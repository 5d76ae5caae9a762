using QN.Tech;

namespace Korvessa;

/// <summary>The player's account as the game server last told it.</summary>
public class AccountData
{
    static readonly WorldSlot<AccountData> account = new(() => new AccountData());
    static readonly WorldSlot<List<WarbandInfo>> warbandDevices = new(() => []);

    public int account_id;
    public string username = "";
    public string created = "";
    public int permissions;
    public int total_warbands;
    public int total_fate_points;
    public string device = "";
    public bool canReduce;
    public List<IconInfo> icons = [];

    /// <summary>Tells it from all others: the same address may have accounts on two servers, whose warbands bear the same numbers.</summary>
    public string Key => $"{account_id} {created}";

    /// <summary>The e-mail address by which the player is known here, even if no server answers; empty if he wants no account.</summary>
    public static string Address => GameSettings.GetString("email", "").Trim().ToLowerInvariant();

    /// <summary>An empty account until the server has answered.</summary>
    public static AccountData Account { get => account.Value; set => account.Value = value; }

    /// <summary>Whether the server has told which reward icons the account holds.</summary>
    public static bool IsKnown => account.ValueOrNull is { account_id: > 0 };

    /// <summary>The account's warbands on the server; empty until it has answered.</summary>
    public static List<WarbandInfo> WarbandDevices { get => warbandDevices.Value; set => warbandDevices.Value = value; }

    public bool IconAvailable(string icon, int warband) =>
        icons.Exists(entry => entry.asset == icon && (entry.warband <= 0 || entry.warband == warband));
}

/// <summary>A reward icon, for one warband or (0) for all.</summary>
public class IconInfo
{
    public string asset = "";
    public int warband;
}

public class WarbandInfo
{
    public string uri = "";
    /// <summary>How new the state is that the server has; 0 if nobody has said so.</summary>
    public long saves;
    /// <summary>False once the warband belongs to another device, as far as names of devices tell.</summary>
    public bool valid = true;
}
