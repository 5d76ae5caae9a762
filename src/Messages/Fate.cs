using System.Text.Json.Serialization;

namespace Korvessa;

public class DonateResponse
{
    public int total_fate_points;
    public string result = "", value = "";
}

public class SpendRequest
{
    public int amount;
}

public class SpendResponse
{
    public int total_fate_points;
}

public class PurchaseRequest
{
    public string id = "";
}

/// <summary>Blessings by the names under which the server grants them.</summary>
public static class Blessing
{
    /// <summary>As long as it lasts, a donation costs gold.</summary>
    public const string DonationCooldown = "donationCooldown";

    /// <summary>How long a blessing lasts that was bought.</summary>
    public const int Hours = 24;

    /// <summary>As long as it lasts, whoever dies comes back.</summary>
    public const string DeathBlessing = "deathBlessing";
}

public class BlessingsResponse
{
    public List<string> active = [];
    /// <summary>The seconds that each of them still lasts, in the same order.</summary>
    [JsonNumberHandling(JsonNumberHandling.AllowReadingFromString)]
    public List<int> time = [];
    /// <summary>What has ended since the last answer.</summary>
    public List<string> expired = [];
}
