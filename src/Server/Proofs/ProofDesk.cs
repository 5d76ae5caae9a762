using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>Fights all battles again of which it hears. Only those that come out alike count on boards and in tournaments.</summary>
[Kind("proofs")]
sealed class ProofDesk : ServerPart
{
    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddSingleton<Arena>().AddHostedService<Prover>();

    sealed class Prover(Reports reports, MatchArchive matches, Arena arena, TimeProvider time, Complaints complaints, ILogger<Prover> log)
        : Chore(time, complaints, log)
    {
        readonly TimeProvider time = time;
        DateTimeOffset toldAt;
        int untold;

        protected override TimeSpan Interval => TimeSpan.FromSeconds(5);

        protected override async Task<bool> Work(CancellationToken stop)
        {
            while (!stop.IsCancellationRequested && (await ProveReport() | await ProveMatch())) { }
            return true;
        }

        async Task<bool> ProveReport()
        {
            if (reports.Next() is not { } report) return false;
            await reports.Decide(report, await Judge(report));
            return true;
        }

        async Task<ProofState> Judge(Report report)
        {
            if (report.Recording == "") return ProofState.Refuted;
            if (Json.Read<RecordingHead>(report.Recording).rules != arena.Rules) return ProofState.OtherRules; // it came before the server was renewed
            return (await arena.Judge(report)).Fault == "" ? ProofState.Proven : ProofState.Refuted;
        }

        async Task<bool> ProveMatch()
        {
            if (matches.NextToJudge() is not { } match) return false;
            if (match.Rules != arena.Rules)
            {
                await matches.LeaveUnjudged(match);
                return true;
            }
            var verdict = await arena.Judge(match);
            if (verdict.Fault != "") Tell(match.Plan, verdict);
            await matches.Judge(match, verdict);
            return true;
        }

        /// <summary>Of one a minute, and how many there were besides: whoever makes up matches fills no log.</summary>
        void Tell(MatchPlan plan, Verdict verdict)
        {
            var now = time.GetUtcNow();
            if (now - toldAt < TimeSpan.FromMinutes(1))
            {
                untold++;
                return;
            }
            string others = untold == 0 ? "" : $" (as {untold} others since the last that was told of)";
            string whose = verdict.Liar < 0 ? "doesn't count" : $"was lost by account {(verdict.Liar == 0 ? plan.Creator : plan.Joiner)}, whose game has lied";
            log.LogWarning("A live match of accounts {creator} and {joiner} {whose}{others}: {fault}",
                plan.Creator, plan.Joiner, whose, others, Texts.ForLog(verdict.Fault));
            (toldAt, untold) = (now, 0);
        }
    }
}
