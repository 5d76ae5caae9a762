using System.Runtime.InteropServices;

namespace Korvessa.Server;

/// <summary>
/// Whoever was ever known in a warband, and the most that it was worth: a report may tell of people who have fallen since, and come after
/// an evening without a line.
/// </summary>
/// <param name="People">By their <see cref="Print"/>, the last to come at the end.</param>
sealed record Acquaintances(int[] People, int Power)
{
    const int Most = 200;

    internal static Acquaintances Of(Data data, int warband) =>
        Written(data, warband)
        ?? data.First($"SELECT own, power FROM warbands JOIN warband_texts ON warband = id WHERE id = {warband}", // it came before anybody wrote them down
            row => new Acquaintances([], 0).With(Json.Read<WarbandApiData>(Packed.Unpack(row.GetFieldValue<byte[]>(0))), row.GetInt32(1)))
        ?? new([], 0);

    static Acquaintances? Written(Data data, int warband) => data.First($"SELECT people, power FROM acquaintances WHERE warband = {warband}",
        row => new Acquaintances([.. MemoryMarshal.Cast<byte, int>(row.GetFieldValue<byte[]>(0))], row.GetInt32(1)));

    Acquaintances With(WarbandApiData warband, int power)
    {
        var now = warband.characters.ConvertAll(Print.Of);
        return new([.. People.Except(now).Concat(now).TakeLast(Most)], Math.Max(Power, power));
    }

    /// <summary>A warband shows itself as it is now, or as it fought. Call it before anything else is changed.</summary>
    internal static void Meet(Data data, int warband, WarbandApiData people, int power)
    {
        var written = Written(data, warband);
        var known = (written ?? Of(data, warband)).With(people, power);
        if (known.Power == written?.Power && known.People.AsSpan().SequenceEqual(written.People)) return; // as most times
        data.Run($"""
            INSERT INTO acquaintances (warband, people, power) VALUES ({warband}, {MemoryMarshal.AsBytes<int>(known.People).ToArray()}, {known.Power})
            ON CONFLICT (warband) DO UPDATE SET people = excluded.people, power = excluded.power
            """);
        data.Run($"UPDATE reports SET state = {(int)ProofState.LastTry} WHERE warband = {warband} AND state = {(int)ProofState.Strangers}");
    }

    /// <summary>Whether those who have fought are known, and no stronger than some battles can make them.</summary>
    internal bool Include(WarbandApiData fought, int power) => AreKnown(fought, People) && power <= 2 * Power + 100;

    /// <summary>Whether half of those who have fought are among these people. The best may have fallen before anybody has seen them.</summary>
    internal static bool AreKnown(WarbandApiData fought, int[] people)
    {
        var living = fought.characters.FindAll(warrior => !warrior.dead);
        return living.Count > 0 && 2 * living.Count(warrior => people.Contains(Print.Of(warrior))) >= living.Count;
    }
}
