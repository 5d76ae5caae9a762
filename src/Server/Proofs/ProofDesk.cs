using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>Fights all battles again of which it hears. Only those that come out alike count on boards and in tournaments.</summary>
[Kind("proofs")]
sealed class ProofDesk : ServerPart
{
    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddHostedService<Prover>();

    sealed class Prover(Reports reports, MatchArchive matches, GameWorlds worlds, TimeProvider time, ILogger<Prover> log) : BackgroundService
    {
        static readonly TimeSpan interval = TimeSpan.FromSeconds(5);

        protected override async Task ExecuteAsync(CancellationToken stop)
        {
            using var arena = worlds.Apart();
            using var next = new PeriodicTimer(interval, time);
            while (await next.WaitForNextTickAsync(stop))
                try
                {
                    while (!stop.IsCancellationRequested && (await ProveReport(arena) | await ProveMatch(arena))) { }
                }
                catch (StoreException error) { log.LogError("No battle can be proven: {message}", error.Message); }
        }

        async Task<bool> ProveReport(GameWorlds arena)
        {
            if (reports.Next() is not { } report) return false;
            var verdict = report.Recording == "" ? new Verdict(-1, "nothing was recorded") : await arena.Run(world => Proof.Judge(world, report));
            await reports.Decide(report, isProven: verdict.Fault == "");
            return true;
        }

        async Task<bool> ProveMatch(GameWorlds arena)
        {
            if (matches.NextToJudge() is not { } match) return false;
            var verdict = await arena.Run(world => Proof.Judge(world, match));
            if (verdict.Fault != "") log.LogWarning("A live match of accounts {creator} and {joiner} doesn't count: {fault}", match.Plan.Creator, match.Plan.Joiner, verdict.Fault);
            await matches.Judge(match, verdict);
            return true;
        }
    }
}
