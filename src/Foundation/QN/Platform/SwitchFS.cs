using QN.Tech;

namespace QN.Platform;

/// <summary>The handheld console's save storage, which this build can't reach: there is nothing in it.</summary>
public class SwitchFS : NullFS
{
    public string mountName = "save";

    public override string[] GetFiles(string directory)
    {
        Log.Warning("not supported");
        return [];
    }

    /// <summary>The form in which the console names its files.</summary>
    public string PathOf(string path) => $"{mountName}:/{path}";
}
