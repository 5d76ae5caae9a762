namespace Korvessa;

/// <summary>A warrior's characteristics as they were at the start, and everything that changed them since.</summary>
public class StatLineData
{
    public List<int> stat = [.. new int[StatLine.Count]];
    public List<StatHistoryData> history = [];
    public bool CanRun = true;

    public int Get(Characteristic c)
    {
        int value = (uint)c < stat.Count ? stat[(int)c] : 0;
        foreach (var change in history)
            if (change.stat == c) value += change.amount;
        return value;
    }

    public void Set(Characteristic c, int value) => stat[(int)c] = value;

    public void AddHistory(Characteristic c, StatHistoryType type, int amount, string data) =>
        history.Add(new StatHistoryData { type = type, stat = c, amount = amount, data = data });

    public List<StatHistoryData> GetHistory(Characteristic c) => [.. history.Where(change => change.stat == c)];

    public void ClearInjuries() => history.RemoveAll(change => change.type == StatHistoryType.Injury);

    public StatLineData Copy()
    {
        var copy = new StatLineData { stat = [.. stat] };
        foreach (var change in history) copy.AddHistory(change.stat, change.type, change.amount, change.data);
        return copy;
    }

    /// <summary>Fills up what a file, a server or another player sent too short.</summary>
    internal void Complete()
    {
        while (stat.Count < StatLine.Count) stat.Add(0);
    }
}

public class StatHistoryData
{
    public StatHistoryType type;
    public Characteristic stat;
    public int amount;
    /// <summary>What caused it: a skill's id, or an injury's code.</summary>
    public string data = "";
}
