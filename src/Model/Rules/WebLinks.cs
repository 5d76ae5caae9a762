namespace Korvessa;

/// <summary>Pages of the web where players meet.</summary>
[Kind("links")]
public sealed class WebLinks : Asset, IShown
{
    public List<WebLink> links = [];
}

public sealed class WebLink
{
    /// <summary>A key of the text table.</summary>
    public string name = "";
    public string address = "";
}
