namespace Korvessa.Server;

/// <summary>Something that may be done only so often within a while, by each who might be the same.</summary>
/// <param name="Deed">Such as "letter".</param>
sealed record Tally(string Deed, int Most, int Seconds)
{
    /// <summary>What would count for longer than it should was written before the clock was set back, and doesn't count.</summary>
    internal bool IsFull(Data data, Visitor visitor, long now) => Array.Exists(visitor.Origins, origin => data.Number(
        $"SELECT COUNT(*) FROM tallies WHERE deed = {Deed} AND origin = {origin.Name} AND until > {now} AND until <= {now + Seconds}") >= Most * origin.Share);

    internal void Add(Data data, Visitor visitor, long now)
    {
        foreach (var origin in visitor.Origins) Add(data, origin, now);
    }

    void Add(Data data, Origin origin, long now) =>
        data.Run($"INSERT INTO tallies (deed, origin, until) VALUES ({Deed}, {origin.Name}, {now + Seconds})");

    /// <summary>It didn't come to that, so it doesn't count after all.</summary>
    /// <param name="added">When it was added.</param>
    internal void TakeBack(Data data, Visitor visitor, long added)
    {
        foreach (var origin in visitor.Origins)
        {
            int same = data.Run($"DELETE FROM tallies WHERE deed = {Deed} AND origin = {origin.Name} AND until = {added + Seconds}");
            for (int other = 1; other < same; other++) Add(data, origin, added);
        }
    }

    internal void Forget(Data data, Visitor visitor)
    {
        foreach (var origin in visitor.Origins) data.Run($"DELETE FROM tallies WHERE deed = {Deed} AND origin = {origin.Name}");
    }
}
