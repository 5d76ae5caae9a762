namespace Korvessa;

/// <summary>Who plays, where, and with which warbands.</summary>
public class UserInfoRequest
{
    public string name = "";
    /// <summary>Tells this installation from the player's others.</summary>
    public string ddna = "";
    public DeviceInfo device = new();
    public VersionInfo versions = new();
    /// <summary>The numbers that the server has given to the warbands here.</summary>
    public List<int> warbands = [];
}

public class DeviceInfo
{
    public string name = "", type = "", hardwareVersion = "", operatingSystem = "", operatingSystemVersion = "";
}

public class VersionInfo
{
    public string version = "", build = "", save = "", bundle = "";
}

public class UserInfoResponse
{
    public AccountData account = new();
    public List<WarbandInfo> warbands = [];
}

public class PasswordRequest
{
    public string password = "";
}
