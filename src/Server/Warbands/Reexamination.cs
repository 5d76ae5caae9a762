using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>
/// New rules change what things are worth, and take some away. So the warbands that others get are made fit for them again: all by and by,
/// and each at the latest when somebody is to meet it.
/// </summary>
[Kind("reexamination")]
sealed class Reexamination : ServerPart
{
    /// <summary>Few enough that those who play meanwhile don't notice.</summary>
    const int ASecond = 50;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddSingleton<Examiner>().AddHostedService<Round>();

    sealed class Round(Store store, GameWorlds worlds, Examiner examiner, TimeProvider time, Complaints complaints, ILogger<Round> log)
        : Chore(time, complaints, log)
    {
        int last;

        protected override TimeSpan Interval => TimeSpan.FromSeconds(1);

        protected override async Task<bool> Work(CancellationToken stop)
        {
            var old = store.Read(data => data.All($"""
                SELECT id FROM warbands WHERE id > {last} AND examined <> {worlds.Standard} ORDER BY id LIMIT {ASecond}
                """, row => row.GetInt32(0)));
            foreach (int warband in old)
            {
                stop.ThrowIfCancellationRequested();
                await examiner.Renew(last = warband);
            }
            return old.Count > 0;
        }
    }
}
