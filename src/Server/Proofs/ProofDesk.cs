using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>Fights all battles again of which it hears. Only those that come out alike count on boards and in tournaments.</summary>
[Kind("proofs")]
sealed class ProofDesk : ServerPart
{
    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddSingleton<Arena>().AddHostedService<Prover>();

    sealed class Prover(Reports reports, MatchArchive matches, Arena arena, Seals seals, TimeProvider time, Complaints complaints, ILogger<Prover> log)
        : Chore(time, complaints, log)
    {
        readonly OnceAMinute lies = new(time), troubles = new(time);
        bool hasBegun;

        protected override TimeSpan Interval => TimeSpan.FromSeconds(5);

        protected override async Task<bool> Work(CancellationToken stop)
        {
            if (!hasBegun)
            {
                await reports.TryAgain();
                await matches.TryAgain();
                hasBegun = true;
            }
            while (!stop.IsCancellationRequested && (await ProveReport() | await ProveMatch())) { }
            return true;
        }

        async Task<bool> ProveReport()
        {
            if (reports.Next() is not { } report) return false;
            var judged = await Judge(report);
            if (judged.Trouble != null) Tell("A victory", judged.Trouble);
            await reports.Decide(report, judged);
            return true;
        }

        async Task<Judgement> Judge(Report report)
        {
            if (report.Recording == "") return new(ProofState.Refuted);
            if (Json.Read<RecordingHead>(report.Recording).rules != arena.Rules) return new(ProofState.OtherRules); // it came before the server was renewed
            return await arena.Judge(report, seals);
        }

        void Tell(string what, Exception trouble)
        {
            if (!troubles.IsDue(out string others)) return;
            log.LogError("{what} couldn't be judged{others}. It waits for the server's next start, unless it has done so already. {trouble}",
                what, others, Texts.ForLog(trouble));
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
            if (verdict.Trouble != null) Tell("A live match", verdict.Trouble);
            if (verdict.Trouble != null && !match.IsLastTry) await matches.PutOff(match);
            else if (await matches.Judge(match, verdict) && verdict is { Trouble: null, Fault: not "" }) Tell(match.Plan, verdict);
            return true;
        }

        void Tell(MatchPlan plan, Verdict verdict)
        {
            if (!lies.IsDue(out string others)) return;
            string whose = verdict.Liar < 0 ? "doesn't count" : $"was lost by account {(verdict.Liar == 0 ? plan.Creator : plan.Joiner)}, whose game has lied";
            log.LogWarning("A live match of accounts {creator} and {joiner} {whose}{others}: {fault}",
                plan.Creator, plan.Joiner, whose, others, Texts.ForLog(verdict.Fault));
        }
    }
}
