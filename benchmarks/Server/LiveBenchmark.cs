using System.Buffers.Text;
using System.Text;

namespace Korvessa.Benchmarks;

/// <summary>Two thousand live matches at once: how soon each side hears what the other has done, also after its line was cut.</summary>
[Kind("live matches")]
sealed class LiveBenchmark : Benchmark
{
    const int Matches = 2000, RecordsASecond = 3, Runs = 3, Cuts = 200, OpenedAtOnce = 20;

    /// <summary>A record is about as long as they are in a battle.</summary>
    static readonly string deed = Json.Write(new ActionData());

    LiveLine[][] matches = [];
    double[] times = [];
    long[] due = [];
    int first, missing;

    public override void Run()
    {
        using var server = new FilledServer();
        long memory = server.Memory;
        matches = [.. Enumerable.Range(0, Matches).Select(match => new[] { Line(server, match, 0), Line(server, match, 1) })];
        Parallel.ForEachAsync(matches, new ParallelOptions { MaxDegreeOfParallelism = OpenedAtOnce }, async (sides, _) => await Begin(sides, server)).Wait();
        for (int match = 0; match < Matches; match++)
            for (int side = 0; side < 2; side++) _ = Listen(match, side);
        for (int run = 0; run < Runs; run++) Fight(server, run * ServerBenchmark.seconds * RecordsASecond);
        Console.WriteLine(FormattableString.Invariant($"  {(server.Memory - memory) / 1e6 / Matches:0.00} MB a match"));
        Reconnect();
    }

    static LiveLine Line(FilledServer server, int match, int side) => new(server.address, server.tokens[match * 2 + side], server.rules, $"{match}");

    static async Task Begin(LiveLine[] sides, FilledServer server)
    {
        GameRequest Request(string type, int model) => new() { type = type, power = 100, mission = new MissionData { scenarioType = ScenarioType.Skirmish, opponent = server.models[model].Warband } };
        foreach (var side in sides) await side.Open();
        await sides[0].Say(Request("creategame", 0));
        sides[1].session = (await sides[1].Hear("gamefound")).sessionID;
        await sides[1].Say(Request("joingame", 1));
        foreach (var side in sides) side.session = (await side.Hear("gamestart")).sessionID;
    }

    /// <summary>Both sides act in turn. What the one does is due at the other at once.</summary>
    void Fight(FilledServer server, int records)
    {
        int count = Matches * RecordsASecond * ServerBenchmark.seconds;
        (times, due, first, missing) = (new double[count], new long[count], records * Matches, count);
        var work = server.Work;
        Pace.Keep(Matches * RecordsASecond, count, (i, at) =>
        {
            due[i] = at;
            int match = i % Matches, record = records + i / Matches;
            _ = matches[match][record % 2].Send(Encoding.UTF8.GetBytes(
                $$"""{"type":"action","sequence":{{record}},"clientID":"","sessionID":"{{matches[match][0].session}}","messageId":"","order":{{record / 2}},"group":0,"action":{{deed}}}"""));
        });
        if (!SpinWait.SpinUntil(() => Volatile.Read(ref missing) == 0, TimeSpan.FromSeconds(10))) Console.WriteLine($"  {missing} records never came");
        Console.WriteLine(FormattableString.Invariant($"  {Matches} matches with {RecordsASecond} records a second: {Pace.Tell(times)}, {(server.Work - work).TotalMicroseconds / count:0} µs of a processor each"));
    }

    async Task Listen(int match, int side)
    {
        while (true)
        {
            var heard = await matches[match][side].Hear();
            if (!heard.Span.StartsWith("""{"type":"action","""u8)) continue;
            int place = heard.Span.IndexOf("\"order\":"u8) + 8;
            if (!Utf8Parser.TryParse(heard.Span[place..], out int order, out _)) continue;
            int i = (order * 2 + 1 - side) * Matches + match - first;
            if (i < 0 || times[i] != 0) continue; // told again
            times[i] = Pace.MillisecondsSince(due[i]);
            Interlocked.Decrement(ref missing);
        }
    }

    /// <summary>Some lines are cut, and laid again: from then on, how long until the player knows all that he missed?</summary>
    void Reconnect()
    {
        var waits = new double[Cuts];
        for (int i = 0; i < Cuts; i++) matches[i][0].Cut();
        Parallel.ForAsync(0, Cuts, async (i, _) =>
        {
            var player = matches[i][0];
            long at = System.Diagnostics.Stopwatch.GetTimestamp();
            await player.Open();
            await player.Say(new GameSession { type = "rejoingame" });
            await player.Hear("gamerejoined");
            for (int heard = 0; heard < RecordsASecond * ServerBenchmark.seconds * Runs / 2; heard++) await player.Hear("action");
            waits[i] = Pace.MillisecondsSince(at);
        }).Wait();
        Console.WriteLine($"  a new line after a cut: {Pace.Tell(waits)}");
    }
}
