namespace Korvessa.Server;

/// <summary>Something that may be done only so often within a while, by each who might be the same.</summary>
/// <param name="Deed">Such as "letter".</param>
sealed record Tally(string Deed, int Most, int Seconds)
{
    internal bool IsFull(Data data, Visitor visitor, long now) => Array.Exists(visitor.Origins, origin =>
        data.Number($"SELECT COUNT(*) FROM tallies WHERE deed = {Deed} AND origin = {origin.Name} AND until > {now}") >= Most * origin.Share);

    internal void Add(Data data, Visitor visitor, long now)
    {
        foreach (var origin in visitor.Origins) data.Run($"INSERT INTO tallies (deed, origin, until) VALUES ({Deed}, {origin.Name}, {now + Seconds})");
    }

    internal void Forget(Data data, Visitor visitor)
    {
        foreach (var origin in visitor.Origins) data.Run($"DELETE FROM tallies WHERE deed = {Deed} AND origin = {origin.Name}");
    }
}
