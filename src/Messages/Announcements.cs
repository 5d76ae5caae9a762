namespace Korvessa;

public class AnnounceList
{
    public List<AnnounceData> news = [];
}

public class AnnounceData
{
    public int id;
    public string title = "", text = "", headerUrl = "";

    /// <summary>Where the game has this in all its languages: the title under this key, the text under the same with ".text". Empty if it hasn't.</summary>
    public string key = "";
}

public class ClearList
{
    public List<int> ids = [];
}
