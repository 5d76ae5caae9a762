namespace Korvessa;

/// <summary>One warband as it is sent up. The hash holds for the text of its data.</summary>
public class WarbandRequest
{
    public int rating, power;
    public string hash = "", device_token = "";
    public WarbandApiData data = new();
    public bool force;
    public string code = "";
}

/// <summary>One warband as the server gives it out.</summary>
public class WarbandResponse
{
    public string uri = "";
    public int rating, power;
    public WarbandApiData data = new();
    public string hash = "", code = "";
    /// <summary>Only on a warband that is lent as an opponent: by it the server knows it again.</summary>
    public string seal = "";
}

public class WarbandsResponse
{
    public List<WarbandResponse> warbands = [];
}

public class WarbandSummaries
{
    public List<WarbandSummary> warbands = [];
}

public class WarbandSummary
{
    public string uri = "";
    public string name = "";
    public int rating, power;
    public string hash = "";
    public string device = "";
    public long saves;
    public string timestamp = "";
    public long tick;
    public string serverTime = "";
}
