using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>Clears away what nobody needs any more. Warbands stay until their owners give them up.</summary>
[Kind("cleaning")]
sealed class Cleaning : ServerPart
{
    const long Day = 24 * 3600, Hour = 3600, TokenDays = 90, TournamentDays = 60, UnjudgedDays = 30;

    /// <summary>So many answers an account may have to hear again within a day. Whoever makes more of them fills the disc.</summary>
    const int MostReplies = 5000;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddHostedService<Broom>();

    internal static async Task Clean(Store store, long now)
    {
        await store.Write(data => Clean(data, now));
        var busy = store.Read(data => data.All($"SELECT account FROM replies GROUP BY account HAVING COUNT(*) > {MostReplies}", row => row.GetInt32(0)));
        foreach (int account in busy) await store.Write(data => data.Run($"DELETE FROM replies WHERE account = {account} AND given < {now - Hour}"));
    }

    static void Clean(Data data, long now)
    {
        data.Run($"DELETE FROM replies WHERE given < {now - Day}");
        // Nobody comes back to them, and what was fought by then has been judged, or waits for the server's next start.
        data.Run($"""
            DELETE FROM live_deeds WHERE live_match IN (SELECT id FROM live_matches WHERE begun < {now - UnjudgedDays * Day} OR begun < {now - Day}
                AND (state NOT IN ({(int)ProofState.Waiting}, {(int)ProofState.Unjudged}, {(int)ProofState.LastTry}) OR ended = 0))
            """);
        data.Run($"DELETE FROM live_matches WHERE begun < {now - Day} AND NOT EXISTS (SELECT 1 FROM live_deeds WHERE live_match = live_matches.id)");
        data.Run($"DELETE FROM tallies WHERE until <= {now}");
        data.Run($"DELETE FROM blessings WHERE until < 0 AND until > {Day - now}"); // the player has heard that they have ended
        data.Run($"DELETE FROM tokens WHERE used < {now - TokenDays * Day}");
        long old = now - TournamentDays * Day;
        data.Run($"DELETE FROM victories WHERE board IN (SELECT id + {Board.OfTournament(0)} FROM tournaments WHERE used < {old})");
        data.Run($"DELETE FROM members WHERE tournament IN (SELECT id FROM tournaments WHERE used < {old})");
        data.Run($"DELETE FROM tournaments WHERE used < {old}");
        data.Run($"""
            DELETE FROM reports WHERE received < {now - Day} AND state IN ({(int)ProofState.Refuted}, {(int)ProofState.OtherRules}, {(int)ProofState.Strangers})
            OR received < {now - UnjudgedDays * Day} AND state = {(int)ProofState.Unjudged}
            """);
        data.Run($"DELETE FROM recordings WHERE NOT EXISTS (SELECT 1 FROM reports WHERE id = report)");
        // Boards go on telling the names of those who stand there.
        data.Run($"DELETE FROM warbands WHERE account = {Warbands.Nobody} AND id NOT IN (SELECT warband FROM victories)");
    }

    sealed class Broom(Store store, Post post, TimeProvider time, Complaints complaints, ILogger<Broom> log)
        : Chore(time, complaints, log)
    {
        readonly TimeProvider time = time;
        readonly ClockWatch watch = new(time);

        protected override TimeSpan Interval => TimeSpan.FromHours(1);

        protected override async Task<bool> Work(CancellationToken stop)
        {
            long now = time.GetUtcNow().ToUnixTimeSeconds();
            post.BurnAllBut(store.Read(data => data.All($"SELECT id FROM accounts WHERE reset_until > {now}", row => row.GetInt32(0))));
            await Clean(store, watch.LeastNow().ToUnixTimeSeconds()); // whoever misses a letter asks for another, but nobody gives back the rest
            return true;
        }
    }
}
