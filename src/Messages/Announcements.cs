namespace Korvessa;

public class AnnounceList
{
    public List<AnnounceData> news = [];
}

public class AnnounceData
{
    public int id;
    public string title = "", text = "", headerUrl = "";
}

public class ClearList
{
    public List<int> ids = [];
}
