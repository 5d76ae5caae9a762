namespace Korvessa;

public class AnnounceList
{
    public List<AnnounceData> news = [];
}

public class AnnounceData
{
    public int id;
    public string title = "", text = "", headerUrl = "";

    /// <summary>Where the game has the same in all its languages: the title under this key, and the text under it with ".text".</summary>
    public string key = "";
}

public class ClearList
{
    public List<int> ids = [];
}
